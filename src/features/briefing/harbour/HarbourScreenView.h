#pragma once

#include "foundation/Pair.h"
#include "frame/Callback.h"
#include "ui/presenters/shop/IShopItemPresenter.h"
#include "ui/views/BaseScreenView.h"

namespace engine {
class UIGrid;
class UIScrollView;
}  // namespace engine

namespace Diza {

class ChestWidget;
class IShopItemPresenter;

/// The ships at the quay, side by side.
class HarbourScreenView final : public ScreenViewAggregate {
public:
    Callback OnClose;
    std::function<void(Ptr<IShopItemPresenter>)> OnShopItemPressed;

    /// Shows one ship for each art package, in the order of the items.
    void Setup(const ShopItemPresenters& shopItems);
    /// Ignores an index beyond the list of ships.
    void ScrollToIndex(size_t index);
    void HandleOnClose() { CallIfSet(OnClose); }

    Ref<engine::UIGrid> Grid;
    Ref<engine::UIScrollView> ScrollView;

    FIELDS_OF(BaseScreenView, Grid, ScrollView)
    ACTIONS(HandleOnClose)

private:
    void OnHide() override;

    std::vector<Ref<ChestWidget>> _chests;
};

}  // namespace Diza
