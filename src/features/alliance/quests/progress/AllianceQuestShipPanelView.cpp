#include "features/alliance/quests/progress/AllianceQuestShipPanelView.h"
#include "assets/settings/AllianceQuestSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "frame/IAudioService.h"

namespace Diza {

void AllianceQuestShipPanelView::UpdateShipAlpha(int currentTier) {
    const float alpha = currentTier != 0 ? 1 : 0.001f;
    _shipShadow->SetAlpha(alpha);
    _shipPanel->SetAlpha(alpha);
}

void AllianceQuestShipPanelView::AnimationEventShipTouchesWater() {
    _audio->Play2DSound(_settings->AllianceQuestSettings->RewardShipLandingSfx());
}

}  // namespace Diza
