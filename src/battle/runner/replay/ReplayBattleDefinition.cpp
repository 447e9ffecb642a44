#include "battle/runner/replay/ReplayBattleDefinition.h"

#include "rules/definitions/AbilitiesDefinition.h"
#include "rules/definitions/IMetaGameUnitContext.h"
#include "rules/definitions/UnitStats.h"
#include "rules/definitions/parsers/RegimentsFactoryJsonParser.h"

namespace Diza {

namespace {

class ReplayUnitDefinition final : public BattleLogic::IUnitDefinition {
public:
    explicit ReplayUnitDefinition(const Replays::UnitRecord& record) : _record(record) {}

    Ptr<const BattleLogic::IUnitStats> BattleDefinition() const override;
    Ptr<const BattleLogic::IUnitViewDefinition> ViewDefinition() const override { return _view; }
    Ptr<const BattleLogic::IMetaGameUnitContext> MetaGameUnitContext() const override {
        // The file has no other data of the regiment. This is enough for a portrait.
        return Make<BattleLogic::IMetaGameUnitContext>(
            BattleLogic::IMetaGameUnitContext{.Level = _view->Level,
                                              .FullStackSize = _record.FullStackSize.value_or(_record.Stats.StackSize),
                                              .I18nTitle = _view->I18nTitle});
    }
    int X() const override { return _record.X; }
    int Y() const override { return _record.Y; }

private:
    Replays::UnitRecord _record;
    Ptr<const BattleLogic::IUnitViewDefinition> _view = Make<BattleLogic::IUnitViewDefinition>(_record.View);
};

Ptr<const BattleLogic::IUnitStats> ReplayUnitDefinition::BattleDefinition() const {
    const Replays::StatsRecord& recorded = _record.Stats;
    const auto stats = Make<BattleLogic::UnitStats>();
    stats->SetMovement(recorded.Movement);
    stats->SetRange(recorded.Range);
    stats->SetStackSize(recorded.StackSize);
    stats->SetAttack(recorded.Attack);
    stats->SetHP(recorded.HP);
    stats->SetDamageMin(recorded.DamageMin);
    stats->SetDamageMax(recorded.DamageMax);
    stats->SetDefense(recorded.Defense);
    stats->SetResist(recorded.Resist);
    stats->SetDecimateBonus(recorded.DecimateBonus);
    stats->SetCriticalHitBonusDamage(recorded.CriticalHitBonusDamage);
    stats->SetCriticalHitChance(recorded.CriticalHitChance);
    stats->SetLightningHitBonusDamageMin(recorded.LightningHitBonusDamageMin);
    stats->SetLightningHitBonusDamageMax(recorded.LightningHitBonusDamageMax);
    stats->SetLightningJumpChance(recorded.LightningJumpChance);
    stats->SetMovementType(recorded.MovementType);
    stats->SetTags(recorded.Tags);

    const auto abilities = Make<BattleLogic::AbilitiesDefinition>();
    for (const Replays::AbilityRecord& ability : recorded.Abilities)
        abilities->SetAbility(Make<BattleLogic::AbilityDefinition>(ability.Type, ability.DamageType));
    stats->SetAbilities(abilities);
    return stats;
}

}  // namespace

ReplayBattleDefinition::ReplayBattleDefinition(const Replays::DefinitionRecord& record,
                                               Ptr<const BattleLogic::IAbilitiesDefinition> abilities) {
    Seed = record.Seed;

    const auto config = Make<BattleLogic::IBattleConfig>(BattleLogic::IBattleConfig{record.Battle, abilities});
    if (!abilities) config->AbilitiesConfig = Make<BattleLogic::AbilitiesDefinition>();
    config->MinUnitsToBringByPlayer = 1;
    config->MaxUnitsToBringByPlayer = 5;
    config->MaxUnitsToBringByPlayerExtended = 10;
    config->ExtendedSpawnsBattleTypes = {"Stronghold", "Raid"};
    BattleConfig = config;

    const Replays::BoardRecord& board = record.Board;
    if (board.Width < 1 || board.Height < 1 || std::ssize(board.Tiles) != int64_t{board.Width} * board.Height)
        throw GameError(
            Format("a board of {0} by {1} can't have {2} tiles", {board.Width, board.Height, board.Tiles.size()}));
    Board = Make<BattleLogic::IBoardDefinition>(
        BattleLogic::IBoardDefinition{board.Width,
                                      board.Height,
                                      {board.Tiles.begin(), board.Tiles.end()},
                                      {board.SpawnData.begin(), board.SpawnData.end()},
                                      std::vector<BattleLogic::IItemData>(board.Items.begin(), board.Items.end())});

    for (const Replays::PlayerRecord& player : record.Players) {
        Players.push_back({.Type = player.Type, .Placement = player.Placement});
        for (const Replays::UnitRecord& unit : player.Units) {
            const auto definition = Make<ReplayUnitDefinition>(unit);
            BattleLogic::RegimentsFactoryJsonParser::CheckSoldiers(unit.View.UnitId, *definition->BattleDefinition(),
                                                                   0);
            Players.back().Units.push_back(definition);
        }
    }
}

void ReplayBattleDefinition::PrepareForPlayback(const std::vector<Replays::PlacementRecord>& placements) {
    const auto board = Make<BattleLogic::IBoardDefinition>(*Board);
    board->SpawnData.clear();
    for (int side = 0; side < std::ssize(Players); ++side) {
        BattleLogic::IPlayerDefinition& player = Players[side];
        if (player.Type == BattleLogic::PlayerTypes::Human) player.Type = BattleLogic::PlayerTypes::Replay;
        player.Placement = BattleLogic::PlacementTypes::NoSetup;

        auto roster = std::exchange(player.Units, {});
        for (const Replays::PlacementRecord& place : placements) {
            if (place.PlayerIndex != side) continue;
            const auto unit = std::ranges::find(roster, place.UnitName,
                                                [](const auto& one) { return one->ViewDefinition()->UnitId; });
            if (unit == roster.end())
                throw GameError("the replay places \"" + place.UnitName + "\", which its side doesn't have");
            board->SpawnData.push_back({side, static_cast<int>(player.Units.size()), place.X, place.Y});
            player.Units.push_back(*unit);
            roster.erase(unit);
        }
    }
    Board = board;
}

}  // namespace Diza
