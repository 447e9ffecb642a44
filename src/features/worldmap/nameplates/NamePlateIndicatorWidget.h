#pragma once
#include "engine/ui/UILabel.h"
#include "frame/Callback.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class ICameraService;
class MasterAssetSettings;

class INamePlateWidget {
public:
    virtual ~INamePlateWidget() = default;
    virtual void ShowNameplate(bool useMiniVersion) = 0;
    virtual void SetText(const std::string& text, bool enable) = 0;
};

/// The label that floats over a site. From far away it shows its mini version: the name without details.
class NamePlateIndicatorWidget : public DizaUIWidget, public INamePlateWidget {
public:
    void ShowNameplate(bool useMiniVersion) override;
    void SetText(const std::string& text, bool enable) override;
    virtual bool HasMiniVersion() const { return true; }
    /// Takes effect in the next frame.
    void Show() { _isVisible = true; }
    void HideAll();
    void FollowObject(engine::SceneObject& target);

    void HandleOnTap() { CallIfSet(OnTap); }

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

    Callback OnTap;
    Callback OnDestroyWidget;
    bool IsMiniVersion = false;

    Ref<engine::SceneObject> FullContainer;
    Ref<engine::SceneObject> MiniContainer;
    Ref<engine::UILabel> Label;
    Ref<engine::UILabel> MiniLabel;

    FIELDS_OF(DizaUIWidget, FullContainer, MiniContainer, Label, MiniLabel)
    ACTIONS(HandleOnTap)

private:
    engine::Service<MasterAssetSettings> _settings{this};
    engine::Service<ICameraService> _cameraService{this};
    float _zoomSwitch = 0;
    bool _isVisible = true;
};

}  // namespace Diza
