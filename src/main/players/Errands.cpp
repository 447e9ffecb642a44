#include "main/players/Errands.h"
#include "main/players/Fingers.h"
#include "main/players/mapMoves.h"

namespace {

// clang-format off
const Errands::Errand SideRoads[] = {
    {"Merchant", "C01_S011", {"MerchantItemWidget/Buy", "ConfirmPurchase"}},
    {"Invasions", "C01_S030", {}},
    {"Invasions", "C01_S227", {"MountButton", "BattleButton", "BattleButton", "BattleButton", "Bronze/Award", "Pick_GUA_1",
                               "Silver/Award", "Pick_GUA_1", "Gold/Award", "Pick_GUA_1", "TapToContinue"}},
    {"Invasions", "", {"Nav_Forge_Button", "ForgeRegimentRow/Banner", "TradeTutorialArrowAnchor"}},
    {"Chat", "C01_S207", {"The Wayfarers", "Join", "Onward"}},
    {"Events", "", {"Project_EventRunning"}, true},
    {"UltraProgression", "", {"Nav_Inventory_Button"}},
};
// clang-format on

}  // namespace

std::optional<Errands::Errand> Errands::Next() const {
    for (const Errand& errand : SideRoads)
        if (!_done.contains(errand.Key()) && HasFeature(errand.feature) &&
            (errand.shireId.empty() || IsShireFree(errand.shireId)))
            return errand;
    for (const std::string& shireId : OpenSites())
        if (!_done.contains(shireId) && !std::ranges::count(SideRoads, shireId, &Errand::shireId))
            return Errand{.shireId = shireId, .taps = {"StartBattle"}};
    return std::nullopt;
}

bool Errands::StartNext() {
    const std::optional<Errand> errand = Next();
    if (!errand) return false;
    _done.insert(errand->Key());
    _taps.assign(errand->taps.begin(), errand->taps.end());
    if (!errand->shireId.empty()) TapShire(_fingers, errand->shireId);
    return true;
}

bool Errands::Continue() {
    const auto tapped = std::ranges::find_if(
        _taps, [&](const std::string& word) { return _fingers.Tap(word) || _fingers.TapCaption(word); });
    if (tapped == _taps.end()) return false;
    _taps.erase(_taps.begin(), tapped + 1);
    return true;
}

void Errands::StartANewDay() {
    for (const Errand& errand : SideRoads)
        if (errand.isDaily) _done.erase(errand.Key());
}
