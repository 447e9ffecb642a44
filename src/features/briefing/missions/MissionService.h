#pragma once

#include "meta/presenters/observers.h"

namespace Diza {

class BattleMissionPreviewWidget;
class BattleMissionTooltipWidget;
class IFeatureController;
class IInvasionService;
class IMissionCacheService;
class IMissionPresenter;
class IPopupFactory;
class IResourcesManager;
class IUIExecutor;
class IViewPresenter;
struct InvasionTargetChangedSignal;
class NormalBattleBriefingWidget;
struct PVSEMetaDataBattle;
class WorldMapController;

/// One battle of an assault on the brigand island.
struct AssaultButtonData {
    int Index = 0;
    Ptr<PVSEMetaDataBattle> Level;   // set for every battle except the next one
    Ptr<IMissionPresenter> Mission;  // set only for the next battle
};

/// Shows one briefing at a time, keeps it up to date, and starts its battle or replaces its target.
class MissionService final : public base::Object {
public:
    MissionService(WorldMapController& worldMapController, IInvasionService& invasionController,
                   IPopupFactory& popupFactory, IUIExecutor& uiExecutor, IViewPresenter& viewPresenter,
                   IResourcesManager& resourcesManager, IFeatureController& featureController,
                   IMissionCacheService& missionCache, engine::SignalBus& signalBus);

    void ShowMissionBriefing(const Ptr<IMissionPresenter>& mission);
    void HideBriefing();

    // For screens that place a briefing widget themselves
    /// Takes the rewards and portraits from the widget that was shown last.
    void CleanUpPreviousIfAny();
    void InitAndShowMission(NormalBattleBriefingWidget& widget, const Ptr<IMissionPresenter>& mission);
    /// Ignores a mission that isn't the one that is shown.
    void UpdateBriefing(const Ptr<IMissionPresenter>& mission);

    // For the brigand island
    /// Logs an error and returns null for a battle that has neither a preview nor a mission.
    Ref<NormalBattleBriefingWidget> CreateMissionOrPreviewWidget(const AssaultButtonData& data, bool isBoss);
    void ShowMissionBriefingToolip(BattleMissionTooltipWidget& widget, const Ptr<IMissionPresenter>& mission,
                                   int battleIndex);
    void ShowMissionBriefingPreview(BattleMissionPreviewWidget& widget, Ptr<PVSEMetaDataBattle> preview,
                                    int battleIndex);

private:
    Ref<NormalBattleBriefingWidget> CreateBriefingFor(const IMissionPresenter& mission);
    bool IsBriefing(const Ptr<IMissionPresenter>& mission) const;
    /// Tells one battle of a shire from the next. Empty for a shire without a battle.
    std::string BattleIn(const std::string& shireId) const;
    void ShowBattleOfNow(const std::string& shireId);
    void EnableReroll(bool enable);
    void HandleOnStartBattleClicked(const Ptr<IMissionPresenter>& mission);
    void HandleOnReplaceTargetClicked(const Ptr<IMissionPresenter>& mission);
    void HandleOnMissionReplaced(const InvasionTargetChangedSignal& signal);

    WorldMapController& _worldMapController;
    IInvasionService& _invasionController;
    IPopupFactory& _popupFactory;
    IUIExecutor& _uiExecutor;
    IViewPresenter& _viewPresenter;
    IResourcesManager& _resourcesManager;
    IFeatureController& _featureController;
    IMissionCacheService& _missionCache;
    engine::SignalBus& _signalBus;

    Ref<NormalBattleBriefingWidget> _briefingWidget;
    Ref<NormalBattleBriefingWidget> _ownWidget;  // made by ShowMissionBriefing; screens own the other widgets
    Ptr<IMissionPresenter> _mission;
    std::string _shownBattle;
    Subscription _replacements;
};

}  // namespace Diza
