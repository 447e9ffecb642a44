/*
 * Shows text in a widget and keeps its layout until something changes. The setters store a value
 * and call TextChanged, which drops the kept layout, adjusts the height of a growing label, marks
 * the widget as changed and raises the resized event. Layout builds the text again when it is next
 * asked for, and both PrintedCorner and Fill place the text by it.
 */
#include "engine/ui/UILabel.h"
#include "base/numbers.h"
#include "base/text.h"
#include "engine/ui/UIRoot.h"

namespace engine {

DESCRIBE(UILabel)

std::string UILabel::Escape(std::string_view text) { return ReplaceAll(text, "[", "[["); }

void UILabel::SetText(std::string value) {
    // Setting the same text again costs no layout and raises no event.
    if (text == value) return;
    text = std::move(value);
    TextChanged();
}

void UILabel::SetFontSize(int size) {
    fontSize = std::max(size, 1);
    TextChanged();
}

void UILabel::SetFont(Ref<engine::Font> value) {
    font = std::move(value);
    TextChanged();
}

void UILabel::SetAlignment(TextAlignment value) {
    alignment = value;
    TextChanged();
}

void UILabel::SetEffect(LabelEffect value) {
    effect = value;
    TextChanged();
}

void UILabel::SetEffectColor(const base::Color& value) {
    effectColor = value;
    TextChanged();
}

void UILabel::SetOverflow(LabelOverflow value) {
    overflow = value;
    TextChanged();
}

void UILabel::TextChanged() {
    _isLaidOut = false;
    // The flag must be cleared first, or Layout would return the old height. The base class sets
    // the size, because UILabel::SetSize keeps the old height of a growing label and would drop
    // this one. A height of 37.2 becomes 38, so that the last line isn't cut.
    if (overflow == LabelOverflow::GrowHeight) UIWidget::SetSize(Width(), CeilToInt(Layout().Height()));
    MarkChanged();
    resized.Raise();
}

TextAlignment UILabel::ShownAlignment() const {
    if (alignment != TextAlignment::Automatic) return alignment;
    const float side = PlaceOf(Pivot()).x;
    return side == 0 ? TextAlignment::Left : side == 1 ? TextAlignment::Right : TextAlignment::Center;
}

TextStyle UILabel::ShownStyle() const {
    TextStyle style;
    style.font = font.Get();
    style.size = static_cast<float>(fontSize);
    style.alignment = ShownAlignment();
    style.hasShadow = effect == LabelEffect::Shadow;
    style.shadow = effectColor;
    const auto* root = Object().GetInParents<UIRoot>(Search::All);
    // An adjustment of 0.5 gives 2 pixels per unit, which is also the value used without a root.
    style.pixels = root ? 1 / root->PixelSizeAdjustment() : 2;
    style.color = Color();
    return style;
}

TextLayout UILabel::Measure(float width) const {
    TextLayout measured;
    measured.Set(text, ShownStyle(), width);
    return measured;
}

const TextLayout& UILabel::Layout() const {
    if (std::exchange(_isLaidOut, true)) return _layout;
    const bool grows = overflow == LabelOverflow::GrowHeight;
    // A growing label passes height 0 and turns shrinking off, so its layout doesn't depend on the
    // height that TextChanged derives from it.
    _layout.Set(text, ShownStyle(), static_cast<float>(Width()), grows ? 0 : static_cast<float>(Height()), !grows);
    return _layout;
}

Vec2 UILabel::PrintedCorner() const {
    const Rect place = LocalRect();
    const float height = std::max(Layout().Height(), Layout().LineHeight());  // a cursor may stand in an empty text
    // In a label of 100 by 40, a centred text of 60 by 20 leaves 40 by 20 free. It starts 20 from
    // the left edge and, with the pivot halfway up, 10 below the top.
    const Vec2 free = Vec2(place.Width(), place.Height()) - Vec2(Layout().Width(), height);
    const TextAlignment side = ShownAlignment();
    const float share = side == TextAlignment::Left ? 0 : side == TextAlignment::Right ? 1 : 0.5f;
    return {place.left + free.x * share, place.top - free.y * (1 - PlaceOf(Pivot()).y)};
}

void UILabel::SetSize(int newWidth, int newHeight) {
    const int oldWidth = Width(), oldHeight = Height();
    // A growing label ignores the requested height. A new width may wrap the text differently, so
    // TextChanged then finds the height anew.
    UIWidget::SetSize(newWidth, overflow == LabelOverflow::GrowHeight ? oldHeight : newHeight);
    if (Width() != oldWidth || Height() != oldHeight) TextChanged();
}

void UILabel::OnCreated() {
    UIWidget::OnCreated();
    TextChanged();
}

void UILabel::Fill(UIGeometry& geometry) {
    _isLaidOut = false;  // the colour or another field may have changed
    const Rect place = LocalRect();
    Layout().AddTo(geometry, {place.left, PrintedCorner().y}, place.Width());
}

}  // namespace engine
