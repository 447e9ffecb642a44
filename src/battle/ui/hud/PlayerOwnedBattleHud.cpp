#include "battle/ui/hud/PlayerOwnedBattleHud.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "battle/ui/portraits/BattleRegimentPresenter.h"
#include "battle/ui/portraits/portraitWrappers.h"
#include "battle/view/IViewDataSourceDelegate.h"
#include "battle/view/units/UnitView.h"
#include "engine/ui/UIKit.h"

namespace Diza {

void PlayerOwnedBattleHud::OnCreated() {
    AbilityBar->OnAbilitySelected.Add(this, &PlayerOwnedBattleHud::HandleOnAbilitySelected);
}

void PlayerOwnedBattleHud::Init(IViewDataSourceDelegate& viewDataSourceDelegate,
                                const BattleLogic::IMetaGameUnitCollection& metaGameUnitCollection, bool isHuman,
                                int index, bool isFactionBattle, bool isRaidBattle) {
    _viewDataSourceDelegate = viewDataSourceDelegate;
    _metaGameUnitCollection = metaGameUnitCollection;
    _index = index;
    _isFactionBattle = isFactionBattle;
    _isRaidBattle = isRaidBattle;
    AbilityBar->Init(metaGameUnitCollection, isHuman);
    AbilityBar->Preload();
}

void PlayerOwnedBattleHud::ShowUnitSetupForPlayer(const UnitsSetup::Units& units,
                                                  BattleLogic::PlacementTypes placement) {
    UnitSetup->Load(units, *_viewDataSourceDelegate, *_metaGameUnitCollection, _isFactionBattle, _isRaidBattle);
    UnitSetup->OnPortraitSelected.Add(this, &PlayerOwnedBattleHud::HandleOnArmySetupUnitPortraitSelected);
    UnitSetup->placement = placement;
    if (placement == BattleLogic::PlacementTypes::Manual) UnitSetup->Init();
}

void PlayerOwnedBattleHud::ShowUnitPlacementHud() {
    if (UnitSetup->placement == BattleLogic::PlacementTypes::Manual) UnitSetup->Show();
}

RegimentCoreGamePortraitWidget* PlayerOwnedBattleHud::GetPortrait(const UnitView* unit) const {
    for (const auto& [view, portrait] : _unitPortraits)
        if (unit && view == unit) return portrait.Get();
    return nullptr;
}

void PlayerOwnedBattleHud::AddUnitPortraitToGrid(const IUnit& unit) {
    if (GetPortrait(unit.View())) return;
    const auto source = UiUtils::ResourcesManager().Load<RegimentCoreGamePortraitWidget>(
        UiUtils::Templates().REGIMENT_COREGAME_PORTRAIT_WIDGET);
    RegimentCoreGamePortraitWidget& portrait = *engine::UIKit::AddChild(UnitPortraitGrid->Object(), source.Get());
    portrait.Object().SetName("portrait");
    portrait.Show(BattleRegimentPresenter::GetRegiment(*_viewDataSourceDelegate, *_metaGameUnitCollection, unit.Base(),
                                                       *unit.Definition()),
                  {.KeepImprovementHidden = true,
                   .HideRecovering = true,
                   .HideQuest = true,
                   .ShowCurrentStacksize = true,
                   .StandsStill = true});
    portrait.SetPlayerIndex(_index);
    portrait.OnPortraitClicked.Add(this, &PlayerOwnedBattleHud::HandleOnUnitPortraitClicked);
    _unitPortraits.emplace_back(unit.View(), portrait);
    UnitPortraitGrid->Reposition();
}

void PlayerOwnedBattleHud::RemoveUnitPortrait(const UnitView* view) {
    RegimentCoreGamePortraitWidget* portrait = GetPortrait(view);
    if (!portrait) return;
    std::erase_if(_unitPortraits, [&](const auto& entry) { return entry.second == portrait; });
    portrait->Object().Destroy();
    UnitPortraitGrid->Reposition();
}

void PlayerOwnedBattleHud::SelectUnitPortrait(const UnitView* unit) {
    DeselectAllUnitPortraits();
    if (auto* portrait = GetPortrait(unit)) portrait->ShowAsSelected();
}

void PlayerOwnedBattleHud::DeselectAllUnitPortraits() {
    for (const auto& [view, portrait] : _unitPortraits) portrait->ShowAsDeselected();
}

void PlayerOwnedBattleHud::MarkAllPortraitsAsUnused() {
    for (const auto& [view, portrait] : _unitPortraits) portrait->ShowAsUnused();
}

void PlayerOwnedBattleHud::HandleOnUnitPortraitClicked(const Ptr<IRegimentPresenter>& regiment) {
    const auto found =
        std::ranges::find_if(_unitPortraits, [&](const auto& entry) { return entry.second->Regiment == regiment; });
    if (found == _unitPortraits.end() || !found->first) return;
    UnitView& view = *found->first;
    SelectUnitPortrait(&view);
    OnUnitPortraitSelected.Raise(view);
}

}  // namespace Diza
