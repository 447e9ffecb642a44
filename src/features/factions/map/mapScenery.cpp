#include "features/factions/map/mapScenery.h"
#include "base/Random.h"
#include "features/factions/map/FactionMapView.h"

namespace Diza {

void FactionMapAnimationDelay::OnStarted() {
    for (const Ref<engine::Animator>& animator : _animators)
        CallAfter(Random::Range(0, _maximumDelay), [animator] { animator->SetTrigger("Start"); });
}

engine::Routine FactionDayNightCycle::FindMapView() {
    co_yield engine::EndOfFrame{};
    _mapView = Object().GetInParents<FactionMapView>();
}

}  // namespace Diza
