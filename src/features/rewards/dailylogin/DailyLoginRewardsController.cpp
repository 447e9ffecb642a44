#include "features/rewards/dailylogin/DailyLoginRewardsController.h"
#include "foundation/StringUtils.h"
#include "foundation/time/DizaTime.h"
#include "frame/crash/ICrashlyticsService.h"
#include "frame/features/IFeatureController.h"
#include "frame/tracking/TrackingCallPresenter.h"
#include "meta/rewards/DailyLoginRewardPresenter.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/economyRecords.h"
#include "model/state/ParsedUserState.h"
#include "model/state/rewardRecords.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/playerRequests.h"
#include "ui/popups/queue/DailyLoginRewardsPopupOperation.h"

namespace Diza {
namespace {

constexpr const char* DailyLoginReportTag = "[DailyLoginRewards]";

bool IsLeapYearNow() { return DateTime(DizaTime::UtcNow().Year(), 12, 31).DayOfYear() == 366; }

}  // namespace

DailyLoginRewardsController::DailyLoginRewardsController(TrackingCallPresenter& tracking, engine::Container& container,
                                                         GameModel& gameModel, IFeatureController& featureController,
                                                         const Reward::Factory& rewardFactory,
                                                         engine::Lazy<ICrashlyticsService> crashlytics)
    : _tracking(tracking),
      _gameModel(gameModel),
      _featureController(featureController),
      _rewardFactory(rewardFactory),
      _crashlytics(crashlytics),
      _consumer(container.Create<PendingActionConsumer>(*this)) {
    _consumer->Init({PendingActionType::DailyLoginReward});
}

void DailyLoginRewardsController::Dispose() {
    if (const auto consumer = std::exchange(_consumer, nullptr)) consumer->Dispose();
}

const OrderedMap<std::string, DailyRewardsConfig>& DailyLoginRewardsController::RewardSets() {
    if (_rewardSets) return *_rewardSets;
    OrderedMap<std::string, DailyRewardsConfig> sets;
    for (const auto& parsed : _gameModel.Config().ConfigFile()->loginRewards) {
        DailyRewardsConfig set{parsed->loginRewardSetTitle, parsed->untilDate, {}};
        int day = 0;
        for (const auto& reward : parsed->loginRewards) set.Rewards.Add(++day, _rewardFactory.Create(*reward));
        sets.TryAdd(parsed->loginRewardSetId, std::move(set));
    }
    return _rewardSets.emplace(std::move(sets));
}

std::string DailyLoginRewardsController::CurrentLoginRewardSetId() const {
    if (const auto& state = _gameModel.User().State()->loginRewards) return state->currentLoginRewardSetId;
    _crashlytics->RecordException(DailyLoginReportTag,
                                  "The current login reward set id was requested but user.loginRewards is null");
    return {};
}

Ptr<Reward> DailyLoginRewardsController::GetRewardOfDayThisMonth(int day) {
    const DailyRewardsConfig* set = CurrentSet();
    return set ? set->Rewards.Get(day) : nullptr;
}

OrderedMap<int, Ptr<IDailyLoginRewardPresenter>> DailyLoginRewardsController::GetLoginRewardsForThisMonth() {
    OrderedMap<int, Ptr<IDailyLoginRewardPresenter>> days;
    const std::string setId = CurrentLoginRewardSetId();
    const DailyRewardsConfig* set = RewardSets().Find(setId);
    if (!set) {
        std::string message =
            "Can't find an entry for daily rewards for the month in config -  currentBonusSetId : " + setId +
            " -> existing keys : ";
        for (const std::string& id : RewardSets().Keys()) message += id + ", ";
        _crashlytics->RecordException(DailyLoginReportTag, message);
        return days;
    }
    for (const int day : set->Rewards.Keys()) days.Add(day, GetLoginRewardsForDayOfThisMonth(day));
    if (setId == "February" && !IsLeapYearNow()) days.Remove(29);
    return days;
}

Ptr<IDailyLoginRewardPresenter> DailyLoginRewardsController::GetLoginRewardsForDayOfThisMonth(int day) {
    if (const auto collectable = Collectable(); collectable && collectable->Day() == day) return collectable;
    const auto reward = GetRewardOfDayThisMonth(day);
    if (!reward) return nullptr;
    const bool isAhead = _gameModel.User().State()->loginRewards->lastRewardedDay < day;
    return Make<DailyLoginRewardPresenter>(
        day, isAhead ? DailyLoginRewardStatus::Unavailable : DailyLoginRewardStatus::Collected, reward);
}

Ptr<IDailyLoginRewardPresenter> DailyLoginRewardsController::Collectable() {
    const auto pending = _consumer->CurrentPendingActionData().As<PendingActionAndReward>();
    return pending ? pending->RewardPresenter() : nullptr;
}

Ptr<IQueueablePopupOperation> DailyLoginRewardsController::CreatePopupOperationIfPendingRewardsOtherwiseNull() {
    if (!_featureController.IsFeatureUnlocked(FeatureType::DailyLoginReward)) return nullptr;
    const auto collectable = Collectable();
    if (!collectable) return nullptr;
    const auto popup = Make<DailyLoginRewardsPopupOperation>(collectable);
    popup->isStillNews = [self = Ref(this)] { return self && self->Collectable(); };
    return popup;
}

std::string DailyLoginRewardsController::LocalizedTitle() {
    const DailyRewardsConfig* set = CurrentSet();
    return StringUtils::GetLocalizedString(set ? set->LocalizationKey : "DailyLoginRewards_Title");
}

void DailyLoginRewardsController::CollectDailyLoginReward() {
    _consumer->ClaimPendingAction(Guard(this, [this](const Ptr<IPendingActionData>& data) { TrackCollected(data); }));
}

void DailyLoginRewardsController::TrackCollected(const Ptr<IPendingActionData>& data) const {
    const auto collected = data.As<PendingActionAndReward>();
    if (!collected) return;
    const auto loot = _tracking.createLootCallForReward(*collected->RewardPresenter()->Reward());
    loot->Category = "day_" + std::to_string(collected->RewardPresenter()->Day());
    loot->Source = "daily_login";
    loot->send();
}

bool DailyLoginRewardsController::ActionFilter(const ParsedPendingAction& action) {
    return action.state != PendingActionState::Claimed && action.details &&
           action.details->rewardedBonusSetId == CurrentLoginRewardSetId() &&
           GetRewardOfDayThisMonth(action.details->rewardedDay);
}

Ptr<ParsedPendingAction> DailyLoginRewardsController::GetNextAction(const PendingActions& actions) {
    Ptr<ParsedPendingAction> newest;
    std::string uuids;
    for (const auto& action : actions) {
        if (!newest || action->details->rewardedDay >= newest->details->rewardedDay) newest = action;
        uuids += action->uuid + ", ";
    }
    if (actions.size() > 1)
        _crashlytics->RecordException("[MultipleDailyRewardPendingActions]",
                                      "There are more than one collectable daily reward actions - >  uuids :" + uuids);
    return newest;
}

Ptr<IPendingActionData> DailyLoginRewardsController::GetActionData(const Ptr<ParsedPendingAction>& action) {
    if (!action) return nullptr;
    const int day = action->details->rewardedDay;
    return Make<PendingActionAndReward>(
        action,
        Make<DailyLoginRewardPresenter>(day, DailyLoginRewardStatus::Collectable, GetRewardOfDayThisMonth(day)));
}

Ptr<IDizaMessage> DailyLoginRewardsController::GetResolveActionCommand(const IPendingActionData& data) {
    return Make<Network::CollectDailyLoginRewards>(IdentityPreferences::UserId(), data.Action()->uuid);
}

}  // namespace Diza
