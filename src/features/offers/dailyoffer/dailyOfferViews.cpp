#include "features/offers/dailyoffer/dailyOfferViews.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/drawing/Texture.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITexture.h"
#include "features/offers/dailyoffer/DailyOfferRegimentBackgroundSettings.h"
#include "foundation/time/DizaTime.h"
#include "frame/naming/Assets.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/Regiment.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/shop/IDailyOfferService.h"
#include "ui/presenters/time/IWaitingTimePresenter.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"
#include "ui/widgets/time/TimerWidget.h"

namespace Diza {

void DailyOfferScreenView::Init() {
    Button->Init({});
    Button->SetCostPresenter(_offer->Cost(), false);
    ShardAmountText->SetText(Localized("dailyoffer_offerpopup_shardamount", _offer->ShardAmount()));
    ShardIcon->SetSpriteName(NamingConventions::Assets::RewardIconPrefix(_offer->ShardId()));

    const Ptr<Regiment> regiment = _regiments->GetRegiment(_offer->RegimentId());
    RewardText->SetText(
        Localized("dailyoffer_offerpopup_offer_description", _offer->ShardAmount(), Localized(regiment->I18nTitle())));
    const Ptr<IWaitingTimePresenter> timer = _offer->Timer();
    EndTimer->StartTimer([end = timer->EndTime()] { return end - DizaTime::UtcNowUnix(); }, true);
    UpdateIllustration(_offer->RegimentId());
}

void DailyOfferScreenView::UpdateIllustration(const std::string& regimentId) {
    const DailyOfferRegimentBackgroundSettings& settings = *_settings->DailyOfferRegimentBackgroundSettings;
    const auto& look = settings.GetBackgroundData(regimentId);
    engine::Transform& place = RegimentBackground->Transform();
    place.SetLocalPosition({look.Position.x, look.Position.y, 0});
    place.SetLocalScale({look.FlipHorizontal ? -look.Scale.x : look.Scale.x, look.Scale.y, look.Scale.z});
    UiUtils::ResourcesManager().LoadAsync<engine::Texture>(
        look.Background,
        Guard(this, [this](Ref<engine::Texture> picture) { RegimentBackground->SetTexture(picture); }));
}

void DailyOfferResultView::Init(const std::string& shardId, int shardAmount) {
    ExplanationText->SetText(Localized("dailyoffer_rewardconfirmation_explanation", shardAmount));
    ShardAmountText->SetText(Localized("dailyoffer_offerpopup_shardamount", shardAmount));
    ShardIcon->SetSpriteName(NamingConventions::Assets::RewardIconPrefix(shardId));
}

}  // namespace Diza
