#pragma once
#include "ui/popups/queue/QueueablePopupOperation.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

/// Asks the player on the world map to rate the game.
class AppRatingPopupOperation final : public QueueablePopupOperation {
public:
    explicit AppRatingPopupOperation(Ptr<ParsedAppRatingDecision> decision = {}) : _decision(std::move(decision)) {}
    QueueablePopupOperationOrder Priority() const override { return QueueablePopupOperationOrder::AppRating; }

private:
    void Execute(IUIExecutor& executor, IPopupFactory& popupFactory, Callback onFinishedCallback) override {
        executor.AppRatingPendingActionExecuted(_decision, popupFactory, std::move(onFinishedCallback));
    }

    Ptr<ParsedAppRatingDecision> _decision;
};

}  // namespace Diza
