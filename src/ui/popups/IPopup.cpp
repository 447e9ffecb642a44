#include "ui/popups/IPopup.h"
#include "engine/Player.h"
#include "frame/Follow.h"
#include "frame/composition/MetaGameInstaller.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

namespace {

/// Returns Init without screens.
State CurrentScreen() {
    const auto* screens = MetaGameInstaller::TryResolve<IUIExecutor>();
    return screens ? screens->CurrentState() : State::Init;
}

/// The popups that end with their screens, the uppermost last. A part of the player.
class PopupsOnScreens final : public Object {
public:
    void Add(IPopup& popup, State screen) {
        std::erase_if(_popups, [&](const Shown& each) { return !each.life.Lasts() || each.popup == &popup; });
        _popups.push_back({&popup, base::LifeOf(&popup), screen});
        if (_popups.size() == 1) _following = Follow(this, CurrentScreen, &PopupsOnScreens::CloseLeftBehind);
    }

private:
    struct Shown {
        IPopup* popup;
        Life life;
        State screen;
    };

    void CloseLeftBehind() {
        const auto* screens = MetaGameInstaller::TryResolve<IUIExecutor>();
        const auto isLeft = [&](const Shown& each) {
            return !screens || (!screens->IsInState(each.screen) && screens->ComingState() != each.screen);
        };
        std::vector<Shown> left;
        std::ranges::copy_if(_popups, std::back_inserter(left), isLeft);
        std::erase_if(_popups, isLeft);
        for (; !left.empty(); left.pop_back())
            if (const Shown& last = left.back();
                last.life.Lasts() && last.popup->IsShown() && last.popup->EndsWithScreen())
                last.popup->Close();
    }

    std::vector<Shown> _popups;
    Subscription _following;
};

}  // namespace

/// The player leaves a screen by the back key, after a pause, or because an event, a raid or a day has ended. If
/// another screen is opening, the popup belongs to that: a chest leads to the harbour, and asks there. Without screens,
/// as at the start and in battle, it stays. One that opens again belongs to the screen over which it does so.
void IPopup::FollowScreen() {
    if (!EndsWithScreen() || CurrentScreen() == State::Init) return;
    const State screen = MetaGameInstaller::Resolve<IUIExecutor>().ComingState();
    engine::Player::Current().Part<PopupsOnScreens>().Add(*this, screen);
}

void IPopup::KeepWhile(std::function<bool()> isTrue) {
    // A closed popup is remembered until the next one opens, and what it was about may not last so long.
    const auto isKept = [this, isTrue] { return !IsShown() || isTrue(); };
    Follow(this, isKept, [this](bool stillTrue) {
        if (!stillTrue) Close();
    });
}

}  // namespace Diza
