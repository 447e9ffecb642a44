// Precompiled for the local game server: its JSON library is dear to read.
#pragma once

#include "common.h"

#include "../tools/gameserver/game/Json.h"
