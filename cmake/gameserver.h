// Precompiled for the local game server: its JSON library is dear to read.
#pragma once

#include "common.h"

#include "gameserver/game/Call.h"
