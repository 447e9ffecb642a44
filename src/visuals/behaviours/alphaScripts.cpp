/*
 * Changes the alpha of materials over time or by the position of another object. Fades are
 * requested by raising a flag, which OnFrame clears before it starts the routine FadeColor. The
 * list and the death effect have no routine of their own: they store values in other faders
 * through FadeBetween, and those begin in their own OnFrame.
 */
#include "visuals/behaviours/alphaScripts.h"
#include "foundation/logging/DebugLog.h"
#include "visuals/behaviours/ownMaterial.h"
#include "visuals/motion.h"

namespace Diza {
namespace {

engine::Routine FadeColor(Ref<engine::Material> material, Color color, float from, float to, float seconds,
                          std::function<void()> onEnd) {
    // Each step adds a share of the duration: at 0.5 seconds, a frame of 0.1 seconds adds 0.2. The
    // material is checked again in each frame, as it can vanish during the fade.
    for (float t = 0; t < 1 && material; t += FrameTime() / seconds) {
        material->SetColor(color.WithAlpha(Lerp(from, to, t)));
        co_yield engine::NextFrame{};
    }
    // The loop ends without writing t = 1, so the exact end value is set here.
    if (material) material->SetColor(color.WithAlpha(to));
    // Called even if the material is gone, so that a waiting caller such as AlphaPingPong still
    // gets its signal.
    if (onEnd) onEnd();
}

engine::Material* MaterialOrWarning(const engine::Component& component) {
    engine::Material* material = OwnMaterialOf(component);
    if (!material) DebugLog::Warning("Missing Material on {0}", component.Object().Path());
    return material;
}

}  // namespace

void AlphaChange::FadeBetween(float from, float to, float seconds) {
    StartAlphaValue = from;
    EndAlphaValue = to;
    aTime = seconds;
    StartAlpha();
}

void AlphaChange::OnFrame() {
    if (std::exchange(StartFade, false)) Begin();
}

void AlphaChangeOverTime::Begin() {
    // The color is read once at the start, so red, green and blue stay fixed during the fade.
    if (engine::Material* material = MaterialOrWarning(*this))
        StartRoutine(FadeColor(material, material->Color(), StartAlphaValue, EndAlphaValue, aTime, nullptr));
}

void AlphaChangeList::Begin() {
    for (const Ref<AlphaChangeOverTime>& fader : ListOfAlphaToChange)
        if (fader) fader->FadeBetween(StartAlphaValue, EndAlphaValue, aTime);
}

void AlphaPingPong::OnFrame() {
    if (std::exchange(StartFlash, false)) Flash(0, 1);
    // SetDone means that the last fade has ended. With MaxCount 1, the first fade to white is
    // followed by one back, which raises `counter` to 1; after that this line returns.
    if (!SetDone || counter >= MaxCount) return;
    ++counter;
    Flash(1, 0);
}

void AlphaPingPong::Flash(float from, float to) {
    // Cleared before the routine starts, so OnFrame doesn't begin another fade while this one
    // runs.
    SetDone = false;
    if (engine::Material* material = MaterialOrWarning(*this))
        StartRoutine(FadeColor(material, Color::White, from, to, FlashTime, [this] { SetDone = true; }));
}

void DeathMeshAlpha::FadeAll(float from, float to, float seconds) {
    // Goes straight to the faders, so the list's own alpha values and time aren't used or changed.
    if (!DeathFXAlphaChangeList) return;
    for (const Ref<AlphaChangeOverTime>& fader : DeathFXAlphaChangeList->ListOfAlphaToChange)
        if (fader) fader->FadeBetween(from, to, seconds);
}

void MapAlphaToTransformAnim::OnCreated() {
    if (startAlphaOff) SetAlpha(0);
}

void MapAlphaToTransformAnim::OnFrame() {
    if (!remap) return;
    const Vec3& place = TransformObject->Transform().LocalPosition();
    // The enum value is the index: Y is 1 and picks `place.y`. With `invertValues`, a coordinate
    // of -0.4 gives an alpha of 0.4.
    const float value = At(std::array{place.x, place.y, place.z}, static_cast<int>(Axis));
    SetAlpha(invertValues ? -value : value);
}

void MapAlphaToTransformAnim::SetAlpha(float alpha) {
    if (engine::Material* material = OwnMaterialOf(*this)) material->SetColor(material->Color().WithAlpha(alpha));
}

}  // namespace Diza
