#pragma once
#include "ui/popups/generic/confirmationPopups.h"

namespace Diza {

/// Warns before shards are converted to dust although they could still promote their regiment.
class ShardTradeConfirmationPopup final : public YesOrNoPopup {
public:
    Event<> OnConfirmation;

    void SetDescription(std::string description) { SetCustomDescription(std::move(description)); }

private:
    void OnLeftButtonClicked() override {
        OnConfirmation.Raise();
        Close();
    }
    std::string Title() const override { return "shard_trade_title"; }
    std::string GetLeftButtonLabel() const override { return "convert_button"; }
    std::string WindowName() const override { return "ShardTradeConfirmationPopup"; }
};

}  // namespace Diza
