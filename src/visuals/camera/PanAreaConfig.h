#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// Where the camera may pan on screens of some shapes: the box collider beside it.
class PanAreaAspectConfig final : public engine::Component {
public:
    base::Bounds Bounds() const;

    float MinAspect = 0;  // both excluded
    float MaxAspect = 0;

    FIELDS(MinAspect, MaxAspect)
};

/// Chooses the pan area for the shape of the screen.
class PanAreaConfig final : public engine::Component {
public:
    /// The first that fits, else the first of all.
    base::Bounds Bounds() const;

    std::vector<Ref<PanAreaAspectConfig>> BoundsList;

    FIELDS(BoundsList)
};

}  // namespace Diza
