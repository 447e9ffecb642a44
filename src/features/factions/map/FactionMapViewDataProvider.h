#pragma once
#include "features/factions/map/factionMapViewData.h"

namespace Diza {

class IFactionService;
class IResourcesManager;
class MasterAssetSettings;

/// Creates the data of a faction's map. It remembers the last unlocked stage, so that the army moves only once for each
/// progress.
class FactionMapViewDataProvider final : public base::Object, public ICampaignMapViewDataProvider {
public:
    FactionMapViewDataProvider(IFactionService& factionService, MasterAssetSettings& masterAssetSettings,
                               IResourcesManager& resourcesManager)
        : _factionService(factionService),
          _masterAssetSettings(masterAssetSettings),
          _resourcesManager(resourcesManager) {}

    Ptr<CampaignViewData> GetViewData(const ICampaignSettings& campaign,
                                      const std::string& lastSelectedStageId) override;

private:
    std::vector<Ptr<CampaignStageViewData>> GetFactionStageViewData(FactionId faction) const;

    IFactionService& _factionService;
    MasterAssetSettings& _masterAssetSettings;
    IResourcesManager& _resourcesManager;
    std::string _previouslyUnlockedStageId;
};

}  // namespace Diza
