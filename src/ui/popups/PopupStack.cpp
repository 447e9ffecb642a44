#include "ui/popups/PopupStack.h"
#include "base/Guard.h"

namespace Diza {

Held<IPopup> PopupStack::Track(Held<IPopup> popup) {
    if (popup) popup->FollowScreen();
    std::erase_if(_covered, std::not_fn(IsShown));
    if (popup && popup.Get() != _current.Get() && IsShown(_current)) _covered.push_back(_current);
    return _current = std::move(popup);
}

void PopupStack::Forget(const IPopup* popup) {
    if (_current.Get() == popup) _current = nullptr;
}

Callback PopupStack::ForgetThen(Callback callback) {
    return Guard(this, [this, callback] {
        _current = nullptr;
        CallIfSet(callback);
    });
}

Callback PopupStack::ThenForget(Callback callback) {
    return Guard(this, [this, callback] {
        const Held<IPopup> closing = _current;
        CallIfSet(callback);
        Forget(closing.Get());
    });
}

bool PopupStack::IsAnyShown() const { return IsShown(_current) || std::ranges::any_of(_covered, IsShown); }

bool PopupStack::CloseCurrent() {
    std::erase_if(_covered, std::not_fn(IsShown));
    if (!IsShown(_current) && !_covered.empty()) {
        _current = _covered.back();
        _covered.pop_back();
    }
    if (!IsShown(_current)) return false;
    std::exchange(_current, nullptr)->Close();  // which may open the next popup, and that is the current one then
    return true;
}

void PopupStack::CloseAllButNews() {
    const auto isNews = [](const Held<IPopup>& popup) { return IsShown(popup) && !popup->EndsWithScreen(); };
    std::vector<Held<IPopup>> open = std::exchange(_covered, {});
    open.push_back(std::exchange(_current, nullptr));
    std::ranges::copy_if(open, std::back_inserter(_covered), isNews);
    std::erase_if(open, isNews);
    for (; !open.empty(); open.pop_back())
        if (IsShown(open.back())) open.back()->Close();
}

}  // namespace Diza
