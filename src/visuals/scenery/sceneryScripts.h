#pragma once
#include "engine/animation/Animator.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/Texture.h"
#include "engine/drawing/text/TextMesh.h"

namespace Diza {

/// Circles for ever.
class Seagull_Behavior final : public engine::Component {
public:
    void OnFrame() override;

    float speed = 0.7f;
    int turnSpeed = 33;  // degrees a second

    FIELDS(speed, turnSpeed)
};

/// Now and then walks, or plays a special idle.
class WorldMapAnimalAnimation final : public engine::Component {
public:
    void AnimalMove() { anim->SetTrigger("Walk"); }
    void AnimalIdle();
    void OnStarted() override;

    float EvaluationTime = 10;
    Ref<engine::Animator> anim;  // none: the one beside it

    FIELDS(EvaluationTime, anim)
    ACTIONS(AnimalMove, AnimalIdle)

private:
    engine::Routine Evaluate();
};

/// A ship that sails after a random wait, and splashes when it is tapped.
class WorldMapShipMovement final : public engine::Component {
public:
    /// Stops, and sails on after another wait.
    void ShipMove();
    void ShiptStart() { anim->SetSpeed(0.2f); }
    void SetShipToIdle() { anim->SetSpeed(0); }

    void OnStarted() override;
    void OnPointerDown() override;

    float WaitTimeMin = 5;
    float WaitTimeMax = 10;
    Ref<engine::ParticleSystem> particalSystem;
    Ref<engine::Animator> anim;  // none: the one beside it

    FIELDS(WaitTimeMin, WaitTimeMax, particalSystem, anim)
    ACTIONS(ShipMove, ShiptStart, SetShipToIdle)
};

/// Tints the scene with one of its ramps; the last of several is never chosen.
class RandomColorCorrection final : public engine::Component {
public:
    void OnStarted() override;

    Ref<engine::ColorCorrection> ColorCorectionScript;
    std::vector<Ref<engine::Texture>> ListOfColorRamps;

    FIELDS(ColorCorectionScript, ListOfColorRamps)
};

/// Shows on the world map how far a series of battles has come.
class MultiBattleBar final : public engine::Component {
public:
    /// The battle about to be played, from 1.
    void SetProgress(int current);

    FIELDS(_progressNumbers, _progressTicks, _standardNumberColor, _currentNumberColor)

private:
    std::vector<Ref<engine::TextMesh>> _progressNumbers;
    std::vector<Ref<engine::SceneObject>> _progressTicks;
    Color _standardNumberColor;
    Color _currentNumberColor;
};

/// Logs which textures would suit the screen.
class ResolutionSwitchController final : public engine::Component {
public:
    void OnCreated() override;

    bool disableInEditor = true;
    int HDResolutionCutOff = 2048;

    FIELDS(disableInEditor, HDResolutionCutOff)
};

}  // namespace Diza
