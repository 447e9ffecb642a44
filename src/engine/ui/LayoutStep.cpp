#include "engine/ui/LayoutStep.h"
#include "engine/Errors.h"
#include "engine/Player.h"
#include "engine/drawing/Stage.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"

namespace engine {

LayoutStep::LayoutStep() { Player::Current().At(FrameStep::Layout).Add(this, &LayoutStep::Update); }

LayoutStep& LayoutStep::Current() { return Player::Current().Part<LayoutStep>(); }

void LayoutStep::Update() {
    EndStandIns();
    for (UIRoot* root : Stage::Current().roots) root->UpdateScale();
    arranging.Raise();
    if (!_waiting.empty()) Arrange();
    if (_gaps > _rects.size() / 4) CloseGaps();
    LookForAnchors();
    for (size_t i = 0; i < _anchored.size(); ++i) {  // updating an anchor may enable more rectangles
        UIRect* rect = _rects[_anchored[i]];
        if (rect && !rect->IsAnchored())
            rect->_isFollowing = false;
        else if (rect && rect->updateAnchors == AnchorUpdate::EachFrame)
            Errors::Try(rect, [&] { rect->UpdateAnchors(); });
    }
    std::erase_if(_anchored, [&](size_t place) { return !_rects[place] || !_rects[place]->_isFollowing; });
}

void LayoutStep::EndStandIns() {
    std::vector<Ref<UIPanel>> ended;
    std::erase_if(_standIns, [&](const Ref<UIPanel>& panel) {
        if (!panel || !panel->_isStandIn) return true;
        const SceneObject* parent = panel->Object().Parent();
        if (!parent || !parent->GetInParents<UIPanel>(Search::All)) return false;
        ended.push_back(panel);
        return true;
    });
    for (const Ref<UIPanel>& panel : ended)
        if (panel) panel->Destroy();
}

/// Anchors are public fields, so they may be set without a call of Follow. This finds such rectangles: new ones at
/// once, the others in turn, so that a list of ten thousand rows costs no time.
void LayoutStep::LookForAnchors() {
    constexpr size_t AtOnce = 400;
    for (size_t i = _rects.size() - std::min(std::exchange(_newcomers, 0), _rects.size()); i < _rects.size(); ++i)
        if (UIRect* rect = _rects[i]; rect && rect->IsAnchored()) Follow(*rect);
    for (size_t count = std::min(AtOnce, _rects.size()); count > 0; --count) {
        _lookedAt = _lookedAt + 1 < _rects.size() ? _lookedAt + 1 : 0;
        if (UIRect* rect = _rects[_lookedAt]; rect && rect->IsAnchored()) Follow(*rect);
    }
}

void LayoutStep::CloseGaps() {
    std::erase(_rects, nullptr);
    _anchored.clear();
    for (size_t i = 0; i < _rects.size(); ++i) {
        _rects[i]->_layoutPlace = i;
        if (_rects[i]->_isFollowing) _anchored.push_back(i);
    }
    _gaps = 0;
}

/// Arranges the innermost grids and tables first, because outer ones need their sizes. What they request meanwhile is
/// done in the same frame, up to a limit of four rounds.
void LayoutStep::Arrange() {
    for (int round = 0; round < 4 && !_waiting.empty(); ++round) {
        std::vector<std::pair<int, Ref<UILayout>>> now;
        for (const Ref<UILayout>& layout : std::exchange(_waiting, {}))
            if (layout) {
                int depth = 0;
                for (const SceneObject* object = &layout->Object(); object; object = object->Parent()) ++depth;
                now.emplace_back(depth, layout);
            }
        std::ranges::stable_sort(now, [](const auto& a, const auto& b) { return a.first > b.first; });
        for (const auto& [depth, layout] : now)
            if (layout && std::exchange(layout->_isWaiting, false))
                Errors::Try(layout.Get(), [&] { layout->Reposition(); });
    }
}

void LayoutStep::Enter(UIRect& rect) {
    rect._layoutPlace = _rects.size();
    _rects.push_back(&rect);
    ++_newcomers;
}

void LayoutStep::Leave(UIRect& rect) {
    if (rect._layoutPlace >= _rects.size() || _rects[rect._layoutPlace] != &rect) return;
    _rects[rect._layoutPlace] = nullptr;
    ++_gaps;
    rect._isFollowing = false;
}

void LayoutStep::Follow(UIRect& rect) {
    if (rect._layoutPlace >= _rects.size() || _rects[rect._layoutPlace] != &rect ||
        std::exchange(rect._isFollowing, true))
        return;
    _anchored.insert(std::ranges::upper_bound(_anchored, rect._layoutPlace), rect._layoutPlace);
}

void LayoutStep::EndLater(UIPanel& panel) {
    panel._isStandIn = true;
    _standIns.emplace_back(panel);
}

void LayoutStep::Await(UILayout& layout) { _waiting.emplace_back(layout); }

}  // namespace engine
