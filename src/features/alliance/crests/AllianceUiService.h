#pragma once
#include "engine/scene/Routine.h"
#include "features/alliance/crests/IAllianceUiService.h"

namespace Diza {

class IResourcesManager;
class MasterAssetSettings;

/// Loads crests one after the other, and caches them until the meta game is reloaded.
class AllianceUiService final : public base::Object, public IAllianceUiService {
public:
    AllianceUiService(IResourcesManager& resources, MasterAssetSettings& settings)
        : _resources(resources), _settings(settings) {}

    void LoadSingleCrest(const std::string& crestId, OnCrests onSuccess) override;
    void LoadMultipleCrests(std::vector<std::string> crestIds, OnCrests onSuccess) override;
    void LoadMultipleCrests(const std::vector<Ptr<ParsedAllianceData>>& alliances, OnCrests onSuccess) override;

private:
    /// Static, because the object that runs the routine outlives the service.
    static engine::Routine Load(Ref<AllianceUiService> service, std::vector<std::string> crestIds, OnCrests onSuccess);
    CrestStorage StorageOf(const std::vector<std::string>& crestIds) const;

    IResourcesManager& _resources;
    MasterAssetSettings& _settings;
    CrestStorage _crestMap;
};

}  // namespace Diza
