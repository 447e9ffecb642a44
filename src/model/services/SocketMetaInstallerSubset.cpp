#include "model/services/SocketMetaInstallerSubset.h"
#include "model/services/SocketConnectionService.h"
#include "net/push/SocketMessageDispatcher.h"

namespace Diza {

void SocketMetaInstallerSubset::BindServices() {
    Container().Bind<ISocketConnectionService>().To<SocketConnectionService>().Single();
    Container().Bind<SocketMessageDispatcher>().AtOnce();
}

}  // namespace Diza
