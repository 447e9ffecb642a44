#pragma once
#include "engine/animation/Animator.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/Texture.h"
#include "engine/drawing/text/TextMesh.h"

namespace Diza {

/// Flies in circles.
class Seagull_Behavior final : public engine::Component {
public:
    void OnFrame() override;

    float speed = 0.7f;
    int turnSpeed = 33;  // degrees per second

    FIELDS(speed, turnSpeed)
};

/// At regular intervals walks, plays a special idle animation, or does nothing.
class WorldMapAnimalAnimation final : public engine::Component {
public:
    void AnimalMove() { anim->SetTrigger("Walk"); }
    void AnimalIdle();
    void OnStarted() override;

    float EvaluationTime = 10;
    Ref<engine::Animator> anim;  // by default the one on the same object

    FIELDS(EvaluationTime, anim)
    ACTIONS(AnimalMove, AnimalIdle)

private:
    engine::Routine Evaluate();
};

/// A ship that starts after a random time, and splashes when it is tapped.
class WorldMapShipMovement final : public engine::Component {
public:
    /// Stops the ship, and starts it again after a random time.
    void ShipMove();
    void ShiptStart() { anim->SetSpeed(0.2f); }
    void SetShipToIdle() { anim->SetSpeed(0); }

    void OnStarted() override;
    void OnPointerDown() override;

    float WaitTimeMin = 5;
    float WaitTimeMax = 10;
    Ref<engine::ParticleSystem> particalSystem;
    Ref<engine::Animator> anim;  // by default the one on the same object

    FIELDS(WaitTimeMin, WaitTimeMax, particalSystem, anim)
    ACTIONS(ShipMove, ShiptStart, SetShipToIdle)
};

/// Tints the scene with a random ramp from its list. The last one in a longer list is never chosen.
class RandomColorCorrection final : public engine::Component {
public:
    void OnStarted() override;

    Ref<engine::ColorCorrection> ColorCorectionScript;
    std::vector<Ref<engine::Texture>> ListOfColorRamps;

    FIELDS(ColorCorectionScript, ListOfColorRamps)
};

/// Shows the progress in a series of battles on the world map.
class MultiBattleBar final : public engine::Component {
public:
    /// `current` is the number of the next battle, starting at 1.
    void SetProgress(int current);

    FIELDS(_progressNumbers, _progressTicks, _standardNumberColor, _currentNumberColor)

private:
    std::vector<Ref<engine::TextMesh>> _progressNumbers;
    std::vector<Ref<engine::SceneObject>> _progressTicks;
    Color _standardNumberColor;
    Color _currentNumberColor;
};

/// Logs which textures fit the resolution of the screen.
class ResolutionSwitchController final : public engine::Component {
public:
    void OnCreated() override;

    bool disableInEditor = true;
    int HDResolutionCutOff = 2048;

    FIELDS(disableInEditor, HDResolutionCutOff)
};

}  // namespace Diza
