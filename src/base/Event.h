#pragma once
#include "base/AnyMethod.h"
#include "base/Ptr.h"
#include <vector>

namespace base {

/// Keeps a listener subscribed; destroying the subscription removes the listener.
class Subscription {
public:
    Subscription() = default;
    explicit Subscription(Life listening) : _listening(std::move(listening)) {}
    Subscription(Subscription&&) = default;
    Subscription& operator=(Subscription&& other) noexcept {
        End();
        _listening = std::move(other._listening);
        return *this;
    }
    ~Subscription() { End(); }

    void End() {
        _listening.End();
        _listening = Life();
    }
    bool IsActive() const { return _listening.Lasts(); }

private:
    Life _listening;
};

/// One entry of an event, whatever the event's arguments are.
struct Listener {
    void* object = nullptr;          // the first argument of `call`
    const void* identity = nullptr;  // the address of the complete object, which Remove compares
    AnyMethod method;
    void (*call)() = nullptr;  // cast back by the event that stored it
    Life life;                 // empty for a listener whose life is not tracked
    std::shared_ptr<void> keep;

    bool Runs() const { return life.IsNone() || life.Lasts(); }
};

/// The non-template part of Event: an ordered list of listeners that is copied when it changes during a Raise.
class ListenerList {
public:
    using Entries = std::vector<Listener>;

    void Add(Listener listener);
    /// Removes the last equal listener, or the first. Returns false if there is none.
    bool Remove(const void* identity, AnyMethod method, bool isFirst = false);
    void Clear() { _entries.reset(); }
    size_t Count() const;
    /// A snapshot of the listeners; later changes make a new list.
    std::shared_ptr<const Entries> Now() const { return _entries; }

private:
    Entries& Own();

    std::shared_ptr<Entries> _entries;
    size_t _sweepAt = 8;  // the size at which ended listeners are removed
};

/// A public event. Raise calls the listeners that were there when it began, even one that is removed meanwhile. It
/// skips those whose object's life has ended.
template <class... Args>
class Event {
public:
    Event() = default;
    Event(const Event&) = delete;
    Event& operator=(const Event&) = delete;

    /// Adds a method that takes all arguments or none. The object is not kept alive; it stops listening when its life
    /// ends.
    template <class T, class C, class R, class... P>
    void Add(T* object, R (C::*method)(P...)) {
        _listeners.Add(Entry<R (C::*)(P...), C, P...>(object, method));
    }
    template <class T, class C, class R, class... P>
    void Add(const T* object, R (C::*method)(P...) const) {
        _listeners.Add(Entry<R (C::*)(P...) const, const C, P...>(object, method));
    }
    /// Unlike a plain pointer, a Ptr is kept alive by the event.
    template <class T, class C, class R, class... P>
    void Add(const Ptr<T>& object, R (C::*method)(P...)) {
        Listener listener = Entry<R (C::*)(P...), C, P...>(object.Get(), method);
        listener.keep = object.Shared();
        _listeners.Add(std::move(listener));
    }
    template <class T, class Method>
    bool Remove(T* object, Method method) {
        return _listeners.Remove(Identity(object), AnyMethod(method));
    }
    template <class T, class Method>
    bool Remove(const Ptr<T>& object, Method method) {
        return Remove(object.Get(), method);
    }
    /// Remove takes the last of several equal listeners, this the first.
    template <class T, class Method>
    bool RemoveFirst(T* object, Method method) {
        return _listeners.Remove(Identity(object), AnyMethod(method), true);
    }

    /// Adds any callable as a listener, for as long as the returned subscription is kept.
    template <class F>
    [[nodiscard]] Subscription Listen(F action) {
        Listener listener;
        auto stored = std::make_shared<F>(std::move(action));
        listener.object = stored.get();
        listener.keep = std::move(stored);
        listener.call = reinterpret_cast<void (*)()>(+[](const Listener& self, Args... args) {
            auto& run = *static_cast<F*>(self.object);
            if constexpr (std::is_invocable_v<F&, Args...>)
                run(args...);
            else
                run();
        });
        listener.life = Life::Begin();
        Subscription subscription(listener.life);
        _listeners.Add(std::move(listener));
        return subscription;
    }

    void Raise(Args... args) const {
        RaiseGuarded([](const auto& call) { call(); }, args...);
    }
    /// Like Raise, but passes each listener's call to `guard`. If that catches exceptions, the other listeners still
    /// run.
    template <class Guard>
    void RaiseGuarded(const Guard& guard, Args... args) const {
        const auto now = _listeners.Now();  // the event itself may be gone before the loop ends
        if (!now) return;
        for (const Listener& listener : *now)
            if (listener.Runs())
                guard([&] { reinterpret_cast<void (*)(const Listener&, Args...)>(listener.call)(listener, args...); });
    }

    /// Returns the objects that listen with this method, in their order. The result keeps an object alive if the event
    /// does.
    template <class C, class... P>
    std::vector<Ptr<C>> ObjectsWith(void (C::*method)(P...)) const {
        std::vector<Ptr<C>> found;
        if (const auto now = _listeners.Now())
            for (const Listener& listener : *now)
                if (listener.method == AnyMethod(method) && listener.Runs())
                    found.push_back(Ptr<C>(std::shared_ptr<C>(listener.keep, static_cast<C*>(listener.object))));
        return found;
    }

    void Clear() { _listeners.Clear(); }
    size_t Count() const { return _listeners.Count(); }

private:
    template <class T>
    static const void* Identity(const T* object) {
        if constexpr (std::is_polymorphic_v<T>)
            return dynamic_cast<const void*>(object);
        else
            return object;
    }
    template <class Method, class C, class... P, class T>
    static Listener Entry(T* object, Method method) {
        static_assert(sizeof...(P) == sizeof...(Args) || sizeof...(P) == 0, "takes all arguments or none");
        Listener listener;
        C* called = object;
        listener.object = const_cast<void*>(static_cast<const void*>(called));
        listener.identity = Identity(object);
        listener.method = AnyMethod(method);
        if (const Object* tracked = ObjectOf(object)) listener.life = tracked->ObjectLife();
        listener.call = reinterpret_cast<void (*)()>(+[](const Listener& self, [[maybe_unused]] Args... args) {
            const auto stored = self.method.template As<Method>();
            auto* to = static_cast<C*>(self.object);
            if constexpr (sizeof...(P) == 0)
                (to->*stored)();
            else
                (to->*stored)(args...);
        });
        return listener;
    }

    ListenerList _listeners;
};

}  // namespace base
