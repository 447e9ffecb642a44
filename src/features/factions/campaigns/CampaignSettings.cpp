#include "features/factions/campaigns/CampaignSettings.h"
#include "foundation/logging/CoreLogger.h"

namespace Diza {

namespace {

/// Returns `holds`, and logs the fault when it is false.
bool CheckAuthored(bool holds, std::string_view fault, const std::string& assetName) {
    if (!holds) CoreLogger::ErrorFormat(LoggerDavorudad::Davorudad_Debug, nullptr, fault, {assetName});
    return holds;
}

bool AreAllSet(const std::vector<PrefabAssetReference>& references) {
    return !references.empty() && std::ranges::none_of(references, &PrefabAssetReference::IsNone);
}

}  // namespace

bool CampaignTheme::IsValid() const {
    bool isValid =
        CheckAuthored(AreAllSet(_atlases), "Doodad atlases are incorrectly defined on campaign theme {0}.", Name());
    isValid &=
        CheckAuthored(AreAllSet(_stagePrefabs), "Stage Prefabs are incorrectly defined on campaign theme {0}", Name());
    return isValid && !_stageLineRenderer.IsNone();
}

bool CampaignSettings::IsValid() const {
    bool isValid =
        CheckAuthored(_width >= 1 && _height >= 1, "Campaign dimensions have not been set on campaign {0}.", Name());
    isValid &= CheckAuthored(!_campaignId.empty(), "Campaign Id is not set on campaign {0}.", Name());
    isValid &= CheckAuthored(Theme(), "Campaign theme is undefined on campaign {0}.", Name()) &&
               CheckAuthored(_theme->IsValid(), "Campaign theme has errors on campaign {0}.", Name());
    isValid &= CheckAuthored(!_map.IsNone(), "Campaign map is undefined on campaign {0}.", Name());
    return isValid;
}

std::vector<Ref<CampaignSettings>> CampaignAssetSettings::GetCampaigns(CampaignType campaignType) const {
    auto campaigns = _campaigns;
    std::erase_if(campaigns, [&](const auto& campaign) { return campaign->CampaignType() != campaignType; });
    return campaigns;
}

}  // namespace Diza
