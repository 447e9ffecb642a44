/*
 * Joins config, the player's state and the merchant's offers by booster name, and turns the result
 * into wrappers for the callers. Nothing is cached here: queries read the model again, mostly
 * through Active, Inventory, ScrollOf and OfferOf, and Wrap decides the state of a booster. An
 * active entry can remain in the player's state after its end time, and RemoveExpired erases it,
 * so it matters which queries check the time. Activation is a network request, and its response,
 * like a change of the consumables, leads to NotifyChanged, which tells listeners to read again.
 */
#include "features/boosters/BoosterService.h"
#include "assets/settings/BoosterSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "base/Guard.h"
#include "base/numbers.h"
#include "base/text.h"
#include "battle/ui/results/resultSignals.h"
#include "features/boosters/boosterRequests.h"
#include "features/forge/merchants/MerchantsController.h"
#include "foundation/StringUtils.h"
#include "foundation/time/DizaTime.h"
#include "foundation/time/ITaskScheduler.h"
#include "frame/IAudioService.h"
#include "frame/crash/ICrashlyticsService.h"
#include "frame/features/IFeatureController.h"
#include "frame/lookups.h"
#include "frame/naming/Localization.h"
#include "meta/rewards/Reward.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/boosterRecords.h"
#include "model/config/economyRecords.h"
#include "model/regiments/regimentSignals.h"
#include "model/state/ParsedUserState.h"
#include "model/state/offerRecords.h"
#include "model/state/playerRecords.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"

namespace Diza {
namespace {

constexpr float GoldSoundDelay = 3;

/// Returns 0 for a booster without conditions.
int EndTimeOf(const ParsedActiveBooster& booster) {
    // Only the first condition counts. The 0 lies before any current Unix time, so Wrap treats
    // such a booster as not running.
    return booster.activeConditions.empty() ? 0 : booster.activeConditions.front()->expiresAt;
}

// Looks only at the first function of the first update. The result is empty if either is missing
// or if that function is of another kind, so callers must choose their own fallback.
std::optional<float> FactorOf(const Ptr<ParsedBoosterDefinition>& definition) {
    if (!definition || definition->boosterUpdates.empty()) return std::nullopt;
    const auto& functions = definition->boosterUpdates.front()->boosterFunctions;
    const auto* function = functions.empty() ? nullptr : dynamic_cast<const FactorFunction*>(functions.front().Get());
    return function ? std::optional(function->factor) : std::nullopt;
}

/// Returns the battle types that a precondition lists, or null for other kinds of preconditions.
const std::vector<std::string>* BattleTypesOf(const ParsedBoosterPrecondition& precondition) {
    if (const auto* black = dynamic_cast<const BattleTypeBlacklistPrecondition*>(&precondition))
        return &black->blacklist;
    const auto* white = dynamic_cast<const BattleTypeWhitelistPrecondition*>(&precondition);
    return white ? &white->whitelist : nullptr;
}

// A whitelist boosts the types it lists, a blacklist the types it doesn't list. With a blacklist
// of "a", the type "a" gives true == false, so no boost, and "b" gives false == false, so a boost.
// Other preconditions have no list and never boost.
bool Boosts(const ParsedBoosterPrecondition& precondition, const std::string& battleType) {
    const auto* types = BattleTypesOf(precondition);
    const bool isWhitelist = dynamic_cast<const BattleTypeWhitelistPrecondition*>(&precondition) != nullptr;
    return types && IsListed(*types, battleType) == isWhitelist;
}

// Each type is trimmed before it becomes part of a localization key, because a stray space would
// make a different key.
std::string BattleTypesText(const std::vector<std::string>& battleTypes) {
    std::vector<std::string> titles;
    for (const std::string& type : battleTypes)
        titles.push_back(
            StringUtils::GetLocalizedString(NamingConventions::Localization::BattleTypeTitle(base::Trim(type))));
    return base::Join(titles, ", ");
}

}  // namespace

BoosterService::BoosterService(GameModel& gameModel, engine::SignalBus& signalBus,
                               engine::Lazy<INetworkPopupSender> sender, engine::Lazy<IAudioService> audio,
                               MasterAssetSettings& settings, ITaskScheduler& scheduler,
                               BoosterMerchantController& merchant, engine::Lazy<ICrashlyticsService> crashlytics,
                               IFeatureController& features)
    : _gameModel(gameModel),
      _signalBus(signalBus),
      _sender(sender),
      _audio(audio),
      _settings(settings),
      _scheduler(scheduler),
      _merchant(merchant),
      _crashlytics(crashlytics),
      _features(features) {
    // Stock changes arrive through OnValueChanged, so listeners learn of a gained or used scroll
    // without polling.
    gameModel.User().RegisterObserverForKeyPath(*this, "user.inventory.consumables");
    signalBus.Subscribe<BattleRewardsReceivedSignal>(this, &BoosterService::OnBattleRewardsReceived);
}

void BoosterService::ActivateBooster(const std::string& name) {
    using Response = Network::ActivateBoosterScrollResponse;
    _sender->SendWithExtendedResponse<Response>(
        Make<Network::ActivateBoosterScroll>(IdentityPreferences::UserId(), name),
        Guard(this, [this](const Ptr<Response>& response) { OnActivated(*response); }));
}

// The change signal goes out first, so booster listeners are told before the regiment signals
// follow. Those are fired once for each regiment id, and only if the response carries both a state
// diff and regiments.
void BoosterService::OnActivated(const Network::ActivateBoosterScrollResponse& response) {
    NotifyChanged();
    _audio->Play2DSound(_settings.BoosterSettings->Activated);
    if (!response.ContainsUserStateDiff() || !response.regiments) return;
    for (const std::string& id : response.regiments->Keys()) _signalBus.Fire(RegimentFullyRecoveredSignal{id});
}

// Non-global boosters come first in config order, owned or not, with an end time of 0. Running
// boosters then replace their entry in place or are appended, which is how a global booster gets
// in. With A, B and global G in config, and B and G running, the result is A, B with its end time,
// G.
std::vector<BoosterWrapper> BoosterService::GetBoosters(BoosterViewType viewType) const {
    std::vector<BoosterWrapper> boosters;
    const auto put = [&boosters](const BoosterWrapper& booster) {
        const auto place = std::ranges::find(boosters, booster.BoosterType, &BoosterWrapper::BoosterType);
        (place == boosters.end() ? boosters.emplace_back() : *place) = booster;
    };
    for (const auto& definition : _gameModel.Config().ConfigFile()->boosterDefinitions)
        if (!definition->isGlobal) put(Wrap(definition->name, 0));
    for (const BoosterWrapper& booster : GetActiveBoosters(viewType))
        if (booster.IsInProgress()) put(booster);
    return boosters;
}

// Ended entries are included, so callers that need running boosters must test IsInProgress. The
// view type has no influence.
std::vector<BoosterWrapper> BoosterService::GetActiveBoosters(BoosterViewType) const {
    std::vector<BoosterWrapper> boosters;
    for (const auto& booster : Active()) boosters.push_back(Wrap(booster->boosterName, EndTimeOf(*booster)));
    return boosters;
}

// A name without an active entry still yields a wrapper, with an end time of 0 and a state that
// depends on stock and the merchant.
BoosterWrapper BoosterService::GetBooster(const std::string& name, BoosterViewType) const {
    const auto running = FirstWith(Active(), &ParsedActiveBooster::boosterName, name);
    return Wrap(name, running ? EndTimeOf(*running) : 0);
}

// Without active boosters all_of is true, so the answer is false.
bool BoosterService::HasExpired() const {
    return !std::ranges::all_of(GetActiveBoosters(BoosterViewType::All), &BoosterWrapper::IsInProgress);
}

bool BoosterService::AreBoostersActive() const { return !Active().empty(); }

// End times are not compared here, so an ended global booster counts until its entry is removed.
bool BoosterService::AreGlobalBoostersActive() const {
    return AnyOf(Active(), [this](const ParsedActiveBooster& booster) { return IsGlobal(booster.boosterName); });
}

bool BoosterService::IsGlobal(const std::string& name) const {
    const auto definition =
        FirstWith(_gameModel.Config().ConfigFile()->boosterDefinitions, &ParsedBoosterDefinition::name, name);
    return definition && definition->isGlobal;
}

// One matching precondition of one active booster is enough. Boosters without a definition or
// without preconditions add nothing, and end times are not checked.
bool BoosterService::IsBattleTypeBoosted(const std::string& battleType) const {
    const auto boosts = [&](const ParsedBoosterPrecondition& precondition) { return Boosts(precondition, battleType); };
    return AnyOf(Active(), [&](const ParsedActiveBooster& booster) {
        return booster.boosterDefinition && AnyOf(booster.boosterDefinition->boosterPreconditions, boosts);
    });
}

// The first active booster whose name contains the part decides the result. If it has no
// conditions or no factor, the default is returned and later matches are not tried.
float BoosterService::GetBoosterFactor(const std::string& namePart, float defaultValue) const {
    if (!_features.IsFeatureUnlocked(FeatureType::Booster)) return defaultValue;
    for (const auto& booster : Active())
        if (booster->boosterName.find(namePart) != std::string::npos)
            return booster->activeConditions.empty() ? defaultValue
                                                     : FactorOf(booster->boosterDefinition).value_or(defaultValue);
    return defaultValue;
}

// Returns 0 for global boosters, for names without a scroll in config and for scrolls without
// effect details.
int BoosterService::GetScrollEffect(const std::string& name) const {
    const auto scroll = IsGlobal(name) ? nullptr : ScrollOf(name);
    return scroll && scroll->effect && scroll->effect->details ? scroll->effect->details->amount : 0;
}

// A scroll gives one value, its effect amount. A global booster gives up to two in a fixed order,
// the percentage before the battle types, and none while it isn't active.
Value::List BoosterService::GetLocaPlaceholders(const std::string& name) const {
    if (!IsGlobal(name)) return {GetScrollEffect(name)};
    const auto user = _gameModel.User().State();
    const auto booster = user && user->boosterData
                             ? FirstWith(user->boosterData->activeBoosters, &ParsedActiveBooster::boosterName, name)
                             : nullptr;
    Value::List placeholders;
    if (!booster || !booster->boosterDefinition) return placeholders;
    // A factor of 0.75 becomes 25. Rounding is needed because 1 - 0.8 in float is slightly below
    // 0.2, and plain truncation would give 19 instead of 20.
    if (const auto factor = FactorOf(booster->boosterDefinition); factor && name == ForgeGoldCostBooster)
        placeholders.push_back(static_cast<double>(base::RoundToInt((1 - *factor) * 100)));
    const auto& preconditions = booster->boosterDefinition->boosterPreconditions;
    if (const auto* types = preconditions.empty() ? nullptr : BattleTypesOf(*preconditions.front()))
        placeholders.push_back(BattleTypesText(*types));
    return placeholders;
}

// The loop runs over a separate list of wrappers, so erasing from the state doesn't disturb it.
// NotifyChanged is not called here.
void BoosterService::RemoveExpired(bool playSound) {
    for (const BoosterWrapper& ended : GetActiveBoosters(BoosterViewType::All)) {
        if (ended.IsInProgress()) continue;
        // Erases every entry with this name at once and keeps the count, so the sound is requested
        // once per erased entry. A second wrapper with the same name then finds nothing left and
        // stays silent.
        auto removed = std::erase_if(_gameModel.User().State()->boosterData->activeBoosters,
                                     [&](const auto& booster) { return booster->boosterName == ended.BoosterType; });
        while (playSound && removed-- > 0) _audio->Play2DSound(_settings.BoosterSettings->Expired);
    }
}

// The id of a scroll is its name, so this is a check against config. An unknown name is recorded
// and gives an empty string.
std::string BoosterService::GetBoosterId(const std::string& name) const {
    if (ScrollOf(name)) return name;
    _crashlytics->RecordException("Davorudad_Booster Parsed", "Booster is not found with the type: " + name);
    return {};
}

// Despite the parameter's use in the message, the match is on the name of the item's reward, not
// on the item's own id. Returns null after recording a miss.
Ptr<ParsedMerchantItem> BoosterService::GetMerchantItemById(const std::string& name) const {
    const auto offer = OfferOf(name);
    if (!offer)
        _crashlytics->RecordException("Davorudad_Booster Merchant", "Merchant item is not found with the id: " + name);
    return offer;
}

// Needs both a scroll in config and an offer that rewards it. The result is the offer's id, which
// is separate from the booster name.
std::string BoosterService::GetBoosterIdForPurchasing(const std::string& name) const {
    if (const auto offer = ScrollOf(name) ? OfferOf(name) : nullptr) return offer->id;
    _crashlytics->RecordException("Davorudad_Booster MerchantItem", "Booster is not found with the id: " + name);
    return {};
}

std::vector<Ptr<ParsedConsumableInventory>> BoosterService::GetAllOwnedScrollsFromInventory() const {
    // Inventory returns its own vector, so filtering it leaves the player's list intact.
    auto scrolls = Inventory();
    std::erase_if(scrolls, [](const auto& stock) { return stock->itemType != "scroll"; });
    return scrolls;
}

std::vector<Ptr<ParsedActiveBooster>> BoosterService::Active() const { return _gameModel.User().GetActiveBoosters(); }

std::vector<Ptr<ParsedConsumableInventory>> BoosterService::Inventory() const {
    const auto user = _gameModel.User().State();
    return user && user->inventory ? user->inventory->consumables : std::vector<Ptr<ParsedConsumableInventory>>();
}

Ptr<ParsedConsumableConfig> BoosterService::ScrollOf(const std::string& name) const {
    return FirstWith(_gameModel.Config().ConfigFile()->boosterScrolls, &ParsedConsumableConfig::id, name);
}

Ptr<ParsedMerchantItem> BoosterService::OfferOf(const std::string& name) const {
    const auto goods = _merchant.GetMerchant();
    // The lambda yields a bool that FirstWith compares with true, so this finds the first item
    // whose reward has the name. Items without a reward are passed over.
    const auto sells = [&](const ParsedMerchantItem& item) { return item.reward && item.reward->name == name; };
    return goods ? FirstWith(goods->items, sells, true) : nullptr;
}

// The given end time is only stored, while the state uses the first active entry with this name.
// Running wins over owned, and owned over buyable; Disabled remains if the merchant is locked too.
// At the exact end second the booster no longer runs.
BoosterWrapper BoosterService::Wrap(const std::string& name, int expires) const {
    const auto stock = FirstWith(Inventory(), &ParsedConsumableInventory::id, name);
    const auto running = FirstWith(Active(), &ParsedActiveBooster::boosterName, name);
    BoosterWrapper booster{name, stock ? stock->amount : 0, expires, BoosterItemViewState::Disabled};
    if (running && DizaTime::UtcNowUnix() < EndTimeOf(*running))
        booster.State = BoosterItemViewState::InProgress;
    else if (booster.InventoryAmount != 0)
        booster.State = BoosterItemViewState::Use;
    else if (_features.IsFeatureUnlocked(FeatureType::VoodooMerchant))
        booster.State = BoosterItemViewState::Buy;
    return booster;
}

// An empty part is found in every name, so it asks whether anything runs at all.
bool BoosterService::IsAnyRunning(std::string_view namePart) const {
    return std::ranges::any_of(GetActiveBoosters(BoosterViewType::All), [&](const BoosterWrapper& booster) {
        return booster.IsInProgress() && booster.BoosterType.find(namePart) != std::string::npos;
    });
}

void BoosterService::OnBattleRewardsReceived(const BattleRewardsReceivedSignal& signal) {
    const auto isBoostedGold = [](const Reward& reward) {
        return reward.RewardType() == RewardType::Resource && reward.Category() == "booster" &&
               reward.SupplyType() == "gold";
    };
    // However many rewards match, one signal schedules one sound.
    if (AnyOf(signal.Rewards, isBoostedGold))
        _scheduler.ScheduleEvent(GoldSoundDelay,
                                 Guard(this, [this] { _audio->Play2DSound(_settings.BoosterSettings->GoldReceived); }),
                                 0, "BoosterGoldRewardAudio");
}

// The type All is sent because neither a stock change nor an activation is tied to a single view.
void BoosterService::NotifyChanged() { _signalBus.Fire(BoosterDataChangedSignal{BoosterViewType::All}); }

}  // namespace Diza
