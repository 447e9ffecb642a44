#pragma once
#include "frame/composition/InstallerSubset.h"
#include "frame/composition/MetaInstallerSubset.h"

namespace Diza {

/// The services of the root container that the others need from the start.
class StartInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void PreBind() override;
};

/// The screens, the camera and the battles of the meta game.
class MetaStartInstallerSubset final : public MetaInstallerSubset {
    using MetaInstallerSubset::MetaInstallerSubset;

    void PreBind() override;
};

/// The controllers of the meta game, and the changing of modules.
class GameFlowManagerInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void DeclareSignals() override;
    void BindCommands() override;
    void BindModels() override;
};

class GameModelInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void BindServices() override;
};

/// The signals that the features of the meta game share.
class MetaGameSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void DeclareSignals() override;
    void BindCommands() override;
};

class GameStateConfig final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void DeclareSignals() override;
    void BindCommands() override;
};

class CostCurvesInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void BindServices() override;
};

class ExpeditionInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void BindServices() override;
};

class Regiment3DCreationInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void BindServices() override;
};

class LoadingScreenInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void BindServices() override;
};

class AppRatingInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void BindServices() override;
};

}  // namespace Diza
