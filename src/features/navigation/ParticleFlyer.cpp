#include "features/navigation/ParticleFlyer.h"
#include "features/navigation/NavigationRootScreenView.h"
#include "foundation/logging/DebugLog.h"
#include "visuals/motion.h"
#include "visuals/particles/particleScripts.h"

namespace Diza {

void ParticleFlyer::PlayAnimation(std::string_view resourceId, std::function<void()> onFinish) {
    constexpr std::string_view Resources[] = {"hardCurrency", "gold", "item_reforge_sacred"};
    const auto index = static_cast<size_t>(std::ranges::find(Resources, resourceId) - Resources);
    if (index == std::size(Resources)) return onFinish ? onFinish() : void();
    if (index >= particles.size() || index >= targets.size())
        return DebugLog::Warning("Particle index out of bound! Not animating the particles. Index: {0}",
                                 static_cast<int>(index));

    const Ref<engine::ParticleSystem> copy = engine::Instantiate(particles[index].Get(), &Object());
    copy->Transform().SetPosition(PositionOf(from));
    const Ref<ParticleAttractor> attractor =
        engine::SceneObject::Make("attractor", &Object()).AddComponent<ParticleAttractor>();
    attractor->ParticleSysObject = copy;
    attractor->worldSpaceParticles = true;
    attractor->Transform().SetPosition(DestinationOf(index));
    CallAfter(duration, [copy, attractor, onFinish = std::move(onFinish)] {
        if (copy) copy->Object().Destroy();
        if (attractor) attractor->Object().Destroy();
        if (onFinish) onFinish();
    });
}

Vec3 ParticleFlyer::DestinationOf(size_t index) const {
    if (const auto frame = NavigationRootScreenView::instance) {
        const engine::Component* const stocks[] = {frame->Resource3->Icon.Get(), frame->Resource2->Icon.Get(),
                                                   frame->ForgeButton.Get()};
        return stocks[index]->Transform().Position();
    }
    return PositionOf(targets[index]);
}

}  // namespace Diza
