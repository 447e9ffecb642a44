#pragma once
#include "engine/container/SignalBus.h"
#include "ui/screens/BaseUI.h"

namespace Diza {

class IFeatureController;
class INavigationPresenter;
class IViewPresenter;
class NavigationRootScreenView;
class WorldmapUiStatePresenter;
enum class ParsedShopCategory;

/// The state that holds nearly all screens. It turns taps on the frame, and the back key, into changes of screen.
class NavigationRoot final : public BaseUI, public IFsmStateChangeObserver {
public:
    static constexpr float ShowShopAfterDelay = 0.2f;  // seconds

    NavigationRoot(IViewPresenter& presenter, IUIExecutor& executor, IPopupFactory& popupFactory,
                   IFeatureController& featureController, engine::SignalBus& signalBus)
        : _presenter(presenter),
          _executor(executor),
          _popupFactory(popupFactory),
          _featureController(featureController),
          _signalBus(signalBus) {}

    void OnEntry() override;
    void OnExit(bool isReentry) override;
    void Dispose() override;
    void OnStateChanged(State newState) override;

private:
    void CreateViewIfNull();
    void Listen();
    void StopListening();
    void ShowId(bool show);
    /// How long a screen waits before it opens, so that the previous screen has closed by then.
    float AnimationDelay() const;

    void OpenBarracks();
    void OpenDrillSergeant();
    void OpenForge();
    void OpenWorldMap();
    void OpenLeaderboard();
    void OpenEventLog();
    void OpenInventory();
    void OpenChat();
    void OpenSettings();
    void OpenDiamondShop();
    void OpenGoldShop();
    engine::Routine OpenShopAfterDelay(ParsedShopCategory category);

    void AndroidBackButtonPressed();
    void GracefulShutdown();
    void OnAppIsReadyForShutdown();

    IViewPresenter& _presenter;
    IUIExecutor& _executor;
    IPopupFactory& _popupFactory;
    IFeatureController& _featureController;
    engine::SignalBus& _signalBus;
    Ref<NavigationRootScreenView> _view;
    Subscription _readyForShutdown;

    // While the state is entered
    std::vector<Subscription> _listening;
    std::vector<Ptr<INavigationPresenter>> _buttonPresenters;
    Ptr<WorldmapUiStatePresenter> _navbarStatePresenter;
};

}  // namespace Diza
