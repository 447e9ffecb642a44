#pragma once
#include "base/Ref.h"
#include "ui/popups/IPopup.h"
#include <functional>

// The connection popups of the newer network stack. Each loads its widget when it is first shown, so calls may take
// effect later.

namespace Diza {

class BadConnectionPopupWidget;
class RetryConnectionPopupWidget;

/// The notice of a slow call. It keeps its widget for the next slow call.
class BadConnectionPopup final : public Object, public IPopup {
public:
    void Show();
    void Hide();

    void Close() override { Hide(); }
    bool IsShown() const override { return _isShown; }
    bool CanCloseWithBackButton() const override { return false; }
    bool EndsWithScreen() const override { return false; }

private:
    void ShowWidget();

    Ref<BadConnectionPopupWidget> _widget;
    bool _isShown = false;
};

/// Can be shown only once, since hiding it destroys its widget.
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
    /// The widget's own buttons close it too.
    bool IsShown() const override { return _isLoading || _widget; }
    bool CanCloseWithBackButton() const override { return false; }
    bool EndsWithScreen() const override { return false; }

private:
    void Initialize(Action then);

    Ref<RetryConnectionPopupWidget> _widget;
    bool _isLoading = false;
};

}  // namespace Diza
