#include "features/events/urns/battle/ZerudEventSpawner.h"
#include "assets/settings/MasterAssetSettings.h"
#include "base/Random.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/IBattleFactory.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "features/events/urns/ZerudEventSettings.h"
#include "model/map/DavorudadEventTypeExtensions.h"
#include "model/missions/APlayableMission.h"
#include "rules/abilities/IAbility.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/definitions/IBattleDefinition.h"
#include "rules/definitions/IMetaGameUnitContext.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/definitions/UnitStats.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/actions/SpawnActions.h"
#include "rules/logic/board/TileHelpers.h"
#include "rules/logic/units/BaseUnit.h"

namespace Diza {

namespace {

/// Represents the event as the origin of its support unit. It is never cast.
class ZerudEventAbility final : public BattleLogic::IAbility, public BattleLogic::ISpawnAbility {
public:
    explicit ZerudEventAbility(BattleLogic::BaseUnit& unit) : _unit(unit) {}

    Ptr<const BattleLogic::IUnitDefinition> UnitDefinition() const override { return _unit.UnitDefinition(); }
    BattleLogic::BaseUnit& Owner() const override { return _unit; }
    BattleLogic::AbilityTypes Type() const override { return BattleLogic::AbilityTypes::None; }
    std::string GetLocalizedTitle() const override { return {}; }
    std::string GetLocalizedDescription() const override { return {}; }

private:
    BattleLogic::BaseUnit& _unit;
};

}  // namespace

ZerudEventSpawner::ZerudEventSpawner(IStartNewBattleService& startNewBattleService,
                                     BattleLogic::IUnitDefinitionFactory& definitionFactory,
                                     IBattleFactory& battleFactory, MasterAssetSettings& settings)
    : _startNewBattleService(startNewBattleService),
      _definitionFactory(definitionFactory),
      _battleFactory(battleFactory),
      _zerudEventAbilityConfig(*settings.ZerudEventSettings->AbilityConfig) {}

bool ZerudEventSpawner::ShouldSpawn() const {
    const Ptr<APlayableMission> mission = _startNewBattleService.ActiveMission();
    return mission && mission->ShireId() == DavorudadEventTypeExtensions::GetShireId(DavorudadEventType::zerudEvent20);
}

void ZerudEventSpawner::Spawn(BattleRunner& runner, const BattleLogic::IBattleDefinition& battleDefinition) {
    if (!ShouldSpawn()) return;
    const auto& players = runner.GetPlayers();
    const auto human = std::ranges::find_if(players, [](const auto& player) { return player->IsHumanPlayer(); });
    if (human == players.end()) return;
    BattleLogic::BaseDizaPlayer& player = **human;

    Army army;
    for (const Link<BattleLogic::TileObject> object : player.GetUnits())
        if (object->AsUnit() && !object->AsUnit()->AsEnvironmentUnit()) army.push_back(object->AsUnit());
    const Link<BattleLogic::ITile> tile = GetSpawnTile(army, runner.GetBoard());
    if (!tile) return;

    BattleLogic::DizaBattleState& state = runner.CurrentState();
    BattleLogic::BaseUnit& unit = _battleFactory.GetUnit({}, state, {}, GetUnitDefinition(army),
                                                         battleDefinition.BattleConfig, state.EventDispatcher());
    player.AddUnit(unit);
    unit.SetOwner(player);
    unit.SetEventDispatcher(state.EventDispatcher());
    unit.SetSpawner(unit);  // A summoned unit doesn't count as a loss.
    const Link<BattleLogic::IAbility> origin = state.Objects().Make<ZerudEventAbility>(unit);
    unit.AddToBoard(*tile, state.Board(), Make<BattleLogic::SpawnContext>(BattleLogic::SpawnContext{origin}));
    tile->OnObjectPlaced(unit);
}

Ptr<const BattleLogic::IUnitDefinition> ZerudEventSpawner::GetUnitDefinition(const Army& army) const {
    double stars = 0, score = 0;
    for (const Link<BattleLogic::BaseUnit> unit : army)
        if (const auto context = unit->UnitDefinition()->MetaGameUnitContext()) {
            stars += context->StarLevel;
            score += context->RegimentScore;
        }
    const auto regiments = static_cast<double>(army.size());
    const auto [id, level] = _zerudEventAbilityConfig.DefinitionFor(static_cast<int>(std::ceil(stars / regiments)));
    const int stackSize = _zerudEventAbilityConfig.StackSizeOf(id, static_cast<float>(score / regiments));

    const Ptr<const BattleLogic::IUnitDefinition> regiment = _definitionFactory.getUnitDefinition(id, level, true);
    const auto view = Make<BattleLogic::UnitViewWithLevel>(*regiment->ViewDefinition(), level);
    const auto* look = _zerudEventAbilityConfig.OverrideOf(id);
    view->WeaponCategoryId = look && !look->WeaponCategoryId.empty() ? look->WeaponCategoryId : "W01";
    view->WeaponId = look ? look->WeaponId : 9;
    return Make<BattleLogic::UnitDefinition>(
        Make<BattleLogic::UnitStatsWithStack>(regiment->BattleDefinition(), stackSize), view,
        regiment->MetaGameUnitContext());
}

Link<BattleLogic::ITile> ZerudEventSpawner::GetSpawnTile(const Army& army, const BattleLogic::Board& board) {
    std::vector<Link<BattleLogic::ITile>> free;
    for (const Link<BattleLogic::BaseUnit> unit : army)
        for (const Link<BattleLogic::ITile> tile : BattleLogic::TileHelpers::ConnectedNeighbors(*unit->CurrentTile()))
            if (BattleLogic::TileHelpers::IsEmpty(*tile, board) && std::ranges::count(free, tile) == 0)
                free.push_back(tile);
    return free.empty() ? Link<BattleLogic::ITile>() : free[Random::Range(0, static_cast<int>(free.size()))];
}

}  // namespace Diza
