#pragma once
#include "base/fields.h"
#include "engine/scene/Object.h"

namespace engine {

/// The base of authored settings, which are read by their FIELDS. A field that the file leaves out keeps its default.
/// Code makes one with Make<T>().
class SettingsAsset : public Asset {
public:
    /// Called after all fields have been read.
    virtual void OnLoaded() {}
};

}  // namespace engine
