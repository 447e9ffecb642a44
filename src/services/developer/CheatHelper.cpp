#include "services/developer/CheatHelper.h"

#include "engine/storage/KeyValueStore.h"
#include "foundation/settings/EditorPreferenceHelper.h"
#include "frame/IGameFlow.h"
#include "frame/composition/MainGameInstaller.h"
#include "net/accounts/NetworkController.h"
#include "net/support/webPages.h"
#include "net/tools/BackendUtility.h"

namespace Diza {

void CheatHelper::ResetAccountAndReloadMetaGame() {
    ResetAccount();
    ReloadMetaGame();
}

void CheatHelper::ResetAccount() {
    std::vector<std::pair<std::string_view, std::string>> kept;
    for (const std::string_view key :
         {BackendUtility::BackendEndpointKey, BackendUtility::ChatEndpointKey, BackendUtility::AdminEndpointKey})
        kept.emplace_back(key, engine::KeyValueStore::GetText(key));

    engine::KeyValueStore::DeleteAll();
    EditorPreferenceHelper::DeleteActiveUser();
    for (const auto& [key, address] : kept) engine::KeyValueStore::SetText(key, address);
}

void CheatHelper::ReloadMetaGame() {
    MainGameInstaller::Resolve<NetworkController>().UnAuthorize();
    IGameFlow::Instance()->ReloadMetaGame();
}

void CheatHelper::ShowUserInAdminTool() {
    if (const Ref<IGameFlow> flow = IGameFlow::Instance()) flow->ReloadAtNextResume();
    OpenWebPage(EditorPreferenceHelper::GetActiveUserAdmintoolUrl());
}

}  // namespace Diza
