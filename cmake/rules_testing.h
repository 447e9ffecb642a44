// Precompiled for tests of the rules of battle.
#pragma once

#include "rules.h"
#include "testing.h"

#include "rules/definitions/AbilityDefinitions.h"
#include "support/rules/SmallBattle.h"
