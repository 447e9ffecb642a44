#include "ui/popups/queue/WorldMapPopupQueue.h"
#include "engine/drawing/Drawing.h"
#include "frame/Follow.h"
#include "frame/routines/ICoroutineService.h"
#include "frame/tutorial/ITutorialService.h"
#include "ui/input/keptPicture.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

WorldMapPopupQueue::WorldMapPopupQueue(IUIExecutor& executor, IPopupFactory& popupFactory,
                                       ICoroutineService& coroutineService, ICrashlyticsService& crashlyticsService,
                                       engine::Container& container)
    : _executor(executor),
      _popupFactory(popupFactory),
      _coroutineService(coroutineService),
      _crashlyticsService(crashlyticsService),
      _container(container) {}

ITutorialService* WorldMapPopupQueue::Tutorials() const {
    // There is no tutorial service when screens run on their own, as in tests.
    return _container.TryResolve<ITutorialService>();
}

void WorldMapPopupQueue::AddPopup(Ptr<IQueueablePopupOperation> popupOperation) {
    const auto place = std::ranges::find_if(
        _queue, [&](const auto& waiting) { return waiting->Priority() < popupOperation->Priority(); });
    _queue.insert(place, std::move(popupOperation));
}

bool WorldMapPopupQueue::Contains(std::string_view id, bool (*isOfKind)(const IQueueablePopupOperation&)) const {
    if (!id.empty() && _current && _current->Id() == id) return true;
    return std::ranges::any_of(
        _queue, [&](const auto& waiting) { return isOfKind(*waiting) && (id.empty() || waiting->Id() == id); });
}

void WorldMapPopupQueue::Refresh() {
    if (CanStartNext())
        StartNext();
    else if (!_running && _queue.empty() && IsMapFree())
        TryTutorial();
}

bool WorldMapPopupQueue::CanStartNext() const {
    return !_running && IsMapFree() && IsMapOnTop() && Next() != _queue.end();
}

bool WorldMapPopupQueue::IsMapFree() const {
    return _executor.IsInState(State::WorldMap) && !(Tutorials() && Tutorials()->IsRunningTutorial());
}

// News would throw the player out of a site or a briefing.
bool WorldMapPopupQueue::IsMapOnTop() const { return _executor.CurrentState() == State::WorldMap; }

// News would also cover a popup that the player reads.
std::vector<Ptr<IQueueablePopupOperation>>::const_iterator WorldMapPopupQueue::Next() const {
    return std::ranges::find_if(_queue, [isBare = !_popupFactory.IsPopupActive()](const auto& operation) {
        return isBare || !operation->NeedsBareMap();
    });
}

void WorldMapPopupQueue::StartNext() {
    _running = true;
    engine::Drawing::Current().KeepPicture();  // it may take a frame to load
    Followers::NoteChange();                   // the map sees the next news, too, however soon this one is closed
    const auto next = Next();
    const Ptr<IQueueablePopupOperation> operation = _current = *next;
    _queue.erase(next);
    const bool permitsTutorial = operation->PermitTutorial();
    const auto hasFinished = std::make_shared<bool>(false);
    const auto execute = [&] {
        operation->TryExecute(_executor, _popupFactory, _crashlyticsService, Guard(this, [this, hasFinished] {
                                  if (!std::exchange(*hasFinished, true)) _coroutineService.StartCoroutine(Finish());
                              }));
    };
    if (Tutorials() && !permitsTutorial) return Tutorials()->OpenNews(execute);
    execute();
    if (Tutorials()) Tutorials()->SetEnabled(true);
}

engine::Routine WorldMapPopupQueue::Finish() {
    if (Next() == _queue.end())
        KeepPictureUntilAnswered();  // the server may tell of the next popup
    else
        engine::Drawing::Current().KeepPicture();  // it opens at the frame's end
    while (IsMapFree() && !_queue.empty()) {
        co_yield engine::EndOfFrame{};
        // The popup may have finished because the player was leaving the map, or its end may have started a tutorial.
        if (!IsMapFree() || !IsMapOnTop()) break;
        if (Next() != _queue.end()) co_return StartNext();
    }
    _running = false;
    if (Tutorials()) Tutorials()->SetEnabled(true);
    if (!std::exchange(_current, nullptr)->PermitTutorial() && !IsScreenClosing()) TryTutorial();
}

// The opening of a screen that is about to close starts nothing. The map that returns asks for what is due there.
bool WorldMapPopupQueue::IsScreenClosing() const {
    return !IsMapOnTop() && Tutorials() && Tutorials()->EntryPoint() == TutorialEntryPoint::ChangedUIState;
}

void WorldMapPopupQueue::TryTutorial() {
    ITutorialService* tutorials = Tutorials();
    if (!tutorials) return;
    tutorials->SetEnabled(true);
    tutorials->TryStartingTutorial(tutorials->EntryPoint(), std::string(tutorials->EntryPointArg()),
                                   tutorials->EntryPointArg2());
}

}  // namespace Diza
