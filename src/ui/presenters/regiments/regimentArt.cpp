#include "ui/presenters/regiments/regimentArt.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Paths.h"

namespace Diza {
namespace {

const LoadingConstantsSettings& ArtSettings() {
    return *MainGameInstaller::Resolve<MasterAssetSettings>().LoadingConstantsSettings;
}

AssetReference PortraitAtlas(BattleLogic::SpecieTypes species,
                             PrefabAssetReference RegimentPortraitAtlasEntry::*which) {
    const auto* entry = ArtSettings().GetRegimentPortraitAtlasEntry(NamingConventions::Assets::SpeciesName(species));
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
    return ArtSettings().RegimentAtlasEntries.GetByName(
        NamingConventions::Paths::UnitTypeToString(species, type, head));
}

AssetReference PlaceholderIconAtlas() { return ArtSettings().REGIMENT_PLACEHOLDER_ICON_ATLAS; }

AssetReference PlaceholderIllustrationOf(UnitType type) {
    return ArtSettings().RegimentPlaceholderIllustrationAtlasEntries.GetByName(NameOf(type));
}

}  // namespace Diza
