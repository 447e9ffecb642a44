#include "flow/modules/ForceUpdateGameLoader.h"

#include "frame/composition/MetaData.h"
#include "net/support/webPages.h"

namespace Diza {

engine::Routine ForceUpdateGameLoader::WaitForLoadingScreen() {
    for (int frame = 0; frame < 3; ++frame) co_yield engine::EndOfFrame{};
    RaiseFinishedLoading();
}

void ForceUpdateScreenView::OnGoToStoreButtonClicked() { OpenWebPage(_metaData->StoreURL()); }

}  // namespace Diza
