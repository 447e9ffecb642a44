#include "frame/routines/PromiseEnumerator.h"
#include "base/Guard.h"
#include "engine/Player.h"
#include "engine/scene/Component.h"

namespace Diza {

// APromiseEnumerator

APromiseEnumerator::APromiseEnumerator(Ptr<engine::IRoutine> routine, engine::Component& host)
    : CoroutineIEnumerator(std::move(routine)), Host(host) {}

const engine::Yield& APromiseEnumerator::Current() const {
    static const engine::Yield nextFrame;
    return nextFrame;
}

void APromiseEnumerator::Reset() const { throw GameError("Promise enumerator reset is not supported"); }

void APromiseEnumerator::SetEnumeratorCurrent(engine::Yield value) {
    _enumeratorPrevious = std::exchange(_enumeratorCurrent, std::move(value));
}

APromiseEnumerator& APromiseEnumerator::OnSuccess(SuccessCallback callback) {
    _onSuccessCallbacks.push_back(std::move(callback));
    if (_hasAlreadySucceeded) RaiseSuccess();
    return *this;
}

APromiseEnumerator& APromiseEnumerator::OnFailure(FailureCallback callback) {
    _onFailureCallbacks.push_back(std::move(callback));
    if (const auto failure = _raisedFailureYieldInstruction) RaiseFailure(failure);
    return *this;
}

namespace {

/// Calls each callback once, including those that are added meanwhile.
template <class F, class... Args>
void CallAll(std::deque<F>& callbacks, const Args&... args) {
    while (!callbacks.empty()) {
        const F callback = std::move(callbacks.front());
        callbacks.pop_front();
        if (callback) callback(args...);
    }
}

}  // namespace

void APromiseEnumerator::RaiseSuccess() {
    const Scope finish([this] {  // even if a listener throws, since other code may be waiting
        _hasAlreadySucceeded = true;
        DropCallbacks();
    });
    CallAll(_onSuccessCallbacks);
}

void APromiseEnumerator::RaiseFailure(const Ptr<PromiseFailureYieldInstruction>& failure) {
    const bool isHeard = !_onFailureCallbacks.empty();
    {
        const Scope finish([&] {
            _raisedFailureYieldInstruction = failure;
            DropCallbacks();
        });
        CallAll(_onFailureCallbacks, *failure);
    }
    if (!isHeard && failure->OriginalException) std::rethrow_exception(failure->OriginalException);
}

/// Callbacks may hold the promise itself, so it would leak if it kept them after its end.
void APromiseEnumerator::DropCallbacks() {
    _onSuccessCallbacks.clear();
    _onFailureCallbacks.clear();
    _onCustomCallbacks.clear();
}

void APromiseEnumerator::RaiseCustomWithCache(const Ptr<IPromiseCustomYieldInstruction>& instruction) {
    if (!instruction) return;
    IPromiseCustomYieldInstruction& told = *instruction;
    const std::type_index type = typeid(told);
    if (!RaisePromiseCustomYieldInstruction(type, told))
        _raisedCustomYieldInstructionCache[type].push_back(instruction);
}

bool APromiseEnumerator::RaisePromiseCustomYieldInstruction(std::type_index type,
                                                            IPromiseCustomYieldInstruction& instruction) {
    if (!_onCustomCallbacks.contains(type)) return false;
    for (size_t i = 0; i < _onCustomCallbacks[type].size(); ++i) {
        const AnyCustomCallback callback = _onCustomCallbacks[type][i];  // a copy, since it may add others
        callback(instruction);
    }
    return true;
}

void APromiseEnumerator::AddCustom(std::type_index type, AnyCustomCallback callback) {
    _onCustomCallbacks[type].push_back(std::move(callback));
    const auto cached = _raisedCustomYieldInstructionCache.extract(type);
    if (cached.empty()) return;
    for (const auto& instruction : cached.mapped()) RaisePromiseCustomYieldInstruction(type, *instruction);
}

void APromiseEnumerator::Dispose() {
    _enumeratorCurrent = _enumeratorPrevious = {};
    _hasAlreadySucceeded = false;
    _raisedFailureYieldInstruction = nullptr;
    Stack.clear();
    DropCallbacks();
    _raisedCustomYieldInstructionCache.clear();
}

// PromiseEnumerator

bool PromiseEnumerator::Advance() {
    if (IsMarkedAsFinished()) return false;
    if (_isAdvancing) return true;  // called by a routine that it has just started
    _isAdvancing = true;
    const Scope end([this] { _isAdvancing = false; });
    try {
        return Run();
    } catch (...) {  // record the failure before the host ends the routine, or whoever waits would hang
        if (!IsMarkedAsFinished()) RaiseFailure(PromiseFailureYieldInstruction::Current());
        throw;
    }
}

bool PromiseEnumerator::Run() {
    const int frame = engine::Player::Clock().FrameCount();
    while (!IsMarkedAsFinished()) {
        if (WaitAFrame) {
            if (frame - LastSyncedFrame < 1) return true;
            LastSyncedFrame = frame;
            _hasWaitedFrameInDepth = true;
        }
        if (!HasNext) {
            if (Stack.empty()) return InternalRaiseSuccess();
            CoroutineIEnumerator = std::move(Stack.back());
            Stack.pop_back();
            HasNext = true;
            LastSyncedFrame = frame;
        }

        const engine::YieldObject* yielded = EnumeratorCurrent().Object();
        if (yielded && yielded != EnumeratorPrevious().Object()) {
            const auto waited =
                EnumeratorCurrent().Find<Ptr<engine::YieldObject>>()->As<IPromiseCustomYieldInstruction>();
            if (waited && !waited->IsDone()) return true;
            RaiseCustomWithCache(waited);
        }

        const Ptr<engine::IRoutine> routine = CoroutineIEnumerator;
        const auto* promise = dynamic_cast<const APromiseEnumerator*>(routine.Get());
        if (promise && promise != this) {  // its host advances it
            HasNext = !promise->IsMarkedAsFinished();
            if (HasNext) return true;
            continue;
        }

        engine::Yield value;  // stays empty at the end, or the last wait would be repeated
        try {
            HasNext = routine->Advance();
            if (HasNext) value = routine->Current();
        } catch (...) {
            return InternalRaiseFailure(PromiseFailureYieldInstruction::Current());
        }
        SetEnumeratorCurrent(value);

        if (!HasNext && routine->WasCutShort())
            return InternalRaiseFailure(Make<PromiseFailureYieldInstruction>("the routine's owner has ended"));
        if (!HasNext) {
            if (Stack.empty()) return InternalRaiseSuccess();
            WaitAFrame = WaitsAfterInner();
            continue;
        }
        if (const Ptr<engine::YieldObject> wrapper = Wrap(value)) {
            WaitAFrame = false;
            SetEnumeratorCurrent(wrapper);
            continue;
        }
        if (const auto* inner = value.Find<Ptr<engine::IRoutine>>(); inner && *inner) {
            Stack.push_back(routine);
            CoroutineIEnumerator = *inner;
            WaitAFrame = false;
            _hasWaitedFrameInDepth = false;
            continue;
        }
        const auto* object = value.Find<Ptr<engine::YieldObject>>();
        if (object && object->As<IPromiseCustomYieldInstruction>()) {
            if (const auto failure = object->As<PromiseFailureYieldInstruction>()) return InternalRaiseFailure(failure);
            continue;
        }
        WaitAFrame = true;
        LastSyncedFrame = frame;
        return true;
    }
    return false;
}

/// Wraps one of the engine's waits in an object that the promise can poll. Returns null for anything else.
Ptr<engine::YieldObject> PromiseEnumerator::Wrap(const engine::Yield& value) const {
    if (value.Find<engine::RoutineHandle>())
        throw GameError(
            "The handle of a routine can't be waited for inside a promise. Yield the promise that "
            "StartCoroutineWithPromise gives, a routine, a keep-waiting object or a promise wait object; or start a "
            "plain routine and yield nothing until it has set a flag.");
    if (const auto* object = value.Find<Ptr<engine::YieldObject>>()) {
        if (auto operation = object->As<engine::AsyncOperation>())
            return Make<PromiseTessanAsyncOperationWrapper>(std::move(operation));
        if (auto waiting = object->As<engine::KeepWaiting>())
            return Make<PromiseTessanCustomYieldinstructionWrapper>(std::move(waiting));
        return nullptr;
    }
    if (value.Find<engine::Seconds>() || value.Find<engine::EndOfFrame>())
        return Make<PromiseTessanYieldinstructionWrapper>(*Host, value);
    return nullptr;
}

bool PromiseEnumerator::InternalRaiseSuccess() {
    RaiseSuccess();
    return false;
}

bool PromiseEnumerator::InternalRaiseFailure(const Ptr<PromiseFailureYieldInstruction>& failure) {
    RaiseFailure(failure);
    return false;
}

bool DirectChainPromiseEnumerator::WaitsAfterInner() {
    if (++_iterationsInSameFrame <= _maxIterationsInSameFrame) return false;
    _iterationsInSameFrame = 0;
    return true;
}

}  // namespace Diza
