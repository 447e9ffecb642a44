#pragma once
#include "engine/animation/StateBehaviour.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"

namespace Diza {

/// Toggles the objects with certain meshes at given times of a state, for one type of interaction.
class ToggleMeshVisibilityAtTimes final : public engine::StateBehaviour {
public:
    void OnEnter(engine::Animator& animator, const engine::AnimatorStateInfo& state, int layer) override;
    void OnFrame(engine::Animator& animator, const engine::AnimatorStateInfo& state, int layer) override;
    void OnLeave(engine::Animator& animator, const engine::AnimatorStateInfo& state, int layer) override;

    std::vector<float> ToggleTimesNormalized;
    float InteractionType = 0;
    std::vector<Ref<engine::Mesh>> TargetMeshes;

    FIELDS(ToggleTimesNormalized, InteractionType, TargetMeshes)

private:
    struct Toggled {
        Ref<engine::SceneObject> object;
        bool wasActive;
    };

    std::optional<std::vector<Toggled>> _toggled;  // found when the state is first entered
    std::vector<float> _sortedToggleTimes;
    size_t _timesIndex = 0;
};

/// Shows one mesh during part of a state, for one type of interaction.
class ToggleSkinnedMeshVisibility final : public engine::StateBehaviour {
public:
    void OnEnter(engine::Animator& animator, const engine::AnimatorStateInfo& state, int layer) override;
    void OnFrame(engine::Animator& animator, const engine::AnimatorStateInfo& state, int layer) override;
    void OnLeave(engine::Animator& animator, const engine::AnimatorStateInfo& state, int layer) override;

    Ref<engine::Mesh> TargetMesh;
    float InteractionType = 0;
    float EnableVisibilityTimeNormalized = 0;
    float DisableVisbilityTimeNormalized = 1;

    FIELDS(TargetMesh, InteractionType, EnableVisibilityTimeNormalized, DisableVisbilityTimeNormalized)

private:
    Ref<engine::SkinnedMeshRenderer> _skinnedMesh;
};

}  // namespace Diza
