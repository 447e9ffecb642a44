#include "features/army/unlocking/UnavailableRegimentPopup.h"
#include "app/commands/UnlockRegimentCommand.h"
#include "app/composition/MetaGameInstaller.h"
#include "engine/scene/Routine.h"
#include "features/army/stats/statRows.h"
#include "features/shop/items/ShopController.h"
#include "features/shop/pages/PageScreen.h"
#include "model/regiments/regimentSignals.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/stats/IAbilityPresenter.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

void WelcomeRegiment(const std::string& id) {
    auto& presenter = MetaGameInstaller::Resolve<IViewPresenter>();
    const auto enterBarracks = [&presenter, id] {
        auto& executor = MetaGameInstaller::Resolve<IUIExecutor>();
        if (executor.IsInState(State::RegimentGridBarracks)) executor.UnlockUnit(presenter.GetRegiment(id));
        MetaGameInstaller::Resolve<engine::SignalBus>().Fire(RegimentUnlockedSignal{id});
    };
    MetaGameInstaller::Resolve<IPopupFactory>().ShowUnlockUnitPopup(presenter.GetRegiment(id), enterBarracks, true);
}

}  // namespace

Held<IPopup> UnavailableRegimentPopup::Open(const UnavailableRegimentPopupRequest& request) {
    const auto popup = CreateView<UnavailableRegimentPopup>();
    popup->_regiment = request.regiment;
    popup->_onClosed = request.onClosed;
    popup->ShowRegiment();
    return popup;
}

void UnavailableRegimentPopup::ShowRegiment() {
    const bool isUnknown = _regiment->State() == RegimentState::UnknownRegimentPlaceholder;
    const bool isComing = isUnknown || _regiment->State() == RegimentState::KnownRegimentPlaceholder;
    PopupTitle->SetText(Localized(isUnknown ? "RegimentGrid_InfoPopup_ComingSoon" : _regiment->Name()));
    DescriptionLabel->SetText(Localized(_regiment->Narrative()));
    RegimentIllustration->SetSpriteName(isComing ? "Regiment_Placeholder" : IllustrationOf(*_regiment));
    SetActiveOf(ComingSoonLabel, isComing && !isUnknown);
    SetActiveOf(RegimentProgress, !isComing);
    if (!isComing) RegimentProgress->LoadRegiment(_regiment);
    RegimentProgress->NameButton("Confirm_Button_Simple");
    RegimentProgress->OnPromote = [this] { Unlock(); };

    if (!isUnknown) Abilities->LoadAbilities(*_regiment, false);
    Abilities->OnAbilityClicked = [this](Ptr<IAbilityPresenter> ability, Vec3) {
        _abilityText->SetText(Localized(ability->Name()) + ": " + ability->Description());
        SetActiveOf(_abilityText, true);
    };
}

void UnavailableRegimentPopup::Unlock() {
    // A second tap buys nothing: the shop ignores an item whose purchase is on its way.
    const auto command = Make<UnlockRegimentCommand>(_regiment, MetaGameInstaller::Resolve<IViewPresenter>(),
                                                     MetaGameInstaller::Resolve<ShopController>());
    command->ExecuteAsync([popup = Ref(this), id = _regiment->Id()](bool isUnlocked) {
        if (!isUnlocked) return;
        if (popup) popup->Close();
        WelcomeRegiment(id);
    });
}

}  // namespace Diza
