#include "features/factions/tavern/FactionTavernInfoView.h"
#include "assets/settings/FactionAssetSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "features/factions/model/FactionIdExtensions.h"
#include "features/factions/screens/widgetPool.h"
#include "frame/naming/Assets.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

constexpr int GuestIndex = 1;  // guests are shown on the enemy's red background
constexpr RegimentDisplayOptions TavernPortraitOptions = {
    .KeepImprovementHidden = true, .HideRecovering = true, .ShowShardProgress = true, .HideQuest = true};

bool IsPurchasable(const FactionTavernInfoRegimentViewData& entry) {
    const RegimentState state = entry.Presenter->State();
    return entry.HasFactionReadyProduct &&
           (state == RegimentState::Active ||
            (state == RegimentState::Locked && !entry.Presenter->IsUnlockableAndAffordable()));
}

}  // namespace

void FactionTavernInfoView::Initialize(FactionTavernInfoViewData data) {
    viewData = std::move(data);
    _factionName->SetText(FactionIdExtensions::GetName(viewData.Faction));
    _factionInfoText->SetText(FactionIdExtensions::GetDescription(viewData.Faction));
    FactionIconViewExtensions::SetFactionIcon(*this, viewData.Faction, *_settings->FactionAssetSettings);
    SetTextOf(_dayInfoLabel, Localized(viewData.ScheduleIndex == 1 ? "day_of_week_tomorrow"
                                                                   : Format("day_of_week_{0}", {viewData.DayOfWeek})));
    ShowRegiments(_showRegiments);
    UpdatePortraits();
    _progressLabel->SetText(Format("{0} / {1}", {viewData.CurrentProgress, viewData.MaxProgress}));
    _progressBar->SetValue(static_cast<float>(viewData.CurrentProgress) /
                           static_cast<float>(std::max(viewData.MaxProgress, 1)));
}

void FactionTavernInfoView::ShowRegiments(bool show) {
    _showRegiments = show;
    SetActiveOf(_regimentGrid, show);
    SetActiveOf(_factionInfoText, !show);
}

void FactionTavernInfoView::UpdatePortraits() {
    UseWidgets(playerRegiments, viewData.Regiments.size(), _regimentGrid->Object());
    for (size_t i = 0; i < viewData.Regiments.size(); ++i) {
        RegimentPortraitWidget& portrait = *playerRegiments[i];
        portrait.SetBackgroundSprite(NamingConventions::Assets::UnitPortraitInactiveBackgroundSpriteName(GuestIndex));
        portrait.SetSelectedBackgroundSprite(
            NamingConventions::Assets::UnitPortraitActiveBackgroundSpriteName(GuestIndex));
        portrait.Show(viewData.Regiments[i].Presenter, TavernPortraitOptions);
        portrait.SetPurchasableState(IsPurchasable(viewData.Regiments[i]));
        portrait.RegisterClickObserver(*this);
    }
    _regimentGrid->Reposition();
}

void FactionTavernInfoView::HandleOnClicked(RegimentPortraitWidget& portrait) {
    const auto& entry = viewData.Regiments.at(std::find(playerRegiments.begin(), playerRegiments.end(), &portrait) -
                                              playerRegiments.begin());
    OnRegimentClicked.Raise({entry.Presenter, IsPurchasable(entry), portrait.Transform()});
}

}  // namespace Diza
