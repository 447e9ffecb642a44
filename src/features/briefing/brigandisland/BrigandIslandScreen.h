#pragma once

#include "foundation/Pair.h"
#include "frame/Callback.h"
#include "meta/presenters/observers.h"
#include "ui/screens/BaseUI.h"
#include "ui/screens/IUIStateHandler.h"
#include "ui/views/BaseScreenView.h"

namespace Diza {

class IPVSEPresenter;
class ITrackLoadingTimeService;
class IUIExecutor;
class IViewPresenter;
class WorldMapViewController;
struct PointOfInterest;

/// The frame of the island's two pages, with the brigand who stands guard.
class BrigandIslandScreenView final : public ScreenViewAggregate {
public:
    Callback OnClose;

    void HandleOnClose() { CallIfSet(OnClose); }
    void MakeDazerudLaugh();
    void OnDisabled() override;

    Ref<engine::SceneObject> SubPageAnchor, Dazerud, Gillie_SpyGlass;
    std::vector<Ref<engine::SceneObject>> Laughing;

    FIELDS_OF(BaseScreenView, SubPageAnchor, Dazerud, Gillie_SpyGlass, Laughing)
    ACTIONS(HandleOnClose, MakeDazerudLaugh)

private:
    engine::Routine StopLaughing();

    engine::RoutineHandle _laughter;
};

/// The state of the brigand island. It opens the page that fits: the choice of a level, or the running assault.
class BrigandIslandScreen final : public BaseUI,
                                  public IUIStateHandler<Ptr<PointOfInterest>>,
                                  public IPVSEStateChangeObserver {
public:
    BrigandIslandScreen(IViewPresenter& viewPresenter, IUIExecutor& executor, ITrackLoadingTimeService& loadingTimes,
                        engine::SignalBus& signalBus, WorldMapViewController& map);

    void OnEntryWithArguments(Ptr<PointOfInterest> poi) override;
    void OpenPageOfNow();
    void OnEntry() override;
    void OnExit(bool isReentry) override;
    void Dispose() override;
    void OnStateChangeTimeout() override { SwitchCharacters(); }

    Ref<engine::SceneObject> GetSubPageAnchor() const { return _view ? _view->SubPageAnchor : nullptr; }

private:
    void SwitchCharacters();

    Ptr<IPVSEPresenter> _island;
    IUIExecutor& _executor;
    ITrackLoadingTimeService& _loadingTimes;
    engine::SignalBus& _signalBus;
    WorldMapViewController& _map;
    Ref<BrigandIslandScreenView> _view;
};

}  // namespace Diza
