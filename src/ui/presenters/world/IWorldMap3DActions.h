#pragma once
#include "base/namespaces.h"
#include <string>

namespace Diza {

/// Selects the marker of a shire while a screen about that shire is open.
class IWorldMap3DActions {
public:
    virtual ~IWorldMap3DActions() = default;
    virtual void DeselectCurrent3DIndicator() = 0;
    virtual void Select3DIndicator(const std::string& shireId) = 0;
};

}  // namespace Diza
