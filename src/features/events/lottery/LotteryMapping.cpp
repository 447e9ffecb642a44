#include "features/events/lottery/LotteryMapping.h"
#include "assets/settings/MasterAssetSettings.h"
#include "features/events/lottery/BaseLotteryService.h"
#include "features/events/lottery/views/EventCurrencyPopupView.h"
#include "features/events/wheel/WheelOfFortuneSettings.h"
#include "frame/Follow.h"
#include "frame/lookups.h"
#include "meta/rewards/Reward.h"
#include "model/config/lotteryRecords.h"
#include "model/state/ParsedShopProduct.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/RegimentHelper.h"

namespace Diza {

Ptr<CurrencyPopupViewData> LotteryMapping::GetCurrencyPopupData() const {
    const auto data = Make<CurrencyPopupViewData>();
    for (const Ptr<ParsedShopProduct>& product : _lottery.GetEventShopConfigs()) {
        const auto item = data->Items.emplace_back(Make<CurrencyPopupItemViewData>());
        item->Id = product->id;
        item->Amount = product->cost->amount;
        if (const auto currency = FirstWith(product->rewards, &ParsedReward::name, _lottery.EventCurrency()))
            item->RewardAmount = currency->amount;
    }
    StableSort(data->Items, [](const auto& x, const auto& y) { return x->Amount < y->Amount; });
    return data;
}

Subscription LotteryMapping::FollowSales(EventCurrencyPopupView& popup) const {
    const auto packs = [this] {
        const Ptr<CurrencyPopupViewData> data = GetCurrencyPopupData();
        std::vector<std::pair<int, int>> packs;
        for (const auto& item : data->Items) packs.emplace_back(item->Amount, item->RewardAmount);
        return packs;
    };
    return FollowChanges(&popup, packs, [this, &popup] { popup.SetDataContext(GetCurrencyPopupData()); });
}

Ptr<RewardPopupViewData> LotteryMapping::GetRewardPopupData(const std::vector<Ptr<Reward>>& rewards,
                                                            bool showDescription) const {
    return Make<RewardPopupViewData>(MapRewards(rewards, false), showDescription);
}

Ptr<RewardPopupViewData> LotteryMapping::GetMapRewardPopupData(const std::vector<Ptr<Reward>>& rewards,
                                                               IViewPresenter& presenters) const {
    const Ptr<RewardPopupViewData> data = GetRewardPopupData(rewards, false);
    const auto shard =
        std::ranges::find_if(rewards, [](const auto& one) { return RegimentHelper::IsShard(one->Id()); });
    if (shard == rewards.end()) return data;
    if (const auto regiment = presenters.GetRegiment(RegimentHelper::GetRegimentIdFromShardId((*shard)->Id()))) {
        const ShardProgress shards = RegimentHelper::GetShardProgress(*regiment);
        data->ShowProgressBar = !shards.text.empty();  // a regiment with all its stars has no next goal
        data->ProgressValue = shards.progress;
        data->ProgressText = shards.text;
    }
    return data;
}

WheelRewards LotteryMapping::MapRewards(const Ptr<EventParsedData>& source) const {
    WheelRewards mapped;
    if (!source) return mapped;
    for (const Ptr<WheelRewardParsedData>& reward : source->rewards)
        mapped.push_back(MapReward(_rewardFactory.Create(*reward->rewardConfig), reward->isClaimed));
    return mapped;
}

WheelRewards LotteryMapping::MapRewards(const std::vector<Ptr<Reward>>& rewards, bool claimed) const {
    WheelRewards mapped;
    for (const Ptr<Reward>& reward : rewards) mapped.push_back(MapReward(reward, claimed));
    return mapped;
}

Ptr<WheelRewardViewData> LotteryMapping::MapReward(Ptr<Reward> reward, bool claimed) const {
    const auto data = Make<WheelRewardViewData>();
    data->Reward = std::move(reward);
    data->Claimed.SetValue(claimed);
    data->TooltipManager = _tooltipManager;
    data->ParticleSettings = &_settings.WheelOfFortuneSettings->ParticleSettings;
    return data;
}

Ptr<WheelProgressDataContext> LotteryMapping::MapProgress(const EventParsedData& source) const {
    const ParsedProgressMapState& map = *source.progressMap;
    const auto data = Make<WheelProgressDataContext>();
    data->Step = map.step;
    data->CurrentStep.SetValue(map.step);
    data->Level.SetValue(map.level);
    data->MaxSteps = _lottery.GetProgressMaxSteps();
    for (const auto& group : map.upcomingRewards) {
        WheelRewards& mapped = data->Rewards.emplace_back();
        for (const Ptr<ParsedReward>& reward : group)
            mapped.emplace_back(Make<WheelRewardViewData>())->Reward = _rewardFactory.Create(*reward);
    }
    return data;
}

}  // namespace Diza
