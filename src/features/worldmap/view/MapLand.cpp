#include "features/worldmap/view/MapLand.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/ParticleConstantsSettings.h"
#include "engine/container/SignalBus.h"
#include "engine/drawing/MeshRenderer.h"
#include "features/worldmap/model/WorldMapController.h"
#include "features/worldmap/view/EventMapObjectView.h"
#include "features/worldmap/view/WorldMapObjectProvider.h"
#include "features/worldmap/view/WorldMapViewHandler.h"
#include "features/worldmap/view/shireParts.h"
#include "frame/Follow.h"
#include "frame/features/IFeatureController.h"
#include "frame/worldMapSignals.h"
#include "model/map/DavorudadEventTypeExtensions.h"
#include "model/map/IEventService.h"
#include "model/missions/APlayableMission.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/world/IPVSEPresenter.h"

namespace Diza {

namespace {

std::vector<Ref<engine::Renderer>> GetAnimatedProps(const engine::SceneObject* allProps, const Ptr<Shire>& shire) {
    if (!allProps || !shire) return {};
    const engine::SceneObject* props = allProps->Child(shire->ArtId + "/" + shire->ArtId + "_Props_Animated");
    if (!props) return {};
    return {props->GetInChildren<engine::Renderer>()};
}

}  // namespace

void MapLand::Open(Ref<WorldMapViewHandler> handler, base::Object& visit) {
    _handler = handler;
    const Ptr<IPVSEPresenter> island = _presenters.PVSEPresenter();
    _subscriptions.push_back(island->OnStateChangeTimeout().Listen([this] { UpdatePVSEShire(); }));
    _subscriptions.push_back(island->OnMountAssault.Listen([this] { UpdatePVSEShire(); }));
    // Refreshing the shires opens and closes those of the events.
    Follow(
        &visit, [this] { return OpenEvents(); }, [this] { RefreshShireVisualStates(); });
    if (handler) Build();
}

void MapLand::Close() {
    _subscriptions.clear();
    _shireViews.Clear();
    _provinceViews.Clear();
    _handler = nullptr;
}

const std::string& MapLand::ShireAt(int triangle) const {
    return _info->IndexToShireName.at(_info->TriangleIndexToShireId.at(triangle));
}

void MapLand::Build() {
    _info = _handler->BatchedWorldMapInfo->Get<BatchedWorldMapInfo>();
    const engine::SceneObject* found = engine::SceneObject::Find("ShireVisualStateManager");
    if (!found) return;
    ShireVisualStateManager& stateManager = *Ref(found->Get<ShireVisualStateManager>());
    stateManager.Initialize(*_handler->BatchedWorldMap, _info->IndexToShireName.size());
    InitializeShireViews(stateManager);
    InitializeProvinceViews(stateManager);
}

void MapLand::InitializeShireViews(ShireVisualStateManager& stateManager) {
    const auto& skinnedMeshes = *Ref(_handler->SkinnedShireMeshes->Get<SkinnedMeshRendererShireMapping>());
    const engine::SceneObject* animatedProps = engine::SceneObject::Find("PropsAnimated");
    for (const std::string& name : _info->IndexToShireName) {
        const auto view = Make<ShireView>(_presenters);
        view->shire = _world.GetShire(name);
        view->PixelId = static_cast<int>(_shireViews.Count());
        view->StateManager = stateManager;
        view->TokenPosition = _info->TokenPositions.at(view->PixelId);
        view->AdditionalProps = GetAnimatedProps(animatedProps, view->shire);
        view->SkinnedMeshRenderers = skinnedMeshes.GetRenderersForShire(name);
        _shireViews.Add(name, view);
    }
    UpdateProgressProps();
    UpdateEventProps();
    for (const auto& overwrite : _info->DefaultShireStateOverwrites)
        SetStateOfShire(overwrite.ShireName, overwrite.State);
}

void MapLand::InitializeProvinceViews(ShireVisualStateManager& stateManager) {
    const std::vector<std::string>& names = _info->IndexToShireName;
    for (const std::string& id : _world.GetProvinces().Keys()) {
        auto name = std::ranges::find(names, id);  // compares whole names, so that "P1" isn't found for "P12"
        if (name == names.end())
            name = std::ranges::find_if(names,
                                        [&](const auto& each) { return !each.empty() && id.find(each) != id.npos; });
        const int pixel = name == names.end() ? -1 : static_cast<int>(name - names.begin());
        _provinceViews.Add(id, {pixel, stateManager}).SetVisibility(false);
    }
}

std::optional<Vec3> MapLand::CalculateProvincePosition(const std::string& provinceId) {
    const engine::SceneObject* locator = engine::SceneObject::Find(provinceId + "_NamePos");
    return locator ? std::optional(locator->Transform().LocalPosition()) : std::nullopt;
}

// Colours

void MapLand::Refresh(ShireView& view) const {
    if (!view.shire) return;
    view.Refresh(
        FindRow(_handler->ConfigObject->Config.Continents, &ShireView::Continent::Id, view.shire->ContinentId));
}

void MapLand::RefreshShireVisualStates() {
    BeforeShiresViewUpdateSignal signal;
    for (const auto& [name, view] : _shireViews) signal.ShireViews.push_back(view);
    _signals.Fire(signal);
    for (const Ptr<ShireView>& view : signal.ShireViews) Refresh(*view);
}

void MapLand::RefreshShireVisualState(std::string_view shireId) {
    const Ptr<ShireView> view = _shireViews.Get(shireId);
    if (!view || !view->shire) return;
    _signals.Fire(BeforeShiresViewUpdateSignal{{view}});
    Refresh(*view);
}

void MapLand::RefreshStateOfShire(std::string_view shireId) {
    if (const Ptr<ShireView> view = _shireViews.Get(shireId)) Refresh(*view);
}

void MapLand::UpdatePVSEShire() {
    if (const Ptr<PointOfInterest> island = _world.GetPVSEPoi()) RefreshStateOfShire(island->ShireId);
}

void MapLand::SetStateOfShire(std::string_view shireId, ShireState state) {
    if (const Ptr<ShireView> view = _shireViews.Get(shireId)) view->SetState(state, nullptr);
}

void MapLand::HighlightShire(std::string_view shireId, ShireHighlightMode mode) {
    if (const Ptr<ShireView> view = _shireViews.Get(shireId)) view->Hightlight(mode);
}

void MapLand::StopHighlightShire(std::string_view shireId) {
    if (const Ptr<ShireView> view = _shireViews.Get(shireId)) view->StopHighlight();
}

void MapLand::UpdateProvinceBorder(std::string_view provinceId, bool show) {
    const ProvinceView* view = _provinceViews.Find(provinceId);
    if (view && view->StateManager) view->SetVisibility(show);
}

// Props and effects

void MapLand::UpdateProgressProps() {
    using enum ShireState;
    using enum WorldMapObject;
    const ShireState throne = GetShireState("C01_S102");
    // Raiders may have returned to the approach, but the throne stays in reach.
    const bool isThroneInReach = throne == ReachableNoMission || throne == ReachableMission;
    const bool isApproachFree = isThroneInReach || GetShireState("C01_S096") == ReachableNoMission;
    const bool isThroneHidden = throne == UnreachableNoMission || throne == UnreachableMission ||
                                (throne == ReachableMission && ShireMissionHasArmy("C01_S102", "kerozard_001"));
    WorldMapObjectProvider::SetActive(Desert12Fog, !_features.IsFeatureUnlocked(FeatureType::Desert12));
    WorldMapObjectProvider::SetActive(Desert13Fog, !_features.IsFeatureUnlocked(FeatureType::Desert13));
    WorldMapObjectProvider::SetActive(Desert14Fog, !isApproachFree);
    WorldMapObjectProvider::SetActive(Desert14FogPartial, isApproachFree && isThroneHidden);
}

std::vector<DavorudadEventType> MapLand::OpenEvents() const {
    std::vector<DavorudadEventType> events = DavorudadEventTypeExtensions::AllPossibleEvents();
    std::erase_if(events, [&](DavorudadEventType type) { return !_events.IsEventRunningAndAccessible(type); });
    return events;
}

void MapLand::UpdateEventProps() {
    const DavorudadEventStatus status = _events.GetEventStatus(DavorudadEventType::zerudEvent20);
    if (status != DavorudadEventStatus::PreAnnouncement) return;
    const engine::SceneObject* pyramid =
        WorldMapObjectProvider::GetWorldMapObjectFor(WorldMapObject::ZerudEventPyramid);
    if (!pyramid) return;
    const bool isOpen = _features.IsFeatureUnlocked(FeatureType::ZerudEvent);
    Ref(pyramid->Get<EventMapObjectView>())->SetDataContext(Make<EventMapObjectViewData>(status, isOpen));
}

void MapLand::ShowParticles(const IAssetReference& particles, std::string_view shireId) {
    const Ptr<ShireView> view = _shireViews.Get(shireId);
    if (!view) return;
    if (!_particleObjectHolder) _particleObjectHolder = engine::SceneObject::Make("ParticleObjectHolder");
    _resources.InstantiatePrefabAt(_resources.Load<engine::SceneObject>(particles), view->TokenPosition,
                                   _particleObjectHolder);
}

void MapLand::CelebrateVictory(std::string_view shireId) {
    ShowParticles(_settings.LoadingConstantsSettings->Particles()->BattleWon(), shireId);
}

void MapLand::CelebrateProvince(std::string_view provinceId) {
    const ParticleConstantsSettings& particles = *_settings.LoadingConstantsSettings->Particles();
    for (const Ptr<Shire>& shire : _world.GetShiresInProvince(provinceId)) {
        if (!shire->Reachable || !_world.GetMission(shire->Id)) continue;
        ShowParticles(particles.NewMission(), shire->Id);
        ShowParticles(particles.MapProvinceUnlock(), shire->Id);
    }
    UpdateProvinceBorder(provinceId, false);
}

// The state of shires in the model

ShireState MapLand::GetShireState(std::string_view shireId) const {
    const Ptr<Shire> shire = _world.GetShire(shireId);
    const bool hasMission = shire && shire->HasMission();
    if (shire && shire->Reachable) return hasMission ? ShireState::ReachableMission : ShireState::ReachableNoMission;
    return hasMission ? ShireState::UnreachableMission : ShireState::UnreachableNoMission;
}

bool MapLand::ShireHasMission(std::string_view shireId) const { return _world.PlayableMissions().Has(shireId); }

bool MapLand::ShireMissionHasArmy(std::string_view shireId, std::string_view armyId) const {
    return ShireHasMission(shireId) && _world.GetMission(shireId)->ArmyId() == armyId;
}

}  // namespace Diza
