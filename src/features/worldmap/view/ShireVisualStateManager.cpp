#include "features/worldmap/view/ShireVisualStateManager.h"

#include "engine/Player.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "features/worldmap/view/ShireView.h"

namespace Diza {

namespace {

constexpr std::string_view LookUpName = "_ShireLookupTex";

uint8_t ToLookupByte(float share) { return static_cast<uint8_t>(Clamp01(share) * 255); }

}  // namespace

void ShireVisualStateManager::Initialize(engine::SceneObject& land, size_t tableSize) {
    const int count = PixelCountFor(tableSize);
    _pixels.resize(count);
    for (int id = 0; id < count; ++id) UpdatePixel(id, ShireView::GetColorForState(ShireState::UnreachableNoMission));
    _land = land;
    _shireLookUpTexture = Make<engine::Texture>(count, 1, engine::TextureFilter::Nearest);
    for (const auto* renderer : land.GetAllInChildren<engine::MeshRenderer>(engine::Search::All))
        for (const Ref<engine::Material>& material : renderer->SharedMaterials())
            material->SetTexture(LookUpName, _shireLookUpTexture);
    _highlightTexture = Make<engine::Texture>(count, 1, engine::TextureFilter::Nearest);
}

void ShireVisualStateManager::UpdatePixel(int id, const Color& color) {
    if (!HasPixel(id)) return;
    _pixels[id] = {ToLookupByte(color.r), ToLookupByte(color.g), ToLookupByte(color.b), ToLookupByte(color.a)};
    _dirty = true;
}

void ShireVisualStateManager::HighlightShire(int id, ShireHighlightMode mode) {
    if (HasPixel(id))
        _highlightStates.push_back(
            {id, mode == ShireHighlightMode::Tap ? &TapHighlightCurve : &ProvinceExplorationCurve});
}

void ShireVisualStateManager::StopHighlightShire(int id) {
    for (ShireHighlightState& state : _highlightStates) state.aborted |= state.shireID == id;
}

bool ShireVisualStateManager::ShireHighlightState::ShouldUpdate() const {
    return aborted ? curve->ShouldPlayIfToEndIfAborted && progress < 1 : curve->Repeat || progress < 1;
}

void ShireVisualStateManager::OnFrame() {
    if (!_shireLookUpTexture) return;
    if (std::exchange(_dirty, false)) _shireLookUpTexture->SetPixels(_pixels);
    for (ShireHighlightState& state : _highlightStates)
        if (state.ShouldUpdate())
            state.progress = std::fmod(state.progress, 1.0f) +
                             static_cast<float>(engine::Player::Clock().DeltaTime()) / state.curve->Duration;
    std::erase_if(_highlightStates, [](const ShireHighlightState& state) { return !state.ShouldUpdate(); });
    ShowHighlights();
}

void ShireVisualStateManager::ShowHighlights() {
    if (_highlightStates.empty() && _highlighted.empty()) return;
    std::set<int> shires;
    std::vector<engine::Texture::Pixel> pixels = _pixels;
    for (const ShireHighlightState& state : _highlightStates) {
        shires.insert(state.shireID);
        pixels[state.shireID][2] = ToLookupByte(state.curve->Curve.Evaluate(state.progress));
    }
    const bool areOthers = shires != _highlighted;
    if (areOthers) CopyLand(shires);
    _highlighted = std::move(shires);
    // Pulses only in every second frame: without a graphics card, what changes much in each is drawn with rough edges.
    if ((_isOddFrame = !_isOddFrame) || areOthers) _highlightTexture->SetPixels(std::move(pixels));
}

void ShireVisualStateManager::CopyLand(const std::set<int>& shires) {
    if (_highlights) _highlights->Destroy();
    _highlights = engine::SceneObject::Make("Highlights", &Object());
    const auto material = Make<engine::Material>(engine::Shader::MapGround);
    material->SetTexture(LookUpName, _highlightTexture);
    material->SetRenderQueue(material->RenderQueue() - 1);  // whatever is drawn first hides the land at the same place
    for (const auto* renderer : _land->GetAllInChildren<engine::MeshRenderer>()) {
        const engine::Mesh& tile = *renderer->Get<engine::MeshFilter>()->SharedMesh();
        const auto copy = Make<engine::Mesh>("Highlight");
        for (int first = 0; first < tile.parts.at(0); first += 3) {
            const float place = tile.uvs[tile.triangles[first]].x * static_cast<float>(_pixels.size());
            if (shires.contains(static_cast<int>(place))) copy->AddTriangle(tile, first);
        }
        if (copy->triangles.empty()) continue;
        copy->Upload();
        engine::SceneObject& object = engine::SceneObject::Make("Highlight", &*_highlights);
        object.AddComponent<engine::MeshFilter>().SetMesh(copy);
        object.AddComponent<engine::MeshRenderer>().SetMaterial(material);
    }
}

}  // namespace Diza
