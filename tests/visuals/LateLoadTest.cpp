#include "support/game/VisualsStage.h"
#include "visuals/effects/GeoFx.h"
#include "visuals/effects/GeoFxTrigger.h"
#include "visuals/effects/meshEffects.h"
#include "visuals/particles/AParticle.h"

namespace Diza {
namespace {

using engine::SceneObject;

/// No bundle is loaded yet, so each template arrives some frames after the request.
class LateTemplates : public VisualsStage {
protected:
    LateTemplates() : VisualsStage({}, false) {}
};

TEST_F(LateTemplates, ShowNothingForWhatWasStoppedOrHasEnded) {
    SceneObject& living = SceneObject::Make("Living");
    const auto stopped = Make<NormalParticle>("Env_Fire_01"), wanted = Make<NormalParticle>("Env_Fire_01");
    stopped->Load(living, true);
    ASSERT_FALSE(stopped->IsLoaded());
    stopped->Free();

    auto& fallen = engine.Add<DeathMeshTrigger>();
    bool hasJumped = false;
    GeoFxTrigger::SpawnLightningHitFx(fallen.Object(), [&] { hasJumped = true; });
    fallen.SetDeathEffectReference(AssetReference("fx/DeathEnemy"));
    fallen.SetDeathFXTrigger();
    fallen.Object().Destroy();

    wanted->Load(living, true);
    Await([&] { return wanted->IsLoaded(); });
    Wait(0.3);
    EXPECT_EQ(living.Children().size(), 1u);
    EXPECT_FALSE(stopped->IsLoaded() || hasJumped || engine::FindComponent<GeoFx>() ||
                 SceneObject::Find("DeathEnemy(Clone)"));
}

}  // namespace
}  // namespace Diza
