#pragma once
#include "engine/ui/UIGrid.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "features/army/barracks/BarracksDialog.h"
#include "features/army/promotion/PromotionInformation.h"
#include "model/regiments/RegimentsController.h"
#include "ui/presenters/observers.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/stats/IAbilityPresenter.h"
#include "ui/screens/IUIStateHandler.h"

namespace Diza {

class RegimentPromotionScreenView final : public BarracksDialogView {
public:
    void ShowRewards(const Ptr<IRegimentPresenter>& regiment, const Ptr<IAbilityPresenter>& ability,
                     const StatPresenters& changes);

    FIELDS_OF(BarracksDialogView, RegimentPortraitPivot, _statLines, _ability, _abilityIcon, _abilityName,
              _abilityDescription)

private:
    Ref<engine::SceneObject> RegimentPortraitPivot, _ability;
    Ref<engine::UIGrid> _statLines;
    Ref<engine::UISprite> _abilityIcon;
    Ref<engine::UILabel> _abilityName, _abilityDescription;
};

/// Sends a promotion, and shows what it has brought once the server has confirmed it.
class RegimentPromotionScreen final : public BarracksDialog<RegimentPromotionScreenView>,
                                      public IUIStateHandler<Ptr<PromotionInformation>>,
                                      public IRegimentPromotionObserver {
public:
    explicit RegimentPromotionScreen(RegimentsController& regiments) : _regiments(regiments) {}

    void OnEntryWithArguments(Ptr<PromotionInformation> info) override;
    void OnExit(bool isReentry) override;
    void PromotionFinished(const Ptr<IRegimentPresenter>& regiment) override;

private:
    RegimentsController& _regiments;
    Ptr<PromotionInformation> _info;
    StatPresenters _changes;
};

}  // namespace Diza
