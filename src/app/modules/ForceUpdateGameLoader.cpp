#include "app/modules/ForceUpdateGameLoader.h"

#include "app/composition/MainGameInstaller.h"
#include "app/composition/MetaData.h"
#include "engine/services/UrlOpener.h"

namespace Diza {

engine::Routine ForceUpdateGameLoader::WaitForLoadingScreen() {
    for (int frame = 0; frame < 3; ++frame) co_yield engine::EndOfFrame{};
    RaiseFinishedLoading();
}

void ForceUpdateScreenView::OnGoToStoreButtonClicked() {
    MainGameInstaller::Resolve<engine::UrlOpener>().Open(MainGameInstaller::Resolve<MetaData>().StoreURL());
}

}  // namespace Diza
