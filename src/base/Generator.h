#pragma once
#include <coroutine>
#include <exception>
#include <iterator>
#include <memory>
#include <utility>

namespace base {

/// A lazy sequence, returned by a coroutine that yields its elements. It can be walked once: call the coroutine again
/// for another pass. The coroutine must take its parameters by value.
template <class T>
class [[nodiscard]] Generator {
public:
    struct promise_type {
        const T* value = nullptr;
        std::exception_ptr error;

        Generator get_return_object() { return Generator(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        std::suspend_always yield_value(const T& element) noexcept {
            value = std::addressof(element);
            return {};
        }
        void return_void() {}
        void unhandled_exception() { error = std::current_exception(); }
    };

    Generator() = default;
    Generator(Generator&& other) noexcept : _body(std::exchange(other._body, {})) {}
    Generator& operator=(Generator&& other) noexcept {
        std::swap(_body, other._body);
        return *this;
    }
    ~Generator() {
        if (_body) _body.destroy();
    }

    /// The next element, valid until the next call; null at the end, and from then on.
    const T* Next() {
        if (!_body || _body.done()) return nullptr;
        _body.resume();
        if (auto error = std::exchange(_body.promise().error, nullptr)) std::rethrow_exception(error);
        return _body.done() ? nullptr : _body.promise().value;
    }

    class Walk {
    public:
        Walk(Generator* from, const T* at) : _from(from), _at(at) {}
        const T& operator*() const { return *_at; }
        Walk& operator++() {
            _at = _from->Next();
            return *this;
        }
        bool operator!=(std::default_sentinel_t) const { return _at != nullptr; }

    private:
        Generator* _from;
        const T* _at;
    };
    Walk begin() { return {this, Next()}; }
    std::default_sentinel_t end() const { return {}; }

private:
    explicit Generator(std::coroutine_handle<promise_type> body) : _body(body) {}

    std::coroutine_handle<promise_type> _body;
};

}  // namespace base
