#pragma once
#include "meta/boosters/boosterItemViews.h"

namespace Diza {

class UIScrollTableView;

struct BoosterViewData {
    std::vector<Ref<BaseBoosterItemView>> Items;
    bool HasActivator = false;  // without one the close button stays as it is
    BoosterViewType MainViewType = BoosterViewType::All;
    bool IsScrollView = false;
    std::string Title;
    std::string Description;
    std::string Bonus;
    int InventoryAmount = 0;
    std::string UseType;  // the booster of the use button
    std::string Icon;
    bool HasInProgressItems = false;
};

/// The frame of a booster panel, of the popup of running boosters, or of one booster's description.
class BoosterView final : public AUITableViewCellSource, public IView<BoosterViewData> {
public:
    void Initialize(BoosterViewData data) override;
    engine::Transform& Transform() const override { return Component::Transform(); }
    const BoosterViewData& Data() const { return _data; }

    int GetNumCells() override { return _data.IsScrollView ? static_cast<int>(_data.Items.size()) : 0; }
    float GetHeightForCellAtIndex(int index) override;
    /// Each booster keeps its own item, so none is ever filled again.
    IUITableViewCell* GetCellAtIndex(UIScrollTableView& scrollView, int index) override;

    // Listen before Initialize: a button without a listener is not wired.
    Event<BoosterViewType> OnClose;
    Event<std::string> OnUse;

    // A layout may leave out any of these.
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
