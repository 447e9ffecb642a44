#pragma once

#include "foundation/Pair.h"
#include "frame/Callback.h"
#include "ui/kit/Held.h"
#include "ui/screens/BaseUI.h"
#include "ui/screens/IUIStateHandler.h"

namespace Diza {

class ITooltipManager;
class IUIExecutor;
class UIStateHandlerFactory;

/// A message with one button.
class NotificationPopup final : public engine::Component {
public:
    Callback OnCloseButtonClicked;

    void Show(std::string localizedTitle, std::string localizedDescription, std::string localizedButtonText);
    void CloseButtonClicked() { CallIfSet(OnCloseButtonClicked); }

    Ref<engine::UILabel> Title, Description, ButtonText;

    FIELDS(Title, Description, ButtonText)
    ACTIONS(CloseButtonClicked)
};

/// The state that shows a message over the world map.
class NotificationScreen final : public BaseUI, public IUIStateHandler<std::string> {
public:
    static Held<IUIStateBaseHandler> CreateHandler(UIStateHandlerFactory& factory);
    NotificationScreen(Ptr<ITooltipManager> tooltipManager, IUIExecutor& executor)
        : _tooltipManager(std::move(tooltipManager)), _executor(executor) {}

    void OnEntryWithArguments(std::string message) override;
    void OnExit(bool isReentry) override;

private:
    Ptr<ITooltipManager> _tooltipManager;
    IUIExecutor& _executor;
    Ref<NotificationPopup> _notificationView;
};

}  // namespace Diza
