#pragma once

#include "battle/runner/BattleRunner.h"
#include "battle/view/IViewDataSourceDelegate.h"
#include "battle/view/board/BoardView.h"
#include "battle/view/units/UnitViewsController.h"

#include <set>

namespace Diza {

class APlayableMission;
class BattleHud;
class BattleResultsInfo;
class BattleRunnerPrototypes;
class IResourcesManager;
class IUnitViewFactory;
class MasterAssetSettings;
class TileItemViewFactory;
class UserInput;

/// The views of one battle: its board, units, items and sides. It makes the view of each new unit, counts the losses,
/// and finds what belongs to an object of the rules.
class BattleViews final : public Object, public IViewDataSourceDelegate {
public:
    using Units = std::vector<Link<BattleLogic::BaseUnit>>;

    /// The runner must have been initialised.
    BattleViews(BattleHud& hud, UserInput& input, BattleRunner& runner, Ptr<BattleLogic::IBattleDefinition> definition,
                BattleResultsInfo& results, BattleRunnerPrototypes& prototypes, IUnitViewFactory& unitViewFactory,
                IResourcesManager& resources, MasterAssetSettings& settings, Ptr<APlayableMission> mission);

    BoardView& Board() { return _board; }
    UnitViewsController& UnitViews() { return _units; }
    /// The sides without the environment, in the order of their indexes.
    std::vector<PlayerView*> Sides() const;
    /// Returns true while the view of a unit is still being built.
    bool IsBuilding() const { return _viewsBeingBuilt > 0; }

    void PlaceItems();
    void PreloadAbilityAssets(const Units& units) const;
    void HideDecimates() { _units.HideDecimates(); }
    void HideSpawns() { _board.HideSpawns(); }
    /// From now on, a unit that is removed is a loss.
    void EndPlacement() { _isPlacing = false; }
    /// The services of the battle end. Its views stay, because their models are still animated.
    void OnBattleEnd();

    UnitView* GetUnitView(const BattleLogic::BaseUnit& unit) const override { return _units.GetUnitView(unit); }
    TileView* GetTileView(const BattleLogic::ITile& tile) const { return _board.GetTileView(tile); }
    TileItemView* GetTileItemView(const BattleLogic::TileItem& tileItem) const override;
    std::vector<TileItemView*> GetTileItemViews() const override;
    PlayerView* GetPlayerView(const BattleLogic::BaseDizaPlayer& player) const override;
    BattleLogic::BaseDizaPlayer* GetPlayer(const BattleLogic::IPlayerDefinition& playerDefinition) const override;
    BattleLogic::BaseDizaPlayer* GetPlayer(int index) const override;
    /// Returns the number of sides + 1 for the environment and for null.
    int GetPlayerIndex(Link<const BattleLogic::BaseDizaPlayer> owner) const;
    UnitResult* GetUnitResult(const BattleLogic::BaseUnit& attacker) override;
    Ptr<IUnit> GetUnit(BattleLogic::BaseUnit& baseUnit) override;
    /// Returns null for the view of a removed unit.
    Ptr<IUnit> GetUnit(const UnitView& view);
    Ptr<const BattleLogic::IUnitDefinition> GetUnitDefinition(BattleLogic::BaseUnit& unit) const override;
    void CreateUnitView(const Ptr<BattleLogic::SpawnContext>& context, BattleLogic::BaseDizaPlayer& player,
                        BattleLogic::BaseUnit& baseUnit, BattleLogic::ITile& tile,
                        std::function<void(UnitView*)> unitLoadedCallback) override;
    void RemoveUnit(BattleLogic::BaseUnit& unit) override;
    /// Player index -1 stands for the environment.
    void RemoveUnit(BattleLogic::BaseUnit& unit, int playerIndex);
    void RemoveTileItem(const BattleLogic::TileItem& tileItem) override { _tileItemViews.Remove(&tileItem); }
    void StopInputs() override;

private:
    void OnBuildView(BattleLogic::BaseUnit& baseUnit, const Ptr<UnitView>& view, BattleLogic::BaseDizaPlayer& player);
    void CountLoss(BattleLogic::BaseUnit& unit, int playerIndex);

    BattleHud& _hud;
    UserInput& _input;
    Link<BattleRunner> _runner;  // null after the battle
    Ptr<const BattleLogic::IBattleDefinition> _definition;
    Link<BattleResultsInfo> _results;
    IUnitViewFactory& _unitViewFactory;
    IResourcesManager& _resources;
    MasterAssetSettings& _settings;
    Ptr<APlayableMission> _mission;  // may be null

    UnitViewsController _units;
    BoardView _board;
    Ptr<TileItemViewFactory> _tileItemViewFactory;
    OrderedMap<const BattleLogic::TileItem*, TileItemView*> _tileItemViews;
    std::vector<Ptr<TileItemView>> _ownedItemViews;  // includes removed views, since steps still point to them
    OrderedMap<const BattleLogic::BaseDizaPlayer*, Ptr<PlayerView>> _players;  // in the order of their indexes
    Ptr<PlayerView> _environment;

    std::set<const BattleLogic::BaseUnit*> _lostUnits;  // several events may report the same death
    int _viewsBeingBuilt = 0;
    bool _isPlacing = true;
};

}  // namespace Diza
