#include "features/forge/merchants/MerchantPresenter.h"
#include "foundation/ParsedReward.h"
#include "foundation/StringUtils.h"
#include "frame/lookups.h"
#include "meta/presenters/RewardResourcePresenter.h"
#include "model/config/ParsedUnlockCondition.h"
#include "model/items/ConsumableType.h"
#include "model/state/ParsedStateFactions.h"
#include "model/state/offerRecords.h"
#include "ui/presenters/IPresenterSource.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/shop/MerchantElementPresenter.h"

namespace Diza {
namespace {

Ptr<IMerchantElementPresenter> PresentOffer(IPresenterSource& source, IViewPresenter& viewPresenter,
                                            const Ptr<ParsedMerchantItem>& offer) {
    const ParsedReward& reward = *offer->reward;
    switch (StringUtils::StringToRewardType(reward.type)) {
    case RewardType::Item:
        return Make<MerchantElementItemPresenter>(source.GetRewardItem(reward.name), offer);
    case RewardType::RegimentUpgrade:
        return Make<MerchantElementUpgradePresenter>(source.GetUpgrade(reward.name), offer);
    case RewardType::Resource:
        return Make<MerchantElementResourcePresenter>(Make<RewardResourcePresenter>(reward.name, reward.amount), offer);
    case RewardType::Potion:
        return Make<MerchantElementConsumablePresenter>(
            viewPresenter.GetConsumable(reward.name, ConsumableType::Potion), offer);
    case RewardType::Scroll:
        return Make<MerchantElementConsumablePresenter>(
            viewPresenter.GetConsumable(reward.name, ConsumableType::Scroll), offer);
    default:
        return nullptr;
    }
}

}  // namespace

MerchantPresenter::MerchantPresenter(IPresenterSource& source, IViewPresenter& viewPresenter,
                                     const Ptr<ParsedMerchant>& merchant, Ptr<ICostPresenter> regenerationCost)
    : WaitingTimePresenter(0, merchant ? merchant->regenerationTime : 0, std::move(regenerationCost), true) {
    if (!merchant) return;
    for (const auto& offer : merchant->items)
        if (auto element = PresentOffer(source, viewPresenter, offer)) _elements.push_back(std::move(element));
}

bool FactionMerchantPresenter::IsLocked(const IMerchantElementPresenter& element) const {
    const auto condition = element.UnlockCondition();
    if (!condition || condition->stageId.empty()) return false;
    return !AnyOf(_progress->unlockedFactions, [&](const ParsedStateFaction& faction) {
        const auto stage = FirstWith(faction.unlockedStages, &ParsedStateFactionStage::stageId, condition->stageId);
        return stage && stage->status != FactionStageCompletionStatus::None;
    });
}

}  // namespace Diza
