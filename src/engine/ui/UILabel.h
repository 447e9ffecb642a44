#pragma once
#include "engine/drawing/text/TextLayout.h"
#include "engine/ui/UIWidget.h"

namespace engine {

enum class LabelEffect { None, Shadow };
ENUM_NAMES(LabelEffect, None, Shadow)
/// What a label does with more text than fits: smaller letters, or more height.
enum class LabelOverflow { Shrink, GrowHeight };
ENUM_NAMES(LabelOverflow, Shrink, GrowHeight)

/// A widget that shows text. In its markup, "[FFCC00]gold[-]" is coloured and "[b]bold[/b]" is bold.
class UILabel : public UIWidget {
public:
    /// Escapes markup, so that a text which a player wrote is shown as it stands.
    static std::string Escape(std::string_view text);

    const std::string& Text() const { return text; }
    void SetText(std::string value);
    int FontSize() const { return fontSize; }
    void SetFontSize(int size);
    engine::Font* Font() const { return font.Get(); }
    void SetFont(Ref<engine::Font> value);
    /// With the automatic alignment the text follows the widget's pivot.
    TextAlignment Alignment() const { return alignment; }
    void SetAlignment(TextAlignment value);
    LabelEffect Effect() const { return effect; }
    void SetEffect(LabelEffect value);
    void SetEffectColor(const base::Color& value);
    LabelOverflow Overflow() const { return overflow; }
    void SetOverflow(LabelOverflow value);

    /// The text as it is laid out now; its height is known as soon as the text is set.
    const TextLayout& Layout() const;
    /// Lays the text out without shrinking it, in lines of this width; 0 means no wrapping.
    TextLayout Measure(float width) const;
    Vec2 PrintedSize() const { return {Layout().Width(), Layout().Height()}; }
    /// The top left corner of the printed text, in the label's own plane.
    Vec2 PrintedCorner() const;

    void SetSize(int newWidth, int newHeight) override;
    void OnCreated() override;

    FIELDS_OF(UIWidget, text, fontSize, font, alignment, effect, effectColor, overflow)

protected:
    void Fill(UIGeometry& geometry) override;

private:
    void TextChanged();
    TextAlignment ShownAlignment() const;
    TextStyle ShownStyle() const;

    std::string text;
    int fontSize = 19;
    Ref<engine::Font> font;  // empty means Font::Text()
    TextAlignment alignment = TextAlignment::Automatic;
    LabelEffect effect = LabelEffect::None;
    base::Color effectColor = {0, 0, 0, 0.6f};
    LabelOverflow overflow = LabelOverflow::Shrink;

    mutable TextLayout _layout;
    mutable bool _isLaidOut = false;
};
DESCRIBED_ONCE(UILabel)

}  // namespace engine
