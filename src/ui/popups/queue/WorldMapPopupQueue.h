#pragma once
#include "engine/container/Container.h"
#include "engine/scene/Routine.h"
#include "ui/popups/queue/IWorldMapPopupQueue.h"

namespace Diza {

class ICoroutineService;
class ITutorialService;

class WorldMapPopupQueue final : public base::Object, public IWorldMapPopupQueue {
public:
    WorldMapPopupQueue(IUIExecutor& executor, IPopupFactory& popupFactory, ICoroutineService& coroutineService,
                       ICrashlyticsService& crashlyticsService, engine::Container& container);

    using IWorldMapPopupQueue::Contains;
    void AddPopup(Ptr<IQueueablePopupOperation> popupOperation) override;
    void Refresh() override;
    bool CanStartNext() const override;
    bool QueueIsEmpty() const override { return _queue.empty(); }
    const IQueueablePopupOperation* Current() const override { return _current.Get(); }

private:
    bool Contains(std::string_view id, bool (*isOfKind)(const IQueueablePopupOperation&)) const override;

    ITutorialService* Tutorials() const;
    bool IsMapFree() const;
    bool IsMapOnTop() const;
    bool IsScreenClosing() const;
    /// Returns the end of the queue while all have to wait.
    std::vector<Ptr<IQueueablePopupOperation>>::const_iterator Next() const;
    void StartNext();
    engine::Routine Finish();
    void TryTutorial();

    IUIExecutor& _executor;
    IPopupFactory& _popupFactory;
    ICoroutineService& _coroutineService;
    ICrashlyticsService& _crashlyticsService;
    engine::Container& _container;
    std::vector<Ptr<IQueueablePopupOperation>> _queue;  // the highest priority first
    Ptr<IQueueablePopupOperation> _current;
    bool _running = false;  // stays true between two operations
};

}  // namespace Diza
