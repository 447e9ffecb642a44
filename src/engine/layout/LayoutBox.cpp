/*
 * Connects the box of one object to the Arranger. Creation subscribes to the events of the widget
 * or the grid; from then on a change of size, scale or visibility asks for another arrangement
 * before the next drawing, while Refresh arranges at once. The look that the layout gave is stored
 * beside the widget's present one, so that changes made by code can be recognised.
 */
#include "engine/layout/LayoutBox.h"
#include "engine/drawing/NameHash.h"
#include "engine/input/Collider.h"
#include "engine/layout/Arranger.h"
#include "engine/layout/FixedTexts.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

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

/// The hash of the picture's name.
int LayoutBox::Picture() const {
    const auto* sprite = dynamic_cast<const UISprite*>(Widget());
    return NameHash(sprite ? sprite->SpriteName() : "");
}

void LayoutBox::NoteLook() {
    if (!Widget()) return;
    _givenColor = Widget()->Color();
    _givenPicture = Picture();
}

Vec2 LayoutBox::ShareOfGivenSize() const {
    const UIWidget* widget = Widget();
    // With a given size of 200 by 50 and a widget that is now 100 by 50, the share is (0.5, 1).
    // Without a positive given size there is nothing to divide by.
    if (!widget || _givenSize.x <= 0 || _givenSize.y <= 0) return Vec2::One;
    return {static_cast<float>(widget->Width()) / _givenSize.x, static_cast<float>(widget->Height()) / _givenSize.y};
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
    // If the parent is inactive too, its children aren't visible and their room needn't be shared
    // anew.
    if (const SceneObject* parent = Object().Parent(); parent && parent->IsActiveInHierarchy()) Invalidate();
}

void LayoutBox::OnRepositioned() { Arranger::Current().FollowCells(*this); }

void LayoutBox::OnWidgetResized() {
    // The Arranger resizes widgets itself; reacting to that would ask for yet another arrangement
    // and discard the measured text size.
    if (Arranger::Current().IsArranging()) return;
    _textSize.reset();
    Invalidate();
}

}  // namespace engine
