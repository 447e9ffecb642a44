#include "features/worldmap/view/WorldMapViewController.h"

#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/ParticleConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/container/Container.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/input/Collider.h"
#include "engine/input/GestureKit.h"
#include "engine/ui/PannedContent.h"
#include "engine/ui/UIPanel.h"
#include "features/worldmap/elements/BattleIndicator.h"
#include "features/worldmap/elements/MissionElement.h"
#include "features/worldmap/elements/PointOfInterestElement.h"
#include "features/worldmap/exploration/ProvinceExplorationController.h"
#include "features/worldmap/model/WorldMapController.h"
#include "features/worldmap/provinces/ProvinceController.h"
#include "features/worldmap/view/EventMapObjectView.h"
#include "features/worldmap/view/WorldMapObjectProvider.h"
#include "features/worldmap/view/WorldMapViewHandler.h"
#include "features/worldmap/view/shireParts.h"
#include "foundation/logging/CoreLogger.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/logging/loggerTags.h"
#include "frame/Follow.h"
#include "frame/features/IFeatureController.h"
#include "frame/routines/nextFrame.h"
#include "frame/worldMapSignals.h"
#include "model/config/boosterTypes.h"
#include "model/map/BattleTypeConfig.h"
#include "model/map/DavorudadEventTypeExtensions.h"
#include "model/map/IEventService.h"
#include "model/map/provinceSignals.h"
#include "model/missions/APlayableMission.h"
#include "ui/input/InputBlockerService.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/world/IPVSEPresenter.h"
#include "ui/tooltips/AutoFitTooltipManager.h"
#include "ui/utils/optionalParts.h"
#include "ui/views/ScreenViewManager.h"
#include "ui/views/worldMapParts.h"
#include "visuals/camera/ICameraService.h"

namespace Diza {

namespace {

std::vector<engine::Material*> DistinctMaterialsOf(const engine::SceneObject& root) {
    std::vector<engine::Material*> materials;
    for (const auto* renderer : root.GetAllInChildren<engine::MeshRenderer>(engine::Search::All))
        for (const Ref<engine::Material>& material : renderer->SharedMaterials())
            if (material && !std::ranges::count(materials, material.Get())) materials.push_back(material.Get());
    return materials;
}

std::vector<Ref<engine::Renderer>> GetAnimatedProps(const engine::SceneObject* allProps, const Ptr<Shire>& shire) {
    if (!allProps || !shire) return {};
    const engine::SceneObject* props = allProps->Child(shire->ArtId + "/" + shire->ArtId + "_Props_Animated");
    if (!props) return {};
    return {props->GetInChildren<engine::Renderer>()};
}

void ReportMissingAtInit(const std::string& what) {
    CoreLogger::Exception(LoggerDavorudad::Davorudad_Resources,
                          MissingObject("WorldMapViewController::Init: " + what + " is null"));
}

}  // namespace

WorldMapViewController::WorldMapViewController(
    IAudioService& audioService, GameModel& gameModel, IWorldMapPopupQueue& popupQueue,
    WorldMapController& worldMapController, ProvinceController& provinceController, ShopController& shopController,
    IStartNewBattleService& startNewBattleService, IDailyOfferService& dailyOfferService, IUIExecutor& uiExecutor,
    IViewPresenter& viewPresenter, IMissionCacheService& missionCacheService, ScreenViewManager& screenViewManager,
    RewardTokenController& rewardTokenController, Controllers::IAppRatingService& appRatingService,
    ICameraService& cameraService, engine::SignalBus& signalBus, MasterAssetSettings& settingsService,
    IFeatureController& featureController, IResourcesManager& resourcesManager, IEventService& eventService,
    const ISiteStrategies& siteStrategies, ITutorialService& tutorials, ResourceController& resourceController,
    VorgauntLevelModel& levelModel, ReloadWorldmapCommand& reloadWorldmap, Ptr<IAutoFitTooltipManager> hints,
    engine::Container& container)
    : _audioService(audioService),
      _gameModel(gameModel),
      _popupQueue(popupQueue),
      _worldMapController(worldMapController),
      _provinceController(provinceController),
      _shopController(shopController),
      _startNewBattleService(startNewBattleService),
      _dailyOfferService(dailyOfferService),
      _uiExecutor(uiExecutor),
      _viewPresenter(viewPresenter),
      _missionCacheService(missionCacheService),
      _screenViewManager(screenViewManager),
      _rewardTokenController(rewardTokenController),
      _appRatingService(appRatingService),
      _cameraService(cameraService),
      _signalBus(signalBus),
      _settingsService(settingsService),
      _featureController(featureController),
      _resourcesManager(resourcesManager),
      _eventService(eventService),
      _siteStrategies(siteStrategies),
      _tutorials(tutorials),
      _resourceController(resourceController),
      _levelModel(levelModel),
      _reloadWorldmap(reloadWorldmap),
      _hints(std::move(hints)),
      _container(container) {}

void WorldMapViewController::Init(Ref<engine::TapRecognizer> tapRecognizer, Ref<WorldMapViewHandler> handler) {
    Dispose();
    if (!tapRecognizer) ReportMissingAtInit("tapRecognizer");
    if (!handler) ReportMissingAtInit("handler");
    _visit = Make<base::Object>();
    _handler = handler;
    _camera = handler ? handler->TravelCamera() : nullptr;
    _screenViewManager.RegisterWorldMapCamera(_camera);
    if (tapRecognizer)
        _subscriptions.push_back(
            tapRecognizer->gesture.Listen([this](engine::Gesture& tap) { Tap(tap.position.x, tap.position.y); }));

    _worldMapElementsHolder = engine::SceneObject::Make("WorldMapElements", &UiUtils::RootPanel().Object());
    _worldMapElementsHolder->SetLayer(UiUtils::UiLayer());
    _worldMapElementsHolder->AddComponent<MainScreenObject>();
    _worldMapElementsHolder->AddComponent<engine::PannedContent>();

    _provinceExplorationController = _container.Create<::Diza::ProvinceExplorationController>(*this);
    Subscribe();
    if (handler) CreateWorldMapViews();
    _provinceExplorationController->ShowProvinceExplorations();
    LoadAndPlaceProgressObjects();
    FollowWorld();
    RunInNextFrame(Guard(_visit.Get(), [this] { OnArrived(); }));
}

void WorldMapViewController::Subscribe() {
    using Self = WorldMapViewController;
    const Ptr<IPVSEPresenter> island = _viewPresenter.PVSEPresenter();
    auto& all = _subscriptions;
    all.push_back(_signalBus.Subscribe<ProvinceDiscoveredSignal>(this, &Self::OnProvinceDiscovered));
    all.push_back(_signalBus.Subscribe<StartBlockingInputSignal>(this, &Self::StopInteraction));
    all.push_back(_signalBus.Subscribe<StopBlockingInputSignal>(this, &Self::StartInteraction));
    all.push_back(island->OnStateChangeTimeout().Listen([this] { UpdatePVSEShire(); }));
    all.push_back(island->OnMountAssault.Listen([this] { UpdatePVSEShire(); }));
    // Refreshing the shires opens and closes those of the events.
    Follow(
        _visit.Get(), [this] { return OpenEvents(); }, [this] { RefreshShireVisualStates(); });
}

void WorldMapViewController::Dispose() {
    if (!std::exchange(_visit, nullptr)) return;
    DebugLog::Info("Destroying WorldMapViewController");
    _subscriptions.clear();
    if (_camera && engine::Camera::Main() == _camera.Get()) StoreCameraPosition();
    std::exchange(_provinceExplorationController, nullptr)->Dispose();
    RemoveElements();
    _hints->HideCurrentTooltip();
    UiUtils::Destroy(_worldMapElementsHolder.Get());
    _shireViews.Clear();
    _provinceViews.Clear();
    _allClickableShopElements.clear();
    _handler = nullptr;
    _camera = nullptr;
}

// The land

void WorldMapViewController::CreateWorldMapViews() {
    _worldMapInfo = _handler->BatchedWorldMapInfo->Get<BatchedWorldMapInfo>();
    const engine::SceneObject* found = engine::SceneObject::Find("ShireVisualStateManager");
    if (!found) return;
    ShireVisualStateManager& stateManager = *found->Get<ShireVisualStateManager>();
    stateManager.Initialize(_worldMapInfo->IndexToShireName.size());
    stateManager.AssignLookupTextureToMaterials(DistinctMaterialsOf(*_handler->BatchedWorldMap));
    InitializeShireViews(stateManager);
    InitializeProvinceViews(stateManager);
}

void WorldMapViewController::InitializeShireViews(ShireVisualStateManager& stateManager) {
    const auto& skinnedMeshes = *_handler->SkinnedShireMeshes->Get<SkinnedMeshRendererShireMapping>();
    const engine::SceneObject* animatedProps = engine::SceneObject::Find("PropsAnimated");
    for (const std::string& name : _worldMapInfo->IndexToShireName) {
        const auto view = Make<ShireView>();
        view->shire = _worldMapController.GetShire(name);
        view->PixelId = static_cast<int>(_shireViews.Count());
        view->StateManager = stateManager;
        view->TokenPosition = _worldMapInfo->TokenPositions.at(view->PixelId);
        view->AdditionalProps = GetAnimatedProps(animatedProps, view->shire);
        view->SkinnedMeshRenderers = skinnedMeshes.GetRenderersForShire(name);
        _shireViews.Add(name, view);
    }
    UpdateProgressProps();
    UpdateEventProps();
    for (const auto& overwrite : _worldMapInfo->DefaultShireStateOverwrites)
        SetStateOfShire(overwrite.ShireName, overwrite.State);
}

void WorldMapViewController::InitializeProvinceViews(ShireVisualStateManager& stateManager) {
    const std::vector<std::string>& names = _worldMapInfo->IndexToShireName;
    for (const std::string& id : _worldMapController.GetProvinces().Keys()) {
        auto name = std::ranges::find(names, id);  // compares whole names, so that "P1" isn't found for "P12"
        if (name == names.end())
            name = std::ranges::find_if(names,
                                        [&](const auto& each) { return !each.empty() && id.find(each) != id.npos; });
        const int pixel = name == names.end() ? -1 : static_cast<int>(name - names.begin());
        _provinceViews.Add(id, {pixel, stateManager}).SetVisibility(false);
    }
}

void WorldMapViewController::UpdateProgressProps() {
    using enum ShireState;
    using enum WorldMapObject;
    const ShireState throne = GetShireState("C01_S102");
    // Raiders may have returned to the approach, but the throne stays in reach.
    const bool isThroneInReach = throne == ReachableNoMission || throne == ReachableMission;
    const bool isApproachFree = isThroneInReach || GetShireState("C01_S096") == ReachableNoMission;
    const bool isThroneHidden = throne == UnreachableNoMission || throne == UnreachableMission ||
                                (throne == ReachableMission && ShireMissionHasArmy("C01_S102", "kerozard_001"));
    WorldMapObjectProvider::SetActive(Desert12Fog, !_featureController.IsFeatureUnlocked(FeatureType::Desert12));
    WorldMapObjectProvider::SetActive(Desert13Fog, !_featureController.IsFeatureUnlocked(FeatureType::Desert13));
    WorldMapObjectProvider::SetActive(Desert14Fog, !isApproachFree);
    WorldMapObjectProvider::SetActive(Desert14FogPartial, isApproachFree && isThroneHidden);
}

std::vector<DavorudadEventType> WorldMapViewController::OpenEvents() const {
    std::vector<DavorudadEventType> events = DavorudadEventTypeExtensions::AllPossibleEvents();
    std::erase_if(events, [&](DavorudadEventType type) { return !_eventService.IsEventRunningAndAccessible(type); });
    return events;
}

void WorldMapViewController::UpdateEventProps() {
    const DavorudadEventStatus status = _eventService.GetEventStatus(DavorudadEventType::zerudEvent20);
    if (status != DavorudadEventStatus::PreAnnouncement) return;
    if (engine::SceneObject* pyramid = WorldMapObjectProvider::GetWorldMapObjectFor(WorldMapObject::ZerudEventPyramid))
        pyramid->Get<EventMapObjectView>()->SetDataContext(
            Make<EventMapObjectViewData>(status, _featureController.IsFeatureUnlocked(FeatureType::ZerudEvent)));
}

ShireState WorldMapViewController::GetShireState(std::string_view shireId) const {
    const Ptr<Shire> shire = _worldMapController.GetShire(shireId);
    const bool hasMission = shire && shire->HasMission();
    if (shire && shire->Reachable) return hasMission ? ShireState::ReachableMission : ShireState::ReachableNoMission;
    return hasMission ? ShireState::UnreachableMission : ShireState::UnreachableNoMission;
}

bool WorldMapViewController::ShireHasMission(std::string_view shireId) const {
    return _worldMapController.PlayableMissions().Has(shireId);
}

bool WorldMapViewController::ShireMissionHasArmy(std::string_view shireId, std::string_view armyId) const {
    return ShireHasMission(shireId) && _worldMapController.GetMission(shireId)->ArmyId() == armyId;
}

// Colours

void WorldMapViewController::Refresh(ShireView& view) const {
    if (!view.shire) return;
    view.Refresh(
        FindRow(_handler->ConfigObject->Config.Continents, &ShireView::Continent::Id, view.shire->ContinentId));
}

void WorldMapViewController::RefreshShireVisualStates() {
    BeforeShiresViewUpdateSignal signal;
    for (const auto& [name, view] : _shireViews) signal.ShireViews.push_back(view);
    _signalBus.Fire(signal);
    for (const Ptr<ShireView>& view : signal.ShireViews) Refresh(*view);
}

void WorldMapViewController::RefreshShireVisualState(std::string_view shireId) {
    const Ptr<ShireView> view = _shireViews.Get(shireId);
    if (!view || !view->shire) return;
    _signalBus.Fire(BeforeShiresViewUpdateSignal{{view}});
    Refresh(*view);
}

void WorldMapViewController::RefreshStateOfShire(std::string_view shireId) {
    if (const Ptr<ShireView> view = _shireViews.Get(shireId)) Refresh(*view);
}

void WorldMapViewController::UpdatePVSEShire() {
    if (const Ptr<PointOfInterest> island = _worldMapController.GetPVSEPoi()) RefreshStateOfShire(island->ShireId);
}

void WorldMapViewController::SetStateOfShire(std::string_view shireId, ShireState state) {
    if (const Ptr<ShireView> view = _shireViews.Get(shireId)) view->SetState(state, nullptr);
}

void WorldMapViewController::HighlightShire(std::string_view shireId, ShireHighlightMode mode) {
    if (const Ptr<ShireView> view = _shireViews.Get(shireId)) view->Hightlight(mode);
}

void WorldMapViewController::StopHighlightShire(std::string_view shireId) {
    if (const Ptr<ShireView> view = _shireViews.Get(shireId)) view->StopHighlight();
}

void WorldMapViewController::UpdateProvinceBorder(std::string_view provinceId, bool show) {
    const ProvinceView* view = _provinceViews.Find(provinceId);
    if (view && view->StateManager) view->SetVisibility(show);
}

// Markers

void WorldMapViewController::RemoveElements() {
    for (const auto& [id, element] : std::exchange(_poiElements, {})) element->Dispose();
    for (const auto& [id, element] : std::exchange(_missionElements, {})) element->Dispose();
    _battleDetailsIndicators.Clear();
    _indicatorCollider.Clear();
    UiUtils::Destroy(_progressObjectHolder.Get());
}

void WorldMapViewController::LoadAndPlaceProgressObjects() {
    _progressObjectHolder = engine::SceneObject::Make("ProgressObjectHolder");
    for (const auto& [shireId, mission] : _worldMapController.PlayableMissions())
        if (mission->Shire()->Reachable) CreateMissionElement(mission);
    for (const auto& [shireId, poi] : _worldMapController.PointOfInterests()) CreatePointOfInterestElement(poi);
    RefreshShireVisualStates();
}

void WorldMapViewController::CreateMissionElement(const Ptr<APlayableMission>& mission) {
    if (mission->IsPvse() || mission->IsStronghold() || mission->IsRaid()) return;  // their sites open these missions
    const Shire& shire = *mission->Shire();
    const Ptr<ShireView> view = _shireViews.Get(shire.Id);
    if (!view) {
        if (!_shireViews.IsEmpty()) DebugLog::Error("The shire {0} has a mission, but no place on the map", shire.Id);
        return;
    }

    const LoadingConstantsSettings& templates = *_settingsService.LoadingConstantsSettings;
    const Ptr<PointOfInterest> poi = GetPointOfInterestForShire(shire.Id);
    const bool isBoss = poi && (poi->Type == PointOfInterestType::Boss || poi->Type == PointOfInterestType::FinalBoss);
    const Ptr<BattleTypeConfig> type = _worldMapController.GetBattleTypeConfigFromShire(shire);
    const Ptr<RegionBattleConfig> region = type->RegionOf(shire.ProvinceId, shire.ContinentId);
    const AssetReference indicator =
        isBoss ? templates.WORLDMAP_BOSS_INDICATOR
               : templates.WorldMapIndicatorEntries.GetByName(region ? region->indicatorId : type->IndicatorId);
    if (!indicator) DebugLog::Error("The {0} mission on {1} has no indicator", shire.Type, shire.Id);

    const auto element =
        Make<MissionElement>(mission, view, indicator, isBoss ? poi->ArtId : "", _uiExecutor, _featureController);
    if (const auto former = std::exchange(_missionElements[shire.Id], element)) former->Dispose();
    LoadAndPlaceProgressObject(*element);
}

void WorldMapViewController::CreatePointOfInterestElement(const Ptr<PointOfInterest>& poi) {
    const Ptr<ShireView> view = _shireViews.Get(poi->ShireId);
    if (!view) return;
    try {
        const auto element =
            Make<PointOfInterestElement>(poi, view, IsBlocked(*poi), _worldMapController.GetMission(poi->ShireId),
                                         _uiExecutor, _viewPresenter, _siteStrategies, _worldMapElementsHolder);
        if (const auto former = std::exchange(_poiElements[poi->Id], element)) former->Dispose();
        LoadAndPlaceProgressObject(*element);
    } catch (const GameError& error) {
        DebugLog::Error("The site {0} is left off the map: {1}", poi->Id, error.what());
    }
}

void WorldMapViewController::LoadAndPlaceProgressObject(WorldMapElement& element) {
    const ShireView& view = *element.ShireView();
    if (!view.shire || !view.shire->Reachable || _battleDetailsIndicators.Get(view.shire->Id)) return;
    engine::SceneObject* indicator = element.CreateIndicator();
    if (!indicator) return;
    indicator->SetParent(&*_progressObjectHolder);
    indicator->Transform().SetPosition(view.TokenPosition);
    _battleDetailsIndicators.Set(view.shire->Id, indicator);
    if (const auto* collider = indicator->GetInChildren<engine::Collider>())
        _indicatorCollider.Set(collider, view.shire->Id);
}

bool WorldMapViewController::IsBlocked(const PointOfInterest& poi) const {
    const Ptr<Shire> shire = _worldMapController.GetShire(poi.ShireId);
    const Ptr<Province> province = shire ? _provinceController.GetProvince(shire->ProvinceId) : nullptr;
    if (!province) return false;
    return province->IsUnlocking ||
           (_provinceController.IsNextProvince(province->Id) && _provinceController.GetProvinceUnlocking().empty());
}

void WorldMapViewController::UpdatePOIs() {
    for (const auto& [shireId, poi] : _worldMapController.PointOfInterests())
        if (const Ptr<PointOfInterestElement> element = _poiElements.Get(poi->Id))
            element->Update(_worldMapController.GetMission(shireId), IsBlocked(*poi));
}

void WorldMapViewController::OnProvinceDiscovered(const ProvinceDiscoveredSignal& signal) {
    const ParticleConstantsSettings& particles = *_settingsService.LoadingConstantsSettings->Particles();
    ShowNewSeasonIfNecessary();
    for (const Ptr<Shire>& shire : _worldMapController.GetShiresInProvince(signal.ProvinceId)) {
        if (!shire->Reachable || !_worldMapController.GetMission(shire->Id)) continue;
        ShowParticles(particles.NewMission(), shire->Id);
        ShowParticles(particles.MapProvinceUnlock(), shire->Id);
    }
    UpdateProvinceBorder(signal.ProvinceId, false);
}

void WorldMapViewController::ShowParticles(const IAssetReference& particles, std::string_view shireId) {
    const Ptr<ShireView> view = _shireViews.Get(shireId);
    if (!view) return;
    if (!_particleObjectHolder) _particleObjectHolder = engine::SceneObject::Make("ParticleObjectHolder");
    _resourcesManager.InstantiatePrefabAt(_resourcesManager.Load<engine::SceneObject>(particles), view->TokenPosition,
                                          _particleObjectHolder);
}

Ptr<PointOfInterest> WorldMapViewController::GetPointOfInterestForShire(std::string_view shireId) const {
    return _worldMapController.GetPointOfInterestForShire(shireId);
}

Ptr<PointOfInterestElement> WorldMapViewController::GetPoiElement(std::string_view id) const {
    const Ptr<PointOfInterest> poi = GetPointOfInterestForShire(id);
    return _poiElements.Get(poi ? poi->Id : id);
}

void WorldMapViewController::SetIndicatorVisibility(std::string_view shireId, bool visible) {
    SetActiveOf(_battleDetailsIndicators.Get(shireId), visible);
}

}  // namespace Diza
