#pragma once
#include "engine/content/SettingsAsset.h"

namespace Diza {

/// The untyped base of SettingsRef.
class AnySettingsRef {
public:
    FIELDS(_path)

protected:
    /// Returns null if no path is authored or the resource is missing.
    engine::SettingsAsset* Find() const;
    [[noreturn]] void ThrowMissing(const std::type_info& wanted) const;

    std::string _path;  // path of the resource
    mutable Ref<engine::SettingsAsset> _settings;
};

/// A reference to other settings, which are loaded at first use. Its owner therefore only needs a forward declaration
/// of their class, and the templates in these settings aren't loaded at the start. Using a reference whose resource is
/// missing is an error.
template <class T>
class SettingsRef : public AnySettingsRef {
public:
    /// Refers to settings that were created at run time. Their creator must keep them alive.
    SettingsRef& operator=(Ref<T> settings) {
        _settings = settings;
        return *this;
    }

    T* Get() const { return dynamic_cast<T*>(Find()); }
    explicit operator bool() const { return Find() != nullptr; }
    T& operator*() const {
        T* settings = Get();
        if (!settings) ThrowMissing(typeid(T));
        return *settings;
    }
    T* operator->() const { return &**this; }
};

}  // namespace Diza
