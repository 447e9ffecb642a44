#include "features/worldmap/view/ShireVisualStateManager.h"

#include "engine/Player.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/MeshRenderer.h"
#include "features/worldmap/view/ShireView.h"

namespace Diza {

namespace {

uint8_t ToLookupByte(float share) { return static_cast<uint8_t>(Clamp01(share) * 255); }

}  // namespace

void ShireVisualStateManager::Initialize(const engine::SceneObject& land, size_t tableSize) {
    const int count = PixelCountFor(tableSize);
    _pixels.resize(count);
    for (int id = 0; id < count; ++id) UpdatePixel(id, ShireView::GetColorForState(ShireState::UnreachableNoMission));
    _shireLookUpTexture = Make<engine::Texture>(count, 1, engine::TextureFilter::Nearest);
    for (const auto* renderer : land.GetAllInChildren<engine::MeshRenderer>(engine::Search::All))
        for (const Ref<engine::Material>& material : renderer->SharedMaterials())
            material->SetTexture("_ShireLookupTex", _shireLookUpTexture);
}

void ShireVisualStateManager::UpdatePixel(int id, const Color& color) {
    if (!HasPixel(id)) return;
    _pixels[id] = {ToLookupByte(color.r), ToLookupByte(color.g), ToLookupByte(color.b), ToLookupByte(color.a)};
    _dirty = true;
}

void ShireVisualStateManager::UpdateHighlight(int id, float value) {
    if (!HasPixel(id)) return;
    _pixels[id][2] = ToLookupByte(value);
    _dirty = true;
}

void ShireVisualStateManager::HighlightShire(int id, ShireHighlightMode mode) {
    _highlightStates.push_back({id, mode == ShireHighlightMode::Tap ? &TapHighlightCurve : &ProvinceExplorationCurve});
}

void ShireVisualStateManager::StopHighlightShire(int id) {
    for (ShireHighlightState& state : _highlightStates) state.aborted |= state.shireID == id;
}

bool ShireVisualStateManager::ShireHighlightState::ShouldUpdate() const {
    return aborted ? curve->ShouldPlayIfToEndIfAborted && progress < 1 : curve->Repeat || progress < 1;
}

void ShireVisualStateManager::OnFrame() {
    if (!_shireLookUpTexture) return;
    for (ShireHighlightState& state : _highlightStates) {
        if (state.ShouldUpdate())
            state.progress = std::fmod(state.progress, 1.0f) +
                             static_cast<float>(engine::Player::Clock().DeltaTime()) / state.curve->Duration;
        UpdateHighlight(state.shireID, state.ShouldUpdate() ? state.curve->Curve.Evaluate(state.progress) : 0);
    }
    std::erase_if(_highlightStates, [](const ShireHighlightState& state) { return !state.ShouldUpdate(); });
    // Never in two frames in a row: without a graphics card, what changes much in each is drawn with rough edges.
    _isUploaded = !_isUploaded && std::exchange(_dirty, false);
    if (_isUploaded) _shireLookUpTexture->SetPixels(_pixels);
}

}  // namespace Diza
