#pragma once
#include "engine/animation/Timeline.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/RenderTexture.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITexture.h"

namespace Diza {

/// A patch of the darkness that covers the progress map. Its position is relative to the map's bottom left corner.
class PointView final : public engine::Component {
public:
    Vec2 Scale() const;
    Vec2 Position() const;
    /// Fades out after the delay, and is gone one second after the call.
    void Reveal(float delay);

    void OnFrame() override;

    Color color = Color::White;
    Vec2 atlasPosition, atlasSize = Vec2::One;  // the picture's area in the texture of the material
    int Order = 0;
    bool Revealed = false;

    FIELDS(_widget, color, atlasPosition, atlasSize, Order, Revealed)
    ACTIONS(Reveal)

private:
    Ref<engine::UIWidget> _widget;
    float _delay = 0;
    float _count = 0;  // the seconds since Reveal
    bool _tween = false;
};

/// The path through the tomb. Its timeline has a clip for each step, followed by one that completes the map and one
/// that leads to the next map. The patches are drawn as one mesh into a small texture, which blurs them.
class ProgressMapComponent final : public engine::Component {
public:
    Event<> OnFinishMap;

    engine::Transform& CharacterTransform() const { return _characterTransform->Transform(); }
    /// A step far below the last one means that the map was completed.
    void OpenTile(int step, bool immediately = false);
    /// True from the completion of a map until OnFinishMap.
    bool IsCompleting() const { return _isCompleting; }
    void PlayLastStep();

    // Called by the timeline
    void FinishMap();
    void OnFinishBarAnimation();

    void OnEnabled() override;
    void OnFrame() override;
    void OnLateFrame() override;

    FIELDS(_characterTransform, _rects, _textureResolution, _renderCamera, _material, _postProMaterial, _uiTexture,
           _director, _fillBar, _fillTime)
    ACTIONS(FinishMap, OnFinishBarAnimation)

private:
    static constexpr int MaxStep = 3;  // the maximum for one urn

    bool BuildMesh();
    void DrawPoints();
    void PlayClip(int index);
    void UpdateDirector();
    engine::Routine FillBar();
    const engine::TimelineClip& Clip(int index) const { return _director->Clips().at(index); }
    int LastClip() const { return static_cast<int>(_director->Clips().size()) - 1; }

    Ref<engine::SceneObject> _characterTransform;
    std::vector<Ref<PointView>> _rects;
    Vec2 _textureResolution = {256, 256};
    Ref<engine::Camera> _renderCamera;
    Ref<engine::Material> _material, _postProMaterial;
    Ref<engine::UITexture> _uiTexture;
    Ref<engine::Timeline> _director;
    Ref<engine::UISprite> _fillBar;
    float _fillTime = 1;  // in seconds

    Ptr<engine::Mesh> _mesh;
    Ptr<engine::RenderTexture> _renderTexture, _postProcessRenderTexture;
    int _lastIndex = 0;     // the step that was shown last
    int _currentIndex = 0;  // the current or last clip
    bool _update = false;   // whether a clip is playing
    bool _isCompleting = false;
};

}  // namespace Diza
