#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "features/projectlist/projectItems.h"
#include "ui/kit/BaseView.h"

namespace engine {
class SignalBus;
}

namespace Diza {

/// A tile of the project list: a picture, and the time that is left.
class BaseProjectListItemView : public BaseViewOf<Ptr<BaseProjectListItem>> {
public:
    void OnButtonClick();

    FIELDS_OF(BaseView, _sprite, _timeLabel)
    ACTIONS(OnButtonClick)

protected:
    void OnDataContextUpdate(const Ptr<BaseProjectListItem>& item) override;
    /// The key of a text that replaces the time; empty when the tile shows the time.
    virtual std::string_view FixedText() const { return {}; }

private:
    void UpdateTime(const int& seconds, const int& previous);

    engine::Service<engine::SignalBus> _signals{this};
    Ref<engine::UISprite> _sprite;
    Ref<engine::UILabel> _timeLabel;
};

class Desert12AnnouncementView final : public BaseProjectListItemView {
    std::string_view FixedText() const override { return "ability_name_generic"; }
};

class ItemAnnouncementListItemView final : public BaseProjectListItemView {
    std::string_view FixedText() const override { return "item_system_announcement_item_system_project_item"; }
};

class AllianceQuestPlusAnnouncementView final : public BaseProjectListItemView {
    std::string_view FixedText() const override { return "alliance_quest_plus_announcement_title"; }
};

/// Shines while the subscription is on offer.
class SubscriptionItemView final : public BaseProjectListItemView {
public:
    FIELDS_OF(BaseProjectListItemView, _effect)

private:
    void OnDataContextUpdate(const Ptr<BaseProjectListItem>& item) override;
    std::string_view FixedText() const override;

    Ref<engine::SceneObject> _effect;
};

}  // namespace Diza
