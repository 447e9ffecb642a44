#pragma once

#include "assets/references/AssetReference.h"
#include "meta/presenters/observers.h"
#include "ui/screens/BaseUI.h"

namespace Diza {

class BrigandIslandScreen;
class IPVSEPresenter;
class IPopupFactory;
class IUIExecutor;
class IViewPresenter;
class UIStateHandlerFactory;

/// A page inside the island's frame.
class BrigandIslandSubScreenView : public engine::Component {
public:
    virtual void Show() { Object().SetActive(true); }
    virtual void Hide() { Object().SetActive(false); }

    FIELDS()
};

/// The base of the states below the brigand island. It keeps one page, and follows the island while it is open: its
/// timer, and what the player does there on another device.
class BrigandIslandSubScreen : public BaseUI, public IPVSEStateChangeObserver {
public:
    void OnEntry() override;
    void OnExit(bool isReentry) override;
    void Dispose() override;

protected:
    explicit BrigandIslandSubScreen(UIStateHandlerFactory& factory);

    virtual PrefabAssetReference ResolveAssetPath() const = 0;
    /// Called once for each view.
    virtual void InjectViewDelegates() = 0;

    IUIExecutor& _executor;
    IViewPresenter& _viewPresenter;
    IPopupFactory& _popupFactory;
    Ptr<IPVSEPresenter> _island;
    Ref<BrigandIslandSubScreenView> _view;

private:
    Ref<BrigandIslandScreen> _mainScreen;
    Subscription _stageFollowed;
};

}  // namespace Diza
