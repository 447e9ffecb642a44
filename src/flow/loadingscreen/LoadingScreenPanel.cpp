#include "flow/loadingscreen/LoadingScreenPanel.h"

#include "engine/Player.h"
#include "engine/drawing/Texture.h"
#include "engine/services/Screen.h"

namespace Diza {

namespace {

float AspectOf(const engine::Screen& screen) {
    return static_cast<float>(screen.Width()) / static_cast<float>(screen.Height());
}

}  // namespace

void LoadingScreenDeviceData::Show(Ref<engine::Texture> texture) {
    // The widget fills the screen. The picture keeps its aspect ratio and is cropped.
    const float stretch =
        AspectOf(*_screen) * static_cast<float>(texture->Height()) / static_cast<float>(texture->Width());
    _texture->Transform().SetLocalScale({std::max(1 / stretch, 1.f), std::max(stretch, 1.f), 1});
    _texture->SetTexture(std::move(texture));
    Object().SetActive(true);
}

void LoadingScreenDeviceData::SetAlpha(float value) { Get<engine::UIWidget>()->SetAlpha(value); }

void LoadingScreenDeviceData::OnFrame() {
    constexpr double DegreesASecond = -180;
    const auto angle = static_cast<float>(std::fmod(engine::Player::Clock().UnscaledTime() * DegreesASecond, 360));
    _progressIcon->Transform().SetLocalEulerAngles({0, 0, angle});
}

void LoadingScreenPanel::Show(engine::SceneObject& camera) {
    if (std::exchange(_isShown, true)) return;
    Object().SetParent(&camera, engine::Keep::Local);
    Transform().SetLocalPosition(Vec3::Zero);
    Transform().SetLocalScale(Vec3::One);
}

void LoadingScreenPanel::HideAll() {
    _iPhone->Object().SetActive(false);
    _iPad->Object().SetActive(false);
}

Ref<LoadingScreenDeviceData> LoadingScreenPanel::DetectDevice() const {
    constexpr double WidestTablet = 1.334333373069763;
    return AspectOf(*_screen) > WidestTablet ? _iPhone : _iPad;
}

}  // namespace Diza
