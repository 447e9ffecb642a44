#pragma once
#include "engine/scene/Component.h"
#include <functional>
#include <string>

namespace Diza {

class INetworkService;
class MetaData;

/// The game server's reply with the addresses of the player's support pages.
struct SupportLinkResponse {
    std::string link;
    std::string privacy_management;
    std::string sid;

    FIELDS(link, privacy_management, sid)
};

/// Opens the player's own support and privacy pages. If the server can't provide them, opens the general support page.
class SupportToolManager final : public engine::Component {
public:
    static Ref<SupportToolManager> Instance();

    void OpenSupportPage();
    void OpenPrivacyPage();
    void RequestSupportApiLinks(std::function<void(const SupportLinkResponse&)> success);

private:
    void OpenFallbackPage();

    static inline Ref<SupportToolManager> _instance;
    engine::Service<INetworkService> _network{this};
    engine::Service<MetaData> _metaData{this};
};

}  // namespace Diza
