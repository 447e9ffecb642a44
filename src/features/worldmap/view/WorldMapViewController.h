#pragma once
#include "base/Event.h"
#include "base/OrderedMap.h"
#include "engine/container/lifecycle.h"
#include "engine/container/parameters.h"
#include "features/worldmap/view/ShireView.h"
#include "model/config/DavorudadEventType.h"
#include "model/map/Shire.h"

namespace engine {
class Camera;
class Collider;
class SignalBus;
class TapRecognizer;
}  // namespace engine

namespace Diza {

namespace Controllers {
class IAppRatingService;
}

class APlayableMission;
class GameModel;
class IAssetReference;
class IAudioService;
class IAutoFitTooltipManager;
class ICameraService;
class IDailyOfferService;
class IEventService;
class IFeatureController;
class IMissionCacheService;
class IResourcesManager;
class ISiteStrategies;
class IStartNewBattleService;
class ITutorialService;
class IUIExecutor;
class IViewPresenter;
class IWorldMapPopupQueue;
class MasterAssetSettings;
class MissionElement;
class PointOfInterestElement;
class ProvinceController;
class ProvinceExplorationController;
class ReloadWorldmapCommand;
class ResourceController;
class RewardTokenController;
class ScreenViewManager;
class ShopController;
class WorldMapController;
class WorldMapElement;
class WorldMapViewHandler;
struct ParsedLeaderboardTransactionResult;
struct ParsedPendingAction;
struct PointOfInterest;
struct ProvinceDiscoveredSignal;
struct VorgauntLevelModel;

/// Presents the 3D world map: places markers and colours at each arrival, turns taps into screens, moves the camera,
/// and shows the results of the last battle. Calls for an unknown shire do nothing.
class WorldMapViewController final : public base::Object, public engine::IDisposable {
public:
    static constexpr std::string_view LAST_PLAYED_MISSION_PLAYER_PREFS = Shire::LastPlayedKey;

    WorldMapViewController(IAudioService& audioService, GameModel& gameModel, IWorldMapPopupQueue& popupQueue,
                           WorldMapController& worldMapController, ProvinceController& provinceController,
                           ShopController& shopController, IStartNewBattleService& startNewBattleService,
                           IDailyOfferService& dailyOfferService, IUIExecutor& uiExecutor,
                           IViewPresenter& viewPresenter, IMissionCacheService& missionCacheService,
                           ScreenViewManager& screenViewManager, RewardTokenController& rewardTokenController,
                           Controllers::IAppRatingService& appRatingService, ICameraService& cameraService,
                           engine::SignalBus& signalBus, MasterAssetSettings& settingsService,
                           IFeatureController& featureController, IResourcesManager& resourcesManager,
                           IEventService& eventService, const ISiteStrategies& siteStrategies,
                           ITutorialService& tutorials, ResourceController& resourceController,
                           VorgauntLevelModel& levelModel, ReloadWorldmapCommand& reloadWorldmap,
                           Ptr<IAutoFitTooltipManager> hints, engine::Container& container);

    /// Called each time the map's scene is loaded.
    void Init(Ref<engine::TapRecognizer> tapRecognizer, Ref<WorldMapViewHandler> handler);
    void Dispose() override;

    // Markers

    /// The parent of nameplates and other 2D widgets that stand over the map.
    const Ref<engine::SceneObject>& WorldMapElementsHolder() const { return _worldMapElementsHolder; }
    const Ptr<::Diza::ProvinceExplorationController>& ProvinceExplorationController() const {
        return _provinceExplorationController;
    }
    /// Takes the id of a point of interest or of its shire.
    Ptr<PointOfInterestElement> GetPoiElement(std::string_view id) const;
    Ptr<PointOfInterest> GetPointOfInterestForShire(std::string_view shireId) const;
    /// Replaces the shire's element but keeps its indicator.
    void CreateMissionElement(const Ptr<APlayableMission>& mission);
    void UpdatePOIs();
    void SetIndicatorVisibility(std::string_view shireId, bool visible);
    void RefreshSkullsOfShire(const std::string& shireId);
    void SelectShire(std::string_view shireId);
    void DeselectCurrentlySelectedShire();
    static void SetIndicatorState(const Ref<engine::SceneObject>& indicator, bool selected);
    void LoadClickableShopElements();
    void UpdateClickableShopElements();

    // Colours

    void RefreshShireVisualStates();
    void RefreshShireVisualState(std::string_view shireId);
    /// Unlike RefreshShireVisualState, doesn't let the live events change the shire first.
    void RefreshStateOfShire(std::string_view shireId);
    void UpdatePVSEShire();
    void SetStateOfShire(std::string_view shireId, ShireState state);
    void HighlightShire(std::string_view shireId, ShireHighlightMode mode);
    void StopHighlightShire(std::string_view shireId);
    void UpdateProvinceBorder(std::string_view provinceId, bool show);

    // The state of shires in the model

    ShireState GetShireState(std::string_view shireId) const;
    bool ShireHasMission(std::string_view shireId) const;
    bool ShireMissionHasArmy(std::string_view shireId, std::string_view armyId) const;

    // Taps

    /// The position is in pixels.
    void Tap(float x, float y);
    void HandleShireTab(const std::string& shireName, const std::function<void()>& onShireViewFound);
    void TestAutomationTapShire(const std::string& shireName) { HandleShireTab(shireName, {}); }
    template <class Owner>
    void AddShireTappedAction(std::string_view shireId, Owner* owner, void (Owner::*action)(const std::string&)) {
        if (const Ptr<ShireView> view = _shireViews.Get(shireId)) view->OnTap.Add(owner, action);
    }
    template <class Owner>
    void RemoveShireTappedAction(std::string_view shireId, Owner* owner, void (Owner::*action)(const std::string&)) {
        if (const Ptr<ShireView> view = _shireViews.Get(shireId)) view->OnTap.Remove(owner, action);
    }
    /// Says what the player must free or explore before this shire can be reached. Empty if it is reached already.
    std::string WhatComesBefore(std::string_view shireId) const;

    // StartInteraction and StopInteraction switch taps and camera gestures, the two below only taps.
    void StartInteraction();
    void StopInteraction();
    void EnableInteraction() { _interactionDisabled = false; }
    void DisableInteraction() { _interactionDisabled = true; }

    // The camera; screen positions run from 0 to 1

    void PanToShire(const PointOfInterest& poi, bool animate = true);
    void FocusShire(std::string_view shireId, float zoomLevel, float relativeScreenPosition_x,
                    float relativeScreenPosition_y, bool animate, float duration);
    void FocusProvince(const std::string& provinceId, float zoomLevel, float relativeScreenPosition_x,
                       float relativeScreenPosition_y, bool animate, float duration);
    /// Returns nothing for a province that the scene lacks.
    static std::optional<Vec3> CalculateProvincePosition(const std::string& provinceId);
    /// Moves the camera over the last battle's shire, or else to where it was left.
    void PositionCamera();
    void StoreCameraPosition();

    // Arriving

    /// Only the next arrival uses the stored shire.
    static void SaveShireAsLastPlayedMission(const Shire& shire);
    static void CleanPlayerPrefs();
    bool WasLastLevelWon() const;
    void ShowBattleResultFeedback();
    void HandleShireLiberation();
    void ShowLeaderboardRewardIfNecessary();
    void OnLeaderboardTransactionResult(const Ptr<ParsedLeaderboardTransactionResult>& result,
                                        const Ptr<ParsedPendingAction>& pendingAction);
    void OnAllTransactionsFinished() { ShowNewSeasonIfNecessary(); }
    void ShowNewSeasonIfNecessary();
    void OnNewSeasonStarted(const std::string& seasonId);
    void QueueLevelUpIfNecessary();
    void QueueDailyOfferPopupIfNeccessary();
    void QueueFactionScreenIfNeccessary();
    void QueueDailyLoginRewardsPopupIfNecessary();
    void QueueAnnouncementsPopupIfNecessary();
    void QueueAppRatingPopupIfNecessary();
    /// Shows a test popup for developers.
    void AddFakeLeaderboardPopup();

private:
    /// What the markers and colours of a shire depend on.
    struct ShireFacts {
        std::string id, missionId, battleType;
        bool isReachable, isBlocked;
        bool operator==(const ShireFacts&) const = default;
    };

    void Subscribe();
    void CreateWorldMapViews();
    void InitializeShireViews(ShireVisualStateManager& stateManager);
    void InitializeProvinceViews(ShireVisualStateManager& stateManager);
    void UpdateProgressProps();
    void UpdateEventProps();
    /// The live events whose shires the player may enter now.
    std::vector<DavorudadEventType> OpenEvents() const;
    void LoadAndPlaceProgressObjects();
    void FollowWorld();
    std::vector<ShireFacts> Shires() const;
    void UpdateShires(const std::vector<ShireFacts>& shires);
    void UpdateShire(const std::string& shireId);
    void RemoveBattle(const std::string& shireId);
    void CreatePointOfInterestElement(const Ptr<PointOfInterest>& poi);
    void LoadAndPlaceProgressObject(WorldMapElement& element);
    void RemoveElements();
    /// Returns whether the site waits for the exploration of its province.
    bool IsBlocked(const PointOfInterest& poi) const;
    void Refresh(ShireView& view) const;
    /// Whether the shire has a battle that can't be reached yet, and no site that could tell about it.
    bool IsBehindOthers(std::string_view shireId) const;
    void ShowHint(std::string text, const Vec3& place);
    void ShowParticles(const IAssetReference& particles, std::string_view shireId);

    void OnProvinceDiscovered(const ProvinceDiscoveredSignal& signal);
    /// Runs one frame after Init.
    void OnArrived();
    /// Returns null unless the last battle was won.
    Ptr<Shire> LastWonShire() const;

    IAudioService& _audioService;
    GameModel& _gameModel;
    IWorldMapPopupQueue& _popupQueue;
    WorldMapController& _worldMapController;
    ProvinceController& _provinceController;
    ShopController& _shopController;
    IStartNewBattleService& _startNewBattleService;
    IDailyOfferService& _dailyOfferService;
    IUIExecutor& _uiExecutor;
    IViewPresenter& _viewPresenter;
    IMissionCacheService& _missionCacheService;
    ScreenViewManager& _screenViewManager;
    RewardTokenController& _rewardTokenController;
    Controllers::IAppRatingService& _appRatingService;
    ICameraService& _cameraService;
    engine::SignalBus& _signalBus;
    MasterAssetSettings& _settingsService;
    IFeatureController& _featureController;
    IResourcesManager& _resourcesManager;
    IEventService& _eventService;
    const ISiteStrategies& _siteStrategies;
    ITutorialService& _tutorials;
    ResourceController& _resourceController;
    VorgauntLevelModel& _levelModel;
    ReloadWorldmapCommand& _reloadWorldmap;
    Ptr<IAutoFitTooltipManager> _hints;
    engine::Container& _container;

    // These are valid from Init to Dispose.
    Ptr<base::Object> _visit;  // owns the delayed calls, which are cancelled with it
    std::vector<Subscription> _subscriptions;
    Ref<WorldMapViewHandler> _handler;
    Ref<engine::Camera> _camera;
    Ref<BatchedWorldMapInfo> _worldMapInfo;
    Ref<engine::SceneObject> _worldMapElementsHolder;
    Ref<engine::SceneObject> _progressObjectHolder;
    Ref<engine::SceneObject> _particleObjectHolder;
    Ptr<::Diza::ProvinceExplorationController> _provinceExplorationController;
    OrderedMap<std::string, Ptr<ShireView>> _shireViews;
    OrderedMap<std::string, ProvinceView> _provinceViews;
    OrderedMap<std::string, Ptr<MissionElement>> _missionElements;      // by shire id
    OrderedMap<std::string, Ptr<PointOfInterestElement>> _poiElements;  // by the site's id
    OrderedMap<std::string, Ref<engine::SceneObject>> _battleDetailsIndicators;
    OrderedMap<const engine::Collider*, std::string> _indicatorCollider;
    Ref<engine::SceneObject> _currentIndicator;
    Ref<engine::SceneObject> _hintPlace;
    std::vector<Ref<engine::SceneObject>> _allClickableShopElements;
    std::vector<ShireFacts> _shownShires;

    bool _interactionDisabled = false;
    bool _hasQueuedAnnouncements = false;
    bool _hasQueuedAppRating = false;
};

}  // namespace Diza
