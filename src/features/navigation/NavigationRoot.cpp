#include "features/navigation/NavigationRoot.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/native/NativeBridge.h"
#include "engine/ui/BackKeyTarget.h"
#include "features/navigation/NavigationRootScreenView.h"
#include "features/rewards/chests/GatchaRewardScreenView.h"
#include "foundation/logging/DebugLog.h"
#include "frame/features/IFeatureController.h"
#include "frame/routines/CoRoutineProvider.h"
#include "meta/metaGameSignals.h"
#include "model/signals/shopSignals.h"
#include "net/accounts/IdentityPreferences.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/popups/generic/GenericPopupBase.h"
#include "ui/popups/standard/PopupWidget.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/navigation/INavigationPresenter.h"
#include "ui/presenters/navigation/WorldmapUiStatePresenter.h"
#include "ui/tutorial/backKey.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void NavigationRoot::OnEntry() {
    DebugLog::Info("Entering the navigation root");
    CreateViewIfNull();
    _view->Show();
    _view->ShowImprovements();
    _view->SetVisibility(_featureController);
    StopListening();  // a state below this one may have been left for it
    Listen();
    ShowId(true);
}

void NavigationRoot::OnExit(bool) {
    DebugLog::Info("Exiting the NavigationRoot");
    if (_view) _view->Hide();
    StopListening();
}

void NavigationRoot::Dispose() {
    StopListening();
    if (_view) _view->Object().Destroy();
}

void NavigationRoot::OnStateChanged(State newState) {
    if (_view) _view->HighlightNavBarButtonForState(newState);
    ShowId(newState == State::WorldMap);
}

void NavigationRoot::CreateViewIfNull() {
    if (_view) return;
    _view = UiUtils::DuplicateIntoUIRoot(
        *UiUtils::ResourcesManager().Load<NavigationRootScreenView>(UiUtils::Templates().NAVIGATIONROOT_PANEL));
    _view->Hide();

    const auto call = [this](void (NavigationRoot::*method)()) {
        return Guard(this, [this, method] { (this->*method)(); });
    };
    _view->OnShopButtonPressedAction = call(&NavigationRoot::OpenDiamondShop);
    _view->OnGoldShopButtonPressedAction = call(&NavigationRoot::OpenGoldShop);
    _view->OnSettingsButtonPressedAction = call(&NavigationRoot::OpenSettings);
    _view->OnLeaderboardButtonPressedAction = call(&NavigationRoot::OpenLeaderboard);
    _view->OnBattleLogButtonPressedAction = call(&NavigationRoot::OpenEventLog);
    _view->OnInventoryButtonPressedAction = call(&NavigationRoot::OpenInventory);
    _view->OnAndroidBackButtonPressedAction = call(&NavigationRoot::AndroidBackButtonPressed);
    _view->OnChatButtonButtonPressedAction = call(&NavigationRoot::OpenChat);
    _view->Init(_presenter, _popupFactory, _executor);
    for (NavigationButtonWidget* button : _view->Buttons())
        if (button->Opens)
            button->Button->clicks.Add(this, [this, screen = *button->Opens] {
                _executor.CurrentState() == screen ? _executor.CloseState() : _executor.OpenScreen(screen);
            });
    for (const auto& resource : _presenter.GetPlayerResources()) _view->LoadResource(resource);
}

void NavigationRoot::Listen() {
    using View = NavigationRootScreenView;
    const auto onTap = [this](const Ref<NavigationButtonWidget>& button, void (NavigationRoot::*open)()) {
        _listening.push_back(button->OnOpenMenu.Listen([this, open] { (this->*open)(); }));
    };
    onTap(_view->BarracksButton, &NavigationRoot::OpenBarracks);
    onTap(_view->DrillSgtButton, &NavigationRoot::OpenDrillSergeant);
    onTap(_view->ForgeButton, &NavigationRoot::OpenForge);
    onTap(_view->WorldMapButton, &NavigationRoot::OpenWorldMap);
    onTap(_view->ChatButton, &NavigationRoot::OpenChat);

    const auto onRefresh = [this](Ptr<INavigationPresenter> presenter, void (View::*refresh)()) {
        presenter->RegisterRefresh(*this, Guard(_view.Get(), [view = _view.Get(), refresh] { (view->*refresh)(); }));
        _buttonPresenters.push_back(std::move(presenter));
    };
    onRefresh(_presenter.GetBarracksButtonPresenter(), &View::ShowBarracksImprovement);
    onRefresh(_presenter.GetDrillSgtButtonPresenter(), &View::ShowDrillSgtImprovement);
    onRefresh(_presenter.GetWorldMapButtonPresenter(), &View::ShowMapImprovement);

    _navbarStatePresenter = _presenter.GetNavigationBarPresenter();
    _navbarStatePresenter->RegisterOnStateChange(*this);
}

void NavigationRoot::StopListening() {
    _listening.clear();
    for (const auto& presenter : std::exchange(_buttonPresenters, {})) presenter->UnregisterRefresh(*this);
    if (const auto presenter = std::exchange(_navbarStatePresenter, nullptr)) presenter->UnregisterOnStateChange(*this);
}

void NavigationRoot::ShowId(bool show) {
    if (!_view) return;
    SetActiveOf(_view->UserId, show);
    _view->UserId->SetText(Format("User: {0}", {IdentityPreferences::UserId()}));
}

float NavigationRoot::AnimationDelay() const { return _executor.CurrentState() == State::WorldMap ? 0 : 0.3f; }

void NavigationRoot::OpenBarracks() {
    _signalBus.Fire(OpenBarracksScreenSignal{});
    _executor.NavBarBarracksButtonPressed(AnimationDelay());
}

void NavigationRoot::OpenDrillSergeant() {
    _signalBus.Fire(OpenDrillSergeantScreenSignal{});
    _executor.NavBarDrillSergeantButtonPressed(AnimationDelay());
}

void NavigationRoot::OpenForge() {
    _signalBus.Fire(OpenForgeScreenSignal{});
    _executor.OpenForgeOverview(AnimationDelay());
}

void NavigationRoot::OpenWorldMap() { _executor.OpenWorldMap(); }

void NavigationRoot::OpenLeaderboard() {
    _signalBus.Fire(OpenLeaderboardScreenSignal{});
    _executor.OpenLeaderboard(AnimationDelay());
}

void NavigationRoot::OpenEventLog() {
    _signalBus.Fire(OpenEventlogSignal{});
    _executor.OpenEventLog(AnimationDelay());
}

void NavigationRoot::OpenInventory() {
    _signalBus.Fire(OpenInventoryScreenSignal{});
    _executor.OpenInventory(AnimationDelay());
}

void NavigationRoot::OpenChat() {
    _signalBus.Fire(OpenChatScreenSignal{});
    _executor.OpenChat(AnimationDelay());
}

void NavigationRoot::OpenSettings() {
    _signalBus.Fire(OpenSettingsScreenSignal{});
    _popupFactory.ShowSettingsScreen();
}

void NavigationRoot::OpenDiamondShop() {
    CoRoutineProvider::Instance().StartCoroutine(OpenShopAfterDelay(ParsedShopCategory::Diamonds));
}

void NavigationRoot::OpenGoldShop() {
    CoRoutineProvider::Instance().StartCoroutine(OpenShopAfterDelay(ParsedShopCategory::Gold));
}

engine::Routine NavigationRoot::OpenShopAfterDelay(ParsedShopCategory category) {
    co_yield engine::Seconds{ShowShopAfterDelay};
    _signalBus.Fire(OpenShopSignal{"", category});
}

void NavigationRoot::AndroidBackButtonPressed() {
    // A chest may open over a popup, and ask a question that lies over the chest.
    auto* chest = engine::FindComponent<GatchaRewardScreenView>();
    if (chest && CanBeTapped(chest->Object())) return chest->SkipOrClose();
    // The popup factory doesn't keep track of generic popups, nor of every dialog. A generic popup lies over the popup
    // that opened it.
    if (const auto questions = engine::FindComponents<GenericPopupBase>(); !questions.empty())
        questions.back()->Close();
    else if (_popupFactory.IsPopupActive())
        _popupFactory.CloseCurrentPopup();
    else if (DialogWidget* dialog = engine::FindComponent<DialogWidget>())
        dialog->OnCloseClick();
    else if (engine::BackKeyTarget::Press())
        return;
    else if (_executor.CurrentState() != State::WorldMap)
        _executor.CloseRequest();
    else
        _popupFactory.ShowAppExitPopup(Guard(this, [this] { GracefulShutdown(); }));
}

void NavigationRoot::GracefulShutdown() {
    _readyForShutdown = _signalBus.Subscribe<AppIsReadyForShutdown>(this, &NavigationRoot::OnAppIsReadyForShutdown);
    _signalBus.Fire(CleanUpBeforeShutdownSignal{});
}

void NavigationRoot::OnAppIsReadyForShutdown() {
    _readyForShutdown.End();
    engine::NativeBridge::Activity().Call<bool>("moveTaskToBack", true);
}

}  // namespace Diza
