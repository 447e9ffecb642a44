#pragma once
#include "rules/definitions/AbilitiesDefinition.h"
#include "rules/definitions/IBattleDefinition.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/definitions/UnitStats.h"

namespace BattleLogic {

/// The records of a small battle: a person plays against the computer on 5 × 5 plain tiles, at first without units.
/// Change them before the battle is built.
struct SmallDefinition {
    Ptr<IBoardDefinition> board = Make<IBoardDefinition>();
    Ptr<IEnvironmentDefinition> environment = Make<IEnvironmentDefinition>();
    Ptr<IBattleConfig> config = Make<IBattleConfig>();
    Ptr<IBattleDefinition> battle = Make<IBattleDefinition>();

    SmallDefinition() {
        board->Width = board->Height = 5;
        board->Tiles.resize(25);
        config->EffectivenessMin = 0.7;
        config->EffectivenessMax = 1.5;
        battle->Players = {{PlayerTypes::Human, PlacementTypes::Manual, {}},
                           {PlayerTypes::FastGreedyAI, PlacementTypes::Auto, {}}};
        battle->Board = board;
        battle->Environment = environment;
        battle->BattleConfig = config;
    }

    ITileDefinition& Tile(int x, int y) { return board->Tiles[x * board->Height + y]; }

    /// Adds a regiment with its spawn point: 5 soldiers with 10 hit points, who deal 4 damage each.
    UnitStats& Add(int side, int x, int y, UnitTypes type = UnitTypes::Guardian) {
        const auto stats = Soldiers(5, {"PhysicalAttack"});
        const auto view = Make<IUnitViewDefinition>();
        view->Type = type;
        auto& units = battle->Players[side].Units;
        board->SpawnData.push_back({side, static_cast<int>(units.size()), x, y});
        units.push_back(Make<UnitDefinition>(stats, view));
        return *stats;
    }
    /// Adds a neutral barrel with 10 hit points.
    void AddBarrel(int x, int y) {
        if (!board->ItemData) board->ItemData.emplace();
        environment->Units.push_back(
            {Soldiers(1, {"ExplodeOnDeath"}), {EnvironmentUnitTypes::Barrel, "Barrel", {}}, -1, x, y});
    }

private:
    static Ptr<UnitStats> Soldiers(int count, const std::vector<std::string>& abilities) {
        const auto stats = Make<UnitStats>();
        stats->SetStackSize(count);
        stats->SetHP(10);
        stats->SetDamageMin(4);
        stats->SetDamageMax(4);
        stats->SetAttack(10);
        stats->SetDefense(10);
        stats->SetResist(10);
        stats->SetMovement(2);
        stats->SetRange(1);
        stats->SetAbilities(Make<AbilitiesDefinition>(abilities));
        return stats;
    }
};

}  // namespace BattleLogic
