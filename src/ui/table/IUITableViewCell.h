#pragma once
#include "engine/scene/Component.h"

namespace engine {
class UIWidget;
}  // namespace engine

namespace Diza {

class UIScrollTableView;

/// One row of a table view. Cells with the same reuse identifier can replace each other.
class IUITableViewCell {
public:
    virtual ~IUITableViewCell() = default;

    virtual std::string ReuseIdentifier() const = 0;
    /// The widget that the table places, sizes, shows and hides.
    virtual engine::UIWidget* Widget() const = 0;
};

/// Provides the rows of a table view.
class AUITableViewCellSource : public engine::Component {
public:
    virtual int GetNumCells() = 0;
    /// The length along the axis on which the table scrolls.
    virtual float GetHeightForCellAtIndex(int index) = 0;
    /// Names what the row shows, whatever its index. When rows are added or removed above the one that the player
    /// reads, the table keeps that one in its place. Empty for rows that never move.
    virtual std::string GetIdForCellAtIndex(int) { return {}; }
    /// Returns a filled cell, or null. Implementations reuse a parked cell of the table before they create a new one.
    virtual IUITableViewCell* GetCellAtIndex(UIScrollTableView& scrollView, int index) = 0;

    FIELDS()
};

}  // namespace Diza
