#include "features/forge/paragon/ConsumableView.h"
#include "frame/tutorial/ITutorialService.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void ConsumableView::OnDataContextUpdate(const ConsumableViewData& data) {
    const bool isParagon = data.MaxRankReached && data.HasUltraProgressionFeature;
    const bool takesDust = isParagon && !data.MaxParagonReached;
    SetActiveOf(_potionButton, !data.MaxRankReached);
    SetActiveOf(_dustButton, takesDust);
    SetActiveOf(_paragonLabel, isParagon);
    _paragonLabel->SetText(Localized("paragon_short", data.CurrentLevel));

    if (takesDust) _tutorials->TryStartingTutorial(TutorialEntryPoint::DustIsApplicable);
}

}  // namespace Diza
