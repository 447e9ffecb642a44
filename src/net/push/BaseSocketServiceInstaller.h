#pragma once
#include "frame/composition/MetaInstallerSubset.h"
#include "net/push/ISocketHandlerService.h"

namespace Diza {

/// The base of the installer subsets of features that handle pushed events.
class BaseSocketServiceInstaller : public MetaInstallerSubset {
public:
    using MetaInstallerSubset::MetaInstallerSubset;

protected:
    template <class T>
    void BindHandler() {
        Container().Bind<ISocketHandlerService, T>().template To<T>().Single();
    }
};

}  // namespace Diza
