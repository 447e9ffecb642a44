#pragma once
#include "features/boosters/boosterItemViews.h"

namespace Diza {

class UIScrollTableView;

struct BoosterViewData {
    std::vector<Ref<BaseBoosterItemView>> Items;
    bool HasActivator = false;  // if false, the close button isn't changed
    BoosterViewType MainViewType = BoosterViewType::All;
    bool IsScrollView = false;
    std::string Title;
    std::string Description;
    std::string Bonus;
    int InventoryAmount = 0;
    std::string UseType;  // the booster that the use button activates
    std::string Icon;
    bool HasInProgressItems = false;
};

/// The frame of a booster panel, of the popup with running boosters, or of the description of one booster.
class BoosterView final : public AUITableViewCellSource, public IView<BoosterViewData> {
public:
    void Initialize(BoosterViewData data) override;
    engine::Transform& Transform() const override { return Component::Transform(); }
    const BoosterViewData& Data() const { return _data; }

    int GetNumCells() override { return _data.IsScrollView ? static_cast<int>(_data.Items.size()) : 0; }
    float GetHeightForCellAtIndex(int index) override;
    /// Returns the item of the booster. Items are never reused for other boosters.
    IUITableViewCell* GetCellAtIndex(UIScrollTableView& scrollView, int index) override;

    // Add listeners before Initialize: buttons without a listener aren't connected.
    Event<BoosterViewType> OnClose;
    Event<std::string> OnUse;

    // Any of these may be null.
    Ref<engine::UIButton> Close;
    Ref<engine::UIButton> Use;
    Ref<engine::UILabel> UseButtonLabel;
    Ref<engine::SceneObject> ItemContainer;
    Ref<UIScrollTableView> ScrollView;
    Ref<engine::UISprite> Icon;
    Ref<engine::UILabel> Title;
    Ref<engine::UILabel> Description;
    Ref<engine::UILabel> Bonus;
    Ref<engine::UILabel> InventoryAmount;
    Ref<engine::SceneObject> Vfx;

    FIELDS_OF(AUITableViewCellSource, Close, Use, UseButtonLabel, ItemContainer, ScrollView, Icon, Title, Description,
              Bonus, InventoryAmount, Vfx)

private:
    void PlaceItems();
    void WireButtons();
    engine::Routine ShowVfxLater();

    BoosterViewData _data;
};

}  // namespace Diza
