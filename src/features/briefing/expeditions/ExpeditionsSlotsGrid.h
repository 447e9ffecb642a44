#pragma once

#include "foundation/Pair.h"
#include "ui/kit/Held.h"
#include "ui/popups/IPopup.h"
#include "ui/widgets/DizaUIWidget.h"

namespace engine {
class UIGrid;
}

namespace Diza {

class ExpeditionService;
class ExpeditionSlotWidget;
class IExpeditionSlotPresenter;
class IPopupFactory;
class IRegimentPresenter;
class IViewPresenter;
class WidgetFactory;

/// The places of an expedition, the unlocked ones first. A tap picks a regiment, or asks to buy the place.
class ExpeditionsSlotsGrid final : public DizaUIWidget {
public:
    using Slots = std::vector<Ptr<IExpeditionSlotPresenter>>;

    std::function<void(Ptr<IExpeditionSlotPresenter>)> OnBuySlot;
    std::function<void(int configIndex, Ptr<IRegimentPresenter>)> OnRegimentPutIntoSlot;

    /// All places are empty afterwards.
    void Init(Slots slots);
    /// Keeps the regiments in their places.
    void UpdateSlots(Slots slots);
    /// Returns null for an index beyond the list.
    Ptr<IExpeditionSlotPresenter> GetSlot(size_t slotId) const {
        return slotId < _slots.size() ? _slots[slotId] : nullptr;
    }

    void PutRegimentInSlot(const Ptr<IExpeditionSlotPresenter>& slot, const Ptr<IRegimentPresenter>& regiment);
    std::vector<Ptr<IRegimentPresenter>> GetSelectedRegiments() const;
    void ClearAllSelectedRegiments();
    void ShowAllSlots();
    /// Shows only the regiments that are away, without the empty places.
    void ShowOnExpedition();
    /// Closes the regiment picker; the grid itself stays visible.
    void Hide() override;

    Ref<engine::UIGrid> Grid;

    FIELDS_OF(DizaUIWidget, Grid)

private:
    Ref<ExpeditionSlotWidget> WidgetOf(const IExpeditionSlotPresenter& slot) const;
    Ref<ExpeditionSlotWidget> CreateSlotWidget(const Ptr<IExpeditionSlotPresenter>& slot);
    void SortSlotWidgets();
    void HandleOnTappedSlot(const Ptr<IExpeditionSlotPresenter>& slot);
    /// The regiments that may still be sent.
    std::vector<std::string> Candidates() const;
    void PickRegiment(const Ptr<IExpeditionSlotPresenter>& slot);
    void OpenPicker(const Ptr<IExpeditionSlotPresenter>& slot, const std::vector<std::string>& candidates);

    engine::Service<ExpeditionService> _expeditions{this};
    engine::Service<IPopupFactory> _popups{this};
    engine::Service<IViewPresenter> _presenter{this};
    engine::Service<WidgetFactory> _widgets{this};
    Slots _slots;
    std::vector<Ref<ExpeditionSlotWidget>> _slotWidgets;
    Held<IPopup> _picker;
    Subscription _candidates;  // while the picker is open
};

}  // namespace Diza
