#include "features/chat/eventlog/classic/EventlogMediator.h"
#include "assets/IResourcesManager.h"
#include "features/chat/eventlog/EventlogSettings.h"
#include "frame/worldMapSignals.h"
#include "model/alliance/allianceSignals.h"
#include "model/signals/eventlogSignals.h"
#include "ui/screens/screenSignals.h"

namespace Diza {

void EventlogMediator::OnEntryWithArguments(AnimationInformation) {
    if (!_view) {
        _view = UiUtils::DuplicateIntoUIRoot(*_resources.Get<EventlogPanel>(_service.EventlogSettings().EventlogPanel));
        _view->OnClose.Add(this, &EventlogMediator::CloseState);
        _view->OnListElementClick.Add(this, &EventlogMediator::ListElementClicked);
    }
    SlideIn(0);
    _view->UpdateList(_service.CreateEventLogItemList(), false);
    _updates = _signalBus.Subscribe<EventlogUpdatedSignal>(this, &EventlogMediator::Refresh);
}

void EventlogMediator::OnExit(bool isReentry) {
    _updates = {};
    if (!isReentry) ShowTransitionOutAnimation();
}

void EventlogMediator::Dispose() {
    _updates = {};
    SheetScreen::Dispose();
}

void EventlogMediator::CloseState() {
    if (!OutAnimationRunning()) _signalBus.Fire(CloseStateSignal{});
}

void EventlogMediator::ListElementClicked(Ptr<EventlogItem> item) {
    const bool wasSeen = item->WasSeenByPlayer;
    _service.MarkEventlogEntryAsSeen(*item);
    _signalBus.Fire(FocusShireSignal{item->TargetShire});
    if (wasSeen) return;
    Refresh();
    if (item->HistoryType() == EventlogType::alliance &&
        item->EventActionDetail() == ParsedEventlogAllianceActionType::application_accepted)
        _signalBus.Fire(ShowWelcomeToAllianceScreenOnAcceptedSignal{});
}

}  // namespace Diza
