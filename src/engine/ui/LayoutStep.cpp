#include "engine/ui/LayoutStep.h"
#include "engine/Errors.h"
#include "engine/Player.h"
#include "engine/drawing/Stage.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UIRoot.h"

namespace engine {

LayoutStep::LayoutStep() {
    Player::Current().At(FrameStep::Layout).Add(this, &LayoutStep::Update);
}

LayoutStep& LayoutStep::Current() {
    return Player::Current().Part<LayoutStep>();
}

void LayoutStep::Update() {
    for (UIRoot* root : Stage::Current().roots)
        root->UpdateScale();
    if (!_waiting.empty())
        Arrange();
    if (_gaps > _rects.size() / 4) {
        std::erase(_rects, nullptr);
        for (size_t i = 0; i < _rects.size(); ++i)
            _rects[i]->_layoutPlace = i;
        _gaps = 0;
    }
    for (size_t i = 0; i < _rects.size(); ++i) // anchors may enable more
        if (UIRect* rect = _rects[i]; rect && rect->updateAnchors == AnchorUpdate::EachFrame && rect->IsAnchored())
            Errors::Try(rect, [&] { rect->UpdateAnchors(); });
}

/// Inner ones first, since outer ones ask for their sizes. What they ask for meanwhile comes in the same frame, unless
/// they never rest.
void LayoutStep::Arrange() {
    for (int round = 0; round < 4 && !_waiting.empty(); ++round) {
        std::vector<std::pair<int, Ref<UILayout>>> now;
        for (const Ref<UILayout>& layout : std::exchange(_waiting, {}))
            if (layout) {
                int depth = 0;
                for (const SceneObject* object = &layout->Object(); object; object = object->Parent())
                    ++depth;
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
}

void LayoutStep::Leave(UIRect& rect) {
    if (rect._layoutPlace >= _rects.size() || _rects[rect._layoutPlace] != &rect)
        return;
    _rects[rect._layoutPlace] = nullptr;
    ++_gaps;
}

void LayoutStep::Await(UILayout& layout) {
    _waiting.emplace_back(layout);
}

} // namespace engine
