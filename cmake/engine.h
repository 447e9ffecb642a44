// Precompiled for the engine.
#pragma once

#include "common.h"

#include "engine/Errors.h"
#include "engine/Log.h"
#include "engine/Player.h"
#include "engine/content/Assets.h"
#include "engine/drawing/Texture.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIWidget.h"
