// Precompiled for the rules of battle.
#pragma once

#include "common.h"

#include "battle/abilities/Ability.h"
#include "battle/abilities/AbilityAction.h"
#include "battle/events/AttackEvents.h"
#include "battle/logic/BaseDizaPlayer.h"
#include "battle/logic/DizaBattleState.h"
#include "battle/logic/actions/AttackActions.h"
#include "battle/logic/board/MovementBFS.h"
#include "battle/logic/board/TileHelpers.h"
#include "battle/logic/units/SimpleRanged.h"
