#include "features/projectlist/ProjectListMediator.h"

#include "assets/settings/MasterAssetSettings.h"
#include "engine/container/SignalBus.h"
#include "features/projectlist/ProjectListSettings.h"
#include "foundation/time/DizaTime.h"
#include "foundation/time/ITaskScheduler.h"
#include "model/items/itemSignals.h"
#include "model/map/provinceSignals.h"
#include "model/signals/eventSignals.h"

namespace Diza {

ProjectListMediator::ProjectListMediator(IProjectListService& service, IResourcesManager& resourcesManager,
                                         MasterAssetSettings& settings, ProjectListDataMapper& dataMapper,
                                         ITaskScheduler& taskScheduler, engine::SignalBus& signalBus)
    : BaseMediator(service, resourcesManager, dataMapper),
      _taskScheduler(taskScheduler),
      _signalBus(signalBus),
      _settings(*settings.ProjectListSettings) {}

const ViewSettings* ProjectListMediator::Settings() const { return &_settings; }

template <class... Signals>
void ProjectListMediator::UpdateAt() {
    (_subscriptions.push_back(_signalBus.Subscribe<Signals>(this, &ProjectListMediator::UpdateData)), ...);
}

void ProjectListMediator::Show() {
    UpdateData();
    UnSubscribe();
    UpdateAt<ProvinceUnlockStartedSignal, ProvinceUnlockedSignal, ItemFusionFinishedSignal, EventsUpdatedSignal,
             EventStartSignal, EventAnnouncementStartSignal, ShopSaleStartedSignal>();
    _taskScheduler.ScheduleRecurringEvent(1, Guard(this, [this] { Tick(); }), ProjectsTimerId);
}

void ProjectListMediator::UnSubscribe() {
    _subscriptions.clear();
    _taskScheduler.UnScheduleEvent(ProjectsTimerId);
}

void ProjectListMediator::UpdateData() {
    if (!_view) return;
    _view->SetDataContext(_dataMapper.MapData(_service.GetData()));
    Tick();
}

void ProjectListMediator::Tick() {
    if (!_view || !_view->DataContext()) return;
    std::erase_if(_view->DataContext()->Items, [this](const Ptr<BaseProjectListItem>& item) {
        if (!item->EndTime) return false;
        item->TimeLeft.SetValue(std::max(0, item->EndTime->EndTime() - DizaTime::UtcNowUnix()));
        if (item->TimeLeft.Value() > 0) return false;
        _view->TimerFinished(item);
        return true;
    });
}

void ProjectListMediator::OnExit(bool isReentry) {
    BaseMediator::OnExit(isReentry);
    if (isReentry) return;
    UnSubscribe();
    if (_view) _view->Hide();
}

void ProjectListMediator::Dispose() {
    UnSubscribe();
    if (_view) _view->Object().Destroy();
    BaseMediator::Dispose();
}

}  // namespace Diza
