#pragma once
#include "base/Object.h"
#include <exception>
#include <type_traits>

namespace base {

/// Wraps a callback that runs later (a timer, a load, a reply), so that it does nothing once its owner's life has
/// ended.
template <class T, class F>
auto Guard(T* owner, F action) {
    return [ life = LifeOf(owner), action = std::move(action) ](auto&&... args) mutable -> void
               requires std::is_invocable_v<F&, decltype(args)...>
    {
        if (life.Lasts()) action(std::forward<decltype(args)>(args)...);
    };
}

/// Runs an action at the end of its block, also when an exception leaves the block.
template <class F>
class Scope {
public:
    explicit Scope(F close) : _close(std::move(close)), _errors(std::uncaught_exceptions()) {}
    Scope(const Scope&) = delete;
    Scope& operator=(const Scope&) = delete;
    ~Scope() noexcept(false) {
        if (std::uncaught_exceptions() == _errors) {
            _close();
            return;
        }
        try {
            _close();
        } catch (...) {  // keep the exception that is already unwinding: it tells more
        }
    }

private:
    F _close;
    int _errors;
};

}  // namespace base
