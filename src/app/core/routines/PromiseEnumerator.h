#pragma once
#include "app/core/routines/promiseYields.h"
#include <deque>
#include <typeindex>
#include <unordered_map>

namespace Diza {

/// Work across frames that tells its listeners how it has ended. Who listens later gets an outcome that is already
/// there at once. Listeners can be chained on what the start gives back:
///
///     coroutines.StartCoroutineWithPromise(Load(path))
///         ->OnSuccess(Guard(this, [this] { Show(); }))
///         .OnFailure([](const PromiseFailureYieldInstruction& failure) { DebugLog::Error(failure.Error); });
///
/// Inside another routine it can be yielded, which waits for its end, whatever the outcome.
class APromiseEnumerator : public Object, public engine::IRoutine {
public:
    using SuccessCallback = std::function<void()>;
    using FailureCallback = std::function<void(const PromiseFailureYieldInstruction&)>;
    template <class T>
    using CustomCallback = std::function<void(T&)>;

    APromiseEnumerator& OnSuccess(SuccessCallback callback);
    APromiseEnumerator& OnFailure(FailureCallback callback);
    /// Gets each yielded object of exactly this class. The first listener of a class also gets the earlier ones.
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

    /// The next frame: a promise waits by itself, whoever steps it calls again.
    const engine::Yield& Current() const override;
    /// What the routine has yielded last, or the wrapper that stands for it.
    const engine::Yield& EnumeratorCurrent() const { return _enumeratorCurrent; }
    const engine::Yield& EnumeratorPrevious() const { return _enumeratorPrevious; }
    /// An error: work can't be undone.
    [[noreturn]] void Reset() const;

    virtual void RaiseSuccess();
    /// Without listeners the error behind it escapes, after the failure was recorded.
    virtual void RaiseFailure(const Ptr<PromiseFailureYieldInstruction>& failure);

    /// Forgets the outcome, the listeners and the routines that wait for inner ones.
    void Dispose();

protected:
    APromiseEnumerator(Ptr<engine::IRoutine> routine, engine::Component& host);

    void SetEnumeratorCurrent(engine::Yield value);
    /// Hands it to the listeners of its class, or keeps it for the first one to come.
    void RaiseCustomWithCache(const Ptr<IPromiseCustomYieldInstruction>& instruction);

    Ptr<engine::IRoutine> CoroutineIEnumerator;  // the one being stepped
    Ref<engine::Component> Host;                 // where the engine's waits run
    std::vector<Ptr<engine::IRoutine>> Stack;    // those that wait for it, innermost last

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

/// Steps the routine, and by itself every routine that this one yields. The first step of an inner one runs in the same
/// frame; its parent goes on at once when the inner one has waited for a frame, else in the next frame.
class PromiseEnumerator : public APromiseEnumerator {
public:
    PromiseEnumerator(Ptr<engine::IRoutine> routine, engine::Component& host)
        : APromiseEnumerator(std::move(routine), host) {}

    bool Advance() final;

private:
    /// Whether a parent whose inner routine has just ended goes on in a later frame.
    virtual bool WaitsAfterInner() { return !_hasWaitedFrameInDepth; }

    bool Run();
    Ptr<engine::YieldObject> Wrap(const engine::Yield& value) const;
    bool InternalRaiseSuccess();
    bool InternalRaiseFailure(const Ptr<PromiseFailureYieldInstruction>& failure);

    bool HasNext = true;                  // the routine being stepped has not ended
    bool WaitAFrame = true;               // not in the frame of LastSyncedFrame
    int LastSyncedFrame = 0;              // the last one in which a frame's wait began or ended, or a parent went on
    bool _hasWaitedFrameInDepth = false;  // since the routine being stepped was entered
    bool _isAdvancing = false;
};

/// The same, but so many inner routines in a row may end and hand back to their parents within one frame.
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
