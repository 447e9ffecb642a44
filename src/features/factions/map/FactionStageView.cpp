#include "features/factions/map/FactionStageView.h"
#include "features/factions/screens/FactionIconViewExtensions.h"
#include "foundation/logging/CoreLogger.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void FactionStageView::Initialize(Ptr<CampaignStageViewData> stageViewData) {
    const auto data = stageViewData.As<FactionStageViewData>();
    if (!data)
        return CoreLogger::ErrorFormat(
            LoggerDavorudad::Davorudad_Factions, nullptr,
            "Stage {0} could not be initialized due to view data not being of type IFactionStageViewData",
            {stageViewData->Id});
    _viewData = data;
    stageId = data->Id;
    CompletionStatus = data->CompletionStatus;
    Unlocked = data->Unlocked;

    SetActiveOf(_progressBronze, CompletionStatus == FactionStageCompletionStatus::Bronze);
    SetActiveOf(_progressSilver, CompletionStatus == FactionStageCompletionStatus::Silver);
    SetActiveOf(_progressGold, CompletionStatus == FactionStageCompletionStatus::Gold);
    SetActiveOf(_progressLocked, CompletionStatus == FactionStageCompletionStatus::None);
    SetSpriteOf(_factionBanner, std::string(NameOf(data->FactionId)));
    for (const auto& sword : _swordIcons) sword->SetColor(data->Color);
    FactionIconViewExtensions::Tint(_factionBannerBackground.Get(), Button(), data->Color, data->HighlightColor);
}

void FactionStageView::SetSelectionState(bool state) {
    if (_viewData) {
        _selectedColorTween->from = _viewData->Color;
        _selectedColorTween->to = _viewData->HighlightColor;
    }
    for (const auto& sword : _swordIcons) SetActiveOf(sword, state);
    _selectedColorTween->SetEnabled(state);
    _selectedScaleTween->SetEnabled(state);
}

}  // namespace Diza
