#include "features/events/urns/views/ProgressMapComponent.h"
#include "engine/Clock.h"
#include "engine/Player.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/Layers.h"

namespace Diza {

Vec2 PointView::Scale() const { return {static_cast<float>(_widget->Width()), static_cast<float>(_widget->Height())}; }

Vec2 PointView::Position() const { return {Transform().LocalPosition().x, Transform().LocalPosition().y}; }

void PointView::Reveal(float delay) {
    _delay = delay;
    _count = 0;
    _tween = true;
    Revealed = true;
}

void PointView::OnFrame() {
    if (!_tween) return;
    _count += static_cast<float>(engine::Player::Clock().DeltaTime());
    _tween = _count < 1;
    if (_count >= _delay || !_tween) color.a = std::clamp(1 - _count, 0.0f, 1.0f);
}

void ProgressMapComponent::OnEnabled() {
    if (!_mesh) {
        const int width = static_cast<int>(_textureResolution.x), height = static_cast<int>(_textureResolution.y);
        _mesh = Make<engine::Mesh>("ProgressBarDrawer_Mesh");
        _renderTexture = Make<engine::RenderTexture>(width, height);
        _renderTexture->SetName("ProgressBarDrawer_RT");
        _postProcessRenderTexture = Make<engine::RenderTexture>(width, height);
        _postProcessRenderTexture->SetName("ProgressBarDrawer_PostPro_RT");
        _uiTexture->SetTexture(*_postProcessRenderTexture);
    }
    _lastIndex = 0;
    _update = _isCompleting = false;
}

void ProgressMapComponent::OnFrame() { UpdateDirector(); }

/// Late enough to cover the path in the frame in which the screen opens.
void ProgressMapComponent::OnLateFrame() {
    if (BuildMesh()) DrawPoints();
}

/// Returns whether the darkness has changed.
bool ProgressMapComponent::BuildMesh() {
    const std::vector<Vec3> places = _mesh->vertices;
    const std::vector<Color> colors = _mesh->colors;
    const auto width = static_cast<float>(_uiTexture->Width()), height = static_cast<float>(_uiTexture->Height());
    _mesh->Clear();
    for (const Ref<PointView>& point : _rects) {
        const Vec2 centre = {point->Position().x / width, (height - point->Position().y) / height};
        const Vec2 size = {point->Scale().x / width, point->Scale().y / height};
        const int first = static_cast<int>(_mesh->vertices.size());
        for (const Vec2 corner : {Vec2{0, 0}, Vec2{1, 0}, Vec2{0, 1}, Vec2{1, 1}}) {
            _mesh->vertices.push_back(
                {centre.x + (corner.x - 0.5f) * size.x, centre.y + (corner.y - 0.5f) * size.y, 0});
            _mesh->uvs.push_back({point->atlasPosition.x + corner.x * point->atlasSize.x,
                                  point->atlasPosition.y + corner.y * point->atlasSize.y});
            _mesh->colors.push_back(point->color);
        }
        for (const int corner : {0, 2, 1, 2, 3, 1}) _mesh->triangles.push_back(first + corner);
    }
    if (_mesh->vertices == places && _mesh->colors == colors) return false;
    _mesh->Upload();
    return true;
}

void ProgressMapComponent::DrawPoints() {
    // The mesh fills the unit square of the world, on a layer that is only used in battles otherwise.
    _renderCamera->Transform().SetPosition({0.5f, 0.5f, -1});
    _renderCamera->SetTargetTexture(*_renderTexture);
    engine::Graphics::DrawMesh(*_mesh, Matrix(), *_material, engine::Layers::BattleParticleOverlay);
    _renderCamera->Render();
    engine::Graphics::Copy(*_renderTexture, *_postProcessRenderTexture, _postProMaterial.Get());
}

void ProgressMapComponent::OpenTile(int step, bool immediately) {
    const int completionClip = LastClip() - 1;
    _isCompleting = !immediately && _lastIndex - step > MaxStep;
    _lastIndex = step;
    PlayClip(_isCompleting ? completionClip : std::clamp(step, 0, completionClip - 1));
    if (!immediately) return;
    _director->SetTime(Clip(_currentIndex).end);
    _fillBar->SetFillAmount(0);
    UpdateDirector();
}

void ProgressMapComponent::PlayLastStep() { PlayClip(LastClip()); }

void ProgressMapComponent::PlayClip(int index) {
    _currentIndex = index;
    _director->SetTime(Clip(index).start);
    _director->Play();
    _update = true;
}

void ProgressMapComponent::UpdateDirector() {
    if (!_update || (_director->IsPlaying() && _director->Time() < Clip(_currentIndex).end)) return;
    _director->Pause();
    _director->SetTime(Clip(_currentIndex).end);  // In a long frame, the timeline may already be in the next clip.
    _update = false;
    if (_currentIndex != LastClip()) return;
    _fillBar->SetFillAmount(0);
    OpenTile(_lastIndex);  // The last urn may have moved the player into the new map.
}

void ProgressMapComponent::FinishMap() {
    if (_isCompleting) StartRoutine(FillBar());
}

engine::Routine ProgressMapComponent::FillBar() {
    for (double time = 0; time < _fillTime; time += engine::Player::Clock().DeltaTime()) {
        _fillBar->SetFillAmount(std::min(static_cast<float>(time), 1.0f));
        co_yield engine::NextFrame{};
    }
    _fillBar->SetFillAmount(1);
    OnFinishBarAnimation();
}

void ProgressMapComponent::OnFinishBarAnimation() {
    _isCompleting = false;
    OnFinishMap.Raise();
}

}  // namespace Diza
