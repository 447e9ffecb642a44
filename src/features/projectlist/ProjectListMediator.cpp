#include "features/projectlist/ProjectListMediator.h"

#include "assets/settings/MasterAssetSettings.h"
#include "features/projectlist/ProjectListSettings.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"

namespace Diza {

ProjectListMediator::ProjectListMediator(IProjectListService& service, IResourcesManager& resourcesManager,
                                         MasterAssetSettings& settings, ProjectListDataMapper& dataMapper,
                                         IUIExecutor& screens)
    : BaseMediator(service, resourcesManager, dataMapper),
      _settings(*settings.ProjectListSettings),
      _screens(screens) {}

const ViewSettings* ProjectListMediator::Settings() const { return &_settings; }

void ProjectListMediator::Show() {
    StopFollowing();
    if (!_view) return;
    _tilesFollowed = Follow(
        _view.Get(), [this] { return Tiles(); }, [this] { _view->SetDataContext(Projects()); });
    _timeFollowed = Follow(_view.Get(), &DizaTime::UtcNowUnix, [this](int now) { ShowTime(now); });
    _screens.RegisterStateChangedObserver(*this);
    OnStateChanged(_screens.CurrentState());
}

void ProjectListMediator::OnStateChanged(State newState) {
    if (_view) _view->Object().SetActive(newState == State::WorldMap);
}

void ProjectListMediator::StopFollowing() {
    _screens.UnregisterStateChangedObserver(*this);
    _tilesFollowed.End();
    _timeFollowed.End();
}

Ptr<ProjectListViewData> ProjectListMediator::Projects() const {
    const Ptr<ProjectListViewData> projects = _dataMapper.MapData(_service.GetData());
    std::erase_if(projects->Items, [now = DizaTime::UtcNowUnix()](const Ptr<BaseProjectListItem>& item) {
        return item->EndTime && item->EndTime->EndTime() <= now;
    });
    for (const auto& item : projects->Items)
        if (item->EndTime) item->TimeLeft.SetValue(item->EndTime->EndTime() - DizaTime::UtcNowUnix());
    return projects;
}

std::vector<ProjectListMediator::Tile> ProjectListMediator::Tiles() const {
    std::vector<Tile> tiles;
    const Ptr<ProjectListViewData> projects = Projects();
    for (const auto& item : projects->Items) {
        const auto subscription = item.As<SubscriptionItem>();
        tiles.push_back({item->ProjectType, item->Id ? item->Id->Id() : "", item->Icon ? item->Icon->IconName() : "",
                         item->EndTime ? item->EndTime->EndTime() : 0, subscription && subscription->ShowEffect});
    }
    return tiles;
}

void ProjectListMediator::ShowTime(int now) {
    for (const auto& item : _view->DataContext()->Items)
        if (item->EndTime) item->TimeLeft.SetValue(std::max(0, item->EndTime->EndTime() - now));
}

void ProjectListMediator::OnExit(bool isReentry) {
    BaseMediator::OnExit(isReentry);
    if (isReentry) return;
    StopFollowing();
    if (_view) _view->Hide();
}

void ProjectListMediator::Dispose() {
    StopFollowing();
    if (_view) _view->Object().Destroy();
    BaseMediator::Dispose();
}

}  // namespace Diza
