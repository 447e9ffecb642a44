#pragma once
#include "ui/cards/portraits/RegimentPortraitWidget.h"
#include "ui/table/UIScrollTableView.h"

namespace Diza {

/// Fills a table view with the cards of regiments, the strongest first. The selection is kept while cards are recycled.
class RegimentPortraitGridWidget final : public AUITableViewCellSource,
                                         public IWidgetClickObserver<RegimentPortraitWidget> {
public:
    Ref<UIScrollTableView> ScrollView;
    int RegimentPortraitScrollSize = 1;
    int CellSpacing = 0;

    /// Keeps the scroll position and the selected index.
    void Show(std::vector<Ptr<IRegimentPresenter>> regiments, RegimentDisplayOptions displayOptions);
    void Clear();

    void SelectWidgetOf(const Ptr<IRegimentPresenter>& regiment);
    void UnselectWidgets();
    void UpdateWidgetOf(const Ptr<IRegimentPresenter>& regiment);
    void TeleportScrollViewTo(const Ptr<IRegimentPresenter>& regiment, bool teleport);

    template <class T>
    void RegisterClickObserver(T* owner, void (T::*action)(RegimentPortraitWidget&)) {
        _onClick.Add(owner, action);
    }
    template <class T>
    void UnregisterClickObserver(T* owner, void (T::*action)(RegimentPortraitWidget&)) {
        _onClick.Remove(owner, action);
    }
    void HandleOnClicked(RegimentPortraitWidget& widget) override { _onClick.Raise(widget); }

    int GetNumCells() override { return static_cast<int>(_regimentPresenters.size()); }
    float GetHeightForCellAtIndex(int) override { return static_cast<float>(RegimentPortraitScrollSize + CellSpacing); }
    std::string GetIdForCellAtIndex(int index) override;
    IUITableViewCell* GetCellAtIndex(UIScrollTableView& scrollView, int index) override;

    FIELDS_OF(AUITableViewCellSource, ScrollView, RegimentPortraitScrollSize, CellSpacing)

private:
    /// Returns -1 for a regiment that isn't listed.
    int IndexOf(const Ptr<IRegimentPresenter>& regiment) const;
    /// Returns null while that row is not visible.
    RegimentPortraitWidget* CardAt(int index) const;

    std::vector<Ptr<IRegimentPresenter>> _regimentPresenters;
    RegimentDisplayOptions _displayOptions;
    int _selectedRegimentIndex = -1;
    Event<RegimentPortraitWidget&> _onClick;
};

}  // namespace Diza
