#pragma once
#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "frame/messages/IMessageChannel.h"
#include <map>

namespace Diza {

class ChannelDoesNotExistsException final : public GameError {
public:
    explicit ChannelDoesNotExistsException(int channelId);
};

class ChannelAlreadyAddedException final : public GameError {
public:
    explicit ChannelAlreadyAddedException(const std::string& channelId);
};

class Channel : public Object, public virtual IMessageChannel {
public:
    int Id() const override { return _id; }

protected:
    int _id = 0;
};

class CoreDefaultChannel : public Channel {
public:
    CoreDefaultChannel() = default;
    /// Registers the channel with the hub.
    explicit CoreDefaultChannel(IMessageHub& hub) { _id = hub.RegisterChannel(*this); }

    void Mute() override { ++_muteCount; }
    void Unmute() override { _muteCount = std::max(0, _muteCount - 1); }
    bool IsMuted() const override { return _muteCount > 0; }

    void Add(engine::TypeKey type, const MessageCallback& callback) override;
    void Remove(engine::TypeKey type, const MessageCallback& callback) override;
    void RemoveAll(const void* subscriber) override;
    void Deliver(engine::TypeKey type, const void* message) override;

private:
    using Callbacks = std::vector<MessageCallback>;
    using Subscribers = OrderedMap<const void*, Ptr<Callbacks>>;

    std::unordered_map<engine::TypeKey, Subscribers> _registeredActions;
    int _muteCount = 0;
};

class CoreMessageHubMainChannel final : public CoreDefaultChannel, public IMessageHubMainChannel {};

class CoreMessageHub final : public IMessageHub, public IAllMessageChannel {
public:
    /// The main channel gets the id 0.
    explicit CoreMessageHub(IMessageHubMainChannel& mainChannel);

    /// Identifies the hub itself. It is not the id of a channel.
    int Id() const override { return _id; }

    int RegisterChannel(IMessageChannel& channel) override;
    int GetNextUniqueId() override { return ++_lastUsedId; }
    /// Throws a ChannelDoesNotExistsException for an unknown id.
    IMessageChannel& GetChannel(int id) const;
    bool ChannelExists(int id) const { return _registeredChannels.contains(id); }

    void Mute() override { _mainChannel->Mute(); }
    void Unmute() override { _mainChannel->Unmute(); }
    bool IsMuted() const override { return _mainChannel->IsMuted(); }

    void Add(engine::TypeKey type, const MessageCallback& callback) override { _mainChannel->Add(type, callback); }
    void Remove(engine::TypeKey type, const MessageCallback& callback) override {
        _mainChannel->Remove(type, callback);
    }
    void RemoveAll(const void* subscriber) override;
    /// Delivers to all channels by ascending id. An error in one channel ends the delivery.
    void Deliver(engine::TypeKey type, const void* message) override;

private:
    Ref<IMessageHubMainChannel> _mainChannel;
    std::map<int, Ref<IMessageChannel>> _registeredChannels;
    int _lastUsedId = -1;
    int _id;
};

}  // namespace Diza
