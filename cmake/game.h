// What most files of the game use of the engine. Precompiled for floors 5 and 6.
#pragma once

#include "common.h"

#include "engine/Component.h"
#include "engine/Container.h"
#include "engine/Errors.h"
#include "engine/IClock.h"
#include "engine/Installer.h"
#include "engine/Log.h"
#include "engine/Routine.h"
#include "engine/SceneObject.h"
#include "engine/Scenes.h"
#include "engine/SettingsAsset.h"
#include "engine/SignalBus.h"
#include "engine/ui/UILabel.h"
