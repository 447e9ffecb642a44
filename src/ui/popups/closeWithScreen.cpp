#include "ui/popups/closeWithScreen.h"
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
    void Add(const Object& popup, State screen, Callback close) {
        std::erase_if(_popups, [&](const Shown& each) { return !each.life.Lasts() || each.popup == &popup; });
        _popups.push_back({&popup, popup.ObjectLife(), screen, std::move(close)});
        if (_popups.size() == 1) _following = Follow(this, CurrentScreen, &PopupsOnScreens::CloseLeftBehind);
    }

private:
    struct Shown {
        const Object* popup;
        Life life;
        State screen;
        Callback close;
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
            if (left.back().life.Lasts()) left.back().close();
    }

    std::vector<Shown> _popups;
    Subscription _following;
};

}  // namespace

void CloseWithScreen(const Object& popup, Callback close) {
    if (CurrentScreen() == State::Init) return;
    const State screen = MetaGameInstaller::Resolve<IUIExecutor>().ComingState();
    engine::Player::Current().Part<PopupsOnScreens>().Add(popup, screen, std::move(close));
}

}  // namespace Diza
