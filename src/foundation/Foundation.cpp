#include "foundation/Foundation.h"

#include <chrono>
#include <thread>

#include "engine/Player.h"

namespace Diza {

namespace {

const std::thread::id mainThread = std::this_thread::get_id();

std::atomic<Foundation*> current = nullptr;

}  // namespace

Foundation::Foundation(const engine::IClock* clock) : _clock(clock), _before(current.exchange(this)) {}

Foundation::~Foundation() { current = _before; }

Foundation& Foundation::Current() {
    if (Foundation* now = current.load(std::memory_order_acquire)) return *now;
    static auto* const ofTheGame = new Foundation;  // never destroyed: threads and statics may log to the last moment
    return *ofTheGame;
}

const engine::IClock* Foundation::Clock() const {
    if (_clock) return _clock;
    return engine::Player::Exists() ? &engine::Player::Clock() : nullptr;
}

DateTime Foundation::DeviceUtc() const {
    const engine::IClock* clock = Clock();
    return clock ? DateTime::FromTicks(clock->UtcTicks()) : DateTime::DeviceUtc();
}

DateTime Foundation::DeviceLocal() const {
    const engine::IClock* clock = Clock();
    return clock ? DateTime::FromTicks(clock->UtcTicks()) + clock->LocalOffset() : DateTime::DeviceUtc();
}

double Foundation::RealTime() const {
    if (const engine::IClock* clock = Clock()) return clock->RealTime();
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

bool Foundation::IsMainThread() { return std::this_thread::get_id() == mainThread; }

void Foundation::OnMainThread(std::function<void()> action) {
    if (IsMainThread())
        action();
    else if (engine::Player::Exists())
        engine::Player::Current().Post(std::move(action));
}

}  // namespace Diza
