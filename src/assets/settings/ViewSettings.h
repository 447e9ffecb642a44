#pragma once
#include "assets/references/AssetReference.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

/// The base of the settings of a feature that has a mediator.
class ViewSettings : public SettingsBase {
public:
    /// What must be loaded before the view is made.
    virtual std::vector<AssetReference> Assets() const = 0;
    virtual AssetReference View() const = 0;
};

}  // namespace Diza
