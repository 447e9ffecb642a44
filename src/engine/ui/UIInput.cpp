#include "engine/ui/UIInput.h"
#include "base/numbers.h"
#include "base/text.h"
#include "engine/Player.h"
#include "engine/drawing/Window.h"
#include "engine/input/Keys.h"
#include "engine/input/UICamera.h"
#include "engine/ui/Style.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include <SDL2/SDL_keyboard.h>
#include <ranges>

namespace engine {

DESCRIBE(UIInput)

namespace {

struct Selection {
    Ref<UIInput> input;
};

bool IsWithinCharacter(std::string_view text, size_t place) {
    return place < text.size() && (static_cast<unsigned char>(text[place]) & 0xC0) == 0x80;
}

size_t Before(std::string_view text, size_t place) {
    while (place > 0 && IsWithinCharacter(text, --place)) {
    }
    return place;
}

size_t After(std::string_view text, size_t place) {
    if (place < text.size()) NextCharacter(text, place);
    return place;
}

}  // namespace

UIInput* UIInput::Selected() { return Player::Current().Part<Selection>().input.Get(); }

bool UIInput::IsSelected() const { return Selected() == this; }

void UIInput::SetSelected(bool selected) {
    if (selected == IsSelected() || (selected && !IsActiveAndEnabled())) return;
    UIInput* old = Selected();
    Player::Current().Part<Selection>().input = selected ? this : nullptr;
    if (old) old->Show();
    if (selected) MoveCursor(value.size());
    if (Window::Current().CanDraw())  // opens the on-screen keyboard on devices without keys
        selected ? SDL_StartTextInput() : SDL_StopTextInput();
}

void UIInput::SetValue(std::string text) {
    if (limit > 0) text = Cut(text, static_cast<size_t>(limit));
    if (text == value) return;
    Replace(0, value.size(), text);
}

void UIInput::Replace(size_t from, size_t to, std::string_view with) {
    value.replace(from, to - from, with);
    MoveCursor(from + with.size());
    changes.Run(this);
}

void UIInput::SetLabel(Ref<UILabel> shows) {
    if (_cursorMark) _cursorMark->Object().Destroy();
    label = std::move(shows);
    Show();
}

void UIInput::SetPlaceholder(std::string text) {
    placeholder = std::move(text);
    Show();
}

void UIInput::SetTextColor(const Color& color) {
    textColor = color;
    Show();
}

void UIInput::SetLimit(int length) {
    limit = std::max(length, 0);
    if (limit > 0) SetValue(value);
}

void UIInput::Submit() { submits.Run(this); }

void UIInput::Insert(std::string_view text) {
    std::string taken;
    size_t length = Length(value), place = Length(std::string_view(value).substr(0, _cursor));
    for (size_t at = 0; at < text.size();) {
        char32_t character = NextCharacter(text, at);
        if (character == '\n' ? returnSubmits : character < ' ' || character == 127) continue;
        if (filter) {
            std::string sofar = value;
            sofar.insert(_cursor, taken);
            character = filter(sofar, static_cast<int>(place), character);
            if (!character) continue;
        }
        const size_t units = character > 0xFFFF ? 2 : 1;
        length += units;
        place += units;
        if (limit > 0 && length > static_cast<size_t>(limit)) break;
        AppendCharacter(taken, character);
    }
    if (!taken.empty()) Replace(_cursor, _cursor, taken);
}

void UIInput::MoveCursor(size_t place) {
    _cursor = place;
    _blink = Player::Clock().UnscaledTime();
    Show();
}

std::pair<size_t, size_t> UIInput::FittingPart() const {
    TextStyle style;
    style.font = label->Font();
    style.size = static_cast<float>(label->FontSize());
    style.hasMarkup = false;
    TextLayout line;
    line.Set(value, style);
    const float room = std::max(static_cast<float>(label->Width()) - 4, 0.0f);
    const auto fits = [&](size_t from, size_t to) { return line.PointAt(to).x - line.PointAt(from).x <= room; };
    // The search may stop within a character. PointAt counts that as its end, so the part starts there.
    const auto firstFor = [&](size_t end) {
        const auto places = std::views::iota(size_t(0), end);
        size_t first = static_cast<size_t>(
            std::ranges::partition_point(places, [&](size_t at) { return !fits(at, end); }) - places.begin());
        while (first < end && IsWithinCharacter(value, first)) ++first;
        return first;
    };
    if (!IsSelected() && fits(0, value.size())) return {0, value.size()};
    // While it contains the cursor and fills the label, the visible part doesn't move.
    const size_t from =
        IsSelected() ? std::min(std::clamp(_shownFrom, firstFor(_cursor), _cursor), firstFor(value.size())) : 0;
    const auto ends = std::views::iota(from + 1, value.size() + 1);
    size_t end =
        from + static_cast<size_t>(std::ranges::partition_point(ends, [&](size_t at) { return fits(from, at); }) -
                                   ends.begin());
    while (end > from && IsWithinCharacter(value, end)) --end;
    return {from, end};
}

/// Shows the text without interpreting it as markup.
void UIInput::Show() {
    if (!label) return;
    _shownFrom = std::min(_shownFrom, value.size());
    if (value.empty()) {
        label->SetColor(Style::TextDim);
        label->SetText(placeholder);
    } else {
        const auto [from, end] = returnSubmits ? FittingPart() : std::pair(size_t(0), value.size());
        _shownFrom = from;
        label->SetText(UILabel::Escape(std::string_view(value).substr(from, end - from)));
        label->SetColor(textColor);
    }
    if (IsSelected() || _cursorMark) ShowCursor();
}

void UIInput::ShowCursor() {
    if (!_cursorMark) {
        auto& mark = UIKit::AddSprite(label->Object(), "Cursor", "white", 2, label->FontSize() + 4, label->Depth() + 1);
        mark.SetColor(Style::Gold);
        mark.SetPivot(UIPivot::BottomLeft);
        _cursorMark = mark;
    }
    _cursorMark->SetEnabled(IsSelected());
    if (!IsSelected()) return;
    const TextLayout& layout = label->Layout();
    const size_t place =
        value.empty() ? 0 : UILabel::Escape(std::string_view(value).substr(_shownFrom, _cursor - _shownFrom)).size();
    const Vec2 point = label->PrintedCorner() + (value.empty() ? Vec2(0, -layout.LineHeight()) : layout.PointAt(place));
    _cursorMark->Transform().SetLocalPosition({std::round(point.x), std::round(point.y)});
}

/// Returns the position in the text under the finger, or its end if there is no touch.
size_t UIInput::PlaceUnderTouch() const {
    const Touch* touch = UICamera::CurrentTouch();
    const auto point =
        touch && label && !value.empty() ? UIKit::PointUnder(label->Object(), touch->position) : std::nullopt;
    if (!point) return value.size();
    const size_t shown = label->Layout().PlaceAt(point->XY() - label->PrintedCorner());
    size_t place = _shownFrom;
    for (size_t passed = 0; passed < shown && place < value.size(); ++place)
        passed += value[place] == '[' ? 2 : 1;  // the label's text has each bracket twice
    return place;
}

void UIInput::OnClick() {
    if (!IsEnabled()) return;
    const size_t place = PlaceUnderTouch();  // must be read before the label shows another part
    SetSelected(true);
    if (IsSelected()) MoveCursor(place);
}

void UIInput::OnAnyClick(SceneObject* hit) {
    if (IsSelected() && !(hit && hit->IsInside(Object()))) SetSelected(false);
}

void UIInput::OnCreated() {
    UIKit::AddCollider(Get<UIWidget>());
    changes.Bind(*this, onChange);
    submits.Bind(*this, onSubmit);
    if (limit > 0) value = Cut(value, static_cast<size_t>(limit));
    Show();
}

void UIInput::OnStarted() { UICamera::OnAnyClick().Add(this, &UIInput::OnAnyClick); }

void UIInput::OnDisabled() { SetSelected(false); }

void UIInput::OnFrame() {
    if (!IsSelected()) return;
    TakeKeys();
    if (_cursorMark && IsSelected()) {
        const double since = Player::Clock().UnscaledTime() - _blink;
        _cursorMark->SetAlpha(std::fmod(since, 1.0) < 0.6 ? 1.0f : 0.0f);
    }
}

void UIInput::TakeKeys() {
    for (const Stroke& stroke : Keys::TakeAll()) {
        if (!IsSelected()) return;  // a listener may deselect the input after each stroke
        stroke.key == Key::None ? Insert(stroke.text) : TakeKey(stroke.key);
    }
}

void UIInput::TakeKey(Key key) {
    switch (key) {
    case Key::Backspace:
        if (_cursor > 0) Replace(Before(value, _cursor), _cursor, "");
        break;
    case Key::Delete:
        if (_cursor < value.size()) Replace(_cursor, After(value, _cursor), "");
        break;
    case Key::Left:
        MoveCursor(Before(value, _cursor));
        break;
    case Key::Right:
        MoveCursor(After(value, _cursor));
        break;
    case Key::Home:
        MoveCursor(0);
        break;
    case Key::End:
        MoveCursor(value.size());
        break;
    case Key::Escape:
        SetSelected(false);
        break;
    case Key::Return:
        if (!returnSubmits) return Insert("\n");
        SetSelected(false);
        Submit();
        break;
    default:
        break;
    }
}

}  // namespace engine
