#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "features/chat/screen/SlidingSheet.h"
#include "meta/contracts/IEventlogService.h"
#include "ui/table/IUITableViewCell.h"
#include "ui/table/UIScrollTableView.h"

namespace Diza {

/// A row of the classic event log. The base class is used for entries about the alliance.
class EventlogListItemView : public engine::Component, public IUITableViewCell {
public:
    Event<Ptr<EventlogItem>> OnClick;

    std::string ReuseIdentifier() const override { return std::string(NameOf(_dataContext->HistoryType())); }
    engine::UIWidget* Widget() const override { return Get<engine::UIWidget>(); }
    virtual void Initialize(const Ptr<EventlogItem>& item);
    void HandleClick() { OnClick.Raise(_dataContext); }

    FIELDS(descriptionLabel, timeLabel, newMarker, iconSprite)
    ACTIONS(HandleClick)

private:
    Ref<engine::UILabel> descriptionLabel, timeLabel;
    Ref<engine::SceneObject> newMarker;
    Ref<engine::UISprite> iconSprite;
    Ptr<EventlogItem> _dataContext;
    Subscription _age;
};

class EventlogListItemViewBattle final : public EventlogListItemView {
public:
    void Initialize(const Ptr<EventlogItem>& item) override;

    FIELDS_OF(EventlogListItemView, defeatMarker, skulls)

private:
    Ref<engine::SceneObject> defeatMarker;
    std::vector<Ref<engine::UISprite>> skulls;
};

class EventlogPanel final : public AUITableViewCellSource {
public:
    Ref<SlidingSheet> sheet;

    Event<> OnClose;
    Event<Ptr<EventlogItem>> OnListElementClick;

    void UpdateList(EventlogItemList items, bool keepPosition);
    void Close() { OnClose.Raise(); }

    int GetNumCells() override { return static_cast<int>(_items.size()); }
    float GetHeightForCellAtIndex(int) override { return static_cast<float>(StandardPrefab->Widget()->Height()); }
    std::string GetIdForCellAtIndex(int index) override;
    IUITableViewCell* GetCellAtIndex(UIScrollTableView& scrollView, int index) override;

    FIELDS_OF(AUITableViewCellSource, sheet, tableView, StandardPrefab, AlliancePrefab)
    ACTIONS(Close)

private:
    void OnRowClicked(Ptr<EventlogItem> item) { OnListElementClick.Raise(std::move(item)); }

    Ref<UIScrollTableView> tableView;
    Ref<EventlogListItemViewBattle> StandardPrefab;
    Ref<EventlogListItemView> AlliancePrefab;
    EventlogItemList _items;
};

}  // namespace Diza
