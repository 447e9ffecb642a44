#include "ui/rewards/widgets/DetailedRewardInformationWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "frame/naming/Localization.h"
#include "meta/presenters/ICostPresenter.h"
#include "ui/cards/ConsumableWidget.h"
#include "ui/cards/TrainingCardPortraitWidget.h"
#include "ui/cards/cardLooks.h"
#include "ui/cards/items/ItemSlotWidget.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/items/IConsumablePresenter.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/items/MaterialPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"
#include "ui/rewards/widgets/MaterialWidget.h"
#include "ui/rewards/widgets/RewardResourceWidget.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

constexpr int DescriptionWidth = 269;
constexpr int ShortDescription = 69;
constexpr int LongDescription = 260;  // used when there are no statistics

void RevealText(const Ref<engine::UILabel>& label, std::string text) {
    SetActiveOf(label, !text.empty());
    label->SetText(std::move(text));
}

}  // namespace

void DetailedRewardInformationWidget::Show(const Ptr<IItemPresenter>& item) {
    const auto slot = UiUtils::ResourcesManager().GetInstance<ItemSlotWidget>(_rewardPivot, Vec3());
    slot->ShowGroup(item, CreateItemDisplayOptions());
    Begin(slot, item->LocalizedName(), item->LocalizedDescription(), ShortDescription);
    ShowRarity(item->Rarity());
    RevealText(_levelLabel, Localized("Level") + " " + std::to_string(item->Level()));
    RevealText(_itemGroupLabel, Localized(NamingConventions::Localization::ItemGroup(item->ItemGroup())));
    ShowStats(item->AffectedStats());
}

void DetailedRewardInformationWidget::Show(const Ptr<IUpgradePresenter>& card) {
    const auto portrait = UiUtils::ResourcesManager().GetInstance<TrainingCardPortraitWidget>(_rewardPivot, Vec3());
    portrait->ShowAmountLabel();
    portrait->ShowGroup(card, CreateTrainingCardDisplayOptions());
    Begin(portrait, Localized(card->Name()), Localized(card->Description()), ShortDescription);
    ShowRarity(card->Quality());
    ShowStats(card->AffectedStats());
}

void DetailedRewardInformationWidget::Show(const Ptr<IResourcePresenter>& resource) {
    const auto widget = UiUtils::ResourcesManager().CreateInstanceFromPath<RewardResourceWidget>(
        UiUtils::Templates().REWARD_RESOURCE_WIDGET, _rewardPivot, Vec3());
    widget->Show(nullptr, resource, {});
    Begin(widget, Localized(resource->TypeName()), Localized(resource->Description()), ShortDescription);
}

void DetailedRewardInformationWidget::Show(const Ptr<IConsumablePresenter>& consumable) {
    const auto widget = UiUtils::ResourcesManager().CreateInstanceFromPath<ConsumableWidget>(
        UiUtils::Templates().CONSUMABLE_WIDGET, _rewardPivot, Vec3());
    widget->Init(consumable, CreateConsumableDisplayOptions());
    Begin(widget, consumable->LocalizedName(), consumable->LocalizedDetailedDescription(), LongDescription);
    ShowRarity(consumable->Rarity());
}

void DetailedRewardInformationWidget::Show(const Ptr<IMaterialPresenter>& material) {
    const auto widget = UiUtils::ResourcesManager().GetInstance<MaterialWidget>(_rewardPivot, Vec3());
    widget->Init(material);
    Begin(widget, material->LocalizedName(), material->LocalizedDescription(), LongDescription);
    ShowRarity(Format("{0}", {material->Rarity()}));
}

void DetailedRewardInformationWidget::Show(const Ptr<DailyLoginRewardPlaceholderPresenter>&) {
    Begin(nullptr, {}, Localized("DailyLoginRewards_PlaceholderDescription"), ShortDescription);
}

void DetailedRewardInformationWidget::ShowGeneric(const Ptr<IMatchable>& thing) {
    if (const auto consumable = thing.As<IConsumablePresenter>()) return Show(consumable);
    if (const auto item = thing.As<IItemPresenter>()) return Show(item);
    if (const auto card = thing.As<IUpgradePresenter>()) return Show(card);
    if (const auto resource = thing.As<IResourcePresenter>()) return Show(resource);
    if (const auto material = thing.As<IMaterialPresenter>()) return Show(material);
}

ItemDisplayOptions DetailedRewardInformationWidget::CreateItemDisplayOptions() const {
    if (ItemDisplayOptionsDelegate) return ItemDisplayOptionsDelegate();
    return {.NewItem = NewItemEffect::NoEffect, .ShowCounter = true};
}

TrainingCardDisplayOptions DetailedRewardInformationWidget::CreateTrainingCardDisplayOptions() const {
    if (TrainingCardDisplayOptionsDelegate) return TrainingCardDisplayOptionsDelegate();
    return {.ShowCounter = true, .NewCard = NewCardEffect::NoEffect};
}

ConsumableDisplayOptions DetailedRewardInformationWidget::CreateConsumableDisplayOptions() const {
    if (ConsumableDisplayOptionsDelegate) return ConsumableDisplayOptionsDelegate();
    return {.DisableCollider = true};
}

void DetailedRewardInformationWidget::Begin(Ref<DizaUIWidget> widget, std::string name, std::string description,
                                            int descriptionHeight) {
    if (const auto last = std::exchange(_currentRewardWidget, widget)) last->Dispose();
    for (const auto& label : {_rarityLabel, _levelLabel, _itemGroupLabel}) SetActiveOf(label, false);
    ShowStats({});
    RevealText(_nameLabel, std::move(name));
    _descriptionLabel->SetSize(DescriptionWidth, descriptionHeight);
    RevealText(_descriptionLabel, std::move(description));
}

void DetailedRewardInformationWidget::ShowRarity(const std::string& rarity) {
    RevealText(_rarityLabel, Localized(NamingConventions::Localization::Rarity(rarity)));
    _rarityLabel->SetColor(RarityColor(rarity));
}

void DetailedRewardInformationWidget::ShowStats(const StatPresenters& stats) {
    ItemStatWidget::ShowStats(_statWidgets, stats);
    _statsContainer->SetActive(!stats.empty());
}

}  // namespace Diza
