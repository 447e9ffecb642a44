#pragma once
#include "assets/references/AssetReference.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

/// The assets that are loaded together with a target.
struct PreloadDefinition {
    ObjectAssetReference Target;
    std::vector<ObjectAssetReference> PreloadAssets;
    FIELDS(Target, PreloadAssets)
};

/// The assets that a screen loads in advance.
class PreloadSettings : public SettingsBase {
public:
    std::vector<PreloadDefinition> Definitions;
    FIELDS(Definitions)
};

class BarracksPreloadSettings final : public PreloadSettings {};
class DailyLoginScreenPreloadSettings final : public PreloadSettings {};
class DrillSergeantPreloadSettings final : public PreloadSettings {};
class InventoryScreenPreloadSettings final : public PreloadSettings {};
class RegimentGridPreloadSettings final : public PreloadSettings {};

}  // namespace Diza
