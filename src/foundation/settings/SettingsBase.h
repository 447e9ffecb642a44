#pragma once
#include "engine/content/SettingsAsset.h"

namespace Diza {

/// The common base of all authored settings of the game.
class SettingsBase : public engine::SettingsAsset {};

}  // namespace Diza
