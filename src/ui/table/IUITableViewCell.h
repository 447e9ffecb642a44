#pragma once
#include "engine/scene/Component.h"

namespace engine {
class UIWidget;
}  // namespace engine

namespace Diza {

class UIScrollTableView;

/// One row of a table view. Cells with the same reuse identifier stand in for each other.
class IUITableViewCell {
public:
    virtual ~IUITableViewCell() = default;

    virtual std::string ReuseIdentifier() const = 0;
    /// What the table places, sizes, shows and hides.
    virtual engine::UIWidget* Widget() const = 0;
};

/// Gives a table view its rows.
class AUITableViewCellSource : public engine::Component {
public:
    virtual int GetNumCells() = 0;
    /// Along the axis that the table scrolls on.
    virtual float GetHeightForCellAtIndex(int index) = 0;
    /// A filled cell, or null. A parked one of the table comes before a new one.
    virtual IUITableViewCell* GetCellAtIndex(UIScrollTableView& scrollView, int index) = 0;

    FIELDS()
};

}  // namespace Diza
