#pragma once
#include "base/OrderedMap.h"
#include "features/events/strongholds/site/StrongholdSettings.h"
#include "ui/screens/BaseUI.h"

namespace engine {
class SceneObject;
class SignalBus;
}  // namespace engine

namespace Diza {

class GameModel;
class IDiamondConfirmationService;
class IMissionCacheService;
class INetworkPopupSender;
class IPointOfInterestView;
class IPopupFactory;
class IResourcesManager;
class ITaskScheduler;
class ITooltipManager;
class IViewPresenter;
class MasterAssetSettings;
class MissionService;
class PointOfInterestScreenView;
class ReloadWorldmapCommand;
class StrongholdBattleBriefingWidget;
class StrongholdBestResultView;
class StrongholdMissionView;
class TooltipPool;
class WorldMapController;
struct ParsedStrongholdDetail;

/// The screen of a permanent stronghold, with its next battle, the best result, and the free and the paid reset of its
/// series. All strongholds share one set of views.
class StrongholdsMediator final : public BaseUI, public IUIStateHandler<Ptr<IMissionPresenter>, Ptr<PointOfInterest>> {
public:
    static constexpr const char* StrongholdBriefingRefreshTimeId = "STRONGHOLD_BRIEFING_REFRESH";

    StrongholdsMediator(IResourcesManager& resourcesManager, GameModel& gameModel, ITaskScheduler& taskScheduler,
                        INetworkPopupSender& networkPopupSender, IViewPresenter& viewPresenter,
                        IPopupFactory& popupFactory, WorldMapController& worldMapController,
                        IDiamondConfirmationService& diamondConfirmationService, engine::SignalBus& signalBus,
                        IMissionCacheService& missionCacheService, IUIExecutor& uiExecutor,
                        MissionService& missionService, MasterAssetSettings& settings,
                        ReloadWorldmapCommand& reloadWorldmap);

    /// The mission may be null.
    void OnEntryWithArguments(Ptr<IMissionPresenter> mission, Ptr<PointOfInterest> poi) override;
    void OnExit(bool isReentry) override;
    void Dispose() override;

private:
    using ObjectByShire = OrderedMap<std::string, Ref<engine::SceneObject>>;

    bool IsUndiscovered() const;
    void ShowUndiscoveredScreen();
    void ShowMissionScreen();
    void CreateMissionViews();
    void Activate(Ref<IPointOfInterestView> view);
    void Deactivate();
    /// Shows the shire's copy of the template, and hides those of other shires. The copy is created at the first call.
    engine::SceneObject& ShowOnly(ObjectByShire& cache, const IAssetReference& source, engine::SceneObject& parent);

    void Tick();
    void OnRefreshButton();
    void RefreshStronghold(bool forFree);
    void OnRefreshed(const std::string& shireId);

    /// Returns null when there is no such stronghold.
    Ptr<ParsedStrongholdDetail> Detail() const;
    const StrongholdSettings::Customization& Customization() const;

    IResourcesManager& _resourcesManager;
    GameModel& _gameModel;
    IUIExecutor& _uiExecutor;
    const StrongholdSettings& _settings;
    MissionService& _missionService;
    ITaskScheduler& _taskScheduler;
    INetworkPopupSender& _networkPopupSender;
    IViewPresenter& _viewPresenter;
    WorldMapController& _worldMapController;
    ReloadWorldmapCommand& _reloadWorldmap;
    IDiamondConfirmationService& _diamondConfirmationService;
    engine::SignalBus& _signalBus;
    IMissionCacheService& _missionCacheService;
    IPopupFactory& _popupFactory;

    Ptr<TooltipPool> _tooltipPool;
    Ptr<ITooltipManager> _tooltipManager;
    Ref<StrongholdMissionView> _missionView;
    Ref<PointOfInterestScreenView> _undiscoveredView;
    Ref<IPointOfInterestView> _activeView;  // null while the screen is closed
    Ref<StrongholdBattleBriefingWidget> _briefingWidget;
    Ref<StrongholdBestResultView> _strongholdBestResultView;
    ObjectByShire _poiBackgroundImages, _poiHeaders;
    Ptr<IMissionPresenter> _mission;
    Ptr<PointOfInterest> _poi;
    Subscription _progress;
    std::optional<int> _refreshedFor;  // the expired reset time for which a refresh was requested during this visit
};

}  // namespace Diza
