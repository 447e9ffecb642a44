#pragma once
#include "base/Event.h"
#include "base/Ref.h"
#include <vector>

namespace engine {

class UILayout;
class UIPanel;
class UIRect;

/// What waits for a frame's layout: roots take the screen's size, grids and tables arrange their children, anchors
/// follow their targets. A part of the player.
class LayoutStep {
public:
    static LayoutStep& Current();

    LayoutStep();
    void Update();

    /// Raised each frame, once the roots have their size and before grids and anchors follow.
    Event<> arranging;

    void Enter(UIRect& rect);
    void Leave(UIRect& rect);
    /// It has anchors now.
    void Follow(UIRect& rect);
    void Await(UILayout& layout);
    /// This panel stands in for another one, until its object is put there.
    void EndLater(UIPanel& panel);

private:
    void EndStandIns();
    void Arrange();
    void LookForAnchors();
    void CloseGaps();

    std::vector<UIRect*> _rects;    // as they were enabled; null where one has left
    std::vector<size_t> _anchored;  // places of those that follow others, in the same order
    size_t _gaps = 0;
    size_t _newcomers = 0;  // at the end, since the last layout
    size_t _lookedAt = 0;   // so far, in turn
    std::vector<Ref<UILayout>> _waiting;
    std::vector<Ref<UIPanel>> _standIns;
};

}  // namespace engine
