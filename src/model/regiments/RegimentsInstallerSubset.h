#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

/// The regiments model and its factory.
class RegimentsInstallerSubset final : public InstallerSubset {
public:
    using InstallerSubset::InstallerSubset;

private:
    void DeclareSignals() override;
    void BindModels() override;
    void BindServices() override;
};

}  // namespace Diza
