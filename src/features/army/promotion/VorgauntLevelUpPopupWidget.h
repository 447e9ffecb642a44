#pragma once
#include "app/composition/MetaGameInstaller.h"
#include "engine/scene/Routine.h"
#include "engine/ui/UILabel.h"
#include "features/army/helpers/RegimentHelper.h"
#include "features/shop/pages/PageScreen.h"
#include "features/shop/pages/PopupView.h"
#include "features/worldmap/navigation/VorgauntLevelModel.h"
#include "ui/Held.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopup.h"
#include "ui/popups/popupRequests.h"

namespace Diza {

/// Celebrates a rise of the player's level.
class VorgauntLevelUpPopupWidget final : public PopupView {
public:
    static Held<IPopup> Open(const VorgauntLevelUpPopupRequest& request) {
        const auto popup = CreateView<VorgauntLevelUpPopupWidget>();
        const int level = RegimentHelper::GetVorgauntLevel();
        popup->VorgauntLevelLabel->SetText(std::to_string(level));
        popup->SetVorgauntLevelDescriptionLabel->SetText(Localized("vgup_new_max_rank", level));
        popup->SetRewardAmountLabel->SetText(std::to_string(request.rewardAmount));
        popup->_onClosed = [] {
            MetaGameInstaller::Resolve<engine::SignalBus>().Fire(VorgauntLevelUpPopupClosedSignal{});
        };
        return popup;
    }

    FIELDS_OF(PopupView, VorgauntLevelLabel, SetVorgauntLevelDescriptionLabel, SetRewardAmountLabel)

private:
    Ref<engine::UILabel> VorgauntLevelLabel, SetVorgauntLevelDescriptionLabel, SetRewardAmountLabel;
};

}  // namespace Diza
