#include "visuals/scenery/sceneryScripts.h"
#include "base/Random.h"
#include "engine/Application.h"
#include "engine/drawing/Graphics.h"
#include "engine/input/Collider.h"
#include "foundation/logging/DebugLog.h"
#include "visuals/motion.h"

namespace Diza {

void Seagull_Behavior::OnFrame() {
    Transform().Rotate({0, FrameTime() * static_cast<float>(turnSpeed), 0});
    Transform().Translate(Vec3::Forward * FrameTime() * speed);
}

void WorldMapAnimalAnimation::OnStarted() {
    if (!anim) anim = Get<engine::Animator>();
    if (anim) StartRoutine(Evaluate());
}

engine::Routine WorldMapAnimalAnimation::Evaluate() {
    while (true) {
        if (const float roll = Random::Value(); roll > 0.75f)
            AnimalMove();
        else if (roll > 0.25f)
            AnimalIdle();
        co_yield engine::Seconds{EvaluationTime};
    }
}

void WorldMapAnimalAnimation::AnimalIdle() {
    anim->SetFloat("Variation", Random::Value());
    anim->SetTrigger("SpecialIdle");
}

void WorldMapShipMovement::OnStarted() {
    if (!anim) anim = Get<engine::Animator>();
    ShipMove();
    Object().AddComponent<engine::BoxCollider>().SetSize({0.08f, 0.08f, 0.2f});
}

void WorldMapShipMovement::ShipMove() {
    SetShipToIdle();
    CallAfter(Random::Range(WaitTimeMin, WaitTimeMax), [this] { ShiptStart(); });
}

void WorldMapShipMovement::OnPointerDown() {
    if (particalSystem && !particalSystem->IsPlaying()) particalSystem->Play();
}

void RandomColorCorrection::OnStarted() {
    if (ListOfColorRamps.empty()) return;
    if (const auto& ramp = At(ListOfColorRamps, Random::Range(0, static_cast<int>(ListOfColorRamps.size()) - 1)))
        ColorCorectionScript->SetRamp(ramp);
}

void MultiBattleBar::SetProgress(int current) {
    for (int battle = 1; const Ref<engine::TextMesh>& number : _progressNumbers)
        number->SetColor(battle++ == current ? _currentNumberColor : _standardNumberColor);
    for (int battle = 1; const Ref<engine::SceneObject>& tick : _progressTicks) tick->SetActive(battle++ < current);
}

void ResolutionSwitchController::OnCreated() {
    if (disableInEditor && engine::Application::IsEditor()) return;
    DebugLog::Info(engine::Graphics::ScreenWidth() < HDResolutionCutOff ? "Setting texture to SD"
                                                                        : "Setting texture to HD");
}

}  // namespace Diza
