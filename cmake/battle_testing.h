// Precompiled for tests of the rules of battle.
#pragma once

#include "battle.h"
#include "testing.h"

#include "battle/definitions/AbilityDefinitions.h"
#include "support/battle/SmallBattle.h"
