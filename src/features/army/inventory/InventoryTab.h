#pragma once
#include "features/army/inventory/inventoryCells.h"
#include "ui/table/UIScrollTableView.h"

namespace Diza {

using InventoryEntries = std::vector<Ptr<IMatchable>>;

/// The interface through which a tab uses the view that contains it.
class IInventoryTabManager {
public:
    virtual ~IInventoryTabManager() = default;

    virtual UIScrollTableView& ScrollTableView() const = 0;
    virtual const InventoryEntries& MassSelection() const = 0;
    /// Shows the entry's details. During a mass selection, adds the entry to it or removes it.
    virtual void SelectItem(const Ptr<IMatchable>& entry) = 0;
    /// Hides the details and the buttons.
    virtual void ShowNoItemSelected() = 0;
    /// Shows the text for a tab without entries. An empty key hides it.
    virtual void ShowComingSoon(std::string_view textKey) = 0;
};

class IInventoryTab {
public:
    virtual ~IInventoryTab() = default;

    virtual int GetNumCells() const = 0;
    virtual IUITableViewCell* GetCellAtIndex(int row) = 0;
    virtual void Deselect() = 0;
};

/// The entries of one tab, in rows of four, and which of them is selected.
template <class TCell, class TWidget, class TPresenter>
class InventoryTab : public IInventoryTab {
public:
    using Entry = Ptr<TPresenter>;

    Event<const Entry&> OnItemSelected;

    InventoryTab(IInventoryTabManager& tabManager, IWidgetClickObserver<TWidget>& clickObserver)
        : _tabManager(tabManager), _clickObserver(clickObserver) {}

    const Entry& CurrentSelection() const { return _currentSelection; }

    /// Selects `selected` again if it is among the entries.
    void Show(std::vector<Entry> entries, bool keepPosition, const Ptr<IMatchable>& selected) {
        Deselect();
        _items = std::move(entries);
        _tabManager.ShowComingSoon(_items.empty() ? ComingSoonString() : "");
        if (const int index = IndexOf(selected); index >= 0) {
            _currentSelection = _items[index];
            _tabManager.SelectItem(_currentSelection);
        }
        Table().Reload(keepPosition);
    }

    int GetNumCells() const override { return (static_cast<int>(_items.size()) + PerRow - 1) / PerRow; }

    IUITableViewCell* GetCellAtIndex(int row) override {
        if (_items.empty()) return nullptr;
        Ref cell =
            dynamic_cast<TCell*>(Table().DequeueCellWithReuseIdentifier(std::string(engine::ClassNameOf<TCell>())));
        if (!cell) {
            cell = UiUtils::ResourcesManager().GetInstance<TCell>();
            cell->Init(&_clickObserver);
        }
        std::vector<Entry> shown;
        for (int i = row * PerRow; i < (row + 1) * PerRow; ++i)
            shown.push_back(i < std::ssize(_items) ? _items[i] : nullptr);
        InventoryEntries highlighted = _tabManager.MassSelection();
        if (_currentSelection) highlighted.push_back(_currentSelection);
        cell->ShowItems(shown, highlighted);
        return cell.Get();
    }

    /// Returns -1 for an entry that isn't listed.
    int CellIndexForItem(const Ptr<IMatchable>& entry) const {
        const int index = IndexOf(entry);
        return index < 0 ? -1 : index / PerRow;
    }

    void HandleOnClicked(TWidget& widget, bool isMassMode) {
        const Entry entry = widget.Presenter();
        if (isMassMode) {
            widget.Toggle();
            return _tabManager.SelectItem(entry);
        }
        if (entry->IsMatched(_currentSelection)) return Deselect();
        ClearSelection();
        _currentSelection = entry;
        widget.Select();
        _tabManager.SelectItem(entry);
        OnItemSelected.Raise(entry);
    }

    void Deselect() override {
        ClearSelection();
        _tabManager.ShowNoItemSelected();
    }

private:
    static constexpr int PerRow = TCell::WidgetsPerRow;

    /// The key of the text that the empty tab shows.
    virtual const char* ComingSoonString() const = 0;

    UIScrollTableView& Table() const { return _tabManager.ScrollTableView(); }

    int IndexOf(const Ptr<IMatchable>& entry) const {
        const auto found = std::ranges::find_if(_items, [&](const Entry& item) { return item->IsMatched(entry); });
        return found == _items.end() ? -1 : static_cast<int>(found - _items.begin());
    }

    void ClearSelection() {
        _currentSelection = nullptr;
        for (int row = 0; row < GetNumCells(); ++row)
            if (auto* cell = dynamic_cast<TCell*>(Table().GetCellAtIndex(row))) cell->DeselectAll();
    }

    IInventoryTabManager& _tabManager;
    IWidgetClickObserver<TWidget>& _clickObserver;
    std::vector<Entry> _items;
    Entry _currentSelection;
};

class UpgradeInventoryTab final
    : public InventoryTab<UpgradesTableCell, TrainingCardPortraitWidget, IUpgradePresenter> {
    using InventoryTab::InventoryTab;
    const char* ComingSoonString() const override { return "Inventory_Empty_Upgrades"; }
};

class ItemInventoryTab final : public InventoryTab<ItemsTableCell, ItemSlotWidget, IItemPresenter> {
    using InventoryTab::InventoryTab;
    const char* ComingSoonString() const override { return "Inventory_Empty_Items"; }
};

class ConsumableInventoryTab final : public InventoryTab<ConsumablesTableCell, ConsumableWidget, IConsumablePresenter> {
    using InventoryTab::InventoryTab;
    const char* ComingSoonString() const override { return "Inventory_Empty_Consumables"; }
};

class ShardInventoryTab final : public InventoryTab<ShardsTableCell, RewardResourceWidget, IResourcePresenter> {
    using InventoryTab::InventoryTab;
    const char* ComingSoonString() const override { return "Inventory_Empty_Shards"; }
};

class MaterialInventoryTab final : public InventoryTab<MaterialsTableCell, MaterialWidget, IMaterialPresenter> {
    using InventoryTab::InventoryTab;
    const char* ComingSoonString() const override { return "Inventory_Empty_Materials"; }
};

}  // namespace Diza
