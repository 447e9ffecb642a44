#pragma once
#include "features/projectlist/ProjectListDataMapper.h"
#include "features/projectlist/ProjectListView.h"
#include "ui/kit/BaseMediator.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

/// Keeps the project list up to date while the world map's screen shows it. Screens that open in front of the map leave
/// some of it visible, but hide the list.
class ProjectListMediator final : public BaseMediator<IProjectListService, ProjectListView, ProjectListDataMapper>,
                                  public IFsmStateChangeObserver {
public:
    ProjectListMediator(IProjectListService& service, IResourcesManager& resourcesManager,
                        MasterAssetSettings& settings, ProjectListDataMapper& dataMapper, IUIExecutor& screens);

    /// Call this after OnEntry.
    void Show();

    void OnStateChanged(State newState) override;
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
    IUIExecutor& _screens;
    Subscription _tilesFollowed, _timeFollowed;
};

}  // namespace Diza
