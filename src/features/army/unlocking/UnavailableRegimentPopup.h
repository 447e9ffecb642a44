#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "features/army/abilities/RegimentAbilitiesScreenView.h"
#include "features/army/promotion/PromoteButtonWidget.h"
#include "features/shop/pages/PopupView.h"
#include "ui/Held.h"
#include "ui/popups/IPopup.h"
#include "ui/popups/popupRequests.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

/// Presents a regiment that the player doesn't own, and unlocks it for shards. It can be closed at any time.
class UnavailableRegimentPopup final : public PopupView {
public:
    static Held<IPopup> Open(const UnavailableRegimentPopupRequest& request);

    FIELDS_OF(PopupView, PopupTitle, DescriptionLabel, ComingSoonLabel, RegimentIllustration, RegimentProgress,
              Abilities, _abilityText)

private:
    void ShowRegiment();
    void Unlock();

    Ref<engine::UILabel> PopupTitle, DescriptionLabel, ComingSoonLabel, _abilityText;
    Ref<engine::UISprite> RegimentIllustration;
    Ref<PromoteButtonWidget> RegimentProgress;
    Ref<RegimentAbilitiesScreenView> Abilities;
    Ptr<IRegimentPresenter> _regiment;
};

}  // namespace Diza
