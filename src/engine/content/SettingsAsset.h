#pragma once
#include "base/fields.h"
#include "engine/scene/Object.h"

namespace engine {

/// Authored values of one class, by its FIELDS; what a file leaves out keeps the value of the constructor. Made with
/// Make<T>() at run time.
class SettingsAsset : public Asset {
public:
    /// All fields are set.
    virtual void OnLoaded() {}
};

}  // namespace engine
