#include "model/UserModel.h"

#include "engine/Errors.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "model/state/ParsedBoosterData.h"
#include "model/state/ParsedUserSession.h"
#include "net/accounts/IdentityPreferences.h"

namespace Diza {

namespace {

void AddOnce(std::vector<Ref<IModelObserver>>& observers, IModelObserver& observer) {
    std::erase(observers, nullptr);
    if (std::find(observers.begin(), observers.end(), &observer) == observers.end()) observers.emplace_back(observer);
}

}  // namespace

Ptr<PlayerState> ParsedUserStateExtensions::CreatePlayerState(const ParsedUserState&) {
    return Make<PlayerState>(PlayerState{IdentityPreferences::UserId()});
}

Ptr<ParsedUserState> UserModel::State() const { return _session ? _session->user : nullptr; }

void UserModel::Load(Ptr<::Diza::ParsedUserSession> session, float networkRoundtripInSeconds) {
    if (session) {
        if (!session->user) throw GameError("The session lacks \"user\"");
        _playerState = ParsedUserStateExtensions::CreatePlayerState(*session->user);
        _session = std::move(session);
    }
    _lastNetworkPingRoundtrip = networkRoundtripInSeconds;
    Reloaded();
}

void UserModel::Load(Ptr<ParsedUserState> userState, float networkRoundtripInSeconds) {
    _lastNetworkPingRoundtrip = networkRoundtripInSeconds;
    if (!_session) return;
    if (!userState) throw GameError("The user state is empty");
    _playerState = ParsedUserStateExtensions::CreatePlayerState(*userState);
    _session->user = std::move(userState);
    Reloaded();
}

void UserModel::Reloaded() {
    InvalidateCaches();
    NotifyModelReloaded();
}

void UserModel::Clear() {
    _session = nullptr;
    InvalidateCaches();
}

Ptr<ParsedRegimentUpgradeInventory> UserModel::GetUpgradeInventory(std::string_view upgradeId) const {
    if (!_session || !_session->user->inventory) return nullptr;
    if (!_upgrades) {
        _upgrades.emplace();
        for (const auto& entry : _session->user->inventory->regimentUpgrades) _upgrades->Set(entry->id, entry);
    }
    return _upgrades->Get(upgradeId);
}

void UserModel::AddUpgrade(Ptr<ParsedRegimentUpgradeInventory> item) {
    auto& inventory = _session->user->inventory;
    if (!inventory) inventory = Make<ParsedInventory>();
    if (_upgrades) _upgrades->Set(item->id, item);
    inventory->regimentUpgrades.push_back(std::move(item));
}

void UserModel::RemoveUpgrade(std::string id) {
    if (const auto& inventory = _session->user->inventory)
        std::erase_if(inventory->regimentUpgrades, [&](const auto& entry) { return entry->id == id; });
    if (_upgrades) _upgrades->Remove(id);
}

std::vector<Ptr<ParsedActiveBooster>> UserModel::GetActiveBoosters() const {
    if (!_session || !_session->user->boosterData) return {};
    const auto hasExpired = [now = DizaTime::UtcNowUnix()](const auto& condition) {
        return condition && condition->expiresAt <= now;
    };
    auto boosters = _session->user->boosterData->activeBoosters;
    std::erase_if(boosters,
                  [&](const auto& booster) { return std::ranges::any_of(booster->activeConditions, hasExpired); });
    return boosters;
}

void UserModel::RegisterObserver(IModelObserver& observer) { AddOnce(_observers, observer); }

void UserModel::RegisterObserverForKeyPath(IModelObserver& observer, std::string_view keyPath) {
    AddOnce(_keyPathObservers[keyPath], observer);
}

void UserModel::UnRegisterObserverForKeyPath(IModelObserver& observer, std::string_view keyPath) {
    if (ObserverList* observers = _keyPathObservers.Find(keyPath)) std::erase(*observers, &observer);
}

void UserModel::UnRegisterObserver(IModelObserver& observer) {
    std::erase(_observers, &observer);
    for (auto& [path, observers] : _keyPathObservers) std::erase(observers, &observer);
}

bool UserModel::IsValidObserverForPath(std::string_view observedKey, std::string_view keyPath) {
    if (!observedKey.ends_with('.')) return observedKey == keyPath;
    return keyPath.starts_with(observedKey) && keyPath.find('.', observedKey.size()) == keyPath.npos;
}

void UserModel::NotifyModelReloaded() {
    Followers::NoteChange();
    for (const auto& observer : ObserverList(_observers))
        if (observer) observer->OnModelReloaded(*this);
}

void UserModel::NotifyValueChanged(std::string_view keyPath, const Value& value) {
    Followers::NoteChange();
    ObserverList receivers;
    for (const auto& [path, observers] : _keyPathObservers)
        if (IsValidObserverForPath(path, keyPath))
            receivers.insert(receivers.end(), observers.begin(), observers.end());
    if (receivers.empty()) return;

    const Ptr<const Change> change = Make<Change>(Change{std::string(keyPath), value});
    const bool isCollected = _isAtomicChange;
    for (const auto& receiver : receivers) {
        if (!receiver) continue;
        if (!isCollected) {
            receiver->OnValueChanged(change->keyPath, change->value);
            continue;
        }
        Pending& pending = _pending[receiver.Get()];
        if (!pending.observer) pending = {receiver, {}};
        pending.changes.push_back(change);
    }
}

void UserModel::EndAtomicChange() {
    _isAtomicChange = false;
    std::exception_ptr firstError;
    // The list is emptied first, since an observer may start an atomic change of its own.
    for (const auto& [address, pending] : std::exchange(_pending, {})) {
        for (const auto& change : pending.changes) {
            if (!pending.observer) break;
            try {
                pending.observer->OnValueChanged(change->keyPath, change->value);
            } catch (...) {
                if (firstError)
                    engine::Errors::Try(nullptr, [] { throw; });
                else
                    firstError = std::current_exception();
            }
        }
    }
    if (firstError) std::rethrow_exception(firstError);
}

}  // namespace Diza
