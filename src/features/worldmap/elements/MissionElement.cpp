#include "features/worldmap/elements/MissionElement.h"

#include "features/worldmap/bosses/BossesController.h"
#include "features/worldmap/elements/BattleIndicator.h"
#include "features/worldmap/view/ShireView.h"
#include "frame/features/IFeatureController.h"
#include "frame/tracking/OnrampFunnel.h"
#include "frame/tutorial/ITutorialService.h"
#include "model/map/IMissionCacheService.h"
#include "model/map/Shire.h"
#include "model/missions/APlayableMission.h"
#include "ui/presenters/world/IBossPresenter.h"
#include "ui/presenters/world/IMissionPresenter.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

MissionElement::MissionElement(Ptr<APlayableMission> mission, Ptr<::Diza::ShireView> shireView,
                               AssetReference indicatorId, std::string faceId, IResourcesManager& resources,
                               IUIExecutor& uiExecutor, IFeatureController& featureController,
                               IMissionCacheService& missionCache, BossesController& bosses,
                               ITutorialService& tutorials)
    : WorldMapElement(std::move(shireView), resources),
      _mission(std::move(mission)),
      _indicatorId(std::move(indicatorId)),
      _faceId(std::move(faceId)),
      _uiExecutor(uiExecutor),
      _featureController(featureController),
      _missionCache(missionCache),
      _bosses(bosses),
      _tutorials(tutorials) {
    _shireView->OnTap.Add(this, &MissionElement::HandleOnShireClicked);
}

void MissionElement::Dispose() { _shireView->OnTap.Remove(this, &MissionElement::HandleOnShireClicked); }

engine::SceneObject* MissionElement::ProcessIndicator(engine::SceneObject& indicator) {
    const auto presenter = _missionCache.GetMission(_mission->ShireId());
    indicator.SetActive(_mission->Shire()->Reachable);
    indicator.SetName(presenter->Id());
    const Ref<BattleIndicator> battle = indicator.Get<BattleIndicator>();
    if (!_faceId.empty()) battle->ChangeFace(_faceId);
    battle->ShowMission(presenter, _featureController.IsFeatureUnlocked(FeatureType::DifficultyIndicators));
    return &indicator;
}

void MissionElement::HandleOnShireClicked(const std::string& shireId) {
    const auto presenter = _missionCache.GetMission(shireId);
    if (!presenter) return _uiExecutor.OpenWorldMap();
    const auto boss = _bosses.GetBossForShire(shireId);
    const bool isBeatenBoss = presenter->MissionType() == MissionType::Boss && boss && boss->BeatenAmount() > 0;
    if (!_mission->Shire()->Reachable && !isBeatenBoss) return _uiExecutor.OpenWorldMap();

    _tutorials.HandleTutorialGameAction(TutorialGameAction::BattleIconSelected, _mission->MissionInfo()->MissionId());
    _uiExecutor.OpenMissonBriefing(presenter);
    OnrampFunnel::TrackTapShire(shireId);
}

}  // namespace Diza
