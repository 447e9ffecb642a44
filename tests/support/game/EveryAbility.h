#pragma once
#include "battle/definitions/IMetaGameUnitContext.h"
#include "support/battle/FirstBattle.h"

namespace Diza {

/// Battles of two computer sides on the first battle's board, in which the twelve regiments share all abilities that
/// there are, with their shipped parameters. Needs an engine whose classes are listed.
class EveryAbility {
public:
    /// Columns and rows of the two mortars, then of the two barrels.
    using Places = std::array<std::pair<int, int>, 4>;

    /// Another board needs places of its own.
    Ptr<BattleLogic::IBattleDefinition> Definition(int32_t seed, Ptr<const BattleLogic::IBoardDefinition> board = {},
                                                   const Places& places = {{{2, 4}, {10, 4}, {5, 6}, {7, 2}}});
    BattleLogic::IUnitDefinitionFactory& Regiments() { return _first.Regiments(); }

    /// The plague scatters its beetles by a chance that no seed repeats.
    bool HasPlague = true;

private:
    /// Knows no regiment, as the game doesn't know those that abilities bring.
    struct NoMetaGameUnits final : BattleLogic::IMetaGameUnitCollection {
        using Context = Ptr<const BattleLogic::IMetaGameUnitContext>;
        Context GetMetaGameUnitContextForPlayer(std::string_view) const override {
            return Make<BattleLogic::IMetaGameUnitContext>();
        }
        Context GetMetaGameUnitContextForEnemy(std::string_view) const override {
            return Make<BattleLogic::IMetaGameUnitContext>();
        }
    };

    NoMetaGameUnits _metaGameUnits;
    BattleLogic::FirstBattle _first{_metaGameUnits};
};

}  // namespace Diza
