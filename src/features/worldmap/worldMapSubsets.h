#pragma once
#include "frame/composition/InstallerSubset.h"
#include "net/push/BaseSocketServiceInstaller.h"

namespace Diza {

/// Binds the map's model, which lasts as long as the game.
class WorldMapMainInstallerSubset final : public InstallerSubset {
public:
    using InstallerSubset::InstallerSubset;

private:
    void DeclareSignals() override;
    void BindModels() override;
};

/// Declares the map's signals for other features.
class WorldMapInstaller final : public InstallerSubset {
public:
    using InstallerSubset::InstallerSubset;

private:
    void DeclareSignals() override;
};

/// The signals of exploring.
class ProvinceExplorationSubset final : public InstallerSubset {
public:
    using InstallerSubset::InstallerSubset;

private:
    void DeclareSignals() override;
};

/// The map's view, its provinces and its missions' presenters.
class WorldMapMetaInstallerSubset final : public MetaInstallerSubset {
public:
    using MetaInstallerSubset::MetaInstallerSubset;

private:
    void BindServices() override;
    void BindCommands() override;
};

/// The armies of other players.
class InvasionsInstallerSubset final : public MetaInstallerSubset {
public:
    using MetaInstallerSubset::MetaInstallerSubset;

private:
    void DeclareSignals() override;
    void BindServices() override;
};

/// The bandits that the server pushes.
class BanditMetaInstallerSubset final : public BaseSocketServiceInstaller {
public:
    using BaseSocketServiceInstaller::BaseSocketServiceInstaller;

private:
    void DeclareSignals() override;
    void BindServices() override;
};

}  // namespace Diza
