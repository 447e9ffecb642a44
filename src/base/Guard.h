#pragma once
#include "base/Object.h"
#include <exception>
#include <type_traits>

namespace base {

/// Ties what runs later (a timer, a load, a reply) to its owner: once the owner's life has ended, it does nothing.
template <class T, class F>
auto Guard(T* owner, F action) {
    return [ life = LifeOf(owner), action = std::move(action) ](auto&&... args) mutable -> void
               requires std::is_invocable_v<F&, decltype(args)...>
    {
        if (life.Lasts()) action(std::forward<decltype(args)>(args)...);
    };
}

/// Closes at the end of a block what the block has opened, also when an error passes through.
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
        } catch (...) {  // the first error is on its way and tells more
        }
    }

private:
    F _close;
    int _errors;
};

}  // namespace base
