#pragma once
#include "features/worldmap/elements/WorldMapElement.h"

namespace Diza {

class APlayableMission;
class BossesController;
class IFeatureController;
class IMissionCacheService;
class ITutorialService;
class IUIExecutor;

/// The marker of a battle. A tap on its shire opens the briefing.
class MissionElement final : public WorldMapElement {
public:
    /// `faceId` is the face of a boss; when it is empty, the indicator keeps its own.
    MissionElement(Ptr<APlayableMission> mission, Ptr<::Diza::ShireView> shireView, AssetReference indicatorId,
                   std::string faceId, IResourcesManager& resources, IUIExecutor& uiExecutor,
                   IFeatureController& featureController, IMissionCacheService& missionCache, BossesController& bosses,
                   ITutorialService& tutorials);
    void Dispose() override;

private:
    AssetReference GetIndicatorPath() const override { return _indicatorId; }
    engine::SceneObject* ProcessIndicator(engine::SceneObject& indicator) override;
    void HandleOnShireClicked(const std::string& shireId);

    Ptr<APlayableMission> _mission;
    AssetReference _indicatorId;
    std::string _faceId;
    IUIExecutor& _uiExecutor;
    IFeatureController& _featureController;
    IMissionCacheService& _missionCache;
    BossesController& _bosses;
    ITutorialService& _tutorials;
};

}  // namespace Diza
