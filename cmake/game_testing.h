// Precompiled for tests of floors 5 and 6.
#pragma once

#include "game.h"
#include "testing.h"

#include "support/game/PlayedGame.h"
