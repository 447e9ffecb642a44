#pragma once
#include "engine/content/SettingsAsset.h"

namespace Diza {

/// The plain core of SettingsRef.
class AnySettingsRef {
public:
    FIELDS(_path)

protected:
    /// Null when no path is authored or the resource is missing.
    engine::SettingsAsset* Find() const;
    [[noreturn]] void ThrowMissing(const std::type_info& wanted) const;

    std::string _path;  // of the resource
    mutable Ref<engine::SettingsAsset> _settings;
};

/// A field that names other settings and loads them at first use. So its holder needs only the name of their class, and
/// the templates that they refer to are not read at start-up. Using one whose resource is missing is an error.
template <class T>
class SettingsRef : public AnySettingsRef {
public:
    /// Settings that were made at run time; their maker keeps them.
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
