#pragma once
#include "battle/runner/IUnitVisualInfo.h"
#include "battle/view/steps/VisualStep.h"

namespace BattleLogic {
class UnitAddedEvent;
}

// Steps that put things on the board or remove them. They skip null views.
namespace Diza {

class BattleHud;
class ICameraService;
class IViewDataSourceDelegate;
class TileItemView;
class TileView;

/// Builds the view of a unit that was added. Finishes when the unit has appeared, or when its model couldn't be loaded.
class SpawnVisualStep final : public VisualStep {
public:
    SpawnVisualStep(Ptr<BattleLogic::UnitAddedEvent> unitAddedEvent, Link<IViewDataSourceDelegate> viewDelegate)
        : _addEvent(std::move(unitAddedEvent)), _viewDelegate(viewDelegate) {}

private:
    void ExecuteInternal() override;
    void OnLoaded(UnitView* view);

    Ptr<BattleLogic::UnitAddedEvent> _addEvent;
    Link<IViewDataSourceDelegate> _viewDelegate;
};

/// A unit picks up loot.
class CollectItemVisualStep final : public VisualStep {
public:
    CollectItemVisualStep(Link<TileItemView> tileItemView, Link<UnitView> unitView)
        : _tileItemView(tileItemView), _unitView(unitView) {}

private:
    void ExecuteInternal() override;

    Link<TileItemView> _tileItemView;
    Link<UnitView> _unitView;
};

/// Shows that the loot nobody has collected is lost. Takes two seconds.
class RemoveLootsVisualStep final : public VisualStep {
public:
    explicit RemoveLootsVisualStep(std::vector<TileItemView*> tileItems) : _tileItems(std::move(tileItems)) {}

private:
    void ExecuteInternal() override;

    std::vector<TileItemView*> _tileItems;
};

/// Plays an effect once on each tile.
class ShowEFXOnTileVisualStep final : public VisualStep {
public:
    ShowEFXOnTileVisualStep(std::vector<TileView*> tiles, std::string particleName)
        : _tiles(std::move(tiles)), _particleName(std::move(particleName)) {}

private:
    void ExecuteInternal() override;

    std::vector<TileView*> _tiles;
    std::string _particleName;
};

/// Gives each tile an effect that stays until the tile removes it.
class ShowParticleOnTileVisualStep final : public VisualStep {
public:
    ShowParticleOnTileVisualStep(std::vector<TileView*> tiles, std::string particleName)
        : _tiles(std::move(tiles)), _particleName(std::move(particleName)) {}

    /// Shows the effect on one tile, without a step.
    static void Show(TileView* tile, const std::string& particleName);

private:
    void ExecuteInternal() override;

    std::vector<TileView*> _tiles;
    std::string _particleName;
};

/// Shows one buff mark on several units.
class AddBuffToUnitsVisualStep final : public VisualStep {
public:
    AddBuffToUnitsVisualStep(BattleHud& battleHud, std::vector<UnitView*> unitList, BuffTypes buff)
        : _battleHud(battleHud), _unitList(std::move(unitList)), _buff(buff) {}

private:
    void ExecuteInternal() override;

    BattleHud& _battleHud;
    std::vector<UnitView*> _unitList;
    BuffTypes _buff;
};

/// Moves two units to the given tiles at once, without an animation.
class SwapVisualStep final : public VisualStep {
public:
    SwapVisualStep(Link<UnitView> unit1, Link<UnitView> unit2, Link<TileView> tile1, Link<TileView> tile2)
        : _unit1(unit1), _unit2(unit2), _tile1(tile1), _tile2(tile2) {}

private:
    void ExecuteInternal() override;

    Link<UnitView> _unit1;
    Link<UnitView> _unit2;
    Link<TileView> _tile1;
    Link<TileView> _tile2;
};

/// The shell of a mortar flies to a tile and explodes. If `tileFrom` is set, one of the shell's fragments does.
class MortarAttackVisualStep final : public VisualStep {
public:
    MortarAttackVisualStep(ICameraService& camera, Link<UnitView> attacker, Link<TileView> tileTo,
                           Link<TileView> tileFrom)
        : _camera(camera), _attacker(attacker), _tileTo(tileTo), _tileFrom(tileFrom) {}

private:
    void ExecuteInternal() override;

    ICameraService& _camera;
    Link<UnitView> _attacker;
    Link<TileView> _tileTo;
    Link<TileView> _tileFrom;
};

}  // namespace Diza
