#include "features/alliance/quests/rewards/AllianceQuestRewardBracketView.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/questRecords.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/rewards/RewardPreviewPresenter.h"
#include "ui/rewards/previews/RewardPreviewWidget.h"
#include "ui/tooltips/TooltipPool.h"
#include "ui/tooltips/managers/BattleBriefingTooltipManager.h"

namespace Diza {

void AllianceQuestRewardBracketView::Initialize(const AllianceQuestRewardBracketViewData& viewData,
                                                std::string identifier) {
    _tier = viewData.Tier;
    _reuseIdentifier = std::move(identifier);
    _plainTitle = _titleLabel->Color();
    _plainBackground = _background->Color();
    _tooltipManager = Make<BattleBriefingTooltipManager>(Make<TooltipPool>());

    int shards = 0;
    for (const auto& preview : RewardPreviewPresenter::Of(viewData.RewardPreviews)) {
        if (preview->RewardType() == RewardPreviewType::Resource) {
            const std::string resource = preview->SupplyType();
            const bool isShard = resource.ends_with("token");
            if (isShard) shards += preview->Min();
            if (isShard || resource.empty()) continue;
        }
        const auto widget = UiUtils::ResourcesManager().GetInstance<RewardPreviewWidget>(_rewardGrid->Object());
        widget->Init(_tooltipManager);
        widget->Show(preview, "reward");
    }
    _rewardGrid->Transform().SetLocalScale(Vec3::One * 0.6f);
    _rewardGrid->Reposition();

    _shardLabel->SetText(Localized("alliancequest_information_random_shards", shards));
    _titleLabel->SetText(viewData.TranslatedTitle);
    if (!_bonusGoldLabel) return;
    const auto config = _gameModel->Config().ConfigFile()->alliancequest;
    _bonusGoldLabel->SetText(
        Localized("bonus_objective_reward_description", PlainText(config->extraQuestPointsToGoldMultiplier)));
}

void AllianceQuestRewardBracketView::HighlightCurrentTier(int currentTier, const Color& highlightColor,
                                                          const Color& titleHighlightColor) {
    const bool isCurrent = currentTier == _tier + 1;
    _titleLabel->SetColor(isCurrent ? titleHighlightColor : _plainTitle);
    _background->SetColor(isCurrent ? highlightColor : _plainBackground);
}

void AllianceQuestRewardBracketView::OnDestroyed() {
    if (_tooltipManager) _tooltipManager->Dispose();
}

}  // namespace Diza
