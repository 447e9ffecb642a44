#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/UIWidget.h"

namespace Diza {

class FactionMapView;

/// Starts the animations of a map's scenery at random times, through the trigger "Start".
class FactionMapAnimationDelay final : public engine::Component {
public:
    void OnStarted() override;

    FIELDS(_animators, _maximumDelay)

private:
    std::vector<Ref<engine::Animator>> _animators;
    float _maximumDelay = 0;  // in seconds
};

/// Holds the sky of a map, and finds the map among its parents. It has no animation.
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
