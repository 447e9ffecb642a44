#include "features/alliance/quests/rewards/AllianceQuestRewardInfoPopupView.h"
#include "foundation/logging/DebugLog.h"
#include "frame/features/FeatureType.h"
#include "frame/features/IFeatureController.h"

namespace Diza {

namespace {

constexpr int FirstMythicalIndex = 5;

}  // namespace

void AllianceQuestRewardInfoPopupView::Show() {
    Object().SetActive(true);
    _descriptionLabel->SetText(_viewData.TooltipDescription);
}

bool AllianceQuestRewardInfoPopupView::HasMythicalTiers() const {
    return _features->IsFeatureUnlocked(FeatureType::AllianceQuestPlus);
}

float AllianceQuestRewardInfoPopupView::GetHeightForCellAtIndex(int index) {
    const bool isExtended = index + 1 == _viewData.TiersCount && HasMythicalTiers();
    return static_cast<float>(isExtended ? _viewData.ExtendedWidgetHeight : _viewData.WidgetHeight);
}

AllianceQuestRewardBracketView* AllianceQuestRewardInfoPopupView::DequeueOrCreateCell(int index) {
    const std::string identifier = RewardBracketCellReuseId + std::to_string(std::min(index, _viewData.TiersCount - 1));
    Ref<AllianceQuestRewardBracketView> bracket =
        dynamic_cast<AllianceQuestRewardBracketView*>(_scrollView->DequeueCellWithReuseIdentifier(identifier));
    if (!bracket) {
        if (!OnCreateRewardBracket || !OnCreateMythicalRewardBracket) return nullptr;
        DebugLog::Debug("Creating cell {0}", index);
        const bool isMythical = index >= FirstMythicalIndex && HasMythicalTiers();
        bracket = (isMythical ? OnCreateMythicalRewardBracket : OnCreateRewardBracket)()
                      ->Get<AllianceQuestRewardBracketView>();
        // A tier without previews is shown as an empty bracket.
        const auto entry =
            _viewData.RewardPreviews.try_emplace(index, AllianceQuestRewardBracketViewData{.Tier = index});
        bracket->Initialize(entry.first->second, identifier);
    }
    bracket->HighlightCurrentTier(_viewData.CurrentTier, _collectableRewardTierColor, _viewData.TierColor);
    return bracket.Get();
}

}  // namespace Diza
