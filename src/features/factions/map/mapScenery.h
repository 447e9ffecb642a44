#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/UIWidget.h"

namespace Diza {

class FactionMapView;

/// Starts the animations of a map's scenery out of step, each by its trigger "Start".
class FactionMapAnimationDelay final : public engine::Component {
public:
    void OnStarted() override;

    FIELDS(_animators, _maximumDelay)

private:
    std::vector<Ref<engine::Animator>> _animators;
    float _maximumDelay = 0;  // seconds
};

/// Holds a map's sky, and finds the map above it. It moves nothing.
class FactionDayNightCycle final : public engine::Component {
public:
    float GetNightSkySize() const { return 0; }

    void OnStarted() override { StartRoutine(FindMapView()); }

    FIELDS(_nightSky, _nightSkyEnd, _sun, _moon)

private:
    engine::Routine FindMapView();

    Ref<engine::UIWidget> _nightSky, _nightSkyEnd, _sun, _moon;
    Ref<FactionMapView> _mapView;
};

}  // namespace Diza
