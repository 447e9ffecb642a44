#pragma once
#include "base/AnyMethod.h"
#include "base/Object.h"
#include "engine/container/TypeKey.h"
#include <functional>

namespace Diza {

/// A subscriber's method for messages of one type. Shared subscribers are kept alive. Other tracked subscribers receive
/// nothing after they have ended.
class MessageCallback {
public:
    template <class T, class Owner, class C>
    MessageCallback(Owner* subscriber, void (C::*method)(const T&))
        : _subscriber(Identity(subscriber)),
          _method(method),
          _call([called = static_cast<C*>(subscriber), method](const void* message) {
              (called->*method)(*static_cast<const T*>(message));
          }) {
        if (const Object* object = ObjectOf(subscriber)) {
            _life = object->ObjectLife();
            _keep = object->KeepAlive();
        }
    }

    /// The address of the complete object, whichever of its bases the pointer has.
    template <class Owner>
    static const void* Identity(const Owner* subscriber) {
        if constexpr (std::is_polymorphic_v<Owner>)
            return dynamic_cast<const void*>(subscriber);
        else
            return subscriber;
    }
    const void* Subscriber() const { return _subscriber; }

    void Call(const void* message) const {
        if (_life.IsNone() || _life.Lasts()) _call(message);
    }
    friend bool operator==(const MessageCallback& a, const MessageCallback& b) {
        return a._subscriber == b._subscriber && a._method == b._method;
    }

private:
    const void* _subscriber;
    AnyMethod _method;
    std::function<void(const void*)> _call;
    Life _life;  // empty when the subscriber is not tracked
    std::shared_ptr<void> _keep;
};

/// Passes messages to the subscribers of their type:
///
///     channel.Subscribe(this, &Shop::OnBought);  // void OnBought(const Bought& message)
///     channel.Publish(Bought{"axe"});
///
/// Subscribers receive only the exact type, no derived types.
class IMessageChannel {
public:
    virtual ~IMessageChannel() = default;
    virtual int Id() const = 0;

    template <class T, class Owner, class C>
    void Subscribe(Owner* subscriber, void (C::*callback)(const T&)) {
        Add(engine::KeyOf<T>(), {subscriber, callback});
    }
    /// Always throws: a callback without a subscriber could not be unsubscribed.
    template <class T>
    void Subscribe(void (*)(const T&)) {
        throw GameError("Subscribe static functions to a message is not supported!");
    }
    /// Throws when the callback isn't subscribed.
    template <class T, class Owner, class C>
    void Unsubscribe(Owner* subscriber, void (C::*callback)(const T&)) {
        Remove(engine::KeyOf<T>(), {subscriber, callback});
    }
    template <class Owner>
    void UnsubscribeAll(const Owner* subscriber) {
        RemoveAll(MessageCallback::Identity(subscriber));
    }
    /// Calls all callbacks, then rethrows the first error among them.
    template <class T>
    void Publish(const T& message) {
        Deliver(engine::KeyOf<T>(), &message);
    }

    // Mutes nest.
    virtual void Mute() = 0;
    virtual void Unmute() = 0;
    virtual bool IsMuted() const = 0;

    // The untyped core of the templates above

    virtual void Add(engine::TypeKey type, const MessageCallback& callback) = 0;
    virtual void Remove(engine::TypeKey type, const MessageCallback& callback) = 0;
    virtual void RemoveAll(const void* subscriber) = 0;
    virtual void Deliver(engine::TypeKey type, const void* message) = 0;
};

/// Marks the main channel of a hub.
class IMessageHubMainChannel : public virtual IMessageChannel {};
/// Marks a channel that publishes on all channels.
class IAllMessageChannel : public virtual IMessageChannel {};
/// An optional marker for message types.
class IMessage {};

/// A set of numbered channels. Subscribing and muting act on the main channel, publishing reaches all of them.
class IMessageHub : public virtual IMessageChannel {
public:
    using IMessageChannel::Publish;
    using IMessageChannel::Subscribe;
    using IMessageChannel::Unsubscribe;

    template <class T, class Owner, class C>
    void Subscribe(Owner* subscriber, void (C::*callback)(const T&), IMessageChannel& channel) {
        channel.Subscribe(subscriber, callback);
    }
    template <class T, class Owner, class C>
    void Unsubscribe(Owner* subscriber, void (C::*callback)(const T&), IMessageChannel& channel) {
        channel.Unsubscribe(subscriber, callback);
    }
    template <class Owner>
    void UnsubscribeAllFromOneChannel(const Owner* subscriber, IMessageChannel& channel) {
        channel.UnsubscribeAll(subscriber);
    }
    template <class T>
    void Publish(const T& message, IMessageChannel& channel) {
        channel.Publish(message);
    }

    /// Returns the channel's new id. A channel that has ended is skipped.
    virtual int RegisterChannel(IMessageChannel& channel) = 0;
    /// Returns an unused number from the same sequence.
    virtual int GetNextUniqueId() = 0;
};

}  // namespace Diza
