#include "frame/messages/CoreMessageHub.h"
#include "base/format.h"

namespace Diza {

ChannelDoesNotExistsException::ChannelDoesNotExistsException(int channelId)
    : GameError(Format("Channel: {0} is not registered yet. Call RegisterChannel(\"{0}\") first!", {channelId})) {}

ChannelAlreadyAddedException::ChannelAlreadyAddedException(const std::string& channelId)
    : GameError(Format("Channel {0} is already added to the messageHub", {channelId})) {}

// CoreDefaultChannel

void CoreDefaultChannel::Add(engine::TypeKey type, const MessageCallback& callback) {
    Ptr<Callbacks>& callbacks = _registeredActions[type][callback.Subscriber()];
    if (!callbacks) callbacks = Make<Callbacks>();
    callbacks->push_back(callback);
}

void CoreDefaultChannel::Remove(engine::TypeKey type, const MessageCallback& callback) {
    const auto subscribers = _registeredActions.find(type);
    const Ptr<Callbacks>* found =
        subscribers == _registeredActions.end() ? nullptr : subscribers->second.Find(callback.Subscriber());
    if (!found) throw GameError("not subscribed to " + engine::TypeNameOf(type));

    const Ptr<Callbacks> callbacks = *found;
    const auto place = std::ranges::find(*callbacks, callback);
    if (place != callbacks->end()) callbacks->erase(place);
    if (callbacks->empty()) subscribers->second.Remove(callback.Subscriber());
    if (subscribers->second.IsEmpty()) _registeredActions.erase(subscribers);
}

void CoreDefaultChannel::RemoveAll(const void* subscriber) {
    for (auto& [type, subscribers] : _registeredActions) subscribers.Remove(subscriber);
}

void CoreDefaultChannel::Deliver(engine::TypeKey type, const void* message) {
    const auto found = _registeredActions.find(type);
    if (IsMuted() || found == _registeredActions.end()) return;
    std::exception_ptr first;
    const Subscribers now = found->second;  // a copy, since callbacks may subscribe and unsubscribe
    for (const auto& [subscriber, callbacks] : now) {
        for (const MessageCallback& callback : Callbacks(*callbacks)) {
            try {
                callback.Call(message);
            } catch (...) {
                if (!first) first = std::current_exception();
            }
        }
    }
    if (first) std::rethrow_exception(first);
}

// CoreMessageHub

CoreMessageHub::CoreMessageHub(IMessageHubMainChannel& mainChannel) : _mainChannel(mainChannel) {
    static int hubs = 0;
    _id = ++hubs;
    RegisterChannel(mainChannel);
}

int CoreMessageHub::RegisterChannel(IMessageChannel& channel) {
    const int id = GetNextUniqueId();
    _registeredChannels.emplace(id, channel);
    return id;
}

IMessageChannel& CoreMessageHub::GetChannel(int id) const {
    const auto channel = _registeredChannels.find(id);
    if (channel == _registeredChannels.end()) throw ChannelDoesNotExistsException(id);
    return *channel->second;
}

void CoreMessageHub::RemoveAll(const void* subscriber) {
    for (const auto& [id, channel] : _registeredChannels)
        if (channel) channel->RemoveAll(subscriber);
}

void CoreMessageHub::Deliver(engine::TypeKey type, const void* message) {
    const auto now = _registeredChannels;  // a copy, since callbacks may register channels
    for (const auto& [id, channel] : now)
        if (channel) channel->Deliver(type, message);
}

}  // namespace Diza
