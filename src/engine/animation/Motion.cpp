/*
 * Keeps a list of moving objects for each phase and runs the lists in the order of the phases.
 * Stopping leaves a null in the list instead of erasing, because it can happen while Run walks
 * through it; CloseGaps removes the nulls afterwards. StopMoving finds its entry by _place, so
 * _place must equal the index in the list whenever the list changes.
 */
#include "engine/animation/Motion.h"
#include "engine/Errors.h"
#include "engine/Player.h"
#include "engine/scene/Component.h"

namespace engine {
namespace {

/// In seconds. Game time has the same limit, so that animations that begin after a long load don't skip to their end.
constexpr double LongestFrame = 1.0 / 3;

}  // namespace

void IMoving::StartMoving(MotionPhase phase) {
    if (IsMoving()) return;
    std::vector<IMoving*>& all = Motion::Current()._lists[static_cast<size_t>(phase)].all;
    _phase = phase;
    _place = static_cast<int>(all.size());
    _firstFrame = Player::Clock().FrameCount();
    all.push_back(this);
}

void IMoving::StopMoving() {
    if (!IsMoving()) return;
    Motion::List& list = Motion::Current()._lists[static_cast<size_t>(_phase)];
    list.all[static_cast<size_t>(_place)] = nullptr;
    list.hasGaps = true;
    _place = -1;
}

Motion& Motion::Current() { return Player::Current().Part<Motion>(); }

void Motion::Run() {
    for (List& list : _lists)
        if (!list.all.empty()) Run(list);
}

size_t Motion::Count() const {
    size_t count = 0;
    for (const List& list : _lists)
        count += list.all.size() - static_cast<size_t>(std::ranges::count(list.all, nullptr));
    return count;
}

void Motion::Run(List& list) {
    const IClock& clock = Player::Clock();
    const int frame = clock.FrameCount();
    const double seconds = clock.DeltaTime();
    // A frame of 2 seconds counts as a third of a second.
    const double unscaled = std::min(clock.UnscaledDeltaTime(), LongestFrame);
    const size_t count = list.all.size();  // objects that start meanwhile move from the next frame on
    for (size_t i = 0; i < count; ++i) {
        // Read by index, because a Move that starts other objects can make the vector reallocate.
        IMoving* one = list.all[i];
        if (!one) continue;
        const bool isFirst = one->_firstFrame == frame;
        try {
            one->Move(isFirst ? 0 : seconds, isFirst ? 0 : unscaled);
        } catch (...) {
            auto* component = dynamic_cast<Component*>(one);
            Errors::ReportCurrent(component);
            // If the object stopped before it threw, its entry is null and it stays enabled.
            if (component && list.all[i] == one) component->SetEnabled(false);  // it would fail in every frame
        }
    }
    if (list.hasGaps) CloseGaps(list);
}

void Motion::CloseGaps(List& list) {
    list.hasGaps = false;
    std::erase(list.all, nullptr);
    for (size_t i = 0; i < list.all.size(); ++i) list.all[i]->_place = static_cast<int>(i);
}

}  // namespace engine
