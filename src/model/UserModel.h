#pragma once
#include "model/IModelObserver.h"

namespace Diza {

struct ParsedActiveBooster;
struct ParsedRegimentUpgradeInventory;
struct ParsedUserSession;
struct ParsedUserState;

struct PlayerState {
    std::string uuid;  // the stored user id
};

struct ParsedUserStateExtensions {
    static Ptr<PlayerState> CreatePlayerState(const ParsedUserState& userState);
};

/// The session with the player's state, and the observers that hear of its changes.
class UserModel final : public base::Object, public IModel {
public:
    bool IsInitialized() const { return static_cast<bool>(_session); }
    /// Null until the player has logged in.
    const Ptr<::Diza::ParsedUserSession>& ParsedUserSession() const { return _session; }
    /// The session's `user`; null without a session.
    Ptr<ParsedUserState> State() const;
    const Ptr<::Diza::PlayerState>& PlayerState() const { return _playerState; }

    /// Seconds between sending the last request that changed the state and applying its reply.
    float LastNetworkPingRoundtrip() const { return _lastNetworkPingRoundtrip; }
    void SetLastNetworkPingRoundtrip(float seconds) { _lastNetworkPingRoundtrip = seconds; }

    void Load(Ptr<::Diza::ParsedUserSession> session, float networkRoundtripInSeconds);
    /// Replaces the state of the session. Without a session only the round trip is stored.
    void Load(Ptr<ParsedUserState> userState, float networkRoundtripInSeconds);
    /// Drops the session. Observers stay registered.
    void Clear();
    void InvalidateCaches() { _upgrades.reset(); }

    /// Returns the player's cards of one kind; null when the inventory doesn't list that kind.
    Ptr<ParsedRegimentUpgradeInventory> GetUpgradeInventory(std::string_view upgradeId) const;
    void AddUpgrade(Ptr<ParsedRegimentUpgradeInventory> item);
    void RemoveUpgrade(std::string id);
    std::vector<Ptr<ParsedActiveBooster>> GetActiveBoosters() const;

    void RegisterObserver(IModelObserver& observer) override;
    void RegisterObserverForKeyPath(IModelObserver& observer, std::string_view keyPath) override;
    void UnRegisterObserverForKeyPath(IModelObserver& observer, std::string_view keyPath);
    void UnRegisterObserver(IModelObserver& observer) override;
    static bool IsValidObserverForPath(std::string_view observedKey, std::string_view keyPath);

    void NotifyModelReloaded();
    /// Tells the observers at once, or at the end of the current atomic change.
    void NotifyValueChanged(std::string_view keyPath, const Value& value);
    /// The same for a list or map inside a record. Observers get the record's own list, not a copy.
    template <class Record, class Member>
    void NotifyValueChanged(std::string_view keyPath, const Ptr<Record>& record, Member Record::*member) {
        NotifyValueChanged(keyPath, Ptr<Member>(std::shared_ptr<Member>(record.Shared(), &((*record).*member))));
    }

    /// Delays notifications until EndAtomicChange. Atomic changes don't nest: one end closes any number of starts.
    void StartAtomicChange() { _isAtomicChange = true; }
    /// Sends the delayed notifications, observer by observer. If an observer throws, the others are still told
    /// before its error is rethrown.
    void EndAtomicChange();

private:
    using ObserverList = std::vector<Ref<IModelObserver>>;
    struct Change {
        std::string keyPath;
        Value value;
    };
    struct Pending {
        Ref<IModelObserver> observer;
        std::vector<Ptr<const Change>> changes;
    };

    void Reloaded();

    Ptr<::Diza::ParsedUserSession> _session;
    Ptr<::Diza::PlayerState> _playerState;
    float _lastNetworkPingRoundtrip = 0;
    mutable std::optional<OrderedMap<std::string, Ptr<ParsedRegimentUpgradeInventory>>> _upgrades;  // made when needed
    ObserverList _observers;
    OrderedMap<std::string, ObserverList> _keyPathObservers;
    bool _isAtomicChange = false;
    OrderedMap<const IModelObserver*, Pending> _pending;  // in the order of each observer's first change
};

}  // namespace Diza
