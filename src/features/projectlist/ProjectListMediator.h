#pragma once
#include "features/projectlist/ProjectListDataMapper.h"
#include "features/projectlist/ProjectListView.h"
#include "ui/kit/BaseMediator.h"

namespace Diza {

/// Keeps the project list up to date while the world map's screen shows it.
class ProjectListMediator final : public BaseMediator<IProjectListService, ProjectListView, ProjectListDataMapper> {
public:
    ProjectListMediator(IProjectListService& service, IResourcesManager& resourcesManager,
                        MasterAssetSettings& settings, ProjectListDataMapper& dataMapper);

    /// Call this after OnEntry.
    void Show();

    void OnExit(bool isReentry) override;
    void Dispose() override;

private:
    struct Tile {
        ProjectType type;
        std::string id, icon;
        int endTime;
        bool hasEffect;
        bool operator==(const Tile&) const = default;
    };

    const ViewSettings* Settings() const override;
    /// The projects whose time isn't up.
    Ptr<ProjectListViewData> Projects() const;
    std::vector<Tile> Tiles() const;
    /// Counts the tiles down.
    void ShowTime(int now);
    void StopFollowing();

    const ProjectListSettings& _settings;
    Subscription _tilesFollowed, _timeFollowed;
};

}  // namespace Diza
