#include "flow/modules/ForceUpdateGameLoader.h"

#include "engine/services/UrlOpener.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaData.h"

namespace Diza {

engine::Routine ForceUpdateGameLoader::WaitForLoadingScreen() {
    for (int frame = 0; frame < 3; ++frame) co_yield engine::EndOfFrame{};
    RaiseFinishedLoading();
}

void ForceUpdateScreenView::OnGoToStoreButtonClicked() {
    MainGameInstaller::Resolve<engine::UrlOpener>().Open(MainGameInstaller::Resolve<MetaData>().StoreURL());
}

}  // namespace Diza
