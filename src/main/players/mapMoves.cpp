#include "main/players/mapMoves.h"
#include "engine/input/UICamera.h"
#include "engine/script/SeenScreen.h"
#include "features/worldmap/model/WorldMapController.h"
#include "features/worldmap/provinces/ProvinceController.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "foundation/time/DizaTime.h"
#include "main/launch/SeenGame.h"
#include "main/players/Fingers.h"
#include "model/GameModel.h"
#include "model/map/Province.h"
#include "model/missions/APlayableMission.h"
#include "model/state/allStateRecords.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/world/IBossPresenter.h"
#include "visuals/camera/ICameraService.h"

namespace {

Diza::WorldMapViewController& MapView() { return *SeenGame::Now().mapView; }

float MapZoom() { return SeenGame::Now().camera->ZoomPosition(); }

/// The id of the next province; empty when there is none, or when it asks for something that the player lacks.
std::string ProvinceToExplore() {
    const auto& provinces = *SeenGame::Now().provinces;
    if (provinces.NextProvinces().empty()) return provinces.GetProvinceUnlocking();
    const std::string id = provinces.NextProvinces().front();
    return provinces.GetProvince(id)->HasRequirementsMet(PlayerState()) ? id : "";
}

/// Whether the shire has a battle of the story. A boss who has come back and a counter-attack don't count.
bool HasStoryBattle(const Diza::Shire& shire) {
    const auto mission = SeenGame::Now().map.GetMission(shire.Id);
    return mission && mission->IsPve() && !mission->ArmyId().ends_with("_again") &&
           mission->ArmyId() != "first_pve_counter_spawn";
}

}  // namespace

const Diza::ParsedUserState& PlayerState() { return *SeenGame::Now().model.User().State(); }

bool HasFeature(const std::string& name) { return PlayerState().unlocks->features.Has(name); }

bool IsShireFree(const std::string& shireId) {
    const auto shire = SeenGame::Now().map.GetShire(shireId);
    if (!shire) throw base::GameError("there is no shire " + shireId);
    return shire->Reachable && !HasStoryBattle(*shire);
}

std::string NextStoryShire() {
    for (const auto& shire : SeenGame::Now().map.GetShires())
        if (shire->Reachable && HasStoryBattle(*shire)) return shire->Id;
    return "";
}

std::vector<std::string> OpenSites() {
    const auto& map = SeenGame::Now().map;
    std::vector<std::string> shires = map.PointOfInterests().Keys();
    std::erase_if(shires, [&](const std::string& id) {
        return !IsShireFree(id) || IsBossShire(id) || !map.IsNameplateVisible(id);
    });
    return shires;
}

bool IsBossShire(const std::string& shireId) {
    const auto site = SeenGame::Now().map.GetPointOfInterestForShire(shireId);
    return site &&
           (site->Type == Diza::PointOfInterestType::Boss || site->Type == Diza::PointOfInterestType::FinalBoss);
}

int SecondsUntilBossReturns(const std::string& shireId) {
    if (!IsBossShire(shireId)) return 0;
    const auto boss = SeenGame::Now().presenter.GetBossForShire(shireId);
    return boss && boss->IsRecovering() ? boss->RemainingSeconds(Diza::DizaTime::UtcNowUnix()) : 0;
}

/// Taps the middle of the shire, or beside it if a nameplate covers that.
bool TapShire(Fingers& fingers, const std::string& shireId) {
    MapView().FocusShire(shireId, MapZoom(), 0.5f, 0.5f, false, 0);
    fingers.Do("step 0.2");
    const base::Vec2 middle = engine::SeenScreen::Screen().Center();
    const base::Vec2 points[] = {middle, middle + base::Vec2(0, 40), middle - base::Vec2(0, 30)};
    const auto free = std::ranges::find_if(points, [](base::Vec2 point) { return !engine::UICamera::Raycast(point); });
    fingers.Tap(free != std::end(points) ? *free : middle, shireId);
    return true;
}

bool TapHarbour(Fingers& fingers) { return TapShire(fingers, SeenGame::Now().map.GetHarbourPoi()->ShireId); }

bool Explore(Fingers& fingers) {
    const std::string id = ProvinceToExplore();
    if (id.empty()) return false;
    if (const int wait = SeenGame::Now().provinces->GetRemainingUnlockingTime(id); wait > 0)
        return fingers.Do("pause " + std::to_string(wait + 1));
    MapView().FocusProvince(id, MapZoom(), 0.5f, 0.5f, false, 0);
    fingers.Do("step 0.2");
    return fingers.Tap("Explore_" + id);
}
