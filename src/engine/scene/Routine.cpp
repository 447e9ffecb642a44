/*
 * Drives coroutines as objects that can be stepped. The promise makes a Body that owns the
 * coroutine, and each Advance resumes it to its next co_yield. The yielded value stays in the
 * promise, where Current reads it, and an exception is parked there until Advance throws it to the
 * caller.
 */
#include "engine/Errors.h"
#include "engine/scene/Routines.h"

namespace engine {
namespace {

class Condition final : public KeepWaiting {
public:
    explicit Condition(std::function<bool()> condition) : _condition(std::move(condition)) {}
    bool Waits() override { return !_condition(); }

private:
    std::function<bool()> _condition;
};

}  // namespace

Ptr<KeepWaiting> WaitUntil(std::function<bool()> condition) { return Make<Condition>(std::move(condition)); }

Yield::Yield(NextFrame) {}
Yield::Yield(Seconds seconds) : _wait(seconds) {}
Yield::Yield(EndOfFrame end) : _wait(end) {}
Yield::Yield(RoutineHandle handle) : _wait(std::move(handle)) {}
Yield::Yield(Ptr<IRoutine> routine) : _wait(std::move(routine)) {}
Yield::Yield(Ptr<YieldObject> object) : _wait(std::move(object)) {}
Yield::Yield(const Yield& other) = default;
Yield::Yield(Yield&& other) noexcept = default;
Yield& Yield::operator=(const Yield& other) = default;
Yield& Yield::operator=(Yield&& other) noexcept = default;
Yield::~Yield() = default;

const YieldObject* Yield::Object() const {
    const auto* object = Find<Ptr<YieldObject>>();
    return object ? object->Get() : nullptr;
}

// A handle keeps its run in memory after the end, so the flags decide here, not just the pointer.
RoutineHandle::operator bool() const { return _run && !_run->isEnded && !_run->isStopped; }

/// Owns the coroutine. Everybody who has a Ptr can step it.
class Routine::Body final : public IRoutine, public std::enable_shared_from_this<Body> {
public:
    explicit Body(std::coroutine_handle<promise_type> coroutine) : _coroutine(coroutine) {}
    // Destroying a suspended coroutine destroys its locals. An exception that left this destructor
    // would terminate the program.
    ~Body() override {
        try {
            _coroutine.destroy();
        } catch (...) {  // thrown by a destructor in the routine
            Errors::ReportCurrent();
        }
    }

    bool Advance() override {
        promise_type& promise = _coroutine.promise();
        // Resuming a finished coroutine is undefined behaviour, so this check must come before
        // resume().
        if (_coroutine.done() || WasCutShort()) return false;
        if (_isRunning) throw GameError("a routine can't step itself");
        const auto keep = shared_from_this();  // the routine's own code may drop the last Ptr to it
        _isRunning = true;
        _coroutine.resume();
        // This is reached even if the routine throws, since unhandled_exception stores the error
        // instead of letting it leave resume().
        _isRunning = false;
        if (!_coroutine.done()) return true;
        // The exchange empties the slot, so an error is thrown once and later calls just return
        // false.
        if (const std::exception_ptr error = std::exchange(promise.error, nullptr)) std::rethrow_exception(error);
        return false;
    }
    const Yield& Current() const override { return _coroutine.promise().current; }
    bool WasCutShort() const override {
        const Life& owner = _coroutine.promise().owner;
        // A routine that ran to its end doesn't count as cut short, even if its owner ends later.
        return !_coroutine.done() && !owner.IsNone() && !owner.Lasts();
    }

private:
    std::coroutine_handle<promise_type> _coroutine;
    bool _isRunning = false;
};

Routine Routine::promise_type::get_return_object() {
    return Routine(Ptr<IRoutine>(std::make_shared<Body>(std::coroutine_handle<promise_type>::from_promise(*this))));
}

}  // namespace engine
