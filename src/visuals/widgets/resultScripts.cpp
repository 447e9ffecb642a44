#include "visuals/widgets/resultScripts.h"
#include "base/Random.h"
#include "engine/drawing/Material.h"
#include "visuals/motion.h"

namespace Diza {
namespace {

/// Gives the renderer a copy of its material with another render queue. Without a material it gets a new one with the
/// shader `plain`.
void MoveToQueue(engine::Renderer& renderer, int queue, engine::Shader plain) {
    const engine::Material* shared = renderer.SharedMaterial();
    const Ptr<engine::Material> copy = shared ? shared->Copy() : Make<engine::Material>(plain);
    copy->SetRenderQueue(queue);
    renderer.SetMaterial(copy);
}

}  // namespace

void BattleResult3DSort::OnEnabled() {
    for (const Ref<engine::SceneObject>& object : SortedObjects)
        if (engine::Renderer* renderer = object ? object->Get<engine::Renderer>() : nullptr) {
            MoveToQueue(*renderer, RenderQueue, engine::Shader::Lit);
            renderer->SetSortingOrder(SortingOrder);
        }
}

void BattleRewardParticleSort::OnStarted() {
    for (const Ref<engine::ParticleSystem>& system : ParticleList) {
        if (!system) continue;
        MoveToQueue(system->ParticleRenderer(), RenderQueue, engine::Shader::Particle);
        if (UseSortOrder) system->ParticleRenderer().SetSortingOrder(SortOrder);
    }
}

void BattleResultAnimationOffset::OnStarted() { Control->Play(Control->State().nameHash, 0, Random::Value()); }

void BattleResultsAnimEvent::OnStarted() {
    if (!PortraitParticle) return;
    engine::Renderer& renderer = PortraitParticle->ParticleRenderer();
    MoveToQueue(renderer, RenderQueueValue, engine::Shader::Particle);
    renderer.SetSortingLayer("UI");
    renderer.SetSortingOrder(SortingOrderValue);
}

void BattleResultsAnimEvent::Run(Callback callback) {
    if (callback) callback();
}

void BattleRewardLootWagonOverbight::StartOverbright() {
    if (!FXLootWagonUITexture) return;
    SetOverbright(0);
    _isStarted = true;
}

void BattleRewardLootWagonOverbight::OnFrame() {
    if (!_isStarted || _progress >= 1) return;
    _progress += FrameTime() / AnimationTime;
    SetOverbright(Lerp(0, MaxOverbright, _progress));
}

void BattleRewardLootWagonOverbight::SetOverbright(float value) {
    if (!FXLootWagonUITexture->Material())
        FXLootWagonUITexture->SetMaterial(Make<engine::Material>(engine::Shader::UI));
    FXLootWagonUITexture->Material()->SetFloat("_Overbright", value);
}

void BattleReward_EnableFlags::EnableFlags() {
    for (const Ref<engine::SceneObject>& flag : Flags) SetActiveIfSet(flag, true);
}

}  // namespace Diza
