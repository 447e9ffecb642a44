#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/UILabel.h"
#include "frame/Callback.h"
#include "frame/features/IFeatureController.h"
#include "model/items/Slot.h"
#include "ui/cards/displayOptions.h"
#include "ui/cards/items/ItemEquipWidget.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/screens/screenArguments.h"
#include "ui/table/IUITableViewCell.h"
#include "ui/table/UIScrollTableView.h"

namespace Diza {

class IItemPresenter;
class IRegimentPresenter;
class IUITableViewCell;

/// The equipped item of one slot, above the list of items that fit it. One of them is selected.
class ItemEquipScreenView final : public AUITableViewCellSource {
public:
    Ref<engine::SceneObject> EquippedItem;
    Ref<engine::UILabel> NoItemEquippedLabel, NothingInStoreLabel;
    Ref<UIScrollTableView> ScrollView;

    ItemCallback OnSelect, OnEquip;
    Callback OnClose;

    void Init(IFeatureController& featureController);
    void Show();
    /// Hides the list until the next Show.
    void Clear();
    void Hide();

    /// Selects the item, like a tap on it.
    void ShowEquippedItem(const Ptr<IItemPresenter>& item, bool isLocked, int regimentLevel);
    void ShowEmptySlot(Slot slot, bool hasEquippableItems);
    void ShowUnequippedItems(ItemPresenters items, const IRegimentPresenter& regiment, bool keepPosition);
    void SelectUnequippedItem(const Ptr<IItemPresenter>& item);
    void ClearSelection();

    void OnCloseClicked() { CallIfSet(OnClose); }

    int GetNumCells() override { return static_cast<int>(_items.size()); }
    float GetHeightForCellAtIndex(int) override { return _cellHeight; }
    std::string GetIdForCellAtIndex(int index) override { return _items.at(index)->Id(); }
    IUITableViewCell* GetCellAtIndex(UIScrollTableView& scrollView, int index) override;

    FIELDS_OF(AUITableViewCellSource, EquippedItem, NoItemEquippedLabel, NothingInStoreLabel, ScrollView)
    ACTIONS(OnCloseClicked)

private:
    Ref<ItemEquipWidget> CreateItemWidget(const Ref<engine::SceneObject>& parent,
                                          ItemEquipWidgetDisplayOptions options);
    void Select(const Ptr<IItemPresenter>& item);
    void OnWidgetSelected(ItemEquipWidget& widget);
    bool IsSelected(const IItemPresenter& item) const;
    /// Returns -1 for an item that isn't listed.
    int IndexOf(const IItemPresenter& item) const;
    /// Returns the item's cell if it is visible, or else the widget of the equipped item if it shows this item, or else
    /// null.
    ItemEquipWidget* WidgetOf(const IItemPresenter& item) const;

    Ref<IFeatureController> _featureController;
    Ref<ItemEquipWidget> _equippedWidget;
    float _cellHeight = 0;
    ItemPresenters _items;
    Ptr<IItemPresenter> _selected;
    int _regimentLevel = 0;
    bool _isRegimentLocked = false;
};

}  // namespace Diza
