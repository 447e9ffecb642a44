#include "ui/popups/waiting/StartProvinceExplorationPopup.h"
#include "frame/Follow.h"
#include "frame/features/IFeatureController.h"
#include "frame/naming/Localization.h"
#include "frame/tracking/OnrampFunnel.h"
#include "meta/purchases/IPurchaseService.h"
#include "model/GameModel.h"
#include "model/map/Province.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedWorldConfig.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/namesOfModel.h"
#include "ui/presenters/regiments/RegimentHelper.h"
#include "ui/presenters/world/IProvincePresenter.h"

namespace Diza {

namespace {

std::string NameOfMission(const MissionRequirementState& mission) {
    return Localized(mission.IsBoss ? BossTitle(mission.Type) : "poi_brigandisland_title");
}

}  // namespace

std::vector<std::string>
StartProvinceExplorationPopupWidget::MissingRequirementsOf(const IProvincePresenter& province) const {
    constexpr std::string_view levelNeeded = "World_Map_Button_Unlock_Province_VG_Needed";
    std::vector<std::string> lines;
    if (!_features->IsFeatureUnlocked(FeatureType::Gating)) {
        if (RegimentHelper::GetVorgauntLevel() < province.MinVorgauntLevel())
            lines.push_back(Localized(levelNeeded, province.MinVorgauntLevel()));
        return lines;
    }

    const Ptr<ParsedUserState> state = _gameModel->User().State();
    if (!province.HasRequiredLevel(*state)) lines.push_back(Localized(levelNeeded, province.GetLevelRequirement()));
    if (!province.HasCompletedMission(*state)) {
        const auto mission = province.GetMissionRequirementState();
        lines.push_back(Localized("world_map_button_unlock_province_boss_needed", "", NameOfMission(*mission),
                                  mission->ActualProgress, mission->ExpectedProgress));
    }
    if (!province.HasLiberatedShire(*state)) {
        const std::string shire = NamingConventions::Localization::ShireTitle(ToLower(province.GetShireRequirement()));
        lines.push_back(Localized("world_map_button_unlock_province_shire_needed", Localized(shire)));
    }
    if (!province.HasFeatureUnlocked(*state)) lines.push_back(Localized(province.GetFeatureMessage()));
    return lines;
}

void StartProvinceExplorationPopupWidget::Show(const IProvincePresenter& province, Callback onExploreClicked,
                                               Callback onCancelClicked) {
    _proviceId = province.Id();
    _onExploreClicked = std::move(onExploreClicked);
    _onCancelClicked = std::move(onCancelClicked);
    RegionNameLabel->SetText(Localized(NamingConventions::Localization::ProvinceTitle(_proviceId)));
    TimeLabel->SetText(Localized("WorldMap_ProvinceExploration_Popup_TimeRequired",
                                 StringUtils::TransformSecondsIntoTimeString(province.ExplorationDuration())));
    CostWidget->Init({});
    CostWidget->SetCostPresenter(province.ExploreCost(), false);

    const std::vector<std::string> missing = MissingRequirementsOf(province);
    LockedReasonLabel->SetText(Join(missing, "\n"));
    SetActiveOf(LockedReasonLabel, !missing.empty());
    SetActiveOf(CostWidget, missing.empty());

    const auto isNext = [this] {
        return std::ranges::count(_gameModel->User().State()->world->nextProvinces, _proviceId) > 0;
    };
    FollowChanges(this, isNext, &StartProvinceExplorationPopupWidget::HandleOnCancelClicked);
}

void StartProvinceExplorationPopupWidget::HandleOnExploreClicked() {
    CallIfSet(_onExploreClicked);
    OnrampFunnel::TrackBuyExploreProvice(_proviceId);
    Dispose();
}

void StartProvinceExplorationPopupWidget::HandleOnCancelClicked() {
    CallIfSet(_onCancelClicked);
    Dispose();
}

StartProvinceExplorationPopup::StartProvinceExplorationPopup(const Ptr<IProvincePresenter>& province,
                                                             Callback onExploreClicked, Callback onCancelClicked,
                                                             IPurchaseService& purchases) {
    const auto buy = [=, &purchases] {
        purchases.PurchaseWithCost(province->ExploreCost(), onExploreClicked, onCancelClicked);
    };
    _widget->Show(*province, buy, onCancelClicked);
}

void StartProvinceExplorationPopup::Close() {
    if (IsShown()) _widget->HandleOnCancelClicked();
}

}  // namespace Diza
