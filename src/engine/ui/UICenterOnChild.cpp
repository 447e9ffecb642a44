#include "engine/Log.h"
#include "engine/animation/springs.h"
#include "engine/input/UICamera.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UIScrollView.h"

namespace engine {

DESCRIBE(UICenterOnChild)

void UICenterOnChild::Recenter() {
    if (!_scrollView) {
        _scrollView = Object().GetInParents<UIScrollView>(Search::All);
        if (!_scrollView) {
            Warn(this, "{0} requires {1} on a parent object in order to work", ClassName(),
                 ClassNameOf<UIScrollView>());
            SetEnabled(false);
            return;
        }
        _scrollView->SetCenterOnChild(this);
        _scrollView->dragFinished.Add(this, &UICenterOnChild::OnDragFinished);
        for (UIScrollBar* bar : {_scrollView->HorizontalBar(), _scrollView->VerticalBar()})
            if (bar) bar->dragFinished.Add(this, &UICenterOnChild::OnDragFinished);
    }
    const UIPanel* panel = _scrollView->Panel();
    if (!panel) return;

    // Lists that reuse their rows keep them below another object.
    const SceneObject* container = &Object();
    if (!container->Children().empty() && container->Children()[0]->Name() == "ScrollTableViewContent")
        container = container->Children()[0];
    std::vector<SceneObject*> rows = container->Children();
    std::erase_if(rows, [](const SceneObject* row) { return !row->IsActiveInHierarchy(); });
    if (rows.empty()) return;
    const bool isHorizontal = _scrollView->Movement() == ScrollMovement::Horizontal;
    std::ranges::stable_sort(rows, [&](const SceneObject* a, const SceneObject* b) {
        const Vec3 first = a->Transform().Position(), second = b->Transform().Position();
        return isHorizontal ? first.x < second.x : first.y < second.y;
    });

    const Corners corners = panel->WorldCorners();
    const Vec3 center = (corners[0] + corners[2]) / 2;
    const Vec3 rest = SpringDampen(_scrollView->CurrentMomentum() * _scrollView->momentumAmount, 9, 2);
    const Vec3 target = center - rest * 0.01f;
    _scrollView->SetCurrentMomentum({});

    size_t closest = 0;
    float least = std::numeric_limits<float>::max();
    for (size_t i = 0; i < rows.size(); ++i) {
        const float distance = (rows[i]->Transform().Position() - target).SquaredLength();
        if (distance < least) {
            least = distance;
            closest = i;
        }
    }

    const Touch* touch = UICamera::CurrentTouch();
    if (nextPageThreshold > 0 && touch && _centered == rows[closest]) {
        const Vec3 drag = Transform().Rotation() * Vec3(touch->totalDrag);
        const float amount = isHorizontal                                          ? drag.x
                             : _scrollView->Movement() == ScrollMovement::Vertical ? -drag.y
                                                                                   : drag.XY().Length();
        const bool wraps = Get<UIWrapContent>() != nullptr;
        if (amount > nextPageThreshold)
            closest = closest > 0 ? closest - 1 : wraps ? rows.size() - 1 : 0;
        else if (amount < -nextPageThreshold)
            closest = closest + 1 < rows.size() ? closest + 1 : wraps ? 0 : rows.size() - 1;
    }
    CenterOn(rows[closest], center);
}

void UICenterOnChild::CenterOn(SceneObject* child) {
    const UIPanel* panel = _scrollView ? _scrollView->Panel() : nullptr;
    if (!panel) return;
    const Corners corners = panel->WorldCorners();
    CenterOn(child, (corners[0] + corners[2]) / 2);
}

void UICenterOnChild::CenterOn(SceneObject* child, const Vec3& panelCenter) {
    UIPanel* panel = _scrollView ? _scrollView->Panel() : nullptr;
    if (!child || !panel) return;
    const engine::Transform& place = panel->Transform();
    Vec3 way = place.PointToLocal(panelCenter) - place.PointToLocal(child->Transform().Position());
    way = {_scrollView->CanMoveHorizontally() ? way.x : 0, _scrollView->CanMoveVertically() ? way.y : 0};
    _centered = child;
    PanelSpring::Begin(panel->Object(), place.LocalPosition() + way, springStrength).onFinished = onFinished;
    if (onCenter) onCenter(child);
}

void UICenterOnChild::OnDragFinished() {
    if (IsActiveAndEnabled()) Recenter();
}

void UICenterOnChild::OnEnabled() {
    if (!_scrollView) return;
    _scrollView->SetCenterOnChild(this);
    Recenter();
}

void UICenterOnChild::OnStarted() { Recenter(); }

void UICenterOnChild::OnDisabled() {
    if (_scrollView && _scrollView->CenterOnChild() == this) _scrollView->SetCenterOnChild(nullptr);
}

}  // namespace engine
