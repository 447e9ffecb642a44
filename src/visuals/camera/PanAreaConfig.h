#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// The pan area for a range of aspect ratios: the box collider on the same object.
class PanAreaAspectConfig final : public engine::Component {
public:
    base::Bounds Bounds() const;

    float MinAspect = 0;  // both limits are exclusive
    float MaxAspect = 0;

    FIELDS(MinAspect, MaxAspect)
};

/// Selects the pan area for the aspect ratio of the screen.
class PanAreaConfig final : public engine::Component {
public:
    /// Returns the first area that fits, or the first one in the list.
    base::Bounds Bounds() const;

    std::vector<Ref<PanAreaAspectConfig>> BoundsList;

    FIELDS(BoundsList)
};

}  // namespace Diza
