#pragma once
#include "base/enums.h"
#include "base/vectors.h"
#include <vector>

namespace Diza {

enum class OutlineType { Friend, Enemy, AreaOfEffect, Count };
ENUM_NAMES(OutlineType, Friend, Enemy, AreaOfEffect, Count)

/// Draws the outlines of areas on the battlefield.
class ILineRenderer {
public:
    virtual ~ILineRenderer() = default;

    /// Draws one line for each area, through world positions. An area of effect can have up to three lines, others have
    /// one.
    virtual void ShowOutline(OutlineType outlineType, const std::vector<std::vector<Vec3>>& positions) = 0;
    virtual void HideOutline(OutlineType outlineType) = 0;
};

}  // namespace Diza
