#pragma once

namespace base {

/// A method of any class. Lists of listeners keep and compare it without knowing its type; the call that was made for
/// that type gets it back with As.
class AnyMethod {
public:
    AnyMethod() = default;
    template <class Method>
    explicit AnyMethod(Method method) : _method(reinterpret_cast<Common>(method)) {}

    /// Only the type with which it was made may be called.
    template <class Method>
    Method As() const {
        return reinterpret_cast<Method>(_method);
    }
    bool operator==(const AnyMethod&) const = default;

private:
    using Common = void (AnyMethod::*)();
    Common _method = nullptr;
};

}  // namespace base
