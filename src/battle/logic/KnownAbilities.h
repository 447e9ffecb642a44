/*
 * Makes four ability classes nameable in BattleLogic: each real header is included if the
 * preprocessor finds it, otherwise a small struct of the same name takes its place.
 */
#pragma once
// Stand-ins for the abilities that computer players know and that are being written right now; goes when they stand.
#include "battle/abilities/Ability.h"

// Expand it inside BattleLogic, since the using-declaration lifts the struct into the surrounding
// namespace. The members may be empty, but a comma outside parentheses would split them into a
// further argument.
#define BEAR_NO_ABILITY(name, members) \
    namespace ToCome { struct name : BattleObject { members }; } \
    using ToCome::name;

#if __has_include("battle/abilities/HealingPresence.h")
#include "battle/abilities/HealingPresence.h"
#else
namespace BattleLogic { BEAR_NO_ABILITY(HealingPresence, double HealPercentage;) }
#endif
#if __has_include("battle/abilities/TreeHealAbility.h")
#include "battle/abilities/TreeHealAbility.h"
#else
namespace BattleLogic { BEAR_NO_ABILITY(TreeHealAbility, double HealBonus;) }
#endif
#if __has_include("battle/abilities/ExplodeOnDeath.h")
#include "battle/abilities/ExplodeOnDeath.h"
#else
namespace BattleLogic { BEAR_NO_ABILITY(ExplodeOnDeath, IActiveAbility::Predictions AllMinDamagePredictionsOn(ITile&, Board&) { return {}; }) }
#endif
#if __has_include("battle/abilities/EternalJavelinAbility.h")
#include "battle/abilities/EternalJavelinAbility.h"
#else
namespace BattleLogic { BEAR_NO_ABILITY(EternalJavelinAbility, ) }
#endif
