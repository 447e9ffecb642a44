#include "engine/container/SignalBus.h"
#include "engine/Errors.h"
#include "engine/Log.h"

namespace engine {

/// The declarations and handlers of one signal, or of one key of it.
struct SignalBus::Channel {
    using Handlers = std::vector<SignalHandler>;

    Value key;
    std::vector<Life> declarers;  // the lives of the SignalBus objects that have declared it
    bool isOptional = false;
    std::shared_ptr<Handlers> handlers = std::make_shared<Handlers>();  // those of BindSignal come first
    size_t bindings = 0;

    bool IsDeclared() const { return std::ranges::any_of(declarers, &Life::Lasts); }

    /// The handlers, ready to be changed. If they are being iterated over, this makes a new list.
    Handlers& Change() {
        if (handlers.use_count() > 1) handlers = std::make_shared<Handlers>(*handlers);
        return *handlers;
    }
    void Sweep() {
        const auto ended = [](const SignalHandler& handler) { return !handler.Runs(); };
        std::erase_if(declarers, [](const Life& face) { return !face.Lasts(); });
        if (std::ranges::none_of(*handlers, ended)) return;
        Handlers& all = Change();
        bindings -= std::count_if(all.begin(), all.begin() + static_cast<std::ptrdiff_t>(bindings), ended);
        std::erase_if(all, ended);
        sweepAt = std::max<size_t>(8, 2 * all.size());
    }
    size_t sweepAt = 8;  // the size at which ended handlers are removed
};

struct SignalBus::Core {
    std::unordered_map<TypeKey, std::vector<std::unique_ptr<Channel>>> channels;  // one for each key

    Channel* Find(TypeKey type, const Value* key) const {
        const auto found = channels.find(type);
        if (found != channels.end())
            for (const auto& channel : found->second)
                if (key ? channel->key == *key : channel->key.IsNone()) return channel.get();
        return nullptr;
    }
    Channel& Get(TypeKey type, const Value* key) {
        if (Channel* channel = Find(type, key)) return *channel;
        Channel& made = *channels[type].emplace_back(std::make_unique<Channel>());
        if (key) made.key = *key;
        return made;
    }
};

SignalBus::SignalBus(SignalBus* other) : _core(other ? other->_core : std::make_shared<Core>()) {}

void SignalBus::Declaration::Optional() { _channel.isOptional = true; }

SignalBus::Declaration SignalBus::Declare(TypeKey type, const Value* key) {
    Channel& channel = _core->Get(type, key);
    if (!channel.IsDeclared()) channel.isOptional = false;
    if (std::ranges::find(channel.declarers, _life) == channel.declarers.end()) channel.declarers.push_back(_life);
    return Declaration(channel);
}

bool SignalBus::IsDeclared(TypeKey type) const {
    const Channel* channel = _core->Find(type, nullptr);
    return channel && channel->IsDeclared();
}

size_t SignalBus::CountHandlers() const {
    size_t count = 0;
    for (const auto& [type, channels] : _core->channels)
        for (const auto& channel : channels) count += std::ranges::count_if(*channel->handlers, &SignalHandler::Runs);
    return count;
}

Life SignalBus::AddSubscriber(TypeKey type, SignalHandler handler) {
    Channel& channel = _core->Get(type, nullptr);
    if (channel.handlers->size() >= channel.sweepAt) channel.Sweep();
    handler.face = _life;
    handler.listening = Life::Begin();
    return channel.Change().emplace_back(std::move(handler)).listening;
}

void SignalBus::Bind(TypeKey type, const Value* key, SignalHandler handler) {
    Channel& channel = _core->Get(type, key);
    handler.face = _life;
    handler.listening = Life::Begin();
    auto& handlers = channel.Change();
    handlers.insert(handlers.begin() + static_cast<std::ptrdiff_t>(channel.bindings++), std::move(handler));
}

void SignalBus::Remove(TypeKey type, const void* identity, AnyMethod method) {
    Channel* channel = _core->Find(type, nullptr);
    if (!channel) return;
    const auto& handlers = *channel->handlers;
    const auto last = std::find_if(handlers.rbegin(), handlers.rend(), [&](const SignalHandler& handler) {
        return handler.identity == identity && handler.method == method && handler.Runs();
    });
    if (last == handlers.rend()) return;
    const auto place = handlers.rend() - last - 1;
    last->listening.End();  // a delivery that is under way also skips it
    auto& changed = channel->Change();
    changed.erase(changed.begin() + place);
}

void SignalBus::Deliver(TypeKey type, const Value* key, const void* signal, bool isNeeded) {
    const auto core = _core;  // a handler may destroy this object and the bus
    const Channel* channel = core->Find(type, key);
    if (!channel || !channel->IsDeclared()) {
        if (isNeeded) throw SignalError("nobody has declared the signal " + TypeNameOf(type));
        return;
    }
    const bool isOptional = channel->isOptional;
    const std::shared_ptr<const Channel::Handlers> now = channel->handlers;
    bool isHeard = false;
    for (const SignalHandler& handler : *now) {
        if (!handler.Runs()) continue;
        isHeard = true;
        Errors::Try(nullptr, [&] { handler.call(handler, signal); });
    }
    if (!isHeard && isNeeded && !isOptional) Warn(nullptr, "nobody listens to the signal {0}", TypeNameOf(type));
}

void SignalBus::End() {
    if (!_life.Lasts()) return;
    _life.End();
    for (const auto& [type, channels] : _core->channels)
        for (const auto& channel : channels) channel->Sweep();
}

}  // namespace engine
