#pragma once
#include "assets/references/AssetReference.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

/// The figures, weapons, props and illustrations of characters, by exact name. The first match wins. An entry with
/// stars in its name gives one template to all figures, weapons or props that fit it and have no entry of their own.
class CharacterSettings final : public SettingsBase {
public:
    static constexpr const char* Path = "Characters/CharacterSettings";

    struct SettingEntry {
        std::string Name;
        PrefabAssetReference Prefab;
        FIELDS(Name, Prefab)
    };
    struct CharacterEntry {
        std::string Name;
        PrefabAssetReference Prefab;
        TextureAssetReference Illustration;
        FIELDS(Name, Prefab, Illustration)
    };
    using CharacterIllustrationEntry = SettingEntry;

    std::vector<std::string> GetCharacterIds() const;
    std::vector<std::string> GetWeaponIds() const;

    // An unknown name is logged and gives the first entry's template.
    PrefabAssetReference GetPrefabGuidForCharacterID(std::string_view id) const;
    PrefabAssetReference GetPrefabGuidForEnvironmentPropID(std::string_view id) const;

    // An unknown name is logged and gives none.
    TextureAssetReference GetIllustrationForCharacterID(std::string_view id) const;
    PrefabAssetReference GetCharacterIllustration(std::string_view name) const;

    /// An unknown name is an error.
    PrefabAssetReference GetWeaponPrefabGuidForWeaponName(std::string_view name) const;

    std::vector<CharacterEntry> CharacterEntries;
    std::vector<SettingEntry> EnvironmentPropEntries;
    std::vector<SettingEntry> WeaponEntries;
    std::vector<CharacterIllustrationEntry> CharacterIllustrations;

    FIELDS(CharacterEntries, EnvironmentPropEntries, WeaponEntries, CharacterIllustrations)
};

}  // namespace Diza
