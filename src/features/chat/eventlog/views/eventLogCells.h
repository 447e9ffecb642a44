#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "features/chat/eventlog/extended/eventLogRows.h"
#include "ui/table/IUITableViewCell.h"

namespace Diza {

/// The base of the cells in all three tabs. The mark for a new entry follows the row's Seen.
class EventLogItemView : public engine::Component, public IUITableViewCell {
public:
    Event<EventLogItemView&> OnItemClick;

    std::string ReuseIdentifier() const override { return std::string(NameOf(_row->Type())); }
    engine::UIWidget* Widget() const override { return Get<engine::UIWidget>(); }
    const Ptr<EventLogItemViewData>& Data() const { return _row; }
    void Initialize(Ptr<EventLogItemViewData> row);
    void OnTapped() { OnItemClick.Raise(*this); }

    FIELDS(_eventTypeIcon, _description, _noticeIndicator, _timeLabel, _seenColor, _notSeenColor)
    ACTIONS(OnTapped)

protected:
    virtual void OnContextUpdate() {}

    Ref<engine::UISprite> _eventTypeIcon;
    Ref<engine::UILabel> _description;
    Ref<engine::UISprite> _noticeIndicator;

private:
    std::string Age() const;
    void UpdateSeenFlag(const bool& seen, const bool&) {
        _noticeIndicator->SetColor(seen ? _seenColor : _notSeenColor);
    }

    Ref<engine::UILabel> _timeLabel;
    Color _seenColor{1, 1, 1, 0};
    Color _notSeenColor{1, 1, 1, 1};
    Ptr<EventLogItemViewData> _row;
    Subscription _age;
};

class PvPItemView final : public EventLogItemView {
public:
    FIELDS_OF(EventLogItemView, _difficultyIndicators, _difficultyTable, _inactiveSkullColor, _defeatedPlayerName)

private:
    void OnContextUpdate() override;

    std::vector<Ref<engine::UISprite>> _difficultyIndicators;
    Ref<engine::SceneObject> _difficultyTable;
    Color _inactiveSkullColor{0, 0, 0, 0.2f};
    Ref<engine::UILabel> _defeatedPlayerName;
};

class AllianceItemView final : public EventLogItemView {
public:
    FIELDS_OF(EventLogItemView, _actionLabel)

private:
    void OnContextUpdate() override;

    Ref<engine::UILabel> _actionLabel;
};

class PvEItemView final : public EventLogItemView {
public:
    FIELDS_OF(EventLogItemView, _bossIconSprite, _actionLabel)

private:
    void OnContextUpdate() override;

    Ref<engine::UISprite> _bossIconSprite;
    Ref<engine::UILabel> _actionLabel;
};

}  // namespace Diza
