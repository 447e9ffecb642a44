#pragma once
#include "visuals/motion.h"

namespace Diza {

/// Moves a trail along an arc from one object to another, then lets it fade. Both objects may move meanwhile.
class TrailBezierMover final : public engine::Component {
public:
    /// The trail starts upwards with the start velocity, and overshoots the target by the end velocity.
    void Init(Ref<engine::SceneObject> from, Ref<engine::SceneObject> target, float duration, float startVelocity,
              float endVelocity);
    void OnStarted() override { StartRoutine(Move()); }

    FIELDS(_from, _target, _duration, _startVelocity, _endVelocity)

private:
    engine::Routine Move();

    Ref<engine::SceneObject> _from;
    Ref<engine::SceneObject> _target;
    float _duration = 1;
    Vec3 _startVelocity = Vec3::Up;
    float _endVelocity = 1;
};

/// Moves an effect in a straight line between two objects, using their positions at its start.
class FxDriver final : public engine::Component {
public:
    void OnStarted() override;
    void OnFrame() override;

    Ref<engine::SceneObject> SourcePosition;
    Ref<engine::SceneObject> TargetPosition;
    Ref<engine::SceneObject> EffectToDrive;
    float Speed = 0;  // units per second

    FIELDS(SourcePosition, TargetPosition, EffectToDrive, Speed)

private:
    GameStopwatch _journey;
    Vec3 _source;
    Vec3 _target;
};

/// Repeatedly shows an animation and its effect for a while.
class FxTimer final : public engine::Component {
public:
    void OnStarted() override { StartRoutine(Loop()); }

    Ref<engine::SceneObject> SourceAnimationContainer;
    Ref<engine::SceneObject> FxContainer;
    float StartAtSecond = 0;
    float EndAtSecond = 0;  // seconds after they were shown
    float WaitToStartInSecond = 0;

    FIELDS(SourceAnimationContainer, FxContainer, StartAtSecond, EndAtSecond, WaitToStartInSecond)

private:
    engine::Routine Loop();
    void Show(bool shown);
};

}  // namespace Diza
