#pragma once
#include "frame/composition/InstallerSubset.h"
#include "services/audio/AudioService.h"

namespace Diza {

class AudioSubSetInstaller final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void BindServices() override { Container().Bind<IAudioService>().To<AudioService>().Single(); }
};

}  // namespace Diza
