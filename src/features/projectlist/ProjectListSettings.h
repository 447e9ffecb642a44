#pragma once
#include "assets/settings/ViewSettings.h"
#include "features/projectlist/ProjectType.h"
#include "model/config/DavorudadEventType.h"

namespace Diza {

struct ProjectListItemSetting {
    ProjectType Type = ProjectType::DailyOffer;
    int Order = 0;
    PrefabAssetReference Template;

    FIELDS(Type, Order, Template)
};

struct ProjectListEventItemSetting : ProjectListItemSetting {
    DavorudadEventType EventType = DavorudadEventType::dazerudEvent19;

    FIELDS_OF(ProjectListItemSetting, EventType)
};

/// The order of the project list's tiles, and their templates.
class ProjectListSettings final : public ViewSettings {
public:
    std::vector<AssetReference> Assets() const override;
    AssetReference View() const override { return _view; }
    /// How long an announcement stays after its tutorial has ended.
    int DefaultAnnouncementTimeoutDays() const { return _defaultAnnouncementTimeoutDays; }

    /// Returns 0 for the kinds of live events, and for a kind that isn't listed.
    int GetOrder(ProjectType type) const;
    bool IsEventProjectType(ProjectType type) const { return std::ranges::count(_eventProjectTypes, type) > 0; }
    // Both return an empty reference for a kind that isn't listed.
    AssetReference GetItemTemplate(ProjectType type) const;
    AssetReference GetItemTemplate(ProjectType type, DavorudadEventType event) const;

    void OnLoaded() override;

    FIELDS(_view, _defaultAnnouncementTimeoutDays, _items, _eventItems, _eventProjectTypes)

private:
    PrefabAssetReference _view;
    int _defaultAnnouncementTimeoutDays = 0;
    std::vector<ProjectListItemSetting> _items;
    std::vector<ProjectListEventItemSetting> _eventItems;
    std::vector<ProjectType> _eventProjectTypes;
};

}  // namespace Diza
