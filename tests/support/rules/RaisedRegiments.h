#pragma once
#include "rules/definitions/IUnitFactories.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/definitions/UnitStats.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/units/SimpleRanged.h"

namespace BattleLogic {

/// A factory for abilities that summon regiments. It accepts any name, makes units with 10 hit points, and records the
/// requests.
struct RaisedRegiments : IUnitDefinitionFactory, IBattleUnitFactory {
    std::vector<std::string> asked;  // with their levels: "Ghouls 3"
    Ptr<const IUnitDefinition> built;

    Ptr<const IUnitDefinition> getUnitDefinition(std::string_view id, int level, bool) override {
        asked.push_back(std::string(id) + ' ' + std::to_string(level));
        const auto stats = Make<UnitStats>();
        stats->SetHP(10);
        return Make<UnitDefinition>(stats, Make<IUnitViewDefinition>());
    }
    bool IsPlayerRegiment(const BaseUnit&) const override { return false; }
    bool IsEnemyRegiment(const BaseUnit&) const override { return false; }
    BaseUnit& GetUnit(Link<BaseDizaPlayer> owner, DizaBattleState& state, Link<Board> board,
                      Ptr<const IUnitDefinition> definition, Ptr<const IBattleConfig>,
                      Link<GameStateEventDispatcher> dispatcher) override {
        built = definition;
        auto& unit =
            SimpleRanged::Create(state.Objects(), owner, {}, board, 2, 10, 1, 1, UnitClass::Guardian, dispatcher);
        unit.SetUnitDefinition(definition);
        return unit;
    }

    /// Sets the stars and the score that a unit has outside of the battle.
    static void Rank(BaseUnit& unit, int starLevel, double score = 0) {
        const auto context = Make<IMetaGameUnitContext>();
        context->StarLevel = starLevel;
        context->RegimentScore = score;
        unit.SetUnitDefinition(
            Make<UnitDefinition>(Ptr<const IUnitStats>(), Ptr<const IUnitViewDefinition>(), context));
    }
};

}  // namespace BattleLogic
