#include "features/army/equipment/ItemEquipScreenView.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/ui/UISprite.h"
#include "frame/features/FeatureType.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void ItemEquipScreenView::Init(IFeatureController& featureController) {
    _featureController = featureController;
    const auto cell = UiUtils::ResourcesManager().Get<ItemEquipWidget>(UiUtils::Templates().ITEM_EQUIP_WIDGET);
    _cellHeight = static_cast<float>(cell->Widget()->Height());
    if (EquippedItem) _equippedWidget = CreateItemWidget(EquippedItem, {.HideSelectionFrame = true});
}

Ref<ItemEquipWidget> ItemEquipScreenView::CreateItemWidget(const Ref<engine::SceneObject>& parent,
                                                           ItemEquipWidgetDisplayOptions options) {
    const auto widget = UiUtils::ResourcesManager().GetInstance<ItemEquipWidget>(parent, Vec3());
    if (auto* placeholder = parent ? parent->Get<engine::UISprite>() : nullptr) placeholder->SetEnabled(false);
    widget->IsForgeFeatureEnabled = _featureController->IsFeatureUnlocked(FeatureType::Forge);
    widget->Init(options);
    widget->OnSelect = Guard(this, [this](ItemEquipWidget& tapped) { OnWidgetSelected(tapped); });
    widget->OnEquip = Guard(this, [this](Ptr<IItemPresenter> item) { CallIfSet(OnEquip, item); });
    return widget;
}

void ItemEquipScreenView::Show() {
    Object().SetActive(true);
    SetActiveOf(ScrollView, true);
}

void ItemEquipScreenView::Clear() {
    ClearSelection();
    _items.clear();
    ScrollView->Clear();
    SetActiveOf(ScrollView, false);
}

void ItemEquipScreenView::Hide() {
    Clear();
    Object().SetActive(false);
}

void ItemEquipScreenView::ShowEquippedItem(const Ptr<IItemPresenter>& item, bool isLocked, int regimentLevel) {
    if (!_equippedWidget) return;
    _equippedWidget->Enable();
    _equippedWidget->ShowEquippedItem(item, regimentLevel);
    SetActiveOf(NoItemEquippedLabel, false);
    OnWidgetSelected(*_equippedWidget);
    if (isLocked) _equippedWidget->MarkUnselected();
}

void ItemEquipScreenView::ShowEmptySlot(Slot slot, bool hasEquippableItems) {
    SetActiveOf(_equippedWidget, false);
    SetActiveOf(NoItemEquippedLabel, true);
    const char* key =
        hasEquippableItems ? "ItemSlot_{0}_Empty_With_Equippable_Description" : "ItemSlot_{0}_Empty_Description";
    SetTextOf(NoItemEquippedLabel, Localized(Format(key, {slot})));
}

void ItemEquipScreenView::ShowUnequippedItems(ItemPresenters items, const IRegimentPresenter& regiment,
                                              bool keepPosition) {
    _items = std::move(items);
    _regimentLevel = regiment.Level();
    _isRegimentLocked = regiment.State() == RegimentState::Locked;
    SetActiveOf(NothingInStoreLabel, _items.empty());
    ScrollView->Reload(keepPosition);
    if (!keepPosition) ScrollView->ScrollToTop();
}

IUITableViewCell* ItemEquipScreenView::GetCellAtIndex(UIScrollTableView& scrollView, int index) {
    Ref cell = dynamic_cast<ItemEquipWidget*>(
        scrollView.DequeueCellWithReuseIdentifier(ItemEquipWidget::ClassReuseIdentifier));
    if (!cell) cell = CreateItemWidget(nullptr, {});
    if (index < 0 || index >= GetNumCells()) return cell.Get();

    cell->ShowItem(_items[index], _isRegimentLocked, _regimentLevel);
    IsSelected(*_items[index]) ? cell->MarkSelected() : cell->MarkUnselected();
    return cell.Get();
}

void ItemEquipScreenView::SelectUnequippedItem(const Ptr<IItemPresenter>& item) {
    ClearSelection();
    Select(item);
    if (const int index = IndexOf(*item); index >= 0) ScrollView->ScrollToIndex(index, true);
    CallIfSet(OnSelect, item);
}

void ItemEquipScreenView::ClearSelection() {
    const Ptr<IItemPresenter> item = std::exchange(_selected, nullptr);
    if (auto* widget = item ? WidgetOf(*item) : nullptr) widget->MarkUnselected();
}

void ItemEquipScreenView::Select(const Ptr<IItemPresenter>& item) {
    if (IsSelected(*item)) return;
    ClearSelection();
    _selected = item;
    if (auto* widget = WidgetOf(*item)) widget->MarkSelected();
}

void ItemEquipScreenView::OnWidgetSelected(ItemEquipWidget& widget) {
    const Ptr<IItemPresenter> item = widget.Item();
    Select(item);
    CallIfSet(OnSelect, item);
}

bool ItemEquipScreenView::IsSelected(const IItemPresenter& item) const {
    return _selected && _selected->Id() == item.Id();
}

int ItemEquipScreenView::IndexOf(const IItemPresenter& item) const {
    const auto found = std::ranges::find(_items, item.Id(), [](const auto& listed) { return listed->Id(); });
    return found == _items.end() ? -1 : static_cast<int>(found - _items.begin());
}

// The list may still have an item that has only now been equipped.
ItemEquipWidget* ItemEquipScreenView::WidgetOf(const IItemPresenter& item) const {
    if (_equippedWidget && _equippedWidget->Object().IsActive() && _equippedWidget->Item()->Id() == item.Id())
        return _equippedWidget.Get();
    const int index = IndexOf(item);
    return index < 0 ? nullptr : dynamic_cast<ItemEquipWidget*>(ScrollView->GetCellAtIndex(index));
}

}  // namespace Diza
