#include "features/boosters/BoosterView.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "foundation/StringUtils.h"
#include "ui/table/UIScrollTableView.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void BoosterView::Initialize(BoosterViewData data) {
    _data = std::move(data);
    PlaceItems();
    SetSpriteOf(Icon, _data.Icon);
    SetTextOf(Title, _data.Title);
    SetTextOf(Description, _data.Description);
    SetTextOf(Bonus, _data.Bonus);
    SetTextOf(InventoryAmount, std::to_string(_data.InventoryAmount));
    SetTextOf(UseButtonLabel, StringUtils::GetLocalizedStringWithFormat("booster_info_use", _data.InventoryAmount));
    WireButtons();
    if (Object().IsActiveInHierarchy()) StartRoutine(ShowVfxLater());
}

float BoosterView::GetHeightForCellAtIndex(int) { return static_cast<float>(_data.Items.front()->Widget()->Height()); }

IUITableViewCell* BoosterView::GetCellAtIndex(UIScrollTableView&, int index) {
    const Ref<BaseBoosterItemView>& item = _data.Items.at(static_cast<size_t>(index));
    SetActiveOf(item, true);
    return item.Get();
}

void BoosterView::PlaceItems() {
    // Rows that are still outside the scroll window are kept below this view, so that they are destroyed with it.
    engine::SceneObject* parent = _data.IsScrollView ? &Object() : ItemContainer.Get();
    if (!parent) return;
    for (const auto& item : _data.Items) {
        if (item->Object().Parent() != parent) item->Object().SetParent(parent, engine::Keep::Local);
        if (_data.IsScrollView) item->Object().SetActive(false);
    }
    if (!_data.IsScrollView || !ScrollView) return;
    ScrollView->SetCellSourceDelegate(this);
    ScrollView->Reload(true);
}

void BoosterView::WireButtons() {
    const bool canUse = _data.InventoryAmount > 0 && OnUse.Count() > 0;
    SetActiveOf(Use, canUse);
    if (Use && canUse) Use->clicks.Replace(this, [this] { OnUse.Raise(_data.UseType); });
    if (Close && _data.HasActivator && OnClose.Count() > 0)
        Close->clicks.Replace(this, [this] { OnClose.Raise(_data.MainViewType); });
}

engine::Routine BoosterView::ShowVfxLater() {
    co_yield engine::Seconds{0.5f};
    SetActiveOf(Vfx, _data.HasInProgressItems);
}

}  // namespace Diza
