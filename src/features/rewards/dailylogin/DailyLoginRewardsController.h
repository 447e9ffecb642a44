#pragma once
#include "features/rewards/dailylogin/IDailyLoginRewardsPresenterSource.h"
#include "meta/pending/PendingActionConsumer.h"
#include "meta/rewards/Reward.h"

namespace Diza {

class ICrashlyticsService;
class IFeatureController;
class TrackingCallPresenter;

/// The login rewards of one month.
struct DailyRewardsConfig {
    std::string LocalizationKey;
    std::string UntilDate;
    OrderedMap<int, Ptr<Reward>> Rewards;  // by day, beginning with 1
};

/// A login reward that can be collected.
class PendingActionAndReward final : public IPendingActionData {
public:
    PendingActionAndReward(Ptr<ParsedPendingAction> action, Ptr<IDailyLoginRewardPresenter> rewardPresenter)
        : _action(std::move(action)), _rewardPresenter(std::move(rewardPresenter)) {}

    Ptr<ParsedPendingAction> Action() const override { return _action; }
    const Ptr<IDailyLoginRewardPresenter>& RewardPresenter() const { return _rewardPresenter; }

private:
    Ptr<ParsedPendingAction> _action;
    Ptr<IDailyLoginRewardPresenter> _rewardPresenter;
};

/// Shows the calendar of login rewards, and collects the reward of the day. The server determines the month and the
/// day.
class DailyLoginRewardsController final : public base::Object,
                                          public IDailyLoginRewardsPresenterSource,
                                          public IPendingActionConsumerDelegate {
public:
    DailyLoginRewardsController(TrackingCallPresenter& tracking, engine::Container& container, GameModel& gameModel,
                                IFeatureController& featureController, const Reward::Factory& rewardFactory,
                                engine::Lazy<ICrashlyticsService> crashlytics);
    void Dispose();

    OrderedMap<int, Ptr<IDailyLoginRewardPresenter>> GetLoginRewardsForThisMonth() override;
    Ptr<IDailyLoginRewardPresenter> GetLoginRewardsForDayOfThisMonth(int day) override;
    Ptr<IQueueablePopupOperation> CreatePopupOperationIfPendingRewardsOtherwiseNull() override;
    std::string LocalizedTitle() override;

    void CollectDailyLoginReward();
    std::string CurrentLoginRewardSetId() const;
    /// Returns null if the month has no such day.
    Ptr<Reward> GetRewardOfDayThisMonth(int day);

    bool ActionFilter(const ParsedPendingAction& action) override;
    /// Returns the action with the latest day.
    Ptr<ParsedPendingAction> GetNextAction(const PendingActions& actions) override;
    Ptr<IPendingActionData> GetActionData(const Ptr<ParsedPendingAction>& action) override;
    Ptr<IDizaMessage> GetResolveActionCommand(const IPendingActionData& data) override;

private:
    const OrderedMap<std::string, DailyRewardsConfig>& RewardSets();
    const DailyRewardsConfig* CurrentSet() { return RewardSets().Find(CurrentLoginRewardSetId()); }
    Ptr<IDailyLoginRewardPresenter> Collectable();
    void TrackCollected(const Ptr<IPendingActionData>& data) const;

    TrackingCallPresenter& _tracking;
    GameModel& _gameModel;
    IFeatureController& _featureController;
    const Reward::Factory& _rewardFactory;
    engine::Lazy<ICrashlyticsService> _crashlytics;
    Ptr<PendingActionConsumer> _consumer;
    std::optional<OrderedMap<std::string, DailyRewardsConfig>> _rewardSets;  // by month; created at first use
};

}  // namespace Diza
