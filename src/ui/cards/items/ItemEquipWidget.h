#pragma once
#include "frame/Callback.h"
#include "ui/cards/items/ItemSlotWidget.h"
#include "ui/cards/items/ItemStatWidget.h"
#include "ui/table/IUITableViewCell.h"
#include "ui/widgets/network/NetworkOperationUIButton.h"

namespace Diza {

/// One row in the list of items that a regiment can equip.
class ItemEquipWidget final : public UIWidget<ItemEquipWidget>,
                              public IWidgetClickObserver<ItemEquipWidget>,
                              public IUITableViewCell {
public:
    static constexpr const char* ClassReuseIdentifier = "ItemEquipWidgetTableViewCell";

    bool IsForgeFeatureEnabled = false;
    std::function<void(ItemEquipWidget&)> OnSelect;
    std::function<void(Ptr<IItemPresenter>)> OnEquip, OnForge, OnSell;

    void Init(ItemEquipWidgetDisplayOptions displayOptions);
    void ShowItem(Ptr<IItemPresenter> item, bool regimentIsLocked, int regimentLevel);
    void ShowEquippedItem(Ptr<IItemPresenter> item, int regimentLevel);
    const Ptr<IItemPresenter>& Item() const { return _item; }
    /// Both mark the item as seen.
    void MarkSelected() { Mark(true); }
    void MarkUnselected() { Mark(false); }
    void Clear();

    void OnForgeClick() { Act(OnForge); }
    void OnEquipClick() { Act(OnEquip); }
    void OnSellClick() { Act(OnSell); }
    void OnSelectClick();
    using UIWidget::HandleOnClicked;
    void HandleOnClicked(ItemEquipWidget&) override { CallIfSet(OnSelect, *this); }

    std::string ReuseIdentifier() const override { return ClassReuseIdentifier; }
    engine::UIWidget* Widget() const override { return Get<engine::UIWidget>(); }

    Ref<engine::SceneObject> Icon, BackgroundSelected, Background, EquipContainer, CantEquipContainer, ForgeContainer;
    std::vector<Ref<ItemStatWidget>> Stats;
    Ref<engine::UILabel> Title, Description, NoStatsDescription, Rarity, Group, Level;
    Ref<engine::UIButton> ContainerButton, ForgeButton;
    Ref<NetworkOperationUIButton> EquipButton, SellButton;

    FIELDS_OF(DizaUIWidget, Icon, BackgroundSelected, Background, EquipContainer, CantEquipContainer, ForgeContainer,
              Stats, Title, Description, NoStatsDescription, Rarity, Group, Level, ContainerButton, ForgeButton,
              EquipButton, SellButton)
    ACTIONS(OnForgeClick, OnEquipClick, OnSellClick, OnSelectClick)

private:
    void Mark(bool isSelected);
    void Act(const std::function<void(Ptr<IItemPresenter>)>& action);

    Ref<ItemSlotWidget> _itemWidget;
    Ptr<IItemPresenter> _item;
    ItemEquipWidgetDisplayOptions _displayOptions;
};

}  // namespace Diza
