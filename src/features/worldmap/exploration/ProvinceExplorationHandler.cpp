#include "features/worldmap/exploration/ProvinceExplorationHandler.h"

#include "foundation/StringUtils.h"
#include "foundation/logging/DebugLog.h"
#include "frame/naming/Localization.h"
#include "frame/tracking/OnrampFunnel.h"
#include "ui/presenters/world/IProvincePresenter.h"
#include "ui/utils/optionalParts.h"
#include "ui/widgets/UIObjectFollower.h"

namespace Diza {

void ProvinceExplorationHandler::Show(std::string_view titleKey, std::optional<int> seconds, bool isLocked) {
    SetTextOf(Label, StringUtils::GetLocalizedString(titleKey));
    SetSpriteOf(LabelBackground, isLocked ? "map_indicator_button_locked" : "map_indicator_button_finish");
    if (seconds) SetTextOf(Time, StringUtils::TransformSecondsIntoTimeString(*seconds));
    SetActiveOf(Time, seconds.has_value());
    SetActiveOf(Explore, seconds.has_value());
    SetActiveOf(RequirementsNotMet, isLocked);
}

void ProvinceExplorationHandler::SetExplorable(const IProvincePresenter& province) {
    _provinceId = province.Id();
    _isDiscoverTap = false;
    Show(NamingConventions::Localization::ProvinceTitle(_provinceId), province.ExplorationDuration(), false);
}

void ProvinceExplorationHandler::SetRequirementsNotMet(const IProvincePresenter& province) {
    _provinceId = province.Id();
    _isDiscoverTap = false;
    Show(NamingConventions::Localization::ProvinceTitle(_provinceId), std::nullopt, true);
}

void ProvinceExplorationHandler::SetDiscoverable(const IProvincePresenter& province) {
    _provinceId = province.Id();
    _isDiscoverTap = true;
    Show("World_Map_Button_Discover_Province_Text", std::nullopt, false);
}

void ProvinceExplorationHandler::SetTime(int remainingSeconds) {
    Show("WorldMap_ProvinceExploration_Continue_Button", remainingSeconds, false);
}

void ProvinceExplorationHandler::FollowObject(engine::SceneObject& target) {
    Object().AddComponent<UIObjectFollower>().Init(&target);
}

void ProvinceExplorationHandler::HandleOnClick() {
    CallIfSet(OnClick);
    if (_provinceId.empty()) return DebugLog::Warning("Clicked to Explore/Discover provice but no id set");
    if (_isDiscoverTap)
        OnrampFunnel::TrackDiscoverExploreProvice(_provinceId);
    else
        OnrampFunnel::TrackTapExploreProvice(_provinceId);
}

}  // namespace Diza
