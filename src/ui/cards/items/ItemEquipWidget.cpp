#include "ui/cards/items/ItemEquipWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "frame/naming/Localization.h"
#include "ui/cards/cardLooks.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void ItemEquipWidget::Init(ItemEquipWidgetDisplayOptions displayOptions) {
    _displayOptions = displayOptions;
    Clear();
    _itemWidget = UiUtils::ResourcesManager().GetInstance<ItemSlotWidget>(Icon, Vec3());
    if (auto* placeholder = Icon->Get<engine::UISprite>()) placeholder->SetEnabled(false);
    if (displayOptions.HideSelectionFrame) BackgroundSelected->SetActive(false);
}

void ItemEquipWidget::ShowItem(Ptr<IItemPresenter> item, bool /*regimentIsLocked*/, int regimentLevel) {
    namespace Keys = NamingConventions::Localization;
    _item = std::move(item);
    ContainerButton->Object().SetName(Format("ItemEquipWidget_{0}_Level_{1}", {_item->BaseId(), _item->Level()}));
    SetTextOf(Title, _item->LocalizedName());
    SetTextOf(Description, _item->LocalizedDescription());
    Rarity->SetText(Localized(Keys::Rarity(_item->Rarity())));
    Rarity->SetColor(RarityColor(_item->Rarity()));
    Group->SetText(Localized(Keys::ItemGroup(_item->ItemGroup())));
    Level->SetText(Keys::LocalizedItemLevel(_item->Level()));
    _itemWidget->ShowGroup(_item, {.DisableCollider = true, .ShowCounter = true});

    const StatPresenters stats = _item->AffectedStats();
    ItemStatWidget::ShowStats(Stats, stats);
    SetActiveOf(NoStatsDescription, stats.empty());
    if (stats.empty()) SetTextOf(NoStatsDescription, Localized("Barracks_ItemEquip_BaseWeaponInfo"));

    const bool canEquip = _item->CanBeEquippedByRegimentLevel(regimentLevel);
    if (!canEquip)
        Ref(CantEquipContainer->GetInChildren<engine::UILabel>(engine::Search::All))
            ->SetText(Localized("barracks_upgrades_requirement_rankneeded", _item->GetRequiredRegimentLevel()));
    CantEquipContainer->SetActive(!canEquip);
    EquipContainer->SetActive(canEquip);
    ForgeContainer->SetActive(false);
    SetActiveOf(SellButton, static_cast<bool>(OnSell));
}

void ItemEquipWidget::ShowEquippedItem(Ptr<IItemPresenter> item, int regimentLevel) {
    ShowItem(std::move(item), false, regimentLevel);
    Background->SetActive(false);
    ForgeContainer->SetActive(IsForgeFeatureEnabled && OnForge);
    EquipContainer->SetActive(false);
    CantEquipContainer->SetActive(false);
    SetActiveOf(SellButton, false);
}

void ItemEquipWidget::Clear() {
    if (_itemWidget) _itemWidget->Dispose();
}

void ItemEquipWidget::OnSelectClick() {
    _itemWidget->HandleOnClicked();
    CallIfSet(OnSelect, *this);
}

void ItemEquipWidget::Mark(bool isSelected) {
    BackgroundSelected->SetActive(isSelected && !_displayOptions.HideSelectionFrame);
    _itemWidget->SetSelected(isSelected);
    _itemWidget->HandleOnClicked();
}

void ItemEquipWidget::Act(const std::function<void(Ptr<IItemPresenter>)>& action) {
    _itemWidget->HandleOnClicked();
    CallIfSet(action, _item);
}

}  // namespace Diza
