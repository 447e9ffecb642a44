#pragma once
#include "base/Ptr.h"
#include "base/Ref.h"
#include <coroutine>
#include <functional>
#include <variant>

namespace engine {

class IRoutine;
class RoutineHandle;

/// The base of the objects that a routine can yield. Yielding a plain YieldObject waits for the next frame.
class YieldObject {
public:
    virtual ~YieldObject() = default;
};

/// A condition that a routine waits on. The engine polls it once a frame, starting with the next frame.
class KeepWaiting : public YieldObject {
public:
    virtual bool Waits() = 0;
};
/// Waits until the condition holds.
Ptr<KeepWaiting> WaitUntil(std::function<bool()> condition);

/// An operation that finishes later, such as a load or a download.
class AsyncOperation : public YieldObject {
public:
    virtual bool IsDone() const = 0;
    virtual bool Failed() const { return false; }
    virtual std::string ErrorText() const { return {}; }
};

struct NextFrame {};
/// Yielded to wait for a number of game seconds.
struct Seconds {
    double seconds = 0;
};
struct EndOfFrame {};

struct RoutineRun;  // one started routine, kept by the engine

/// Refers to a started routine. It is null once the routine has ended or was stopped.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::shared_ptr<RoutineRun> run) : _run(std::move(run)) {}

    explicit operator bool() const;
    const std::shared_ptr<RoutineRun>& Run() const { return _run; }
    friend bool operator==(const RoutineHandle& a, const RoutineHandle& b) { return a._run == b._run; }

private:
    std::shared_ptr<RoutineRun> _run;
};

/// The value of a co_yield: what the routine waits for before its next step.
class Yield {
public:
    // Defined in Routine.cpp. If these were inline, every file with a routine would compile them again.
    Yield(NextFrame = {});
    Yield(Seconds seconds);
    Yield(EndOfFrame end);
    Yield(RoutineHandle handle);
    Yield(Ptr<IRoutine> routine);
    Yield(Ptr<YieldObject> object);
    Yield(const Yield& other);
    Yield(Yield&& other) noexcept;
    Yield& operator=(const Yield& other);
    Yield& operator=(Yield&& other) noexcept;
    ~Yield();
    /// A routine, AsyncOperation, KeepWaiting, or an object of the caller's own.
    template <class T>
        requires(std::is_convertible_v<T*, IRoutine*>)
    Yield(Ptr<T> routine) : Yield(Ptr<IRoutine>(std::move(routine))) {}
    template <class T>
        requires(!std::is_convertible_v<T*, IRoutine*> && std::is_convertible_v<T*, YieldObject*>)
    Yield(Ptr<T> object) : Yield(Ptr<YieldObject>(std::move(object))) {}

    template <class T>
    const T* Find() const {
        return std::get_if<T>(&_wait);
    }
    /// The yielded object, for comparison by identity. Returns null if the routine waits for something else.
    const YieldObject* Object() const;

private:
    std::variant<NextFrame, Seconds, EndOfFrame, Ptr<IRoutine>, Ptr<YieldObject>, RoutineHandle> _wait;
};

/// Work across frames. Any code can step it, such as the engine, a promise or a test.
class IRoutine {
public:
    virtual ~IRoutine() = default;
    /// Runs to the next yield and returns true. Returns false when the routine has ended.
    virtual bool Advance() = 0;
    virtual const Yield& Current() const = 0;
    /// Whether the routine was stopped early because its owner has ended.
    virtual bool WasCutShort() const { return false; }
};

/// The return type of a coroutine: a shared handle, whose code starts at the first Advance. If the coroutine is a
/// method, it ends silently with its object. Parameters must be taken by value, and a capturing lambda must not be a
/// routine.
class Routine {
public:
    struct promise_type;

    operator Ptr<IRoutine>() const { return _body; }
    operator Yield() const { return Yield(_body); }
    bool Advance() const { return _body->Advance(); }
    const Yield& Current() const { return _body->Current(); }

private:
    class Body;
    explicit Routine(Ptr<IRoutine> body) : _body(std::move(body)) {}

    Ptr<IRoutine> _body;
};

struct Routine::promise_type {
    Yield current;
    std::exception_ptr error;
    Life owner;  // the life of the object whose method this is; empty for a free function

    promise_type() = default;
    template <class First, class... More>
    explicit promise_type(First& first, More&...) {  // a method's first argument is *this
        if constexpr (std::is_polymorphic_v<First>)
            if (const auto* object = base::ObjectOf(&first)) owner = object->ObjectLife();
    }
    Routine get_return_object();
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    std::suspend_always yield_value(Yield next) {
        current = std::move(next);
        return {};
    }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }
};

namespace described {

/// False for a parameter that may dangle when the routine continues: a reference to a plain value, or a
/// std::string_view. Services and scene objects may be taken by reference.
template <class P>
constexpr bool LastsInRoutine() {
    using T = std::remove_cvref_t<P>;
    if constexpr (std::is_same_v<T, std::string_view>)
        return false;
    else if constexpr (std::is_reference_v<P> && requires { sizeof(T); })
        return std::is_polymorphic_v<T> || std::is_empty_v<T>;
    else
        return true;
}

}  // namespace described
}  // namespace engine

template <class... P>
struct std::coroutine_traits<engine::Routine, P...> {
    static_assert((engine::described::LastsInRoutine<P>() && ...),
                  "a routine outlives its call: take plain values by value, texts as std::string, "
                  "and let the class of a method be an Object");
    using promise_type = engine::Routine::promise_type;
};
