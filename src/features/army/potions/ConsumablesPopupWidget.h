#pragma once
#include "engine/scene/Routine.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UILabel.h"
#include "features/army/helpers/RegimentHelper.h"
#include "features/army/stats/RegimentStatsHeaderWidget.h"
#include "features/army/widgets/ConsumableWidget.h"
#include "features/shop/pages/PopupView.h"
#include "ui/Callback.h"
#include "ui/Held.h"
#include "ui/popups/IPopup.h"
#include "ui/popups/popupRequests.h"
#include "ui/presenters/items/IConsumablePresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

/// Feeds potions to a regiment: one at a time, or those that its next rank needs. It can be closed at any time.
class ConsumablesPopupWidget final : public PopupView {
public:
    static Held<IPopup> Open(const ConsumablePopupRequest& request);

    void HandleOnApplyConsumableButtonClicked();
    void HandleOnApplyAllNeededConsumableButtonClicked();

    FIELDS_OF(PopupView, _Grid, _header, ConsumableNameLabel, ConsumableDescriptionLabel, NoConsumables, ConsumeButton,
              ConsumeAllNeedToRankButton)
    ACTIONS(Close, HandleOnApplyConsumableButtonClicked, HandleOnApplyAllNeededConsumableButtonClicked)

private:
    void Refresh();
    /// Asks first when some of this experience would be lost.
    void Consume(int xp, Callback send);
    Callback WhenApplied();

    Ref<engine::UIGrid> _Grid;
    Ref<RegimentStatsHeaderWidget> _header;
    Ref<engine::UILabel> ConsumableNameLabel, ConsumableDescriptionLabel, NoConsumables;
    Ref<engine::UIButton> ConsumeButton, ConsumeAllNeedToRankButton;

    Ptr<IRegimentPresenter> _regiment;
    ConsumablePresenters _potions;
    std::vector<Ref<ConsumableWidget>> _consumableWidgets;
    size_t _selected = 0;
    RegimentHelper::Bag<IConsumablePresenter> _neededConsumablesToRankUp;
    bool _isWaiting = false;
    std::shared_ptr<bool> _didRegimentChangeXp = std::make_shared<bool>(false);  // read after the popup's end
};

}  // namespace Diza
