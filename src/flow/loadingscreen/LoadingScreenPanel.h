#pragma once
#include "engine/drawing/Texture.h"
#include "engine/scene/Component.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITexture.h"

namespace engine {
class Screen;
}

namespace Diza {

/// The layout for one screen shape: the picture, its text and the turning icon.
class LoadingScreenDeviceData final : public engine::Component {
public:
    void Show(Ref<engine::Texture> texture);
    void SetAlpha(float value);

    void OnFrame() override;

    Ref<engine::UITexture> _texture;
    Ref<engine::UILabel> _label;
    Ref<engine::UISprite> _progressIcon;

    FIELDS(_texture, _label, _progressIcon)

private:
    engine::Service<const engine::Screen> _screen{this};
};

class LoadingScreenPanel final : public engine::Component {
public:
    bool IsShown() const { return _isShown; }

    /// Attaches the panel to the camera of the loading screen.
    void Show(engine::SceneObject& camera);
    void Hide() { _isShown = false; }
    void HideAll();
    /// Returns the layout for this screen: the wide one if the screen is wider than 4:3.
    Ref<LoadingScreenDeviceData> DetectDevice() const;

    Ref<engine::UIWidget> Background;
    Ref<LoadingScreenDeviceData> _iPhone;
    Ref<LoadingScreenDeviceData> _iPad;

    FIELDS(Background, _iPhone, _iPad)

private:
    engine::Service<const engine::Screen> _screen{this};
    bool _isShown = false;
};

}  // namespace Diza
