#include "features/worldmap/scenery/WorldMapScenery.h"

#include "engine/drawing/Layers.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/input/Collider.h"
#include "features/worldmap/model/WorldMapController.h"
#include "features/worldmap/scenery/MapPainter.h"
#include "model/GameModel.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedWorldConfig.h"

namespace Diza {

namespace {

constexpr float SeaMargin = 4;  // how far beyond the coast the camera may look

std::vector<MapPlan::Place> PlacesOf(const WorldMapController& worldMap) {
    std::vector<MapPlan::Place> places;
    for (const auto& [province, shires] : worldMap.GetProvinces()) {
        if (province.empty()) continue;  // raids and faction battles have no place on the map
        for (const Ptr<Shire>& shire : shires) {
            const Ptr<PointOfInterest> poi = worldMap.GetPointOfInterestForShire(shire->Id);
            places.push_back(
                {shire->Id, province, shire->ContinentId, shire->ArtId, poi ? std::optional(poi->Type) : std::nullopt});
        }
    }
    return places;
}

engine::SceneObject& AddLocator(std::string name, engine::SceneObject& parent, const Vec3& position = {}) {
    engine::SceneObject& locator = engine::SceneObject::Make(std::move(name), &parent);
    locator.Transform().SetLocalPosition(position);
    return locator;
}

void ShowMesh(engine::SceneObject& object, Ptr<engine::Mesh> mesh, Ptr<engine::Material> material) {
    object.AddComponent<engine::MeshFilter>().SetMesh(std::move(mesh));
    object.AddComponent<engine::MeshRenderer>().SetMaterial(std::move(material));
}

/// Shows a mesh as one object for each pixel of the look-up texture, with a material for each part of the mesh. So a
/// small change in the picture, such as a shire that pulses, needs only the land that lies there.
void ShowByShire(engine::SceneObject& parent, const engine::Mesh& whole,
                 const std::vector<Ptr<engine::Material>>& materials) {
    for (int part = 0, next = 0; part < std::ssize(materials); ++part) {
        std::map<float, Ptr<engine::Mesh>> shires;
        std::vector<int> copies(whole.vertices.size(), -1);  // where each vertex stands in the mesh of its shire
        const int end = part < std::ssize(whole.parts) ? whole.parts[part] : static_cast<int>(whole.triangles.size());
        for (; next < end; ++next) {
            const int vertex = whole.triangles[next];
            Ptr<engine::Mesh>& shire = shires[whole.uvs[vertex].x];
            if (!shire) shire = Make<engine::Mesh>("Land");
            if (copies[vertex] < 0) copies[vertex] = shire->AddVertex(whole, vertex);
            shire->triangles.push_back(copies[vertex]);
        }
        for (const auto& [pixel, shire] : shires) {
            shire->Upload();
            ShowMesh(AddLocator("Land", parent), shire, materials[part]);
        }
    }
}

Vec3 WaterBeside(const MapPlan& plan, const MapPainter& painter, int place) {
    const Vec3 water = painter.MiddleOf(plan.HeartOf(place).Neighbour(plan.ShoreOf(place).value_or(0)));
    return {water.x, 0, water.z};
}

}  // namespace

void MapModel::OnCreated() {
    engine::Shape shape;
    AddMapModel(shape, kind);
    ShowMesh(Object(), shape.Finish(std::string(NameOf(kind))), Make<engine::Material>());
}

void MapPicture::OnCreated() {
    const auto square = Make<engine::Mesh>("Picture");
    square->uvs = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
    for (const Vec2 uv : square->uvs) square->vertices.emplace_back(uv.x - 0.5f, uv.y - 0.5f, 0);
    square->triangles = {0, 1, 2, 0, 2, 3};
    square->Upload();
    Get<engine::MeshFilter>()->SetMesh(square);
}

void WorldMapScenery::OnCreated() {
    const MapPlan plan(PlacesOf(*_worldMap));
    if (plan.Places().empty()) throw GameError("the configuration has no shires to make a map of");
    MapPainter painter(plan, *lands);
    AddLand(painter);
    AddLocators(plan, painter);
    for (const Ornament& ornament : ornaments) AddOrnament(ornament, plan, painter);
    SetUpCamera(plan, painter);
}

void WorldMapScenery::AddLand(MapPainter& painter) const {
    BatchedWorldMapInfo& info = *Ref(handler->BatchedWorldMapInfo->Get<BatchedWorldMapInfo>());
    info.IndexToShireName = painter.Table();
    const auto land = Make<engine::Material>(engine::Shader::MapGround);
    const auto sea = Make<engine::Material>(engine::Shader::MapSea);
    const auto props = Make<engine::Material>(engine::Shader::MapGround);
    const auto border = Make<engine::Material>(engine::Shader::MapBorder);
    // The props hide a part of the ground, which then need not be drawn.
    land->SetRenderQueue(props->RenderQueue() + 1);
    sea->SetRenderQueue(props->RenderQueue() + 2);
    engine::SceneObject& ground = AddLocator("Ground", *handler->BatchedWorldMap);
    ground.SetLayer(engine::Layers::Index("GroundGeometry"));
    const Ptr<engine::Mesh> surface = painter.PaintGround(info.TriangleIndexToShireId);
    ground.AddComponent<engine::MeshFilter>().SetMesh(surface);
    ground.AddComponent<engine::MeshCollider>();
    ShowByShire(ground, *surface, {land, sea});
    for (const std::string& province : painter.Provinces())
        ShowByShire(AddLocator(province + "_Props", *handler->BatchedWorldMap), *painter.PaintProvince(province),
                    {props, sea, border});
}

void WorldMapScenery::AddLocators(const MapPlan& plan, const MapPainter& painter) const {
    BatchedWorldMapInfo& info = *Ref(handler->BatchedWorldMapInfo->Get<BatchedWorldMapInfo>());
    engine::SceneObject& shires = AddLocator("Shires", Object());
    engine::SceneObject& names = AddLocator("Name_Locators", Object());
    OrderedMap<std::string, std::vector<Vec3>> provinces;
    for (int place = 0; const MapPlan::Place& shire : plan.Places()) {
        const Vec3 token = painter.TokenOf(place), site = painter.SiteOf(place);
        info.TokenPositions.push_back(token);
        AddLocator(shire.id, shires, token);
        AddLocator(shire.id + "_Collision", shires, site);
        engine::SceneObject& name = AddLocator(shire.id + "_NamePos", names, site + Vec3(0, 0.6f, 0.3f));
        if (shire.site == PointOfInterestType::Harbour) {
            AddLocator(shire.id + "_ArrowPos", name);
            anchorage->Transform().SetPosition(WaterBeside(plan, painter, place));
        }
        if (shire.site != PointOfInterestType::PVSE) provinces[shire.province].push_back(token);
        ++place;
    }
    info.TokenPositions.resize(info.IndexToShireName.size());

    engine::SceneObject& provinceNames = AddLocator("Province_Locators", Object());
    for (const auto& [province, tokens] : provinces)
        AddLocator(province + "_NamePos", provinceNames, (tokens.front() + tokens[(tokens.size() - 1) / 2]) / 2);
}

void WorldMapScenery::AddOrnament(const Ornament& ornament, const MapPlan& plan, const MapPainter& painter) const {
    engine::SceneObject* holder = nullptr;
    for (int place = 0; place < std::ssize(plan.Places()); ++place) {
        const MapPlan::Place& shire = plan.Places()[place];
        if (ornament.site && shire.site == ornament.site) {
            engine::SceneObject& copy = *engine::Instantiate(&*ornament.source, &Object());
            copy.Transform().SetPosition(
                (ornament.isAfloat ? WaterBeside(plan, painter, place) : painter.SiteOf(place)) + ornament.offset);
            if (ornament.key) objects->Register(*ornament.key, copy);
            return;
        }
        if (ornament.over != shire.id && ornament.over != shire.province) continue;
        if (!holder) holder = &AddLocator(ornament.source->Name(), Object());
        engine::Instantiate(&*ornament.source, &AddLocator("Fog", *holder, painter.SiteOf(place) + ornament.offset));
    }
    if (holder && ornament.key) objects->Register(*ornament.key, *holder);
}

void WorldMapScenery::SetUpCamera(const MapPlan& plan, const MapPainter& painter) const {
    Vec3 low, high;
    for (const auto& [cell, owner] : plan.Land()) {
        const Vec3 middle = painter.MiddleOf(cell);
        low = {std::min(low.x, middle.x), 0, std::min(low.z, middle.z)};
        high = {std::max(high.x, middle.x), 0, std::max(high.z, middle.z)};
    }
    cameraSettings->bottomLeftBoundary = low - Vec3(SeaMargin, 0, SeaMargin);
    cameraSettings->topRightBoundary = high + Vec3(SeaMargin, 0, SeaMargin);

    // The camera starts at the last victory, until the player has moved it.
    const std::string& lastWon = _gameModel->User().State()->world->lastWonShire;
    const auto shire = std::ranges::find(plan.Places(), lastWon, &MapPlan::Place::id);
    const auto place = shire == plan.Places().end() ? 0 : shire - plan.Places().begin();
    cameraSettings->startingPosition = painter.SiteOf(static_cast<int>(place)).XZ();
}

}  // namespace Diza
