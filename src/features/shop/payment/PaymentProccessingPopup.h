#pragma once
#include "ui/popups/IPopup.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

/// Blocks the screen while a purchase is being processed. Its owner shows and hides it repeatedly.
class PaymentProccessingPopup final : public DizaUIWidget, public IPopup {
public:
    void Enable() override;
    void Hide() override;

    void Close() override { Hide(); }
    bool IsShown() const override { return _isShown; }
    bool CanCloseWithBackButton() const override { return false; }
    bool EndsWithScreen() const override { return false; }

    FIELDS_OF(DizaUIWidget)

private:
    static void Track(const std::string& action, const std::string& element);

    bool _isShown = false;
};

}  // namespace Diza
