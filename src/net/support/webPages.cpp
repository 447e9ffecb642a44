#include "net/support/webPages.h"

#include "engine/container/SignalBus.h"
#include "engine/services/UrlOpener.h"
#include "frame/composition/MainGameInstaller.h"
#include "net/networkSignals.h"

namespace Diza {

void OpenWebPage(const std::string& address) {
    if (!MainGameInstaller::Resolve<engine::UrlOpener>().Open(address))
        MainGameInstaller::Resolve<engine::SignalBus>().Fire(WebPageFailedSignal{address});
}

}  // namespace Diza
