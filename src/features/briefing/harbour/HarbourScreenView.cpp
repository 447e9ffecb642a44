#include "features/briefing/harbour/HarbourScreenView.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UIScrollView.h"
#include "features/briefing/harbour/ChestWidget.h"
#include "ui/utils/UIScrollViewExtensions.h"
#include "ui/utils/teardown.h"

namespace Diza {

void HarbourScreenView::Setup(const ShopItemPresenters& shopItems) {
    constexpr float firstDelay = 0.5f, delayStep = 0.2f;  // seconds
    DisposeAll(_chests);
    OrderedMap<std::string, ShopItemPresenters> byPackage;
    for (const auto& item : shopItems) byPackage[item->ArtPackage()].push_back(item);

    for (const auto& [package, items] : byPackage) {
        const auto chest = UiUtils::ResourcesManager().CreateInstanceFromPath<ChestWidget>(
            UiUtils::Templates().CHEST_WIDGET, Grid->Object());
        chest->Show(package, items);
        chest->ShowShip();
        chest->SetAnimationDelay(firstDelay + delayStep * static_cast<float>(_chests.size()));
        chest->OnPressed = Guard(this, [this](Ptr<IShopItemPresenter> item) { CallIfSet(OnShopItemPressed, item); });
        _chests.push_back(chest);
    }
    Grid->Reposition();
    ScrollView->ResetPosition();
}

void HarbourScreenView::ScrollToIndex(size_t index) {
    if (index < _chests.size())
        UIScrollViewExtensions::ScrollToCenter(*ScrollView, _chests[index]->Transform().Position(), true);
}

void HarbourScreenView::OnHide() {
    DisposeAll(_chests);
    ScreenViewAggregate::OnHide();
}

}  // namespace Diza
