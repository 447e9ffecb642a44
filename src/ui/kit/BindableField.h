#pragma once
#include "base/Event.h"
#include "base/Guard.h"

namespace engine {
class UILabel;
}  // namespace engine

namespace Diza {

/// A value that tells its subscribers (new value, old value) when it changes. A record as T needs an operator==.
template <class T>
class BindableField {
public:
    BindableField() = default;
    explicit BindableField(T value) : _value(std::move(value)) {}

    Event<const T&, const T&> ValueChanged;

    const T& Value() const { return _value; }
    /// Ignored when called from inside a subscriber's notification.
    void SetValue(T value) {
        if (_isChanging || Equals(value)) return;
        _isChanging = true;
        const Scope done([this] { _isChanging = false; });
        OnValueChanged(std::exchange(_value, std::move(value)));
    }
    bool Equals(const T& otherValue) const { return _value == otherValue; }

    /// With `init`, all subscribers are told the current value at once.
    template <class Owner, class Method>
    void Bind(Owner* owner, Method method, bool init) {
        ValueChanged.Add(owner, method);
        if (init) OnValueChanged(_value);
    }
    /// A callable stays bound until UnBindAll: tie it to its view with Guard.
    void Bind(std::function<void(const T& value, const T& oldValue)> action, bool init) {
        _callables.push_back(ValueChanged.Listen(std::move(action)));
        if (init) OnValueChanged(_value);
    }
    template <class Owner, class Method>
    void UnBind(Owner* owner, Method method) {
        ValueChanged.Remove(owner, method);
    }
    void UnBindAll() {
        ValueChanged.Clear();
        _callables.clear();
    }

private:
    void OnValueChanged(T oldValue) { ValueChanged.Raise(_value, oldValue); }

    T _value{};
    bool _isChanging = false;
    std::vector<Subscription> _callables;
};

/// Lets a label show a field, for as long as the label lives.
struct BindableExtension {
    static void BindToLabel(BindableField<int>& field, engine::UILabel& label, bool init);
    static void BindToLabel(BindableField<std::string>& field, engine::UILabel& label, bool init);
};

}  // namespace Diza
