#pragma once
#include "features/events/lottery/lotteryViewData.h"
#include "meta/rewards/Reward.h"

namespace Diza {

class BaseLotteryService;
class EventCurrencyPopupView;
class IViewPresenter;
class MasterAssetSettings;
struct EventParsedData;

/// The second base class of the data mappers for the wheel and the urns, beside DataMapper.
class LotteryMapping {
public:
    /// Contains the event products of the shop, the cheapest first.
    Ptr<CurrencyPopupViewData> GetCurrencyPopupData() const;
    /// Shows the present packs in the open popup when a sale begins or ends.
    Subscription FollowSales(EventCurrencyPopupView& popup) const;
    Ptr<RewardPopupViewData> GetRewardPopupData(const std::vector<Ptr<Reward>>& rewards, bool showDescription) const;
    /// For the reward at the end of a map. If it contains shards, the data includes the progress of their regiment.
    Ptr<RewardPopupViewData> GetMapRewardPopupData(const std::vector<Ptr<Reward>>& rewards,
                                                   IViewPresenter& presenters) const;

    /// Returns an empty list for a null source.
    WheelRewards MapRewards(const Ptr<EventParsedData>& source) const;
    WheelRewards MapRewards(const std::vector<Ptr<Reward>>& rewards, bool claimed) const;
    Ptr<WheelRewardViewData> MapReward(Ptr<Reward> reward, bool claimed) const;

protected:
    LotteryMapping(const BaseLotteryService& lottery, const MasterAssetSettings& settings,
                   Ptr<ITooltipManager> tooltipManager, const Reward::Factory& rewardFactory)
        : _settings(settings),
          _tooltipManager(std::move(tooltipManager)),
          _lottery(lottery),
          _rewardFactory(rewardFactory) {}

    /// Sets the steps, the level and the upcoming rewards. The cost, the currency and the tooltip manager are left
    /// unset.
    Ptr<WheelProgressDataContext> MapProgress(const EventParsedData& source) const;

    const MasterAssetSettings& _settings;
    Ptr<ITooltipManager> _tooltipManager;

private:
    const BaseLotteryService& _lottery;
    const Reward::Factory& _rewardFactory;
};

}  // namespace Diza
