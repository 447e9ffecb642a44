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

enum class Key : int;
enum class KeyboardKind { Default, Ascii, Number, Phone, Email, Url };
ENUM_NAMES(KeyboardKind, Default, Ascii, Number, Phone, Email, Url)

/// A text field of one or several lines. A label shows what the player types.
class UIInput : public Component {
public:
    /// Called whenever the value changes, by typing or by code.
    Handlers changes;
    Handlers submits;
    /// Filters each typed character: returns it, a replacement, or 0 to refuse it. It gets the text so far and the
    /// position in it.
    std::function<char32_t(const std::string& text, int place, char32_t character)> filter;

    const std::string& Value() const { return value; }
    void SetValue(std::string text);
    /// Shown while there is no text.
    const std::string& Placeholder() const { return placeholder; }
    void SetPlaceholder(std::string text);
    const Color& TextColor() const { return textColor; }
    void SetTextColor(const Color& color);
    /// The longest text allowed, in UTF-16 units; 0 means no limit.
    int Limit() const { return limit; }
    void SetLimit(int length);
    KeyboardKind Keyboard() const { return keyboard; }
    void SetKeyboard(KeyboardKind kind) { keyboard = kind; }

    UILabel* Label() const { return label.Get(); }
    void SetLabel(Ref<UILabel> shows);

    /// Whether this input has the keyboard focus. At most one input has it.
    bool IsSelected() const;
    void SetSelected(bool selected);
    static UIInput* Selected();

    void Submit();
    /// Inserts text at the cursor, as if the player had typed it.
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
    /// The part of a single line that fits into the label and contains the cursor.
    std::pair<size_t, size_t> FittingPart() const;
    size_t PlaceUnderTouch() const;
    void TakeKeys();
    void TakeKey(Key key);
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
    size_t _shownFrom = 0;  // where the visible part of an overlong line begins
    double _blink = 0;      // when the cursor last moved, in unscaled time
    Ref<UIWidget> _cursorMark;
};
DESCRIBED_ONCE(UIInput)

}  // namespace engine
