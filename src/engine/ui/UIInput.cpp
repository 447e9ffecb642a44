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

namespace engine {

DESCRIBE(UIInput)

namespace {

struct Selection {
    Ref<UIInput> input;
};

size_t Before(std::string_view text, size_t place) {
    while (place > 0 && (static_cast<unsigned char>(text[--place]) & 0xC0) == 0x80) {
    }
    return place;
}

size_t After(std::string_view text, size_t place) {
    if (place < text.size())
        NextCharacter(text, place);
    return place;
}

} // namespace

UIInput* UIInput::Selected() {
    return Player::Current().Part<Selection>().input.Get();
}

bool UIInput::IsSelected() const {
    return Selected() == this;
}

void UIInput::SetSelected(bool selected) {
    if (selected == IsSelected() || (selected && !IsActiveAndEnabled()))
        return;
    UIInput* old = Selected();
    Player::Current().Part<Selection>().input = selected ? this : nullptr;
    if (old)
        old->Show();
    if (selected) {
        _cursor = value.size();
        _blink = Player::Clock().UnscaledTime();
        Show();
    }
    if (Window::Current().CanDraw()) // devices without keys show theirs
        selected ? SDL_StartTextInput() : SDL_StopTextInput();
}

void UIInput::SetValue(std::string text) {
    if (limit > 0)
        text = Cut(text, static_cast<size_t>(limit));
    if (text == value)
        return;
    Replace(0, value.size(), text);
}

void UIInput::Replace(size_t from, size_t to, std::string_view with) {
    value.replace(from, to - from, with);
    _cursor = from + with.size();
    _blink = Player::Clock().UnscaledTime();
    Show();
    changes.Run(this);
}

void UIInput::SetLabel(Ref<UILabel> shows) {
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
    if (limit > 0)
        SetValue(value);
}

void UIInput::Submit() {
    submits.Run(this);
}

void UIInput::Insert(std::string_view text) {
    std::string taken;
    size_t length = Length(value);
    for (size_t at = 0; at < text.size();) {
        char32_t character = NextCharacter(text, at);
        if (character == '\n' ? returnSubmits : character < ' ' || character == 127)
            continue;
        if (filter) {
            std::string sofar = value;
            sofar.insert(_cursor, taken);
            character = filter(sofar, static_cast<int>(Length(std::string_view(sofar).substr(0, _cursor + taken.size()))), character);
            if (!character)
                continue;
        }
        length += character > 0xFFFF ? 2 : 1;
        if (limit > 0 && length > static_cast<size_t>(limit))
            break;
        AppendCharacter(taken, character);
    }
    if (!taken.empty())
        Replace(_cursor, _cursor, taken);
}

/// What the player wrote stands without markup. A line that is too long shows the part around the cursor.
void UIInput::Show() {
    if (!label)
        return;
    const bool isSelected = IsSelected();
    size_t from = 0;
    if (value.empty()) {
        label->SetColor(Style::TextDim);
        label->SetText(placeholder);
    } else {
        if (returnSubmits) {
            TextStyle style;
            style.font = label->Font();
            style.size = static_cast<float>(label->FontSize());
            style.hasMarkup = false;
            const auto width = [&](size_t first, size_t last) {
                TextLayout line;
                line.Set(std::string_view(value).substr(first, last - first), style);
                return line.Width();
            };
            const float room = static_cast<float>(label->Width()) - 4;
            const size_t end = isSelected ? _cursor : 0;
            while (from < end && width(from, end) > room)
                from = After(value, from);
            size_t last = value.size();
            while (last > end && width(from, last) > room)
                last = Before(value, last);
            label->SetText(UILabel::Escape(std::string_view(value).substr(from, last - from)));
        } else {
            label->SetText(UILabel::Escape(value));
        }
        label->SetColor(textColor);
    }
    if (isSelected || _cursorMark)
        ShowCursor(from);
}

void UIInput::ShowCursor(size_t shownFrom) {
    if (!_cursorMark) {
        auto& mark = UIKit::AddSprite(label->Object(), "Cursor", "white", 2, label->FontSize() + 4, label->Depth() + 1);
        mark.SetColor(Style::Gold);
        mark.SetPivot(UIPivot::BottomLeft);
        _cursorMark = mark;
    }
    _cursorMark->SetEnabled(IsSelected());
    if (!IsSelected())
        return;
    const std::string before = value.empty() ? "" : UILabel::Escape(std::string_view(value).substr(shownFrom, _cursor - shownFrom));
    const Corners corners = label->LocalCorners();
    const TextLayout& layout = label->Layout();
    const Vec2 point = value.empty() ? Vec2(0, -layout.LineHeight()) : layout.PointAt(before.size());
    const float free = (static_cast<float>(label->Height()) - layout.Height()) * (1 - PlaceOf(label->Pivot()).y);
    const float rest = static_cast<float>(label->Width()) - layout.Width();
    const float start = label->Alignment() == TextAlignment::Center || (label->Alignment() == TextAlignment::Automatic &&
                                                                         PlaceOf(label->Pivot()).x == 0.5f)
                            ? rest / 2
                            : 0;
    _cursorMark->Transform().SetLocalPosition({std::round(corners[1].x + start + point.x), std::round(corners[1].y - free + point.y)});
}

void UIInput::OnClick() {
    if (!IsEnabled())
        return;
    SetSelected(true);
    const Touch* touch = UICamera::CurrentTouch();
    const auto point = touch && label && !value.empty() ? UIKit::PointUnder(label->Object(), touch->position) : std::nullopt;
    if (!point)
        return;
    const Corners corners = label->LocalCorners();
    const size_t place = label->Layout().PlaceAt({point->x - corners[1].x, point->y - corners[1].y});
    // The layout counts the escaped text, which has more bytes before the place.
    _cursor = 0;
    while (_cursor < value.size() && UILabel::Escape(std::string_view(value).substr(0, After(value, _cursor))).size() <= place)
        _cursor = After(value, _cursor);
    Show();
}

void UIInput::OnAnyClick(SceneObject* hit) {
    if (IsSelected() && !(hit && hit->IsInside(Object())))
        SetSelected(false);
}

void UIInput::OnCreated() {
    UIKit::AddCollider(Get<UIWidget>());
    changes.Bind(*this, onChange);
    submits.Bind(*this, onSubmit);
    if (limit > 0)
        value = Cut(value, static_cast<size_t>(limit));
    Show();
}

void UIInput::OnStarted() {
    UICamera::OnAnyClick().Add(this, &UIInput::OnAnyClick);
}

void UIInput::OnDisabled() {
    SetSelected(false);
}

void UIInput::OnFrame() {
    if (!IsSelected())
        return;
    TakeKeys();
    if (_cursorMark && IsSelected()) {
        const double since = Player::Clock().UnscaledTime() - _blink;
        _cursorMark->SetAlpha(std::fmod(since, 1.0) < 0.6 ? 1.0f : 0.0f);
    }
}

void UIInput::TakeKeys() {
    if (const std::string_view text = Keys::Text(); !text.empty())
        Insert(std::string(text));
    const auto moveTo = [&](size_t place) {
        _cursor = place;
        _blink = Player::Clock().UnscaledTime();
        Show();
    };
    if (Keys::WentDown(Key::Backspace) && _cursor > 0)
        Replace(Before(value, _cursor), _cursor, "");
    if (Keys::WentDown(Key::Delete) && _cursor < value.size())
        Replace(_cursor, After(value, _cursor), "");
    if (Keys::WentDown(Key::Left))
        moveTo(Before(value, _cursor));
    if (Keys::WentDown(Key::Right))
        moveTo(After(value, _cursor));
    if (Keys::WentDown(Key::Home))
        moveTo(0);
    if (Keys::WentDown(Key::End))
        moveTo(value.size());
    if (Keys::WentDown(Key::Escape))
        SetSelected(false);
    if (Keys::WentDown(Key::Return)) {
        if (returnSubmits) {
            SetSelected(false);
            Submit();
        } else {
            Insert("\n");
        }
    }
}

} // namespace engine
