#pragma once
#include "frame/routines/promiseYields.h"
#include <deque>
#include <typeindex>
#include <unordered_map>

namespace Diza {

/// Runs a routine across frames and reports its outcome to listeners. A listener that is added after the end is called
/// at once. Listeners can be chained on the promise that the start returns:
///
///     coroutines.StartCoroutineWithPromise(Load(path))
///         ->OnSuccess(Guard(this, [this] { Show(); }))
///         .OnFailure([](const PromiseFailureYieldInstruction& failure) { DebugLog::Error(failure.Error); });
///
/// Another routine can yield the promise to wait for its end, whatever the outcome.
class APromiseEnumerator : public Object, public engine::IRoutine {
public:
    using SuccessCallback = std::function<void()>;
    using FailureCallback = std::function<void(const PromiseFailureYieldInstruction&)>;
    template <class T>
    using CustomCallback = std::function<void(T&)>;

    APromiseEnumerator& OnSuccess(SuccessCallback callback);
    APromiseEnumerator& OnFailure(FailureCallback callback);
    /// Listens to yielded objects of exactly this class. The first listener of a class also receives earlier ones.
    template <class T>
    APromiseEnumerator& OnCustom(CustomCallback<T> callback) {
        static_assert(std::is_base_of_v<IPromiseCustomYieldInstruction, T>);
        AddCustom(typeid(T), [callback = std::move(callback)](IPromiseCustomYieldInstruction& instruction) {
            if (callback) callback(static_cast<T&>(instruction));
        });
        return *this;
    }
    APromiseEnumerator& OnProgress(CustomCallback<PromiseProgressYieldInstruction> callback) {
        return OnCustom<PromiseProgressYieldInstruction>(std::move(callback));
    }

    /// Whether it has succeeded or failed.
    bool IsMarkedAsFinished() const { return _hasAlreadySucceeded || _raisedFailureYieldInstruction; }

    /// Always the next frame, because the promise does its own waiting and is advanced in every frame.
    const engine::Yield& Current() const override;
    /// The value that the routine yielded last, or the wrapper that replaces it.
    const engine::Yield& EnumeratorCurrent() const { return _enumeratorCurrent; }
    const engine::Yield& EnumeratorPrevious() const { return _enumeratorPrevious; }
    /// Always throws: a promise can't be restarted.
    [[noreturn]] void Reset() const;

    virtual void RaiseSuccess();
    /// Without listeners the original exception is rethrown, after the failure has been recorded.
    virtual void RaiseFailure(const Ptr<PromiseFailureYieldInstruction>& failure);

    /// Forgets the outcome, the listeners and the routines that wait for inner ones.
    void Dispose();

protected:
    APromiseEnumerator(Ptr<engine::IRoutine> routine, engine::Component& host);

    void SetEnumeratorCurrent(engine::Yield value);
    /// Passes the object to the listeners of its class, or keeps it for the first one that is added.
    void RaiseCustomWithCache(const Ptr<IPromiseCustomYieldInstruction>& instruction);

    Ptr<engine::IRoutine> CoroutineIEnumerator;  // the one being advanced
    Ref<engine::Component> Host;                 // where the engine's waits run
    std::vector<Ptr<engine::IRoutine>> Stack;    // the routines that wait for it, innermost last

private:
    using AnyCustomCallback = CustomCallback<IPromiseCustomYieldInstruction>;

    void AddCustom(std::type_index type, AnyCustomCallback callback);
    bool RaisePromiseCustomYieldInstruction(std::type_index type, IPromiseCustomYieldInstruction& instruction);
    void DropCallbacks();

    engine::Yield _enumeratorCurrent;
    engine::Yield _enumeratorPrevious;
    bool _hasAlreadySucceeded = false;
    Ptr<PromiseFailureYieldInstruction> _raisedFailureYieldInstruction;
    std::deque<SuccessCallback> _onSuccessCallbacks;
    std::deque<FailureCallback> _onFailureCallbacks;
    // By exact class.
    std::unordered_map<std::type_index, std::vector<AnyCustomCallback>> _onCustomCallbacks;
    std::unordered_map<std::type_index, std::vector<Ptr<IPromiseCustomYieldInstruction>>>
        _raisedCustomYieldInstructionCache;
};

/// Advances the routine and every inner routine that it yields. An inner routine begins in the same frame. At its end
/// the parent continues immediately if the inner routine has waited for a frame, and in the next frame if not.
class PromiseEnumerator : public APromiseEnumerator {
public:
    PromiseEnumerator(Ptr<engine::IRoutine> routine, engine::Component& host)
        : APromiseEnumerator(std::move(routine), host) {}

    bool Advance() final;

private:
    /// Whether a parent whose inner routine has just ended must wait for the next frame.
    virtual bool WaitsAfterInner() { return !_hasWaitedFrameInDepth; }

    bool Run();
    Ptr<engine::YieldObject> Wrap(const engine::Yield& value) const;
    bool InternalRaiseSuccess();
    bool InternalRaiseFailure(const Ptr<PromiseFailureYieldInstruction>& failure);

    bool HasNext = true;                  // the routine being advanced has not ended
    bool WaitAFrame = true;               // don't continue in the frame LastSyncedFrame
    int LastSyncedFrame = 0;              // when a wait for a frame last began or ended, or a parent continued
    bool _hasWaitedFrameInDepth = false;  // since the routine being advanced began
    bool _isAdvancing = false;
};

/// A promise in which a limited number of inner routines in a row may end within one frame.
class DirectChainPromiseEnumerator final : public PromiseEnumerator {
public:
    DirectChainPromiseEnumerator(Ptr<engine::IRoutine> routine, engine::Component& host, int maxIterationsInSameFrame)
        : PromiseEnumerator(std::move(routine), host), _maxIterationsInSameFrame(maxIterationsInSameFrame) {}

private:
    bool WaitsAfterInner() override;

    int _iterationsInSameFrame = 0;  // since the last forced wait
    int _maxIterationsInSameFrame;
};

}  // namespace Diza
