#pragma once
#include "ui/network/BadConnectionPopupWidget.h"
#include "ui/network/RetryConnectionPopupWidget.h"
#include "ui/presenters/navigation/INetworkStatusPresenter.h"
#include "ui/widgets/UIWidget.h"

namespace Diza {

/// Shows the bad-connection popup while the game is offline.
class NetworkStatusIndicatorWidget final : public UIWidget<NetworkStatusIndicatorWidget>,
                                           public INetworkStatusObserver {
public:
    Ref<RetryConnectionPopupWidget> retryWidget;

    void Init(Ptr<INetworkStatusPresenter> status);
    void Unhook();
    void Dispose() override;

    void OnNetworkStatusChanged(NetworkStatus newStatus) override;
    void ShowConnectingPopup();
    void HideConnectingPopup();
    void HideRetryPopup();

    FIELDS_OF(DizaUIWidget, retryWidget)

private:
    Ptr<INetworkStatusPresenter> _networkStatus;
    Ref<BadConnectionPopupWidget> _connectingWidget;
    Ref<engine::SceneObject> _uiRoot;  // the parent of the connecting widget
};

}  // namespace Diza
