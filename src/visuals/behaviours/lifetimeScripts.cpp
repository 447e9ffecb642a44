/*
 * Destroys objects once their particle systems have finished or a time has passed, by checking in
 * each frame or by scheduling it at the start.
 */
#include "visuals/behaviours/lifetimeScripts.h"

namespace Diza {
namespace {

// A missing system counts as finished, so it can't keep its object alive.
bool HasRunOut(const Ref<engine::ParticleSystem>& system) { return !system || !system->IsPlaying(); }

}  // namespace

void DestroyAfterComplete::OnFrame() {
    if (HasRunOut(_particleSystem)) Object().Destroy();
}

void DestroyAfterAllComplete::OnFrame() {
    // Also true for an empty list, which destroys the object in the first frame.
    if (std::ranges::all_of(_particleSystems, HasRunOut)) Object().Destroy();
}

void ForceDestroyAfterAllComplete::OnStarted() {
    for (auto* system : Object().GetAllInChildren<engine::ParticleSystem>(engine::Search::All)) {
        system->StopEmitting();
        _particleSystems.emplace_back(system);
    }
}

void AutoDestroy::OnStarted() {
    if (const auto* system = Get<engine::ParticleSystem>()) Object().DestroyAfter(system->Duration());
    // A value of 0 is ignored too, just like a negative one.
    if (DestroyAfterTime > 0) Object().DestroyAfter(DestroyAfterTime);
}

}  // namespace Diza
