#include "frame/Follow.h"
#include "engine/Errors.h"
#include "engine/Player.h"
#include "engine/scene/Component.h"
#include "foundation/time/DizaTime.h"

namespace Diza {

struct Followers::Follower {
    Life owner;
    Life following;
    const engine::Component* view;  // null for an owner that isn't in the scene
    std::function<void()> check;
    bool isDue = false;
    bool hasFailed = false;

    bool Runs() const { return owner.Lasts() && following.Lasts(); }

    void CheckIfSeen() {
        if (!isDue || (view && !view->IsActiveAndEnabled())) return;
        isDue = false;
        try {
            check();
            hasFailed = false;
        } catch (...) {
            // A fault that lasts is reported once, not in each second.
            if (!std::exchange(hasFailed, true)) engine::Errors::ReportCurrent(view);
        }
    }
};

// Between the game's own code and the layout, so that what is shown now is also drawn in this frame.
Followers::Followers() { engine::Player::Current().At(engine::FrameStep::Motion).Add(this, &Followers::CheckAll); }

Followers& Followers::Current() { return engine::Player::Current().Part<Followers>(); }

void Followers::NoteChange() {
    if (engine::Player::Exists()) Current()._hasChange = true;
}

void Followers::Rest() { Current()._isResting = true; }

void Followers::Resume() {
    Current()._isResting = false;
    NoteChange();
}

Life Followers::Add(const Object& owner, std::function<void()> check) {
    const Life following = Life::Begin();
    _followers.push_back(std::make_shared<Follower>(
        Follower{owner.ObjectLife(), following, dynamic_cast<const engine::Component*>(&owner), std::move(check)}));
    return following;
}

void Followers::CheckAll() {
    if (_isResting) return;
    const int second = DizaTime::UtcNowUnix();
    const bool isNextSecond = std::exchange(_second, second) != second;
    const bool hasNews = std::exchange(_hasChange, false) || isNextSecond;
    for (size_t i = 0, count = _followers.size(); i < count; ++i) {  // showing something may add followers
        const std::shared_ptr<Follower> follower = _followers[i];
        if (!follower->Runs()) continue;
        follower->isDue |= hasNews;
        follower->CheckIfSeen();
    }
    std::erase_if(_followers, [](const auto& follower) { return !follower->Runs(); });
}

}  // namespace Diza
