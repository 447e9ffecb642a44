#include "ui/rewards/widgets/rewardSprites.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "frame/features/FeatureType.h"
#include "ui/cards/cardLooks.h"
#include "ui/cards/items/ItemSlotWidget.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/rewards/IRewardPresenter.h"
#include "ui/presenters/rewards/RewardVoucherPresenter.h"
#include "ui/rewards/tooltips/RewardTooltipWidget.h"
#include "ui/tooltips/AutoFitTooltipManager.h"
#include "ui/tooltips/ITooltipManager.h"

namespace Diza {

void FeatureSpriteHandler::UpdateFeature(Ptr<ITooltipManager> tooltipManager, std::string_view featureName) {
    UpdateFeature(std::move(tooltipManager), FeatureNamed(featureName));
}

void FeatureSpriteHandler::UpdateFeature(Ptr<ITooltipManager> tooltipManager, FeatureType feature) {
    _tooltipManager = std::move(tooltipManager);
    _feature = feature;
    Icon->SetSpriteName(Format("Reward_Icon_{0}", {feature}));
    Object().SetName(Icon->SpriteName());
}

void FeatureSpriteHandler::OnClicked() {
    if (_tooltipManager)
        _tooltipManager->CreateTooltipIfNecessary(Make<FeaturePresenter>(_feature), Transform().Position());
}

void ResourceSpriteHandler::UpdateResource(Ptr<IResourcePresenter> resource, std::string category) {
    _resource = std::move(resource);
    _category = std::move(category);
    SetSprite(_resource->IconName());
    AmountLabel->SetText(PlainText(_resource->Amount()));
}

void ResourceSpriteHandler::SetDataContext(Ptr<IRewardPreviewPresenter> preview) {
    _resource = nullptr;
    SetSprite(preview->IconName());
    AmountLabel->SetText(std::to_string(preview->Min()));
}

IAutoFitTooltipManager& ResourceSpriteHandler::TooltipManager() {
    if (_tooltipLayer) _tooltipManager->SetLayer(*_tooltipLayer);
    return *_tooltipManager;
}

void ResourceSpriteHandler::Claim(bool isClaimed) {
    if (!_ownColor) _ownColor = Sprite->Color();
    Sprite->SetColor(isClaimed ? _claimedColor : *_ownColor);
    AmountLabel->SetColor(isClaimed ? _claimedColor : Color::White);
}

void ResourceSpriteHandler::OnClicked() {
    if (!_resource) return OnClick.Raise();
    TooltipManager().CreateTooltip<Ptr<IPresenterWithRewardCategory<IResourcePresenter>>, RewardTooltipWidget>(
        Make<PresenterWithRewardCategory<IResourcePresenter>>(_resource, _category), Transform());
}

void ResourceSpriteHandler::OnDisabled() {
    if (_tooltipManager) _tooltipManager->HideCurrentTooltip();
}

void VoucherRewardWidget::Init(Ptr<ITooltipManager> tooltipManager, Ptr<IVoucherPresenter> voucher,
                               std::string category) {
    _tooltipManager = std::move(tooltipManager);
    _voucher = std::move(voucher);
    _category = std::move(category);
    AmountLabel->SetText(PlainText(_voucher->Amount()));
}

void VoucherRewardWidget::OnClicked() {
    if (_tooltipManager) _tooltipManager->CreateTooltipIfNecessary(_voucher, Transform().Position(), _category);
}

void ItemRewardWidget::Show(Ptr<ITooltipManager> tooltipManager, Ptr<IItemPresenter> item,
                            ItemDisplayOptions displayOptions, std::string category) {
    _tooltipManager = std::move(tooltipManager);
    _category = std::move(category);
    if (_slot) _slot->Dispose();
    _slot = UiUtils::ResourcesManager().GetInstance<ItemSlotWidget>(Container, Vec3());
    _slot->ShowItem(std::move(item), displayOptions);
    _slot->RegisterClickObserver(*this);
}

void ItemRewardWidget::Claim(bool isClaimed) {
    _slot->Icon->SetColor(isClaimed ? _claimedColor : Color::White);
    _slot->CountLabel->SetColor(isClaimed ? _claimedColor : Color::White);
    _slot->Rarity->SetColor(isClaimed ? _claimedColor : RarityColor(Rarity()));
    _slot->Improvement->SetEnabled(!isClaimed);
}

std::string ItemRewardWidget::Rarity() const { return _slot->Presenter()->Rarity(); }

void ItemRewardWidget::HandleOnClicked(ItemSlotWidget& slot) {
    if (_tooltipManager) _tooltipManager->CreateTooltipIfNecessary(slot.Presenter(), Transform().Position(), _category);
}

}  // namespace Diza
