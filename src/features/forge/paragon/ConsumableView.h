#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "frame/Callback.h"
#include "meta/forge/IUltraProgressionMediator.h"
#include "ui/kit/BaseView.h"

namespace Diza {

class ITutorialService;

/// The button that improves a regiment, by potions up to its last rank and by dust after that.
class ConsumableView final : public BaseViewOf<ConsumableViewData> {
public:
    Callback OnPotionSelected, OnDustSelected;

    void OnPotionClicked() { CallIfSet(OnPotionSelected); }
    void OnDustClicked() { CallIfSet(OnDustSelected); }

    FIELDS_OF(BaseView, _potionButton, _dustButton, _paragonLabel)
    ACTIONS(OnPotionClicked, OnDustClicked)

private:
    void OnDataContextUpdate(const ConsumableViewData& data) override;

    engine::Service<ITutorialService> _tutorials{this};
    Ref<engine::UIButton> _potionButton, _dustButton;
    Ref<engine::UILabel> _paragonLabel;
};

}  // namespace Diza
