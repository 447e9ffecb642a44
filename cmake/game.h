// What most files of the game use of the engine. Precompiled for floors 5 and 6.
#pragma once

#include "common.h"

#include "engine/scene/Component.h"
#include "engine/container/Container.h"
#include "engine/Errors.h"
#include "engine/IClock.h"
#include "engine/container/Installer.h"
#include "engine/Log.h"
#include "engine/scene/Routine.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/content/SettingsAsset.h"
#include "engine/container/SignalBus.h"
#include "engine/ui/UILabel.h"
