// Precompiled for the rules of battle.
#pragma once

#include "common.h"

#include "rules/abilities/Ability.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/events/AttackEvents.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/board/MovementBFS.h"
#include "rules/logic/board/TileHelpers.h"
#include "rules/logic/units/SimpleRanged.h"
