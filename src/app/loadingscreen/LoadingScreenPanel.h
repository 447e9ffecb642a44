#pragma once
#include "engine/drawing/Texture.h"
#include "engine/scene/Component.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITexture.h"

namespace Diza {

/// The picture, its text and the turning icon, as they stand on screens of one shape.
class LoadingScreenDeviceData final : public engine::Component {
public:
    void Show(Ref<engine::Texture> texture);
    void SetAlpha(float value);

    void OnFrame() override;

    Ref<engine::UITexture> _texture;
    Ref<engine::UILabel> _label;
    Ref<engine::UISprite> _progressIcon;

    FIELDS(_texture, _label, _progressIcon)
};

class LoadingScreenPanel final : public engine::Component {
public:
    bool IsShown() const { return _isShown; }

    /// Moves under the camera of the loading screen.
    void Show(engine::SceneObject& camera);
    void Hide() { _isShown = false; }
    void HideAll();
    /// The wide layout for screens wider than 4:3.
    Ref<LoadingScreenDeviceData> DetectDevice() const;

    Ref<engine::UIWidget> Background;
    Ref<LoadingScreenDeviceData> _iPhone;
    Ref<LoadingScreenDeviceData> _iPad;

    FIELDS(Background, _iPhone, _iPad)

private:
    bool _isShown = false;
};

}  // namespace Diza
