#pragma once
#include "features/projectlist/ProjectListDataMapper.h"
#include "features/projectlist/ProjectListView.h"
#include "ui/kit/BaseMediator.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class ITaskScheduler;

/// Keeps the project list up to date while the world map's screen shows it.
class ProjectListMediator final : public BaseMediator<IProjectListService, ProjectListView, ProjectListDataMapper> {
public:
    static constexpr const char* ProjectsTimerId = "ProjectListItemTimer";

    ProjectListMediator(IProjectListService& service, IResourcesManager& resourcesManager,
                        MasterAssetSettings& settings, ProjectListDataMapper& dataMapper, ITaskScheduler& taskScheduler,
                        engine::SignalBus& signalBus);

    /// Call this after OnEntry.
    void Show();
    void UpdateData();
    /// Counts the tiles down, and removes those whose time is up.
    void Tick();

    void OnExit(bool isReentry) override;
    void Dispose() override;

private:
    const ViewSettings* Settings() const override;
    template <class... Signals>
    void UpdateAt();
    void UnSubscribe();

    ITaskScheduler& _taskScheduler;
    engine::SignalBus& _signalBus;
    const ProjectListSettings& _settings;
    std::vector<Subscription> _subscriptions;
};

}  // namespace Diza
