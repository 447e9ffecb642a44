#include "ui/rewards/widgets/RewardWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "foundation/logging/DebugLog.h"
#include "frame/IAudioService.h"
#include "frame/naming/MetaGameConstants.h"
#include "meta/presenters/RewardResourcePresenter.h"
#include "meta/rewards/Reward.h"
#include "model/GameModel.h"
#include "model/config/armyRecords.h"
#include "model/items/Item.h"
#include "model/items/ItemsController.h"
#include "model/items/StatefulItem.h"
#include "model/player/IResourceController.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/upgrades/RegimentUpgradesController.h"
#include "ui/cards/ConsumableWidget.h"
#include "ui/cards/TrainingCardPortraitWidget.h"
#include "ui/cards/portraits/portraitHolders.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/items/IConsumablePresenter.h"
#include "ui/presenters/rewards/RewardRegimentPresenter.h"
#include "ui/presenters/rewards/RewardVoucherPresenter.h"
#include "ui/rewards/tooltips/RewardPreviewTooltipWidget.h"
#include "ui/rewards/widgets/rewardSprites.h"
#include "ui/tooltips/AutoFitTooltipManager.h"
#include "ui/tooltips/ITooltipManager.h"

namespace Diza {

template <class T>
T& RewardWidget::Display(const AssetReference& source, engine::SceneObject& parent) {
    ShowEmpty();
    const Ref<T> shown = UiUtils::ResourcesManager().CreateInstanceFromPath<T>(source, parent, Vec3());
    _currentDisplayedReward = shown->Object();
    return *shown;
}

void RewardWidget::ShowReward(Ptr<ITooltipManager> tooltipManager, const Ptr<Reward>& reward, bool playSound) {
    _tooltipManager = std::move(tooltipManager);
    _playSound = playSound;
    const std::string& id = reward->Id();
    const std::string& category = reward->Category();
    const auto showConsumable = [&](ConsumableType type) {
        ShowConsumable(_presenter->CreateConsumable(id, reward->Amount(), type), category, Object());
    };

    switch (reward->RewardType()) {
    case RewardType::Resource:
        return ShowResource(Make<RewardResourcePresenter>(reward->SupplyType(), reward->Amount()), category, Object());
    case RewardType::Feature:
        return ShowFeature(id, _tooltipManager);
    case RewardType::RewardTable:
        return ShowGenericSprite("Inv_Chest_0_001");
    case RewardType::Potion:
        return showConsumable(ConsumableType::Potion);
    case RewardType::Scroll:
        return showConsumable(ConsumableType::Scroll);
    case RewardType::DailyLoginRewardPlaceholder:
        return ShowDailyLoginRewardPlaceholder(id, Object());
    case RewardType::Voucher:
        return ShowVoucher(Make<RewardVoucherPresenter>(reward->SupplyType(), reward->Amount()), _tooltipManager,
                           category, Object());
    case RewardType::Item:
        return ShowItem(_items->GetStatefulItemFromReward(id), _tooltipManager, category);
    case RewardType::Regiment:
        return ShowUnitPortrait(id, _tooltipManager, category);
    case RewardType::RegimentUpgrade:
        ShowUpgradeAmount = reward->Amount() > 1;
        Amount = std::max(reward->Amount(), 1);
        return ShowRegimentUpgrade(id, category);
    default:
        ShowEmpty();
        DebugLog::Warning("Unexpected unlock reward, type {0}", reward->RewardType());
    }
}

void RewardWidget::ShowReward(Ptr<IResourcePresenter> resource, Ptr<ITooltipManager>, const std::string& category) {
    ShowResource(std::move(resource), category, Object());
}

void RewardWidget::ShowEmpty() { UiUtils::Destroy(_currentDisplayedReward.Get()); }

void RewardWidget::ShowItem(const Ptr<StatefulItem>& item, Ptr<ITooltipManager> tooltipManager,
                            const std::string& category) {
    if (!item) return ShowGenericSprite("Battlefield_Btn_MenuFrameIdle");
    ShowItemUnder(Object(), *item, std::move(tooltipManager), NewItemEffect::NoEffect, category);
}

void RewardWidget::ShowItemUnder(engine::SceneObject& parent, const StatefulItem& item,
                                 Ptr<ITooltipManager> tooltipManager, NewItemEffect effect,
                                 const std::string& category) {
    SelectRewardQualitySound(item.BaseItem()->Rarity());
    Display<ItemRewardWidget>(_itemReward, parent)
        .Show(std::move(tooltipManager), _presenter->GetRewardItem(item.BaseItem()->Id()), {.NewItem = effect},
              category);
}

void RewardWidget::ShowRegimentUpgrade(const std::string& upgradeId, const std::string& category) {
    ShowCardUnder(Object(), upgradeId, 1, {.KeepImprovementHidden = true, .NewCard = NewCardEffect::NoEffect},
                  category);
}

std::string RewardWidget::ShowCardUnder(engine::SceneObject& parent, const std::string& upgradeId, int amount,
                                        const TrainingCardDisplayOptions& options, const std::string& category) {
    auto& card = Display<TrainingCardPortraitWidget>(_regimentUpgrade, parent);
    const auto definition = _gameModel->Config().GetUpgradeConfig(upgradeId);
    if (!definition) return {};

    SelectRewardQualitySound(definition->quality);
    card.ShowGroup(_presenter->GetRewardUpgrade(upgradeId, amount), options, category);
    card.SetSmallUpgradeIndicatorStatus(_upgrades->CanUpgradeBeUsedByAnyRegiment(upgradeId));
    card.OnClick.Add(this, &RewardWidget::OnClicked);
    return definition->quality;
}

void RewardWidget::ShowResource(Ptr<IResourcePresenter> resource, const std::string& category,
                                engine::SceneObject& parent) {
    const std::string type = resource->Type();
    _selectedSound = type == NamingConventions::MetaGameConstants::HARD_CURRENCY   ? _diamondsSound
                     : type == NamingConventions::MetaGameConstants::SOFT_CURRENCY ? _goldSound
                                                                                   : _shardsSound;
    const bool isTooMuch = _resources->IsRewardExceedingMaxCap(type, RoundToInt(resource->Amount()));
    Display<ResourceSpriteHandler>(isTooMuch ? _greyResourceSprite : _resourceSprite, parent)
        .UpdateResource(std::move(resource), category);
}

void RewardWidget::ShowFeature(const std::string& featureName, Ptr<ITooltipManager> tooltipManager) {
    Display<FeatureSpriteHandler>(_featureSprite, Object()).UpdateFeature(std::move(tooltipManager), featureName);
}

void RewardWidget::ShowGenericSprite(std::string spriteName) {
    Display<GenericSpriteHandler>(_genericSprite, Object()).SetSprite(std::move(spriteName));
}

void RewardWidget::ShowUnitPortrait(const std::string& regimentId, Ptr<ITooltipManager> tooltipManager,
                                    const std::string& category) {
    const auto regiment = RewardRegimentPresenter::For(regimentId, *_regiments);
    if (!regiment) return ShowGenericSprite("Battlefield_Btn_MenuFrameIdle");
    auto& portrait = Display<RegimentRewardPortraitWidget>(_regimentPortrait, Object());
    portrait.Init(std::move(tooltipManager));
    portrait.Show(regiment, {.KeepImprovementHidden = true}, category);
}

void RewardWidget::ShowConsumable(Ptr<IConsumablePresenter> consumable, const std::string& category,
                                  engine::SceneObject& parent) {
    const LoadingConstantsSettings& templates = UiUtils::Templates();
    const AssetReference source = Contains(consumable->Id(), "Scroll") ? templates.UI.GetPath<ConsumableBoosterWidget>()
                                                                       : templates.CONSUMABLE_WIDGET;
    Display<ConsumableWidget>(source, parent)
        .Init(std::move(consumable), {}, [this, category](Ptr<IConsumablePresenter> tapped, ConsumableWidget& widget) {
            if (_tooltipManager)
                _tooltipManager->CreateTooltipIfNecessary(std::move(tapped), widget.Transform().Position(), category);
        });
}

void RewardWidget::ShowDailyLoginRewardPlaceholder(const std::string& id, engine::SceneObject& parent) {
    Display<DailyLoginRewardPlaceholderWidget>(UiUtils::Templates().DAILY_LOGIN_REWARD_PLACEHOLDER_WIDGET, parent)
        .Show(id);
}

void RewardWidget::ShowVoucher(Ptr<IVoucherPresenter> voucher, Ptr<ITooltipManager> tooltipManager,
                               const std::string& category, engine::SceneObject& parent) {
    Display<VoucherRewardWidget>(UiUtils::Templates().VOUCHER_WIDGET, parent)
        .Init(std::move(tooltipManager), std::move(voucher), category);
}

void RewardWidget::ShowForgeMaterial(Ptr<IRewardPreviewPresenter> preview, const std::string& category,
                                     engine::SceneObject& parent) {
    _selectedSound = _goldSound;
    auto& sprite = Display<ResourceSpriteHandler>(_resourceSprite, parent);
    sprite.SetDataContext(preview);
    _previewTaps = sprite.OnClick.Listen([this, &sprite, preview, category] {
        sprite.TooltipManager()
            .CreateTooltip<Ptr<IPresenterWithRewardCategory<IRewardPreviewPresenter>>, RewardPreviewTooltipWidget>(
                Make<PresenterWithRewardCategory<IRewardPreviewPresenter>>(preview, category), Transform());
    });
}

void RewardWidget::ShowDropChance(std::string text) {
    if (!_dropChanceContainer || !_dropChanceLabel) return;
    _dropChanceContainer->SetActive(!text.empty());
    _dropChanceLabel->SetText(std::move(text));
}

void RewardWidget::Show() {
    Object().SetActive(true);
    if (auto* fade = Get<engine::AlphaTween>()) {
        fade->ResetToBeginning();
        fade->SetEnabled(true);
    }
    if (!_selectedSound) return DebugLog::Notice("Sounds: No _selectedSound");
    if (_playSound) _audio->Play2DSound(_selectedSound);
    DebugLog::Notice(_playSound ? "Sounds enabled for reward" : "Sounds not enabled for reward");
}

std::optional<size_t> RewardWidget::PlaceOfQuality(std::string_view quality) {
    constexpr std::array Qualities{"common", "uncommon", "rare", "epic", "legendary", "token"};
    const auto found = std::ranges::find(Qualities, ToLower(quality));
    return found == Qualities.end() ? std::nullopt : std::optional<size_t>(found - Qualities.begin());
}

void RewardWidget::SelectRewardQualitySound(std::string_view quality) {
    if (const auto place = PlaceOfQuality(quality); place && *place < _raritySounds.size())
        _selectedSound = _raritySounds[*place];
}

void RewardWidget::SetActive(bool isClaimed) {
    if (auto* claimable = Displayed<IClaimable>()) claimable->Claim(isClaimed);
}

std::string RewardWidget::GetRarity() const {
    const auto* claimable = Displayed<IClaimable>();
    return claimable ? claimable->Rarity() : std::string();
}

void RewardWidget::ResetRotation() {
    if (_currentDisplayedReward) _currentDisplayedReward->Transform().SetLocalRotation(Quat());
}

void RewardWidget::SetTooltipLayerForResource(int layer) {
    if (auto* resource = Displayed<ResourceSpriteHandler>()) resource->SetTooltipLayer(layer);
}

void RewardWidget::OnClicked(TrainingCardPortraitWidget& card) {
    if (_tooltipManager)
        _tooltipManager->CreateTooltipIfNecessary(card.Presenter(), card.Transform().Position(), card.Category());
}

}  // namespace Diza
