#include "battle/runner/replay/ReplayRecorder.h"

#include "engine/storage/files.h"
#include "foundation/json/JsonMapper.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/definitions/AbilitiesDefinition.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/definitions/IMetaGameUnitContext.h"
#include "rules/logic/actions/AttackActions.h"

namespace Diza {

namespace {

Replays::UnitRecord RecordOf(const BattleLogic::IUnitDefinition& unit) {
    const Ptr<const BattleLogic::IUnitStats> stats = unit.BattleDefinition();
    const Ptr<const BattleLogic::IMetaGameUnitContext> context = unit.MetaGameUnitContext();
    std::vector<Replays::AbilityRecord> abilities;
    if (const Ptr<const BattleLogic::IAbilitiesDefinition> own = stats->Abilities())
        for (int kind = 0; kind < static_cast<int>(BattleLogic::AbilityTypes::None); ++kind)
            if (const auto ability = own->GetAbility(static_cast<BattleLogic::AbilityTypes>(kind)))
                abilities.push_back({static_cast<BattleLogic::AbilityTypes>(kind), ability->DamageType});
    return {{stats->Movement(), stats->Range(), stats->StackSize(), stats->Attack(), stats->HP(), stats->DamageMin(),
             stats->DamageMax(), stats->Defense(), stats->Resist(), stats->CriticalHitBonusDamage(),
             stats->CriticalHitChance(), stats->DecimateBonus(), std::move(abilities),
             stats->LightningHitBonusDamageMin(), stats->LightningHitBonusDamageMax(), stats->LightningJumpChance(),
             stats->MovementType(), stats->Tags()},
            {*unit.ViewDefinition()},
            unit.X(),
            unit.Y(),
            context ? context->FullStackSize : stats->StackSize()};
}

}  // namespace

void ReplayRecorder::Initialize(const BattleLogic::IBattleDefinition& definition, const std::string& mapName) {
    if (!_records) return;
    Replays::DefinitionRecord& record = _records->Definition;
    record.Seed = definition.Seed;
    record.Map = mapName;
    record.Condition = definition.WinningCondition;
    if (definition.BattleConfig) record.Battle = {*definition.BattleConfig};

    record.Board = {.Width = definition.Board->Width, .Height = definition.Board->Height};
    for (const auto& tile : definition.Board->Tiles) record.Board.Tiles.push_back({tile});
    for (const auto& spawn : definition.Board->SpawnData) record.Board.SpawnData.push_back({spawn});
    if (definition.Board->ItemData)
        for (const auto& item : *definition.Board->ItemData) record.Board.Items.push_back({item});

    for (const BattleLogic::IPlayerDefinition& player : definition.Players) {
        record.Players.push_back({player.Type, player.Placement, {}});
        for (const auto& unit : player.Units) record.Players.back().Units.push_back(RecordOf(*unit));
    }
}

void ReplayRecorder::RecordPlacement(const BattleLogic::BaseUnit& unit, const std::string& name, int playerIndex) {
    if (!_records) return;
    std::vector<Replays::UnitRecord>& army = _records->Definition.Players.at(playerIndex).Units;
    // Support units don't belong to an army. Store them with the regiments of their side, so that the replay can place
    // them.
    if (unit.Spawner()) army.push_back(RecordOf(*unit.UnitDefinition()));
    // A regiment may have healed while the army was being placed.
    const int soldiers = unit.BaseStats()->StackSize();
    if (soldiers != unit.UnitDefinition()->BattleDefinition()->StackSize())
        for (Replays::UnitRecord& known : army)
            if (known.View.UnitId == name) known.Stats.StackSize = soldiers;
    _records->Placements.push_back({name, playerIndex, unit.CurrentTile()->X(), unit.CurrentTile()->Y()});
}

std::optional<Replays::ActionRecord> ReplayRecorder::ActionRecordOf(const Ptr<BattleLogic::TileObjectAction>& action) {
    if (!action || !action->Source) return std::nullopt;
    const BattleLogic::ITile& from = *action->Source->CurrentTile();
    const auto record = [](const char* type, const auto& payload) {
        return Replays::ActionRecord{.Type = type, .Action = JsonMapper::ToJson(payload)};
    };

    if (const auto sequence = action.As<BattleLogic::SequenceAction>()) {
        Replays::SequenceRecord payload{from.X(), from.Y(), {}};
        for (const auto& inner : sequence->Actions)
            if (auto recorded = ActionRecordOf(inner)) payload.Records.Records.push_back(std::move(*recorded));
        return record("sequence", payload);
    }
    if (const auto move = action.As<BattleLogic::MoveAction>())
        return record("move", Replays::MoveRecord{from.X(), from.Y(), move->To->X(), move->To->Y()});
    if (const auto attack = action.As<BattleLogic::AttackAction>()) {
        const BattleLogic::ITile& to = *attack->Target->CurrentTile();
        const char* id = action.As<BattleLogic::MagicalAttackAction>() ? "magical" : "physical";
        return record("attack", Replays::AttackRecord{id, std::nullopt, from.X(), from.Y(), to.X(), to.Y()});
    }
    if (const auto cast = action.As<BattleLogic::AbilityAction>()) {
        const BattleLogic::ITile& to = cast->Target ? *cast->Target : from;
        Replays::AttackRecord payload{std::nullopt, cast->Ability->Type(), from.X(), from.Y(), to.X(), to.Y()};
        for (const auto& [id, kind] : Replays::AbilityIds)
            if (kind == cast->Ability->Type()) payload.AbilityId = std::string(id);
        return record("ability", payload);
    }
    return std::nullopt;
}

void ReplayRecorder::Record(const Ptr<BattleLogic::TileObjectAction>& action, int turn, bool keepsTurn) {
    std::optional<Replays::ActionRecord> record = _records ? ActionRecordOf(action) : std::nullopt;
    if (!record) return;
    record->Turn = turn;
    record->KeepsTurn = keepsTurn;
    _records->Actions.push_back(std::move(*record));
}

void ReplayRecorder::Stop() {
    if (const Ptr<Replays::Records> records = std::exchange(_records, nullptr); records && Folder)
        engine::WriteFile(*Folder + "/" + _filename, JsonMapper::ToJson(*records));
}

}  // namespace Diza
