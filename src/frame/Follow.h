#pragma once
#include "base/Event.h"
#include "base/namespaces.h"
#include <functional>
#include <optional>

namespace Diza {

/// What Follow returns. It may be ignored, or kept as a Subscription: a view that is given something else to show puts
/// the new one in the old one's place.
class Following {
public:
    explicit Following(Life following) : _following(std::move(following)) {}
    operator Subscription() && { return Subscription(std::move(_following)); }

private:
    Life _following;
};

/// Everything that is followed, by the current Player. Views use Follow instead.
class Followers final : public Object {
public:
    Followers();

    static Followers& Current();
    /// Something that views show may have changed. Without this they notice it at the next second.
    static void NoteChange();
    /// Nothing is read between these two, while the player's state and the configuration are being loaded.
    static void Rest();
    static void Resume();

    Life Add(const Object& owner, std::function<void()> check);

private:
    struct Follower;

    void CheckAll();

    std::vector<std::shared_ptr<Follower>> _followers;  // shared with a running check, which may end its follower
    int _second = 0;
    bool _isResting = false;
    bool _hasChange = false;
};

namespace follow_detail {

/// Calls a function, or a method of the owner, with the arguments that it takes.
template <class T, class F, class... Args>
decltype(auto) Call(T* owner, F& action, Args&... args) {
    if constexpr (std::is_invocable_v<F&, T*, Args&...>)
        return std::invoke(action, owner, args...);
    else if constexpr (std::is_invocable_v<F&, Args&...>)
        return std::invoke(action, args...);
    else if constexpr (std::is_invocable_v<F&, T*>)
        return std::invoke(action, owner);
    else
        return std::invoke(action);
}

template <class T, class Read, class Show>
Following Follow(T* owner, Read read, Show show, bool showsNow) {
    using Shown = std::decay_t<decltype(Call(owner, read))>;
    std::optional<Shown> last;
    if (!showsNow) last = Call(owner, read);
    auto check = [owner, read = std::move(read), show = std::move(show), last = std::move(last)]() mutable {
        Shown now = Call(owner, read);
        if (last && *last == now) return;
        last = now;  // before it is shown: what can't be shown isn't tried again in each second
        Call(owner, show, std::as_const(now));
    };
    auto shared = std::make_shared<decltype(check)>(std::move(check));
    const Life following = Followers::Current().Add(*base::ObjectOf(owner), [shared] { (*shared)(); });
    if (showsNow) (*shared)();
    return Following(following);
}

}  // namespace follow_detail

/// Shows what `read` returns, now and whenever it has become something else. It is read again after each change of the
/// player's state or the configuration and in each second of the game's clock, so a view needs no list of signals.
///
///     Follow(this, [this] { return _recovery.WoundedOf(_regimentId); },
///            [this](int wounded) { _bandage->SetActive(wounded > 0); });
///
/// `read` returns a value with ==: a number, a text, a list, or a small record with a defaulted operator==. It must be
/// cheap and change nothing. Both may also be methods of the owner. A hidden view isn't read; it catches up in the
/// frame in which it appears, before that is drawn.
template <class T, class Read, class Show>
Following Follow(T* owner, Read read, Show show) {
    return follow_detail::Follow(owner, std::move(read), std::move(show), true);
}

/// Calls `react` whenever what `read` returns is no longer what it was: for a view that already shows what is true now.
template <class T, class Read, class React>
Following FollowChanges(T* owner, Read read, React react) {
    return follow_detail::Follow(owner, std::move(read), std::move(react), false);
}

}  // namespace Diza
