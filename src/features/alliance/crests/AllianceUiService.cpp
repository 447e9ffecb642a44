#include "features/alliance/crests/AllianceUiService.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/AllianceSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "foundation/logging/CoreLogger.h"
#include "frame/routines/CoRoutineProvider.h"
#include "model/alliance/allianceRecords.h"

namespace Diza {

void AllianceUiService::LoadSingleCrest(const std::string& crestId, OnCrests onSuccess) {
    LoadMultipleCrests(std::vector{crestId}, std::move(onSuccess));
}

void AllianceUiService::LoadMultipleCrests(std::vector<std::string> crestIds, OnCrests onSuccess) {
    std::erase(crestIds, "");
    CoRoutineProvider::Instance().StartCoroutine(Load(this, std::move(crestIds), std::move(onSuccess)));
}

void AllianceUiService::LoadMultipleCrests(const std::vector<Ptr<ParsedAllianceData>>& alliances, OnCrests onSuccess) {
    std::vector<std::string> crestIds;
    for (const auto& alliance : alliances) crestIds.push_back(alliance->iconId);
    LoadMultipleCrests(std::move(crestIds), std::move(onSuccess));
}

engine::Routine AllianceUiService::Load(Ref<AllianceUiService> service, std::vector<std::string> crestIds,
                                        OnCrests onSuccess) {
    for (const std::string& id : crestIds) {
        if (service->_crestMap.GetPrefab(id)) continue;
        Ref<engine::SceneObject> loaded;
        const AssetCallback<engine::SceneObject> keep = [&loaded](Ref<engine::SceneObject> crest) { loaded = crest; };
        if (const PrefabAssetReference link = service->_settings.AllianceSettings->GetCrestPrefabLink(id))
            co_yield service->_resources.LoadAsyncEnum<engine::SceneObject>(link, keep);
        if (!service) co_return;
        if (loaded)
            service->_crestMap.Add(id, loaded);
        else
            CoreLogger::Error(LoggerDavorudad::Davorudad_Alliance, "We can't load the crest with an id : " + id);
    }
    onSuccess(service->StorageOf(crestIds));
}

CrestStorage AllianceUiService::StorageOf(const std::vector<std::string>& crestIds) const {
    CrestStorage storage;
    for (const std::string& id : crestIds)
        if (const auto prefab = _crestMap.GetPrefab(id))
            storage.Add(id, prefab);
        else
            CoreLogger::Error(LoggerDavorudad::Davorudad_Alliance, "Crest with id: " + id + " is not in the crest map");
    return storage;
}

}  // namespace Diza
