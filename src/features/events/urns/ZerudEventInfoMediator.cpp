#include "features/events/urns/ZerudEventInfoMediator.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "engine/container/SignalBus.h"
#include "features/events/urns/ZerudEventSettings.h"
#include "frame/Follow.h"
#include "model/signals/eventSignals.h"
#include "ui/screens/screenSignals.h"
#include "ui/utils/hiddenViews.h"

namespace Diza {

ZerudEventInfoMediator::ZerudEventInfoMediator(ZerudEventService& service, IResourcesManager& resourcesManager,
                                               Ptr<ZerudEventDataMapper> dataMapper, MasterAssetSettings& settings,
                                               engine::SignalBus& signalBus)
    : BaseMediator(service, resourcesManager, *dataMapper),
      _ownMapper(std::move(dataMapper)),
      _settings(*settings.ZerudEventSettings),
      _signalBus(signalBus) {}

const ViewSettings* ZerudEventInfoMediator::Settings() const { return &_settings; }

void ZerudEventInfoMediator::CreateView() {
    if (!_view) _view = CreateHiddenView<ZerudEventInfoView>(_settings.InfoView);
}

void ZerudEventInfoMediator::Initialize() {
    _view->Show();
    const auto read = [this] {
        const ZerudEventInfoViewData info = _dataMapper.MapInfoData();
        return std::pair(info.EventIsRunning, info.TargetTime);
    };
    _subscriptions.push_back(Follow(_view.Get(), read, [this] { _view->SetDataContext(_dataMapper.MapInfoData()); }));
    _subscriptions.push_back(_view->OnClose.Listen([this] { Close(); }));
    _subscriptions.push_back(_signalBus.Subscribe<EventEndSignal>(this, &ZerudEventInfoMediator::OnEventEnd));
}

void ZerudEventInfoMediator::OnEventEnd(const EventEndSignal& signal) {
    if (signal.EventType == _service.EventType()) Close();
}

void ZerudEventInfoMediator::Close() { _signalBus.Fire(CloseStateSignal{}); }

void ZerudEventInfoMediator::OnExit(bool) {
    _subscriptions.clear();
    if (_view) _view->Hide();
}

}  // namespace Diza
