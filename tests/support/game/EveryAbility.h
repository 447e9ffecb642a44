#pragma once
#include "rules/definitions/AbilityTypes.h"
#include "rules/definitions/IMetaGameUnitContext.h"
#include "support/game/FirstBattle.h"

namespace Diza {

/// Battles between two computer players on the board of the first battle. Its twelve regiments share all existing
/// abilities, with their shipped parameters.
class EveryAbility {
public:
    /// The columns and rows of the two mortars, then of the two barrels.
    using Places = std::array<std::pair<int, int>, 4>;

    /// Another board needs other places.
    Ptr<BattleLogic::IBattleDefinition> Definition(int32_t seed, Ptr<const BattleLogic::IBoardDefinition> board = {},
                                                   const Places& places = {{{2, 4}, {10, 4}, {5, 6}, {7, 2}}});
    /// The abilities that any regiment can have. The others belong to statistics, to PiercingPassive or to the
    /// environment.
    static std::vector<BattleLogic::AbilityTypes> Types(const BattleLogic::IAbilitiesDefinition& parameters);
    BattleLogic::IUnitDefinitionFactory& Regiments() { return _first.Regiments(); }

    /// Abilities that come after this one in the list of types aren't dealt.
    BattleLogic::AbilityTypes last = BattleLogic::AbilityTypes::None;

private:
    /// An empty collection. The game doesn't know the regiments that abilities summon either.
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
