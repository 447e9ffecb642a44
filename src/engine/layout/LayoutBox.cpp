#include "engine/layout/LayoutBox.h"
#include "engine/input/Collider.h"
#include "engine/layout/Arranger.h"
#include "engine/layout/FixedTexts.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UILabel.h"

namespace engine {

DESCRIBE(LayoutBox)

void LayoutBox::Refresh(const SceneObject& object) {
    if (auto* box = object.GetInParents<LayoutBox>(Search::All)) Arranger::Current().ArrangeNow(*box);
}

void LayoutBox::Invalidate() { Arranger::Current().ArrangeLater(*this); }

void LayoutBox::SetScale(float newScale) {
    scale = newScale;
    Transform().SetLocalScale(Vec3::One * scale);
    Invalidate();
}

UIWidget* LayoutBox::Widget() const {
    if (!_widget) _widget = Get<UIWidget>();
    return _widget.Get();
}

void LayoutBox::OnCreated() {
    if (flow == LayoutFlow::Cells) Get<UILayout>()->repositioned.Add(this, &LayoutBox::OnRepositioned);
    UIWidget* widget = Widget();
    if (!widget) return;
    widget->resized.Add(this, &LayoutBox::OnWidgetResized);
    if (auto* collider = Get<BoxCollider>()) widget->FitCollider(*collider);
    // The parent view is created earlier and may have changed the text already. Such a text is kept.
    auto* label = textKey.empty() ? nullptr : Get<UILabel>();
    if (label && label->Text() == FixedTexts::Current().English(textKey)) label->SetText(FixedTexts::Shown(textKey));
}

void LayoutBox::OnEnabled() {
    if (isRoot) Arranger::Current().Watch(*this);
    Invalidate();
}

void LayoutBox::OnDisabled() {
    if (const SceneObject* parent = Object().Parent(); parent && parent->IsActiveInHierarchy()) Invalidate();
}

void LayoutBox::OnRepositioned() { Arranger::Current().FollowCells(*this); }

void LayoutBox::OnWidgetResized() {
    if (Arranger::Current().IsArranging()) return;
    _textSize.reset();
    Invalidate();
}

}  // namespace engine
