#pragma once
#include "engine/ui/UIGrid.h"
#include "engine/ui/UITable.h"

namespace Diza {

/// A grid that fans its children out like a hand of cards.
class UIGridRotation final : public engine::UIGrid {
public:
    float cellRotation = 8;  // in degrees, from one child to the next

    FIELDS_OF(engine::UIGrid, cellRotation)

protected:
    void ResetPosition(const std::vector<engine::SceneObject*>& children) override;
};

/// A table that raises its children along an arch.
class UITableOffset final : public engine::UITable {
public:
    int childOffset = 0;  // the height of the arch
    int childCount = 0;   // the number of children under the arch

    FIELDS_OF(engine::UITable, childOffset, childCount)

protected:
    void RepositionVariableSize(const std::vector<engine::SceneObject*>& children) override;
};

}  // namespace Diza
