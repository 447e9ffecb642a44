#pragma once
#include "engine/content/SettingsAsset.h"

namespace Diza {

/// Authored settings that hold one value and know how to complete it.
template <class T>
class SettingsBuilder : public engine::SettingsAsset {
public:
    T Data;

    virtual void AutoAddMissingData() = 0;

    FIELDS(Data)
};

}  // namespace Diza
