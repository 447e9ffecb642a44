#include "ui/presenters/regiments/regimentArt.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Paths.h"

namespace Diza {
namespace {

AssetReference PortraitAtlas(BattleLogic::SpecieTypes species,
                             PrefabAssetReference RegimentPortraitAtlasEntry::*which) {
    const auto* entry =
        UiUtils::Templates().GetRegimentPortraitAtlasEntry(NamingConventions::Assets::SpeciesName(species));
    return entry ? AssetReference(entry->*which) : AssetReference();
}

}  // namespace

AssetReference PortraitAtlasOf(BattleLogic::SpecieTypes species) {
    return PortraitAtlas(species, &RegimentPortraitAtlasEntry::Reference);
}

AssetReference GreyPortraitAtlasOf(BattleLogic::SpecieTypes species) {
    return PortraitAtlas(species, &RegimentPortraitAtlasEntry::GreyReference);
}

AssetReference RegimentAtlasOf(BattleLogic::SpecieTypes species, UnitType type, int head) {
    return UiUtils::Templates().RegimentAtlasEntries.GetByName(
        NamingConventions::Paths::UnitTypeToString(species, type, head));
}

AssetReference PlaceholderIconAtlas() { return UiUtils::Templates().REGIMENT_PLACEHOLDER_ICON_ATLAS; }

AssetReference PlaceholderIllustrationOf(UnitType type) {
    return UiUtils::Templates().RegimentPlaceholderIllustrationAtlasEntries.GetByName(NameOf(type));
}

}  // namespace Diza
