#include "battle/ui/hud/UnitsSetup.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "battle/ui/portraits/BattleRegimentPresenter.h"
#include "battle/ui/portraits/portraitWrappers.h"
#include "battle/view/IViewDataSourceDelegate.h"
#include "engine/layout/LayoutBox.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UIScrollView.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/StatefulRegiment.h"
#include "rules/definitions/IUnitDefinition.h"
#include "rules/definitions/IUnitViewDefinition.h"
#include "rules/logic/damage/DamageSystem.h"
#include "rules/logic/units/BaseUnit.h"
#include "ui/utils/UIScrollViewExtensions.h"

namespace Diza {

void UnitsSetup::Load(const Units& units, IViewDataSourceDelegate& viewDataSourceDelegate,
                      const BattleLogic::IMetaGameUnitCollection& metaGameUnitCollection, bool isFactionBattle,
                      bool isRaidBattle) {
    _isRaidBattle = isRaidBattle;
    _portraits.Clear();
    const auto source = UiUtils::ResourcesManager().Load<RegimentArmySetupPortraitWidget>(
        UiUtils::Templates().REGIMENT_ARMY_SETUP_PORTRAIT_WIDGET);
    for (const auto& unit : GetSortedUnits(units, metaGameUnitCollection, viewDataSourceDelegate)) {
        const auto regiment = BattleRegimentPresenter::GetRegiment(
            viewDataSourceDelegate, metaGameUnitCollection, *unit, *viewDataSourceDelegate.GetUnitDefinition(*unit));
        RegimentArmySetupPortraitWidget& portrait = *engine::UIKit::AddChild(Grid->Object(), source.Get());
        const RegimentDisplayOptions options{
            .KeepImprovementHidden = true, .HideRecovering = isFactionBattle, .ShowRaidTimer = isRaidBattle};
        portrait.Show(regiment, options);
        if (!isFactionBattle) FollowRecovery(*unit, portrait, options);
        portrait.OnPortraitClicked.Add(this, &UnitsSetup::HandleOnPortraitClicked);
        _portraits.Add(unit, portrait);
    }
    Grid->Reposition();
}

// A regiment on the board marches with the soldiers that it had when it was placed.
void UnitsSetup::FollowRecovery(BattleLogic::BaseUnit& unit, RegimentArmySetupPortraitWidget& portrait,
                                const RegimentDisplayOptions& options) {
    const auto healthy = [this, id = portrait.Regiment->Id()] {
        const auto regiment = _regiments->GetPlayerRegiment(id);
        return regiment ? regiment->StackSize() : 0;
    };
    const auto soldiers = [&unit] { return unit.DamageSystem().UnitsLeft(); };
    Follow(
        this,
        [=, &unit, before = healthy(), atFirst = soldiers()] {
            return unit.ExistsOnBoard() ? soldiers() : atFirst + healthy() - before;
        },
        [=, this, &unit, &portrait](int now) {
            if (now == soldiers()) return;
            unit.SetSoldiers(now);
            portrait.Show(portrait.Regiment, options);
            if (_selectedUnit == &unit) portrait.ShowAsSelected();
            if (!_selectedUnit) SelectFirstPlaceableRegiment();
        });
}

UnitsSetup::Units UnitsSetup::GetSortedUnits(Units units, const BattleLogic::IMetaGameUnitCollection& regiments,
                                             IViewDataSourceDelegate& viewDataSourceDelegate) {
    const auto contextOf = [&](BattleLogic::BaseUnit& unit) {
        return regiments.GetMetaGameUnitContextForPlayer(
            viewDataSourceDelegate.GetUnitDefinition(unit)->ViewDefinition()->UnitId);
    };
    StableSort(units, [&](const auto& x, const auto& y) { return Compare(*contextOf(*x), *contextOf(*y)) < 0; });
    return units;
}

int UnitsSetup::Compare(const BattleLogic::IMetaGameUnitContext& x, const BattleLogic::IMetaGameUnitContext& y) {
    const auto scoreX = static_cast<float>(RoundHalfEven(x.RegimentScore, 3));
    const auto scoreY = static_cast<float>(RoundHalfEven(y.RegimentScore, 3));
    if (!Approximately(scoreX, scoreY)) return scoreX > scoreY ? -1 : 1;
    if (x.Level != y.Level) return x.Level > y.Level ? -1 : 1;
    return x.SortId - y.SortId;
}

void UnitsSetup::Show() {
    Object().SetActive(true);
    engine::LayoutBox::Refresh(Object());  // the row needs its final width to scroll correctly
    BringSelectedIntoSight();
}

void UnitsSetup::ClickOnPortrait(BattleLogic::BaseUnit& unit) {
    if (_portraits.Has(unit)) Select(unit);
}

void UnitsSetup::HandleOnUnitPlaced(BattleLogic::BaseUnit& unit, bool isPlaced) {
    if (!_portraits.Has(unit)) return;
    _portraits.At(unit)->MarkAsPlacedOnBattlefield(isPlaced);
    if (isPlaced)
        SelectFirstPlaceableRegiment();
    else
        Select(unit);
}

void UnitsSetup::SelectFirstPlaceableRegiment() {
    for (const auto& [unit, portrait] : _portraits)
        if (portrait->IsPlaceable() && !IsRestingFromRaid(*portrait->Regiment)) return Select(*unit);
    Deselect();
}

void UnitsSetup::Select(BattleLogic::BaseUnit& unit) {
    Deselect();
    _selectedUnit = unit;
    _portraits.At(unit)->ShowAsSelected();
    BringSelectedIntoSight();
    OnPortraitSelected.Raise(unit);
}

void UnitsSetup::BringSelectedIntoSight() {
    if (_selectedUnit && IsShown())
        UIScrollViewExtensions::ScrollIntoWindow(*Grid->Object().GetInParents<engine::UIScrollView>(),
                                                 _portraits.At(_selectedUnit)->Object());
}

void UnitsSetup::Deselect() {
    if (_selectedUnit) _portraits.At(std::exchange(_selectedUnit, {}))->ShowAsDeselected();
}

void UnitsSetup::HandleOnPortraitClicked(const Ptr<IRegimentPresenter>& regiment) {
    for (const auto& [unit, portrait] : _portraits)
        if (portrait->Regiment == regiment && portrait->CanFight() && !IsRestingFromRaid(*regiment))
            return Select(*unit);
}

bool UnitsSetup::IsRestingFromRaid(const IRegimentPresenter& regiment) const {
    return _isRaidBattle && regiment.AvailableInRaidAt() >= DizaTime::UtcNowUnix();
}

}  // namespace Diza
