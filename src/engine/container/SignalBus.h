#pragma once
#include "base/Event.h"
#include "base/Value.h"
#include "engine/container/TypeKey.h"

namespace engine {

/// Thrown when an undeclared signal is fired.
class SignalError final : public GameError {
public:
    using GameError::GameError;
};

/// One subscriber of a signal, whatever the signal's type is.
struct SignalHandler {
    void* target = nullptr;
    const void* identity = nullptr;  // the address of the complete object, which Unsubscribe compares
    AnyMethod method;
    void (*call)(const SignalHandler& self, const void* signal) = nullptr;
    Life owner;      // empty for an owner whose life isn't tracked
    Life listening;  // ends with this subscription
    Life face;       // ends with the SignalBus object through which it was added

    bool Runs() const { return listening.Lasts() && face.Lasts() && (owner.IsNone() || owner.Lasts()); }
};

/// What Subscribe returns to an owner that derives from Object. It may be ignored, or kept as a Subscription to
/// unsubscribe earlier.
class SignalSubscription {
public:
    explicit SignalSubscription(Life listening) : _listening(std::move(listening)) {}
    operator Subscription() && { return Subscription(std::move(_listening)); }

private:
    Life _listening;
};

/// Delivers signals to their subscribers. A signal is a plain struct, delivered inside Fire: first to the commands that
/// containers bind, then in order of subscription. Each container has its own SignalBus object, a "face" of the one
/// shared bus; what was declared or subscribed through it ends with the container.
class SignalBus final {
    struct Core;
    struct Channel;

public:
    /// Without `other` this makes a new bus. With it, it gives another container access to the same bus.
    explicit SignalBus(SignalBus* other = nullptr);
    SignalBus(const SignalBus&) = delete;
    SignalBus& operator=(const SignalBus&) = delete;
    ~SignalBus() { End(); }

    class Declaration {
    public:
        /// Suppresses the warning when the signal is fired without a subscriber.
        void Optional();

    private:
        friend class SignalBus;
        explicit Declaration(Channel& channel) : _channel(channel) {}
        Channel& _channel;
    };

    /// Declares a signal. This must happen before it is fired. The declaration holds on the whole bus until this object
    /// ends, and may be repeated. A declaration with a key only covers signals with that key.
    template <class S>
    Declaration Declare() {
        return Declare(KeyOf<S>(), nullptr);
    }
    template <class S>
    Declaration Declare(const Value& key) {
        return Declare(KeyOf<S>(), &key);
    }

    /// The method takes the signal or no parameter. The owner is not kept alive; it stops listening when its life ends.
    template <class S, class T, class Method>
        requires std::is_base_of_v<base::Object, T>
    SignalSubscription Subscribe(T* owner, Method method) {
        return SignalSubscription(Add<S>(owner, method, owner->ObjectLife()));
    }
    /// An owner that doesn't derive from Object listens until it drops the subscription.
    template <class S, class T, class Method>
    [[nodiscard]] Subscription Subscribe(T* owner, Method method) {
        return Subscription(Add<S>(owner, method, Life()));
    }
    /// Does nothing if the method isn't subscribed.
    template <class S, class T, class Method>
    void Unsubscribe(T* owner, Method method) {
        Remove(KeyOf<S>(), Identity(owner), AnyMethod(method));
    }

    /// Firing an undeclared signal throws SignalError. Firing one without subscribers logs a warning, unless it is
    /// optional. A handler that throws is reported, and the others still run. A handler that is removed during the call
    /// is skipped; one that is added waits for the next signal.
    template <class S>
    void Fire(const S& signal) {
        Deliver(KeyOf<S>(), nullptr, &signal, true);
    }
    template <class S>
    void Fire(const Value& key, const S& signal) {
        Deliver(KeyOf<S>(), &key, &signal, true);
    }
    /// Like Fire, but neither throws for an undeclared signal nor warns of missing subscribers.
    template <class S>
    void TryFire(const S& signal) {
        Deliver(KeyOf<S>(), nullptr, &signal, false);
    }
    template <class S>
    void TryFire(const Value& key, const S& signal) {
        Deliver(KeyOf<S>(), &key, &signal, false);
    }

    template <class S>
    bool IsDeclared() const {
        return IsDeclared(KeyOf<S>());
    }
    /// The number of handlers on the whole bus. It helps to find leaks.
    size_t CountHandlers() const;

    /// Removes the declarations and handlers that were added through this object.
    void End();

    /// Adds a handler that runs before all subscribers. Used by BindSignal.
    void Bind(TypeKey type, const Value* key, SignalHandler handler);

private:
    template <class T>
    static const void* Identity(const T* owner) {
        if constexpr (std::is_polymorphic_v<T>)
            return dynamic_cast<const void*>(owner);
        else
            return owner;
    }
    template <class S, class T, class Method>
    Life Add(T* owner, Method method, Life life) {
        static_assert(std::is_member_function_pointer_v<Method>, "say &Owner::Method");
        SignalHandler handler;
        handler.target = owner;
        handler.identity = Identity(owner);
        handler.owner = std::move(life);
        handler.method = AnyMethod(method);
        handler.call = [](const SignalHandler& self, [[maybe_unused]] const void* signal) {
            const auto stored = self.method.template As<Method>();
            T* to = static_cast<T*>(self.target);
            if constexpr (requires { (to->*stored)(*static_cast<const S*>(signal)); })
                (to->*stored)(*static_cast<const S*>(signal));
            else if constexpr (requires { (to->*stored)(); })
                (to->*stored)();
            else
                static_assert(!sizeof(S), "a handler takes the signal (const Signal&) or nothing");
        };
        return AddSubscriber(KeyOf<S>(), std::move(handler));
    }

    // In these operations, a null key stands for a signal without a key.
    Declaration Declare(TypeKey type, const Value* key);
    bool IsDeclared(TypeKey type) const;
    Life AddSubscriber(TypeKey type, SignalHandler handler);
    void Remove(TypeKey type, const void* identity, AnyMethod method);
    void Deliver(TypeKey type, const Value* key, const void* signal, bool isNeeded);

    std::shared_ptr<Core> _core;
    Life _life = Life::Begin();
};

}  // namespace engine
