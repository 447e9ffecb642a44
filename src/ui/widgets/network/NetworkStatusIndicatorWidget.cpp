#include "ui/widgets/network/NetworkStatusIndicatorWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "frame/tracking/TrackingService.h"
#include "net/tools/NetworkStatusMonitor.h"

namespace Diza {

void NetworkStatusIndicatorWidget::Init(Ptr<INetworkStatusPresenter> status) {
    Unhook();
    _networkStatus = std::move(status);
    _networkStatus->RegisterObserver(*this);
    OnNetworkStatusChanged(_networkStatus->Status());
}

void NetworkStatusIndicatorWidget::Unhook() {
    if (_networkStatus) _networkStatus->UnregisterObserver(*this);
}

void NetworkStatusIndicatorWidget::Dispose() {
    Unhook();
    UIWidget::Dispose();
}

void NetworkStatusIndicatorWidget::OnNetworkStatusChanged(NetworkStatus newStatus) {
    if (newStatus != NetworkStatus::Offline) {
        HideConnectingPopup();
        HideRetryPopup();
    } else if (!_connectingWidget) {
        ShowConnectingPopup();
        TrackingService::Track("event", {{"stype1", "net_offline"}, {"stype2", "con_popup"}});
    }
}

void NetworkStatusIndicatorWidget::ShowConnectingPopup() {
    if (_connectingWidget) return;
    IResourcesManager& resources = UiUtils::ResourcesManager();
    if (!_uiRoot)
        _uiRoot = resources.InstantiateObject(
            resources.Load<engine::SceneObject>(UiUtils::Templates().UIROOT2D_NETWORK_POPUP));
    _connectingWidget = resources.GetInstance<BadConnectionPopupWidget>(_uiRoot);
    _connectingWidget->Object().SetLayer(_uiRoot->Layer(), true);
}

void NetworkStatusIndicatorWidget::HideConnectingPopup() {
    if (const auto popup = std::exchange(_connectingWidget, nullptr)) popup->Hide();
}

void NetworkStatusIndicatorWidget::HideRetryPopup() {
    if (const auto popup = std::exchange(retryWidget, nullptr)) popup->Hide();
}

}  // namespace Diza
