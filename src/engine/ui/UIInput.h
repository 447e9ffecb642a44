#pragma once
#include "base/Color.h"
#include "base/enums.h"
#include "base/vectors.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"
#include "engine/ui/Handlers.h"

namespace engine {

class UILabel;
class UIWidget;

enum class KeyboardKind { Default, Ascii, Number, Phone, Email, Url };
ENUM_NAMES(KeyboardKind, Default, Ascii, Number, Phone, Email, Url)

/// A line or a page of text that the player writes into the label.
class UIInput : public Component {
public:
    /// Only when the value has changed, also by code.
    Handlers changes;
    Handlers submits;
    /// May replace each character that is written, or refuse it with 0. Gets the text so far and the place in it.
    std::function<char32_t(const std::string& text, int place, char32_t character)> filter;

    const std::string& Value() const { return value; }
    void SetValue(std::string text);
    /// Shown while there is no text.
    const std::string& Placeholder() const { return placeholder; }
    void SetPlaceholder(std::string text);
    const Color& TextColor() const { return textColor; }
    void SetTextColor(const Color& color);
    /// In UTF-16 units; 0: any length.
    int Limit() const { return limit; }
    void SetLimit(int length);
    KeyboardKind Keyboard() const { return keyboard; }
    void SetKeyboard(KeyboardKind kind) { keyboard = kind; }
    /// Else the return key begins a new line.
    bool ReturnSubmits() const { return returnSubmits; }
    void SetReturnSubmits(bool submits) { returnSubmits = submits; }
    bool Autocorrects() const { return autocorrect; }
    void SetAutocorrects(bool corrects) { autocorrect = corrects; }

    UILabel* Label() const { return label.Get(); }
    void SetLabel(Ref<UILabel> shows);

    /// Takes the keys. At most one input has them.
    bool IsSelected() const;
    void SetSelected(bool selected);
    static UIInput* Selected();

    void Submit();
    /// As if the player had written it at the cursor.
    void Insert(std::string_view text);

    void OnClick();
    void OnCreated() override;
    void OnStarted() override;
    void OnDisabled() override;
    void OnFrame() override;

    FIELDS(label, value, placeholder, textColor, limit, keyboard, returnSubmits, autocorrect, onChange, onSubmit)
    ACTIONS(OnClick)

private:
    void MoveCursor(size_t place);
    void Show();
    void ShowCursor();
    /// What of a single line fits into the label, with the cursor in it.
    std::pair<size_t, size_t> FittingPart() const;
    size_t PlaceUnderTouch() const;
    void TakeKeys();
    void Replace(size_t from, size_t to, std::string_view with);
    void OnAnyClick(SceneObject* hit);

    Ref<UILabel> label;
    std::string value;
    std::string placeholder;
    Color textColor;
    int limit = 0;
    KeyboardKind keyboard = KeyboardKind::Default;
    bool returnSubmits = true;
    bool autocorrect = true;
    std::vector<std::string> onChange;
    std::vector<std::string> onSubmit;

    size_t _cursor = 0;     // in bytes
    size_t _shownFrom = 0;  // of a line that is too long for the label
    double _blink = 0;      // when it last moved, in unscaled time
    Ref<UIWidget> _cursorMark;
};
DESCRIBED_ONCE(UIInput)

}  // namespace engine
