#include "features/briefing/brigandisland/BrigandIslandSubScreen.h"
#include "features/briefing/brigandisland/BrigandIslandScreen.h"
#include "foundation/logging/DebugLog.h"
#include "frame/Follow.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/world/IPVSEPresenter.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/State.h"
#include "ui/screens/UIStateHandlerFactory.h"
#include "ui/utils/hiddenViews.h"

namespace Diza {

BrigandIslandSubScreen::BrigandIslandSubScreen(UIStateHandlerFactory& factory)
    : _executor(factory.Executor()),
      _viewPresenter(factory.ViewPresenter()),
      _popupFactory(factory.Services().Resolve<IPopupFactory>()),
      _island(_viewPresenter.PVSEPresenter()),
      _mainScreen(factory.GetStateHandler(State::BrigandIsland).As<BrigandIslandScreen>()) {}

void BrigandIslandSubScreen::OnEntry() {
    if (!_view) {
        if (!ResolveAssetPath() || !_mainScreen)
            return DebugLog::Error("Could not solve path of brigand island subscreen");
        _view = CreateHiddenView<BrigandIslandSubScreenView>(ResolveAssetPath(), _mainScreen->GetSubPageAnchor());
        InjectViewDelegates();
    }
    _view->Show();
    _island->RegisterForStateChangeTimeout(*this);
    const auto stage = [this] {
        return std::tuple(_island->AccessState(), _island->IsBrigandIslandOpen(), _island->CurrentLevelId(),
                          _island->WonBattles());
    };
    _stageFollowed = FollowChanges(_view.Get(), stage, [this] { _mainScreen->OpenPageOfNow(); });
}

void BrigandIslandSubScreen::OnExit(bool isReentry) {
    DebugLog::Info("Brigand Island OnExit. Reentry={0}", isReentry);
    _stageFollowed.End();
    _island->UnRegisterForStateChangeTimeout(*this);
    if (_view) _view->Hide();
}

void BrigandIslandSubScreen::Dispose() {
    _stageFollowed.End();
    _island->UnRegisterForStateChangeTimeout(*this);
}

}  // namespace Diza
