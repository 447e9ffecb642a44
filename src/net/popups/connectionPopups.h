#pragma once
#include "base/Ref.h"
#include "ui/popups/IPopup.h"
#include <functional>

// The connection popups of the newer way. Each loads its widget when it is first shown, so what it is told may take
// effect later.

namespace Diza {

class BadConnectionPopupWidget;
class RetryConnectionPopupWidget;

/// Keeps its widget from one slow call to the next.
class BadConnectionPopup final : public Object, public IPopup {
public:
    void Show();
    void Hide();

    void Close() override { Hide(); }
    bool IsShown() const override { return _isShown; }
    bool CanCloseWithBackButton() const override { return false; }

private:
    void ShowWidget();

    Ref<BadConnectionPopupWidget> _widget;
    bool _isShown = false;
};

/// Shown once: its widget ends when it is hidden.
class RetryConnectionPopup final : public Object, public IPopup {
public:
    using Action = std::function<void()>;

    void Show(const std::string& title, const std::string& description, const std::string& closeButtonText,
              Action closeButtonAction, const std::string& confirmButtonText, Action confirmButtonAction);
    void Show(const std::string& title, const std::string& description, const std::string& leftButtonText,
              const std::string& rightButtonText, Action leftButtonAction, Action rightButtonAction,
              Action closeAction);
    void SetUUIDs(const std::string& trackingUID, const std::string& exceptionUUID);
    void Hide();

    void Close() override { Hide(); }
    bool IsShown() const override { return _isShown; }
    bool CanCloseWithBackButton() const override { return false; }

private:
    void Initialize(Action then);

    Ref<RetryConnectionPopupWidget> _widget;
    bool _isShown = false;
};

}  // namespace Diza
