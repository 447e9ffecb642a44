#include "features/events/urns/ZerudEventInfoMediator.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "engine/container/SignalBus.h"
#include "features/events/urns/ZerudEventSettings.h"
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
    _view->SetDataContext(_dataMapper.MapInfoData());
    _closeTaps = _view->OnClose.Listen([this] { _signalBus.Fire(CloseStateSignal{}); });
}

void ZerudEventInfoMediator::OnExit(bool) {
    _closeTaps = {};
    if (_view) _view->Hide();
}

}  // namespace Diza
