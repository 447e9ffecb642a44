#include "features/worldmap/nameplates/NamePlateIndicatorWidget.h"

#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/WorldMapSettings.h"
#include "ui/utils/optionalParts.h"
#include "ui/widgets/UIObjectFollower.h"
#include "visuals/camera/ICameraService.h"

namespace Diza {

void NamePlateIndicatorWidget::OnCreated() {
    if (_cameraService) _zoomSwitch = _settings->WorldMapSettings->NameplateCameraZoomSwitch;
}

void NamePlateIndicatorWidget::OnFrame() {
    if (_isVisible && _cameraService) ShowNameplate(_cameraService->ZoomPosition() < _zoomSwitch);
}

void NamePlateIndicatorWidget::OnDestroyed() {
    CallIfSet(std::exchange(OnDestroyWidget, nullptr));
    OnTap = nullptr;
}

void NamePlateIndicatorWidget::ShowNameplate(bool useMiniVersion) {
    IsMiniVersion = useMiniVersion;
    _isVisible = true;
    const bool isMini = useMiniVersion && HasMiniVersion();
    FullContainer->SetActive(!isMini);
    SetActiveOf(MiniContainer, isMini);
}

void NamePlateIndicatorWidget::HideAll() {
    _isVisible = false;
    FullContainer->SetActive(false);
    SetActiveOf(MiniContainer, false);
}

void NamePlateIndicatorWidget::SetText(const std::string& text, bool enable) {
    for (const auto& label : {Label, MiniLabel}) {
        SetTextOf(label, text);
        SetActiveOf(label, enable);
    }
}

void NamePlateIndicatorWidget::FollowObject(engine::SceneObject& target) {
    auto* follower = Get<UIObjectFollower>();
    (follower ? *follower : Object().AddComponent<UIObjectFollower>()).Init(&target);
}

}  // namespace Diza
