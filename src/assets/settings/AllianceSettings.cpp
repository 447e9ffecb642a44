/*
 * Answers lookups of crests and drawing orders from the rows held by the settings.
 */
#include "assets/settings/AllianceSettings.h"
#include "assets/templates/PrefabEntryList.h"

namespace Diza {

std::vector<std::string> AllianceSettings::GetAllKnownAllianceCrestIds() const {
    std::vector<std::string> ids;
    // Keeps the stored order and any duplicates.
    for (const CrestPrefabLink& crest : Crests) ids.push_back(crest.CrestId);
    return ids;
}

PrefabAssetReference AllianceSettings::GetCrestPrefabLink(std::string_view crestId) const {
    const CrestPrefabLink* crest = FindRow(Crests, &CrestPrefabLink::CrestId, crestId);
    // Returned by value, since the empty reference for an unknown crest is a temporary.
    return crest ? crest->CrestPrefab : PrefabAssetReference();
}

int AllianceSettings::GetCustomRenderOrder(CustomVfxViewClass viewClass, CustomVfxLayerReceiver receiver) const {
    // Both keys must match; if a pair occurs twice, the first row decides.
    for (const CustomVfxLayerDefinition& definition : CustomVfxClasses)
        if (definition.Enforcer == viewClass && definition.Receiver == receiver) return definition.LayerOrder;
    throw GameError("No CustomVfxLayerDefinition was found for viewClass " + std::string(NameOf(viewClass)) + " / " +
                    std::string(NameOf(receiver)));
}

}  // namespace Diza
