/*
 * Shows and hides meshes while an animator is in a certain state. On entry each behaviour finds
 * its targets below the animator's object and keeps them for later entries. In every frame it
 * compares the state's normalized time with its configured times, and acts only while the
 * animator's "InteractionType" parameter matches its own. Leaving the state restores the
 * remembered activity or disables the renderer.
 */
#include "visuals/animation/stateBehaviours.h"
#include "engine/animation/Animator.h"

namespace Diza {
namespace {

bool PlaysInteraction(const engine::Animator& animator, float type) {
    return Approximately(animator.Float("InteractionType"), type);
}

}  // namespace

void ToggleMeshVisibilityAtTimes::OnEnter(engine::Animator& animator, const engine::AnimatorStateInfo&, int) {
    // The optional is filled even if no mesh matches, so the search isn't repeated, and
    // `wasActive` stays as it was at the first entry.
    if (_toggled) return;
    _toggled.emplace();
    for (const auto* filter : animator.Object().GetAllInChildren<engine::MeshFilter>(engine::Search::All))
        if (std::ranges::any_of(TargetMeshes, [&](const auto& mesh) { return mesh && mesh == filter->SharedMesh(); }))
            _toggled->push_back({filter->Object(), filter->Object().IsActive()});
    // OnFrame walks the times with a single index, which needs ascending order. The configured
    // list itself stays unsorted.
    _sortedToggleTimes = ToggleTimesNormalized;
    StableSort(_sortedToggleTimes);
}

void ToggleMeshVisibilityAtTimes::OnFrame(engine::Animator& animator, const engine::AnimatorStateInfo& state, int) {
    // Uses up at most one time per frame. With times 0.2 and 0.6, a jump from 0.1 to 0.7 toggles
    // in this frame and again in the next.
    if (_timesIndex >= _sortedToggleTimes.size() || _sortedToggleTimes[_timesIndex] > state.normalizedTime ||
        !PlaysInteraction(animator, InteractionType))
        return;
    for (const Toggled& one : *_toggled)
        if (one.object) one.object->SetActive(!one.object->IsActive());
    ++_timesIndex;
}

void ToggleMeshVisibilityAtTimes::OnLeave(engine::Animator&, const engine::AnimatorStateInfo&, int) {
    _timesIndex = 0;
    if (!_toggled) return;
    for (const Toggled& one : *_toggled)
        if (one.object) one.object->SetActive(one.wasActive);
}

void ToggleSkinnedMeshVisibility::OnEnter(engine::Animator& animator, const engine::AnimatorStateInfo&, int) {
    if (_skinnedMesh) return;
    // If several renderers share the mesh, the last one found is kept.
    for (auto* renderer : animator.Object().GetAllInChildren<engine::SkinnedMeshRenderer>())
        if (TargetMesh == renderer->SharedMesh()) _skinnedMesh = renderer;
}

void ToggleSkinnedMeshVisibility::OnFrame(engine::Animator& animator, const engine::AnimatorStateInfo& state, int) {
    if (!_skinnedMesh) return;
    // Both limits are exclusive: with 0.2 and 0.8 the mesh is hidden at exactly 0.2 and visible at
    // 0.5.
    _skinnedMesh->SetEnabled(PlaysInteraction(animator, InteractionType) &&
                             state.normalizedTime > EnableVisibilityTimeNormalized &&
                             state.normalizedTime < DisableVisbilityTimeNormalized);
}

void ToggleSkinnedMeshVisibility::OnLeave(engine::Animator&, const engine::AnimatorStateInfo&, int) {
    if (_skinnedMesh) _skinnedMesh->SetEnabled(false);
}

}  // namespace Diza
