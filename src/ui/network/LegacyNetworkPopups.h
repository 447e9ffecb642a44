#pragma once
#include "base/Ref.h"

namespace engine {
class SceneObject;
}

namespace Diza {

class IDeviceInformationService;
class LegacyBadConnectionPopupWidget;
class MetaData;
class RetryConnectionPopupWidget;
struct NetworkPopupConfiguration;

/// The connection popups of the older network stack, on a UI root of their own. Each showing makes a new widget.
class LegacyNetworkPopups final : public Object {
public:
    LegacyNetworkPopups(MetaData& metaData, IDeviceInformationService& device) : _metaData(metaData), _device(device) {}

    void ShowBadConnection(const std::string& title);
    void HideBadConnection();
    void ShowRetry(const NetworkPopupConfiguration& configuration);

private:
    engine::SceneObject& Root();

    MetaData& _metaData;
    IDeviceInformationService& _device;
    Ref<engine::SceneObject> _root;
    Ref<LegacyBadConnectionPopupWidget> _badConnection;
    Ref<RetryConnectionPopupWidget> _retry;
};

}  // namespace Diza
