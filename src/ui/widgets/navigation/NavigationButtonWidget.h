#pragma once
#include "engine/ui/UIButton.h"
#include "frame/features/FeatureType.h"
#include "meta/presenters/observers.h"
#include "ui/screens/State.h"
#include "ui/widgets/time/WaitingProgressWidget.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class IViewPresenter;

/// A button of the navigation bar. Only one of the enabled buttons is selected.
class NavigationButtonWidget : public UIWidget<NavigationButtonWidget> {
public:
    std::vector<Ref<engine::SceneObject>> SelectedElements, UnselectedElements;
    Ref<engine::UIButton> Button;
    Ref<engine::SceneObject> ImprovementIndicator, PotentialImprovementIndicator;
    Event<> OnOpenMenu;

    // What the bar's layout sets for each button
    std::vector<State> Screens;               // those that select the button, and those below them
    FeatureType Feature = FeatureType::None;  // without it, the button is hidden
    std::optional<State> Opens;               // for a button that does nothing else than open a screen

    virtual void Init(IViewPresenter& presenter);
    void HandleOnClicked() override;
    void Dispose() override;

    void ToggleImprovementIndicator(bool show);
    void TogglePotentialImprovementIndicator(bool show);
    bool IsSelected() const { return _isSelected; }
    void ToggleThisButtonOn();
    void Toggle(bool selected);

    void OnEnabled() override { _enabledButtons.emplace_back(this); }
    void OnDisabled() override { std::erase(_enabledButtons, this); }

    FIELDS_OF(DizaUIWidget, SelectedElements, UnselectedElements, Button, ImprovementIndicator,
              PotentialImprovementIndicator, Screens, Feature, Opens)

protected:
    Ref<IViewPresenter> _presenter;

private:
    bool _isSelected = false;
    static inline std::vector<Ref<NavigationButtonWidget>> _enabledButtons;
};

/// The button of the barracks, which also shows that regiments are recovering.
class BarracksNavigationButtonWidget final : public NavigationButtonWidget {
public:
    Ref<engine::SceneObject> RecoveryIcon;

    void Init(IViewPresenter& presenter) override;

    FIELDS_OF(NavigationButtonWidget, RecoveryIcon)

private:
    Subscription _recovery;
};

/// The button for training. Its progress bar stays hidden, since training takes no time.
class DrillSgtNavigationButtonWidget final : public NavigationButtonWidget, public IRegimentUpgradeObserver {
public:
    Ref<WaitingProgressWidget> WaitingProgress;

    void Init(IViewPresenter& presenter) override;
    void Dispose() override;

    void RemainingTimeChanged();
    void UpgradeStarted(const Ptr<IRegimentPresenter>&, const Ptr<IRegimentUpgradeSetItemPresenter>&) override {
        RemainingTimeChanged();
    }
    void UpgradeFinished(const Ptr<IRegimentPresenter>&, const Ptr<IRegimentUpgradeSetItemPresenter>&) override {
        RemainingTimeChanged();
    }
    void UpgradeApplied(const Ptr<IRegimentPresenter>&) override {}

    FIELDS_OF(NavigationButtonWidget, WaitingProgress)
};

/// The button of the forge, which also shows the progress of the item in the forge.
class ForgeNavigationButtonWidget final : public NavigationButtonWidget {
public:
    Ref<WaitingProgressWidget> WaitingProgress;

    void Init(IViewPresenter& presenter) override;

    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS_OF(NavigationButtonWidget, WaitingProgress)

private:
    void OnFusionStarted();
    void OnFusionFinished();
    void ShowProgress();

    engine::Service<engine::SignalBus> _signals{this};
    Ptr<IItemPresenter> _fusingItem;
    std::vector<Subscription> _subscriptions;
};

}  // namespace Diza
