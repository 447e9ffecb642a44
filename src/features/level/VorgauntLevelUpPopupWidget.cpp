#include "features/level/VorgauntLevelUpPopupWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/container/SignalBus.h"
#include "engine/ui/UIAtlas.h"
#include "frame/naming/Paths.h"
#include "model/player/VorgauntLevelModel.h"
#include "ui/cards/RegimentIllustration.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/pages/PageScreen.h"
#include "ui/popups/popupRequests.h"
#include "ui/presenters/regiments/RegimentHelper.h"
#include "ui/utils/optionalParts.h"
#include "visuals/LoadOrNone.h"

namespace Diza {

Held<IPopup> VorgauntLevelUpPopupWidget::Open(const VorgauntLevelUpPopupRequest& request) {
    const auto popup = CreateView<VorgauntLevelUpPopupWidget>();
    popup->Show(request.rewardAmount);
    return popup;
}

void VorgauntLevelUpPopupWidget::Show(int rewardAmount) {
    _onClosed = [this] {
        VorgauntLevelModel::ForgetSeenLevel();
        _signals->Fire(VorgauntLevelUpPopupClosedSignal{});
    };
    SetTextOf(SetRewardAmountLabel, "+" + std::to_string(rewardAmount));
    LoadBackground();

    const int level = RegimentHelper::GetVorgauntLevel();
    SetTextOf(SetVorgauntLevelLabel, std::to_string(level));
    SetTextOf(VorgauntLevelLabel, std::to_string(level));
    SetTextOf(SetVorgauntLevelDescriptionLabel, Localized("vgup_new_max_rank", level));

    CloseButton->SetClickable(false);
    CallAfter(DelayAnimation, [this] { Anim->SetBool("StartAnimation", true); });
    CallAfter(CloseDelay, [this] { CloseButton->SetClickable(true); });
}

void VorgauntLevelUpPopupWidget::LoadBackground() {
    SetActiveOf(VorgauntLevelBackground, true);
    LoadOrNone<engine::UIAtlas>(UiUtils::ResourcesManager(), UiUtils::Templates().VORGAUNT_LEVEL_GENERIC_ATLAS,
                                [sprite = VorgauntLevelBackground](Ref<engine::UIAtlas> atlas) {
                                    if (!sprite) return;
                                    if (!atlas) return RegimentIllustration::ShowPlaceholder(*sprite);
                                    sprite->SetAtlas(atlas);
                                    sprite->SetSpriteName(NamingConventions::Paths::VorgauntLevelSprite());
                                });
}

}  // namespace Diza
