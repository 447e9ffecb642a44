#pragma once
#include "assets/references/AssetReference.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

/// The looks of the permanent strongholds, and the number of wins for each plate.
class StrongholdSettings final : public SettingsBase {
public:
    struct Customization {
        std::string ShireId;
        PrefabAssetReference Title, BackgroundImage;
        Color UiFrameColorTint = Color::White;
        std::string FlavorTextVimtKey, StrongholdNameVimtKey;

        FIELDS(ShireId, Title, BackgroundImage, UiFrameColorTint, FlavorTextVimtKey, StrongholdNameVimtKey)
    };

    /// Returns null for a shire without a stronghold.
    const Customization* GetCustomizationForShire(std::string_view shireId) const {
        const auto found = std::ranges::find(ShireCustomization, shireId, &Customization::ShireId);
        return found == ShireCustomization.end() ? nullptr : &*found;
    }

    PrefabAssetReference MissionView, UndiscoveredScreen, BriefingWidget, ResultPlate;
    int BestResultMaxBattles = 0;
    int BattlesPerPlateCategory = 1;
    int StarLevelsPerCategory = 1;  // at most BattlesPerPlateCategory
    std::vector<Customization> ShireCustomization;

    FIELDS(MissionView, UndiscoveredScreen, BriefingWidget, ResultPlate, BestResultMaxBattles, BattlesPerPlateCategory,
           StarLevelsPerCategory, ShireCustomization)
};

}  // namespace Diza
