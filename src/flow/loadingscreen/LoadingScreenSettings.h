#pragma once
#include "assets/references/AssetReference.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

/// The pictures of the loading screen.
class LoadingScreenSettings final : public SettingsBase {
public:
    struct Entry {
        std::string Name;
        TextureAssetReference Texture;

        FIELDS(Name, Texture)
    };

    /// An unknown name is logged and gives the first picture.
    TextureAssetReference GetLoadingScreenByName(const std::string& name) const;

    std::vector<Entry> Items;  // at least one
    TextureAssetReference MainLoadingScreen;

    FIELDS(Items, MainLoadingScreen)
};

}  // namespace Diza
