#pragma once
#include "frame/composition/InstallerSubset.h"

namespace Diza {

/// The regiments model, its factory, and what missions need.
class RegimentsInstallerSubset final : public InstallerSubset {
public:
    using InstallerSubset::InstallerSubset;

private:
    void DeclareSignals() override;
    void BindModels() override;
    void BindServices() override;
};

}  // namespace Diza
