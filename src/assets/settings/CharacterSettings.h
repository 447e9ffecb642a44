#pragma once
#include "assets/references/AssetReference.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

/// The figures, weapons, props and illustrations of characters, by name. If there are several matches, the first one is
/// used. A name with stars is a pattern. It provides the template for all matching names without an entry of their own.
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

    // For an unknown name, these functions log an error and return the template of the first entry.
    PrefabAssetReference GetPrefabGuidForCharacterID(std::string_view id) const;
    PrefabAssetReference GetPrefabGuidForEnvironmentPropID(std::string_view id) const;

    // For an unknown name, these functions log an error and return an empty reference.
    TextureAssetReference GetIllustrationForCharacterID(std::string_view id) const;
    PrefabAssetReference GetCharacterIllustration(std::string_view name) const;

    /// Throws for an unknown name.
    PrefabAssetReference GetWeaponPrefabGuidForWeaponName(std::string_view name) const;

    std::vector<CharacterEntry> CharacterEntries;
    std::vector<SettingEntry> EnvironmentPropEntries;
    std::vector<SettingEntry> WeaponEntries;
    std::vector<CharacterIllustrationEntry> CharacterIllustrations;

    FIELDS(CharacterEntries, EnvironmentPropEntries, WeaponEntries, CharacterIllustrations)
};

}  // namespace Diza
