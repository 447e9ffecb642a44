#pragma once
#include "engine/scene/Routine.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UISprite.h"
#include "ui/Callback.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/tooltips/ITooltipManager.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

/// The shards that a regiment has for its next star, or for being unlocked; a button once they are enough.
class PromoteButtonWidget final : public DizaUIWidget {
public:
    Callback OnPromote;

    void LoadRegiment(Ptr<IRegimentPresenter> regiment);
    /// Tutorials find the button by its name.
    void NameButton(std::string name) { Button->Object().SetName(std::move(name)); }
    void OnButtonClicked() { CallIfSet(OnPromote); }
    void OnProgressBarClicked();

    FIELDS_OF(DizaUIWidget, Label, CostLabel, CostCurrency, ProgressBarLabel, Button, ProgressBar, _progress,
              starRatings)
    ACTIONS(OnButtonClicked, OnProgressBarClicked)

private:
    RegimentShardTooltipInfo TooltipInfo() const;

    Ref<engine::UILabel> Label, CostLabel, ProgressBarLabel;
    Ref<engine::UISprite> CostCurrency;
    Ref<engine::UIButton> Button;
    Ref<engine::UIProgressBar> ProgressBar;
    Ref<engine::SceneObject> _progress;
    std::vector<Ref<engine::UISprite>> starRatings;
    Ptr<IRegimentPresenter> _regiment;
};

}  // namespace Diza
