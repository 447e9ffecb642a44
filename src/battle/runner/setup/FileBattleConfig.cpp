#include "battle/runner/setup/FileBattleConfig.h"
#include "assets/settings/MasterAssetSettings.h"
#include "base/Random.h"
#include "base/text.h"
#include "battle/runner/settings/BattleConfigSettings.h"
#include "foundation/logging/CoreLogger.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/DizaTime.h"
#include "frame/naming/LoadingConstants.h"
#include "meta/forge/IUltraProgressionService.h"
#include "model/GameModel.h"
#include "model/config/ParsedRegimentTemplateStats.h"
#include "model/items/EquipmentItemFactory.h"
#include "model/items/IEquipmentService.h"
#include "model/missions/FactionMission.h"
#include "model/state/ParsedStatefulRegiment.h"
#include "model/state/ParsedUserState.h"
#include "model/state/pvpRecords.h"
#include "rules/definitions/HashedUnitStats.h"
#include "rules/definitions/IMetaGameUnitContext.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/definitions/parsers/ArmyFactoryJsonParser.h"
#include "rules/definitions/parsers/BattleConfigJsonParser.h"
#include "rules/definitions/parsers/BoardJsonParser.h"
#include "rules/definitions/parsers/IJsonConfigurationSource.h"
#include "rules/definitions/parsers/PlayerJsonParser.h"
#include "rules/definitions/parsers/battleTexts.h"

namespace Diza {

namespace {

/// The part of a stored session that an authored side uses.
struct StoredSession {
    struct User {
        OrderedMap<std::string, Ptr<ParsedStatefulRegiment>> regiments;
        FIELDS(regiments)
    };
    User user;
    FIELDS(user)
};

bool IsRaidBoss(const Ptr<const BattleLogic::IUnitDefinition>& unit) {
    const auto context = unit->MetaGameUnitContext();
    return context && context->IsRaidBoss;
}

/// Merges the boss into one giant with the raid's hit points, which hits harder than the first regiment of its
/// followers.
UnitDefinitions WithRaidBoss(UnitDefinitions units, int bossHP) {
    using Stat = BattleLogic::NewAffectedStats;
    constexpr double damageFactor = 1.6;
    const auto found = std::ranges::find_if(units, IsRaidBoss);
    if (found == units.end()) return units;
    const auto boss = *found;
    std::erase_if(units, IsRaidBoss);
    if (units.empty()) throw GameError("the raid boss \"" + boss->ViewDefinition()->UnitId + "\" has no followers");

    const auto follower = units.front()->BattleDefinition();
    const auto stats = Make<BattleLogic::HashedUnitStats>(*follower);
    stats->SetStat(Stat::HP, bossHP);
    stats->SetStat(Stat::DamageMin, follower->DamageMin() * follower->StackSize() * damageFactor);
    stats->SetStat(Stat::DamageMax, follower->DamageMax() * follower->StackSize() * damageFactor);
    stats->SetStat(Stat::StackSize, 1);
    stats->SetStat(Stat::MaxStackSize, 1);
    stats->SetAbilities(boss->BattleDefinition()->Abilities());
    stats->SetTags(boss->BattleDefinition()->Tags());
    units.insert(units.begin(),
                 Make<BattleLogic::UnitDefinition>(stats, boss->ViewDefinition(), boss->MetaGameUnitContext()));
    return units;
}

}  // namespace

FileBattleConfig::FileBattleConfig(MasterAssetSettings& masterAssetSettings,
                                   BattleLogic::IJsonConfigurationSource& firstSource,
                                   Ptr<PlayerConfigurations> playerList,
                                   Ptr<BattleLogic::IEnvironmentDefinition> environmentDef,
                                   BattleLogic::IUnitDefinitionFactory& unitFactory, GameModel& gameModel,
                                   IEquipmentService& equipmentService,
                                   IUltraProgressionService& ultraProgressionService)
    : _settings(masterAssetSettings.BattleSettings()),
      _firstSource(firstSource),
      _unitFactory(unitFactory),
      _gameModel(gameModel),
      _equipmentService(equipmentService),
      _ultraProgressionService(ultraProgressionService) {
    BattleConfig = _settings.ComputeBattleConfig(
        Make<BattleLogic::BattleConfigJsonParser>(firstSource.GetBattleConfig().value_or("")));
    Seed = fixedSeed.value_or(Random::Range(0, std::numeric_limits<int32_t>::max()));
    Board = Make<BattleLogic::BoardJsonParser>(
        firstSource.GetMap().value_or(""), firstSource.GetSpawnData().value_or(""),
        firstSource.GetItemData().value_or(""), firstSource.GetTileType().value_or(""), *BattleConfig);
    for (const Ptr<MonoPlayerConfiguration>& player : playerList->Players)
        if (player) Players.push_back({player->Type, player->Placement, UnitsOf(*player), player->PlayerId});
    InitEnvironment(environmentDef);
}

UnitDefinitions FileBattleConfig::UnitsOf(const MonoPlayerConfiguration& player) const {
    if (const auto* army = dynamic_cast<const ArmyPlayerConfiguration*>(&player)) {
        DebugLog::Warning("armyPlayer json source=({0})", ReadableName(typeid(_firstSource).name()));
        return BattleLogic::ArmyFactoryJsonParser(_firstSource.GetArmies().value_or(""), _unitFactory)
            .GetArmyRegiments(army->ArmyName, false);
    }
    if (const auto* stored = dynamic_cast<const JsonStatePlayerConfiguration*>(&player))
        return StoredUnits(
            BattleLogic::ReadBattleText<StoredSession>("stored session", stored->JsonState).user.regiments, false,
            false, 0);
    if (const auto* local = dynamic_cast<const JsonStatePlayerServerConfiguration*>(&player)) return LocalUnits(*local);
    if (const auto* shire = dynamic_cast<const ShirePlayerConfiguration*>(&player))
        return ShireEnemyFactory(_unitFactory, _gameModel, _equipmentService).GetShireRegiments(shire->ShireId, false);
    if (const auto* invader = dynamic_cast<const JsonStateInvasionPlayerServerConfiguration*>(&player)) {
        const Ptr<ParsedInvasionTarget> target = invader->UserState->invasions.Get(invader->InvasionId);
        if (!target) throw GameError("there is no invasion \"" + invader->InvasionId + "\"");
        return StoredUnits(target->regiments, false, false, DizaTime::UtcNowUnix());
    }
    if (const auto* faction = dynamic_cast<const FactionEnemyConfiguration*>(&player)) {
        UnitDefinitions units =
            FactionEnemyFactory(_unitFactory, _gameModel, _equipmentService).GetRegiments(*faction, false);
        const auto* raid = dynamic_cast<const RaidEnemyConfiguration*>(faction);
        return raid ? WithRaidBoss(std::move(units), raid->BossHP) : units;
    }
    return player.Units;
}

UnitDefinitions FileBattleConfig::LocalUnits(const JsonStatePlayerServerConfiguration& player) const {
    APlayableMission& mission = *player.MissionData;
    UnitDefinitions units = StoredUnits(player.UserState->regiments, !EqualsIgnoringCase(mission.BattleType(), "PVP"),
                                        true, DizaTime::UtcNowUnix());
    for (auto& unit : units) {
        const auto stats = _equipmentService.WithWornItems(unit->ViewDefinition()->UnitId, unit->BattleDefinition());
        if (stats != unit->BattleDefinition())
            unit = Make<BattleLogic::UnitDefinition>(stats, unit->ViewDefinition(), unit->MetaGameUnitContext());
    }
    if (auto* faction = dynamic_cast<FactionMission*>(&mission)) {
        std::erase_if(units, [&](const auto& unit) { return !faction->DoesUnitBelongToFaction(*unit); });
        for (auto& unit : units) unit = faction->RestoreUnitHealth(unit);
    }
    const auto exclude = [&](const UnitSOConfig& barred) {
        std::erase_if(units, [&](const auto& unit) { return unit->ViewDefinition()->UnitId == barred.UnitId(); });
    };
    for (const auto& entry : _settings.GetExcludingRegimentsByBattleType(mission.BattleType())) exclude(*entry.Unit);
    for (const auto& entry : _settings.GetExcludingRegimentsByShire(mission.ShireId())) exclude(*entry.Unit);
    return units;
}

UnitDefinitions FileBattleConfig::StoredUnits(const StoredRegiments& regiments, bool shouldParagonLevelApply,
                                              bool isHumanPlayer, int64_t timestamp) const {
    const auto items = Make<EquipmentItemFactory>(_equipmentService);
    OrderedMap<std::string, BattleLogic::NewParsedUserRegiment> converted;
    for (const auto& [id, regiment] : regiments) {
        items->Add(*regiment);
        converted.Set(id, StatefulToNewParsedUserRegiment(*regiment, *items, shouldParagonLevelApply));
    }
    const auto parsed =
        BattleLogic::PlayerJsonParser::ParseRegiments(converted, items, _unitFactory, isHumanPlayer, timestamp);
    return {parsed.begin(), parsed.end()};
}

BattleLogic::NewParsedUserRegiment
FileBattleConfig::StatefulToNewParsedUserRegiment(const ParsedStatefulRegiment& parsedRegiment,
                                                  BattleLogic::IItemFactory& itemFactory,
                                                  bool shouldParagonLevelApply) const {
    const std::string& name = parsedRegiment.name;
    if (!parsedRegiment.stats) throw GameError("regiment \"" + name + "\" of a player has no stats");
    BattleLogic::NewParsedUserRegiment regiment(*parsedRegiment.CacheAbilities(_gameModel.Config()));
    regiment.stats = parsedRegiment.stats->toNewParsedStats();
    if (shouldParagonLevelApply)
        regiment.stats->stackSize += _ultraProgressionService.GetProgressionBonusStackSize(name);
    regiment.availableAt = parsedRegiment.availableAt;
    regiment.level = parsedRegiment.level;
    regiment.name = name;
    regiment.recoveryPerUnit = parsedRegiment.recoveryPerUnit;
    regiment.availableInRaidAt = parsedRegiment.availableInRaidAt;
    if (!parsedRegiment.equipment) {
        CoreLogger::Error(LoggerDavorudad::Davorudad_Items, "Regiment has no equipment data " + name);
        return regiment;
    }
    for (const Slot slot : EquipmentSlots) {
        const int level = EquipmentIn(*parsedRegiment.equipment, slot)->level;
        regiment.items.push_back(itemFactory.GetItemId(name, _equipmentService.GetItemId(name, slot, level), level));
    }
    return regiment;
}

void FileBattleConfig::InitEnvironment(const Ptr<BattleLogic::IEnvironmentDefinition>& environmentDef) {
    using BattleLogic::EnvironmentUnitTypes;
    const auto anchored = Make<BattleLogic::IEnvironmentDefinition>();
    Environment = anchored;
    if (!Board->ItemData || !environmentDef) return;

    std::vector<BattleLogic::IItemData> points = *Board->ItemData;
    for (const BattleLogic::IEnvironmentUnitDefinition& unit : environmentDef->Units) {
        const EnvironmentUnitTypes type = unit.ViewDefinition.Type;
        if (type != EnvironmentUnitTypes::Barrel && type != EnvironmentUnitTypes::Mortar) continue;
        const char* mark =
            type == EnvironmentUnitTypes::Barrel ? LoadingConstants::TYPE_EXPLOSIVES : LoadingConstants::TYPE_MORTAR;
        const auto point =
            std::ranges::find_if(points, [&](const auto& item) { return item.ItemId.find(mark) != std::string::npos; });
        if (point == points.end()) {
            DebugLog::Warning("Not enough {0} Spawn Points defined in ItemData!", type);
            continue;
        }
        DebugLog::Info("Adding {0} at ({1},{2})", type, point->X, point->Y);
        anchored->Units.push_back({unit.BattleDefinition, {type, point->ItemId}, unit.AllyIndex, point->X, point->Y});
        points.erase(point);
    }
}

}  // namespace Diza
