#pragma once
#include "ui/kit/Held.h"
#include "ui/popups/IPopup.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class IPopupFactory;
struct AppExitPopupRequest;

/// Asks the player to confirm before the game is closed.
class AppExitPopup final : public DizaUIWidget, public IPopup {
public:
    static Held<IPopup> Open(const AppExitPopupRequest& request);

    void AppExitConfirmButtonClicked();
    void AppExitCancelButtonClicked() { Close(); }

    void Close() override;
    bool IsShown() const override { return !IsDestroyed() && Object().IsActiveInHierarchy(); }

    std::function<void()> OnAppExitConfirmButtonClicked;

    ACTIONS(AppExitConfirmButtonClicked, AppExitCancelButtonClicked)

private:
    engine::Service<IPopupFactory> _popups{this};
};

}  // namespace Diza
