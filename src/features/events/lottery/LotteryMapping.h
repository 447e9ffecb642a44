#pragma once
#include "features/events/lottery/lotteryViewData.h"

namespace Diza {

class BaseLotteryService;
class IViewPresenter;
class MasterAssetSettings;
struct EventParsedData;

/// The base that the data mappers of the wheel and of the urns share, beside DataMapper.
class LotteryMapping {
public:
    /// The shop's event products, the cheapest first.
    Ptr<CurrencyPopupViewData> GetCurrencyPopupData() const;
    Ptr<RewardPopupViewData> GetRewardPopupData(const std::vector<Ptr<Reward>>& rewards, bool showDescription) const;
    /// For a map's treasure. With shards among it, a bar shows how far they take their regiment.
    Ptr<RewardPopupViewData> GetMapRewardPopupData(const std::vector<Ptr<Reward>>& rewards,
                                                   IViewPresenter& presenters) const;

    /// Empty without a source.
    WheelRewards MapRewards(const Ptr<EventParsedData>& source) const;
    WheelRewards MapRewards(const std::vector<Ptr<Reward>>& rewards, bool claimed) const;
    Ptr<WheelRewardViewData> MapReward(Ptr<Reward> reward, bool claimed) const;

protected:
    LotteryMapping(const BaseLotteryService& lottery, const MasterAssetSettings& settings,
                   Ptr<ITooltipManager> tooltipManager)
        : _settings(settings), _tooltipManager(std::move(tooltipManager)), _lottery(lottery) {}

    /// Steps, level and upcoming rewards; neither cost, currency nor tooltip manager.
    Ptr<WheelProgressDataContext> MapProgress(const EventParsedData& source) const;

    const MasterAssetSettings& _settings;
    Ptr<ITooltipManager> _tooltipManager;

private:
    const BaseLotteryService& _lottery;
};

}  // namespace Diza
