#pragma once
#include "engine/ui/UIGrid.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "features/shop/pages/PopupView.h"
#include "ui/Callback.h"
#include "ui/Held.h"
#include "ui/popups/IPopup.h"
#include "ui/popups/popupRequests.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"

namespace Diza {

/// Describes the card of one slot, and offers to train the regiment with it or says why that can't be.
class TrainingCardPopupWidget final : public PopupView {
public:
    static Held<IPopup> Open(const TrainingCardPopupRequest& request);

    FIELDS_OF(PopupView, _title, _quality, _quantity, _description, _exception, _upgradeButton, _trainingCard,
              _regimentStats, _trainee)

private:
    void Show(const TrainingCardPopupRequest& request);
    void OnUpgradeClicked();

    Ref<engine::UILabel> _title, _quality, _quantity, _description, _exception;
    Ref<ButtonWithCostWidget> _upgradeButton;
    Ref<engine::UISprite> _trainingCard;
    Ref<engine::UIGrid> _regimentStats;
    Ref<engine::SceneObject> _trainee;
    Callback _onUpgrade;
};

}  // namespace Diza
