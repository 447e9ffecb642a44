#pragma once
#include "engine/ui/UIButton.h"
#include "ui/presenters/navigation/INetworkStatusPresenter.h"

namespace Diza {

/// A button that can be tapped only while its owner enables it and the game is online.
class NetworkOperationUIButton : public engine::UIButton, public INetworkStatusObserver {
public:
    /// Returns true while the button observes no network status.
    bool isNetworkAvailable() const;
    bool Enabled() const { return _isUserEnabled && isNetworkAvailable(); }
    /// The owner's setting. It is separate from the component's own flag, which Component::SetEnabled sets.
    void SetEnabled(bool enabled);

    void ListenOnNetworkStatus(Ptr<INetworkStatusPresenter> networkStatus);
    void UnlistenNetworkStatus();
    void OnNetworkStatusChanged(NetworkStatus) override { OnEnableChanged(Enabled()); }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

protected:
    virtual void OnEnableChanged(bool enabled) { SetClickable(enabled); }

private:
    engine::Routine RefreshNetworkStatus();

    Ptr<INetworkStatusPresenter> _networkStatus;
    bool _isUserEnabled = true;
    engine::RoutineHandle _refreshNetworkStatus;
};

}  // namespace Diza
