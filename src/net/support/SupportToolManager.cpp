#include "net/support/SupportToolManager.h"

#include "base/Guard.h"
#include "foundation/logging/DebugLog.h"
#include "frame/composition/MetaData.h"
#include "net/INetworkService.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/SupportMessage.h"
#include "net/support/webPages.h"
#include "net/transport/Server.h"

namespace Diza {

Ref<SupportToolManager> SupportToolManager::Instance() {
    if (!_instance) _instance = engine::FindComponent<SupportToolManager>();
    return _instance;
}

void SupportToolManager::OpenSupportPage() {
    RequestSupportApiLinks([](const SupportLinkResponse& links) { OpenWebPage(links.link); });
}

void SupportToolManager::OpenPrivacyPage() {
    RequestSupportApiLinks([](const SupportLinkResponse& links) { OpenWebPage(links.privacy_management); });
}

void SupportToolManager::OpenFallbackPage() { OpenWebPage(_metaData->FallbackSupportToolEndpoint); }

void SupportToolManager::RequestSupportApiLinks(std::function<void(const SupportLinkResponse&)> success) {
    if (!Server::HasInstance() || !Server::Instance().SessionCred) return OpenFallbackPage();

    const auto message =
        Make<Network::SupportMessage>(IdentityPreferences::UserId(), Network::SupportMessage::ACTION_SESSION);
    const auto onReply = Guard(this, [this, success = std::move(success)](const Ptr<SupportLinkResponse>& links) {
        if (!links) return OpenFallbackPage();
        DebugLog::Info("SupportToolManager received the support link");
        success(*links);
    });
    const auto onError = Guard(this, [this](const Ptr<GameError>& error) {
        DebugLog::Info("SupportToolManager Exception{0}", error->Message());
        OpenFallbackPage();
    });

    _network->TryByStack<SupportLinkResponse>(message, onReply, onError);
}

}  // namespace Diza
