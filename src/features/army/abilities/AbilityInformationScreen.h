#pragma once
#include "engine/ui/UILabel.h"
#include "features/army/abilities/AbilityWidget.h"
#include "features/army/barracks/BarracksPanelScreen.h"
#include "frame/Callback.h"
#include "ui/screens/IUIStateHandler.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class IAbilityPresenter;
class IRegimentPresenter;
class IUIExecutor;

class AbilityInformationScreenView final : public DizaUIWidget {
public:
    Ref<engine::UILabel> Title, Description, LockedMessage;
    Ref<::Diza::AbilityWidget> AbilityWidget;
    Callback OnClose, OnDrill;

    void ShowAbility(const IAbilityPresenter& ability);
    void Hide() override;

    void OnCloseClicked() { CallIfSet(OnClose); }
    void OnDrillClicked() { CallIfSet(OnDrill); }

    FIELDS_OF(DizaUIWidget, Title, Description, LockedMessage, AbilityWidget)
    ACTIONS(OnCloseClicked, OnDrillClicked)
};

/// Explains one ability of a regiment.
class AbilityInformationScreen final : public BarracksPanelScreen<AbilityInformationScreenView>,
                                       public IUIStateHandler<Ptr<IRegimentPresenter>, Ptr<IAbilityPresenter>> {
public:
    explicit AbilityInformationScreen(IUIExecutor& executor) : _executor(executor) {}

    void OnEntry() override;
    void OnEntryWithArguments(Ptr<IRegimentPresenter> regiment, Ptr<IAbilityPresenter> ability) override;
    void OnExit(bool isReentry) override;

private:
    IUIExecutor& _executor;
};

}  // namespace Diza
