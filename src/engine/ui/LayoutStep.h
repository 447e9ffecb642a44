#pragma once
#include "base/Event.h"
#include "base/Ref.h"
#include <vector>

namespace engine {

class UILayout;
class UIPanel;
class UIRect;

/// The part of the Player that lays out the UI once a frame: roots take the screen's size, grids and tables arrange
/// their children, and anchors follow their targets.
class LayoutStep {
public:
    static LayoutStep& Current();

    LayoutStep();
    void Update();

    /// Raised each frame, once the roots have their size and before grids and anchors follow.
    Event<> arranging;

    void Enter(UIRect& rect);
    void Leave(UIRect& rect);
    /// Starts updating the anchors of this rectangle.
    void Follow(UIRect& rect);
    void Await(UILayout& layout);
    /// Marks a panel as temporary: it is destroyed when its object is moved below another panel.
    void EndLater(UIPanel& panel);

private:
    void EndStandIns();
    void Arrange();
    void LookForAnchors();
    void CloseGaps();

    std::vector<UIRect*> _rects;    // in the order of enabling; null for one that has left
    std::vector<size_t> _anchored;  // the indexes of the anchored ones in _rects, ascending
    size_t _gaps = 0;
    size_t _newcomers = 0;  // how many were appended to _rects since the last layout
    size_t _lookedAt = 0;   // current position of the round-robin search for new anchors
    std::vector<Ref<UILayout>> _waiting;
    std::vector<Ref<UIPanel>> _standIns;
};

}  // namespace engine
