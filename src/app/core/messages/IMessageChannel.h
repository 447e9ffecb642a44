#pragma once
#include "base/Object.h"
#include "engine/container/TypeKey.h"
#include <array>
#include <cstring>
#include <functional>

namespace Diza {

/// A subscriber's method for messages of one type. Shared subscribers are kept alive; others get nothing any more once
/// their life has ended.
class MessageCallback {
public:
    template <class T, class Owner, class C>
    MessageCallback(Owner* subscriber, void (C::*method)(const T&))
        : _subscriber(Identity(subscriber)), _call([called = static_cast<C*>(subscriber), method](const void* message) {
              (called->*method)(*static_cast<const T*>(message));
          }) {
        static_assert(sizeof method == sizeof _method);
        std::memcpy(_method.data(), &method, sizeof method);
        if (const Object* object = ObjectOf(subscriber)) {
            _life = object->ObjectLife();
            _keep = object->KeepAlive();
        }
    }

    /// The whole object behind any base of it.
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
    std::array<std::byte, 16> _method{};  // to know it again
    std::function<void(const void*)> _call;
    Life _life;  // none: not tracked
    std::shared_ptr<void> _keep;
};

/// Hands messages to whoever has subscribed to their type:
///
///     channel.Subscribe(this, &Shop::OnBought);  // void OnBought(const Bought& message)
///     channel.Publish(Bought{"axe"});
///
/// Exactly the type that is published counts, not its bases.
class IMessageChannel {
public:
    virtual ~IMessageChannel() = default;
    virtual int Id() const = 0;

    template <class T, class Owner, class C>
    void Subscribe(Owner* subscriber, void (C::*callback)(const T&)) {
        Add(engine::KeyOf<T>(), {subscriber, callback});
    }
    /// Without a subscriber nobody could leave again: an error.
    template <class T>
    void Subscribe(void (*)(const T&)) {
        throw GameError("Subscribe static functions to a message is not supported!");
    }
    /// An error when it isn't subscribed.
    template <class T, class Owner, class C>
    void Unsubscribe(Owner* subscriber, void (C::*callback)(const T&)) {
        Remove(engine::KeyOf<T>(), {subscriber, callback});
    }
    template <class Owner>
    void UnsubscribeAll(const Owner* subscriber) {
        RemoveAll(MessageCallback::Identity(subscriber));
    }
    /// All callbacks run; the first error among them then reaches the caller.
    template <class T>
    void Publish(const T& message) {
        Deliver(engine::KeyOf<T>(), &message);
    }

    // Mutes nest.
    virtual void Mute() = 0;
    virtual void Unmute() = 0;
    virtual bool IsMuted() const = 0;

    // The plain core

    virtual void Add(engine::TypeKey type, const MessageCallback& callback) = 0;
    virtual void Remove(engine::TypeKey type, const MessageCallback& callback) = 0;
    virtual void RemoveAll(const void* subscriber) = 0;
    virtual void Deliver(engine::TypeKey type, const void* message) = 0;
};

/// Marks the channel that a hub talks on by itself.
class IMessageHubMainChannel : public virtual IMessageChannel {};
/// Marks what reaches all channels.
class IAllMessageChannel : public virtual IMessageChannel {};
/// May mark a message; any type can be one.
class IMessage {};

/// Numbered channels. Subscribing and muting mean its main channel, publishing reaches all.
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

    /// Its id from now on. A channel that has ended gets nothing any more.
    virtual int RegisterChannel(IMessageChannel& channel) = 0;
    /// From the same count.
    virtual int GetNextUniqueId() = 0;
};

}  // namespace Diza
