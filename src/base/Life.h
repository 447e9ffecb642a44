#pragma once
#include <atomic>
#include <utility>

namespace base {

/// A shared flag that tells whether an object still lives. It stays valid after the object is gone, and is cheap to
/// copy. Any thread.
class Life {
public:
    Life() = default;
    Life(const Life& other) : _state(other._state) { Hold(); }
    Life(Life&& other) noexcept : _state(std::exchange(other._state, nullptr)) {}
    Life& operator=(Life other) noexcept {
        std::swap(_state, other._state);
        return *this;
    }
    ~Life() { Release(); }

    static Life Begin() {
        Life life;
        life._state = new State;
        return life;
    }

    /// Returns false once the object has ended, and for an empty Life.
    bool Lasts() const { return _state && _state->lasts.load(std::memory_order_acquire); }
    bool IsNone() const { return _state == nullptr; }
    /// The number of copies of this Life: the object's own, plus one for each watcher.
    int Holders() const { return _state ? _state->holders.load(std::memory_order_relaxed) : 0; }
    void End() const {
        if (_state) _state->lasts.store(false, std::memory_order_release);
    }

    friend bool operator==(const Life& a, const Life& b) { return a._state == b._state; }

private:
    struct State {
        std::atomic<int> holders{1};
        std::atomic<bool> lasts{true};
    };

    void Hold() const {
        if (_state) _state->holders.fetch_add(1, std::memory_order_relaxed);
    }
    void Release() const {
        if (_state && _state->holders.fetch_sub(1, std::memory_order_acq_rel) == 1) delete _state;
    }

    State* _state = nullptr;
};

}  // namespace base
