#include "visuals/props/CanonBall.h"

namespace Diza {

void CanonBall::Boom(std::function<void()> onExplode) {
    if (ExplosionFx) ExplosionFx->Spawn(Transform().Position(), &Object());
    if (Ball) Ball->Destroy();
    if (TrailFx) TrailFx->Stop();
    if (onExplode) CallAfter(HurtUnitAfter, std::move(onExplode));
    Object().DestroyAfter(DieAfter);
}

}  // namespace Diza
