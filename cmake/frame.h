// Precompiled for the rooms from frame to visuals: settled headers of frame and below. What a room uses of another, it
// includes itself.
#pragma once

#include "common.h"

#include "engine/Log.h"
#include "engine/container/Installer.h"
#include "engine/container/SignalBus.h"
#include "engine/content/SettingsAsset.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Scenes.h"
#include "foundation/json/JsonParser.h"
#include "foundation/logging/CoreLogger.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/DizaTime.h"
#include "frame/composition/MainGameInstaller.h"
#include "rules/definitions/IBattleDefinition.h"
#include "rules/definitions/unitTypes.h"
