#include "features/rewards/chests/GatchaRewardScreenView.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/Player.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/logging/faults.h"
#include "frame/Follow.h"
#include "frame/naming/Localization.h"
#include "frame/naming/MetaGameConstants.h"
#include "meta/presenters/ICostPresenter.h"
#include "meta/rewards/Reward.h"
#include "model/GameModel.h"
#include "model/player/MissedRewards.h"
#include "model/state/ParsedUserState.h"
#include "model/state/rewardRecords.h"
#include "ui/cards/cardLooks.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/rewards/RewardPresenter.h"
#include "ui/presenters/shop/IShopItemPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"
#include "ui/rewards/widgets/BattleRewardWidget.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

constexpr float SecondsPerSpark = 0.6f;

/// Returns the rarity of the first item or training card.
int ChestRarityOf(const std::vector<Ptr<Reward>>& rewards, IViewPresenter& presenter) {
    for (const Ptr<Reward>& reward : rewards) {
        if (reward->RewardType() == RewardType::Item) return presenter.GetRewardItem(reward->Id())->RarityLevel() - 1;
        if (reward->RewardType() == RewardType::RegimentUpgrade)
            return NamingConventions::MetaGameConstants::GetRarityIndex(
                presenter.GetRewardUpgrade(reward->Id(), 1)->Quality());
    }
    return 0;
}

/// A voucher is called after its ship. Like a regiment, it has no presenter with a title.
std::string NameOf(const Reward& reward, const RewardPresenter& presenter) {
    const bool isShopItem = reward.RewardType() == RewardType::Voucher || reward.RewardType() == RewardType::Regiment;
    return isShopItem ? Localized(NamingConventions::Localization::ShopItemTitle(reward.Id())) : presenter.Title();
}

}  // namespace

void GatchaRewardScreenView::Init(Ptr<RewardScreen> rewardScreen, bool isReentry) {
    _rewardScreen = std::move(rewardScreen);
    _oneMorePrice = {};
    OneMoreButtonMultiple->Hide();
    if (_animationTrigger) _animationTrigger->ResetSequence();
    BackgroundWidget->SetAlpha(0);
    MultiGatchaRewardAnimation->PrepareSlots(0);
    MultiGatchaRewardAnimation->OnButtonsShown = [this] { OnButtonsShown(); };
    StartRoutine(FadeIn(isReentry ? 0 : FadeBackGroundTime));
    StartRoutine(OpenChest());
}

void GatchaRewardScreenView::SetChestType(const std::string& name) {
    SetChestType(UiUtils::Templates().RewardChestEntries.GetByName(name));
}

void GatchaRewardScreenView::SetChestType(const AssetReference& chest) {
    if (_animationTrigger) _animationTrigger->Object().Destroy();
    _hasChest = static_cast<bool>(chest);
    if (!_hasChest) return;
    const auto onFailed = Guard(this, [this, chest] {
        RecordFault("[GatchaRewardScreenView]", Format("Could not load asset with id {0} ", {chest.ToString()}));
        _hasChest = false;
        if (_rewards) ShowRowWithoutChest();
    });
    UiUtils::ResourcesManager().LoadAsync<engine::SceneObject>(
        chest,
        Guard(this, [this, failed = Callback(onFailed)](
                        Ref<engine::SceneObject> source) { source ? OnChestLoaded(*source) : failed(); }),
        onFailed);
}

void GatchaRewardScreenView::OnChestLoaded(const engine::SceneObject& source) {
    _animationTrigger = engine::Instantiate(&source, ChestRigPivot.Get())->Get<GatchaTriggerRewardAnim>();
    _animationTrigger->FullScreenFlashAnimation = FullScreenFlash;
    _animationTrigger->MultiGatchaRewardAnimation = MultiGatchaRewardAnimation;
    _animationTrigger->Object().SetActive(false);
}

void GatchaRewardScreenView::RevealReward(std::vector<Ptr<Reward>> rewards, const Ptr<IShopItemPresenter>& shopItem) {
    StopRoutine(_chestParticleRoutine);
    _rewards = std::move(rewards);
    MultiGatchaRewardAnimation->PrepareSlots(_rewards->size());
    _rewardWidgets = _rewardScreen->CreateRewardWidgetsOnLayer(*_rewards, 0, UiUtils::CHEST_OVERLAY_LAYER);
    for (const auto& widget : _rewardWidgets) {
        widget->Show();
        widget->HideCracks();
    }

    for (size_t i = 0; i < MultipleRewardLabel.size(); ++i) {
        SetActiveOf(MultipleRewardLabel[i], i < _rewards->size());
        if (i >= _rewards->size()) continue;
        const auto reward = Make<RewardPresenter>((*_rewards)[i], *_presenter);
        MultipleRewardLabel[i]->SetText(NameOf(*(*_rewards)[i], *reward));
        MultipleRewardLabel[i]->SetColor(RarityColor(reward->Rarity()));
    }
    if (shopItem && !shopItem->Cost().empty()) OfferOneMore(shopItem);
    if (!_hasChest) ShowRowWithoutChest();
}

void GatchaRewardScreenView::KeepUntilShown(const std::string& tokenId) {
    if (_skipped) return;  // they appear at once
    if (const auto token = _gameModel->User().State()->redeemables.Get(tokenId))
        _unseenRewards = MissedRewards::Keep(tokenId, token);
}

void GatchaRewardScreenView::OnButtonsShown() {
    SetActiveOf(SkipButton, false);
    if (!_unseenRewards.empty()) MissedRewards::Forget(std::exchange(_unseenRewards, {}));
}

void GatchaRewardScreenView::ShowRowWithoutChest() {
    MultiGatchaRewardAnimation->HideBackground();
    MultiGatchaRewardAnimation->AlphaAnimation();
}

void GatchaRewardScreenView::OfferOneMore(const Ptr<IShopItemPresenter>& bought) {
    struct Price {
        int vouchers = 0;
        std::string cost;  // empty if it's free
        bool operator==(const Price&) const = default;
    };
    const auto shopItem = [this, bought] {
        const auto now = _presenter->GetShopItem(bought->Id());
        return now ? now : bought;
    };
    const auto read = [shopItem] {
        const auto item = shopItem();
        const CostPresenters costs = item->Cost();
        return Price{item->Vouchers(), costs.empty() || costs[0]->CostsZero() ? "" : costs[0]->LocalizedCost()};
    };
    _oneMorePrice = Follow(this, read, [this, shopItem](const Price& price) {
        const bool isFree = price.vouchers > 0 || price.cost.empty();
        ButtonWithCostWidget& button = *OneMoreButtonMultiple;
        button.Show();
        button.Label->SetText(Localized(NamingConventions::Localization::GatchaBuyMoreButton(shopItem()->Id())));
        button.Label->SetAlignment(isFree ? engine::TextAlignment::Right : engine::TextAlignment::Left);
        if (!isFree) return button.SetCostPresenter(shopItem()->Cost());

        button.HideCost();
        const std::string free = Localized("gatcha_free_cost");
        button.Label->SetText(price.vouchers > 0 ? Format("{0} ({1})", {free, price.vouchers}) : free);
    });
}

void GatchaRewardScreenView::HandleSkipButtonTap() {
    if (_skipped) return;
    SkipAnimation();
    DebugLog::Info("Skip the animation!");
}

void GatchaRewardScreenView::SkipOrClose() {
    const bool isAllShown = ReturnButton->Object().IsActiveInHierarchy();
    if (!_skipped && !isAllShown)
        SkipAnimation();
    else if (isAllShown || !_rewards)
        HandleCloseButtonTap();
}

void GatchaRewardScreenView::SkipAnimation() {
    BackgroundWidget->SetAlpha(1);
    if (_hasChest && !_animationTrigger) return;
    MultiGatchaRewardAnimation->Skip();
    _skipped = true;
}

engine::Routine GatchaRewardScreenView::FadeIn(float seconds) {
    for (double time = 0; time < seconds && !_skipped; time += engine::Player::Clock().DeltaTime()) {
        BackgroundWidget->SetAlpha(static_cast<float>(time / seconds));
        co_yield engine::NextFrame{};
    }
    BackgroundWidget->SetAlpha(1);
    while (!_animationTrigger) co_yield engine::NextFrame{};
    _animationTrigger->Object().SetActive(true);
    _animationTrigger->StartAnimation();
}

engine::Routine GatchaRewardScreenView::OpenChest() {
    co_yield WaitUnlessSkipped(WaitSecondsToOpen);
    while (!_animationTrigger || !_rewards) co_yield engine::NextFrame{};
    if (auto* chest = _animationTrigger->Get<Chest3DWidget>()) chest->SetRarity(ChestRarityOf(*_rewards, *_presenter));
    _animationTrigger->ResetSequence();
    _animationTrigger->Open();
    _chestParticleRoutine = StartRoutine(LightRewards());
}

engine::Routine GatchaRewardScreenView::LightRewards() {
    for (const auto& widget : RewardScreen::Widgets(_rewardWidgets)) {
        if (!_skipped) co_yield WaitUnlessSkipped(SecondsPerSpark);
        if (widget) widget->ShowParticleEffect();
    }
}

engine::Routine GatchaRewardScreenView::WaitUnlessSkipped(float seconds) {
    for (double time = 0; time < seconds && !_skipped; time += engine::Player::Clock().DeltaTime())
        co_yield engine::NextFrame{};
}

}  // namespace Diza
