#include "ui/presenters/rewards/RewardPreviewPresenter.h"
#include "base/text.h"
#include "foundation/StringUtils.h"
#include "foundation/logging/CoreLogger.h"
#include "foundation/logging/loggerTags.h"
#include "model/items/Rarity.h"
#include "ui/presenters/stats/RarityPresenter.h"

namespace Diza {

RewardPreviewPresenters RewardPreviewPresenter::Of(const std::vector<Ptr<ParsedRewardPreview>>& previews) {
    RewardPreviewPresenters presenters;
    for (const auto& preview : previews)
        if (preview) presenters.push_back(Make<RewardPreviewPresenter>(preview));
    return presenters;
}

const ParsedRewardPreview::Details& RewardPreviewPresenter::Details() const {
    static const ParsedRewardPreview::Details none;
    return _preview->details ? *_preview->details : none;
}

RewardPreviewType RewardPreviewPresenter::RewardType() const {
    return StringUtils::StringToRewardPreviewType(_preview->rewardType);
}

RarityPresenters RewardPreviewPresenter::ItemRarities() const { return RarityPresenter::Of(Details().itemRarities); }

RarityPresenters RewardPreviewPresenter::TrainingCardRarities() const {
    return RarityPresenter::Of(Details().upgradeRarities);
}

std::string RewardPreviewPresenter::IconName() const {
    std::vector<std::string_view> named;  // from the lowest to the highest
    for (const EnumRow& rarity : NamesOf<Rarity>().rows)
        if (std::ranges::any_of(Details().upgradeRarities,
                                [&](const std::string& text) { return EqualsIgnoringCase(text, rarity.name); }))
            named.push_back(rarity.name);
    if (named.empty()) {
        CoreLogger::Error(LoggerDavorudad::Davorudad_Debug,
                          "No upgrade rarities found for reward preview of " + _preview->rewardType);
        return {};
    }
    return StringUtils::SafeFormat("RewardPreviewMaterials_{0}To{1}", named.front(), named.back());
}

}  // namespace Diza
