#include "ui/popups/waiting/instaFinishPopups.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "frame/naming/Localization.h"
#include "meta/presenters/ICostPresenter.h"
#include "ui/cards/finishWidgets.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentCollection.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/time/IWaitingTimePresenter.h"
#include "ui/presenters/time/priceOfWaiting.h"
#include "ui/presenters/world/IProvincePresenter.h"

namespace Diza {

namespace {

int SecondsLeftOf(const IWaitingTimePresenter& waiting) {
    return waiting.RemainingSeconds(DizaTime::UtcNowUnixFractionalSeconds());
}

std::string TimeLeftOf(const IWaitingTimePresenter& waiting) {
    return Localized("Popup_InstaFinish_TimeLeft", StringUtils::TransformSecondsIntoTimeString(SecondsLeftOf(waiting)));
}

}  // namespace

RecoveryInstaFinishPopup::RecoveryInstaFinishPopup(std::string messageKey, Callback onConfirm, Callback onCancel)
    : _messageKey(std::move(messageKey)), _onConfirm(std::move(onConfirm)), _onCancel(std::move(onCancel)) {}

void RecoveryInstaFinishPopup::Show(DizaUIWidget& illustration, std::string title, std::string_view confirmKey) {
    _widget->ReparentWidgetIntoPopup(illustration.Object());
    _widget->Init();
    _widget->Show(std::move(title), {}, {}, CloseThen(_onCancel), Localized(confirmKey), CloseThen(_onConfirm),
                  nullptr);
    const auto offer = [this] {
        const auto recovery = Recovery();
        return std::tuple(IsRecovering(), PriceOfWaiting(recovery), recovery ? SecondsLeftOf(*recovery) : 0);
    };
    _following = Follow(_widget.Get(), offer, [this] { IsRecovering() ? Refresh() : _widget->OnCloseClick(); });
}

void RecoveryInstaFinishPopup::Refresh() {
    const auto recovery = Recovery();
    const auto price = recovery ? recovery->InstantFinishCost() : nullptr;
    if (!price) return;
    _widget->UpdateCost(price);
    _widget->UpdateDescription(Localized(_messageKey, price->LocalizedCost(), Localized(price->TypeName())));
}

void RecoveryInstaFinishPopup::Close() {
    _following.End();
    WidgetPopup::Close();
}

RecoverUnitInstaFinishPopup::RecoverUnitInstaFinishPopup(Ptr<IRegimentPresenter> regiment, Callback onConfirm,
                                                         Callback onCancel)
    : RecoveryInstaFinishPopup("Barracks_InstaFinish_Recovery_Message", std::move(onConfirm), std::move(onCancel)),
      _regiment(std::move(regiment)) {}

void RecoverUnitInstaFinishPopup::Created() {
    Show(*UiUtils::ResourcesManager().GetInstance<FinishRegimentWidget>(),
         Localized("Barracks_InstaFinish_Recovery_Title", Localized(_regiment->Name())),
         "Barracks_InstaFinish_Recovery_Confirm");
}

bool RecoverUnitInstaFinishPopup::IsRecovering() const { return _regiment->IsRecovering(); }

Ptr<IWaitingTimePresenter> RecoverUnitInstaFinishPopup::Recovery() const { return _regiment->CurrentRecovery(); }

void RecoverUnitInstaFinishPopup::Refresh() {
    RecoveryInstaFinishPopup::Refresh();
    if (const auto recovery = Recovery()) _widget->UpdateRemainingTime(TimeLeftOf(*recovery));
}

RecoverAllUnitsInstaFinishPopup::RecoverAllUnitsInstaFinishPopup(IViewPresenter& presenter, Callback onConfirm,
                                                                 Callback onCancel)
    : RecoveryInstaFinishPopup("Barracks_InstaFinish_RecoverAll_Message", std::move(onConfirm), std::move(onCancel)),
      _regiments(presenter.GetRecoverAll()) {}

void RecoverAllUnitsInstaFinishPopup::Created() {
    Show(*UiUtils::ResourcesManager().GetInstance<FinishAllRegimentsWidget>(),
         Localized("Barracks_InstaFinish_RecoverAll_Title"), "Barracks_InstaFinish_RecoverAll_Confirm");
}

bool RecoverAllUnitsInstaFinishPopup::IsRecovering() const { return _regiments->IsAnyRegimentRecovering(); }

Ptr<IWaitingTimePresenter> RecoverAllUnitsInstaFinishPopup::Recovery() const { return _regiments->Recovery(); }

ExploreProvinceInstaFinishPopup::ExploreProvinceInstaFinishPopup(InstaFinishPopupWidget& widget,
                                                                 Ptr<IProvincePresenter> province, Callback onConfirm,
                                                                 Callback onCancel)
    : WidgetPopup(widget),
      _province(std::move(province)),
      _onConfirm(std::move(onConfirm)),
      _onCancel(std::move(onCancel)) {}

void ExploreProvinceInstaFinishPopup::Created() {
    _province->ListenUnlocking(*this);
    _widget->ReparentWidgetIntoPopup(UiUtils::ResourcesManager().GetInstance<FinishExploreWidget>()->Object());
    _widget->Init();
    _widget->Show(Localized(NamingConventions::Localization::ProvinceTitle(_province->Id())),
                  Localized("WorldMap_ProvinceExploration_InstaFinish_Description"), {}, StopListeningThen(_onCancel),
                  Localized("WorldMap_ProvinceExploration_InstaFinish_Button"), StopListeningThen(_onConfirm), nullptr);
    RemainingTimeChanged();
}

Callback ExploreProvinceInstaFinishPopup::StopListeningThen(Callback action) {
    return [self = PtrTo(this), action] {
        std::exchange(self->_province, nullptr)->UnlistenUnlocking(*self);
        self->_widget = nullptr;  // The widget destroys itself after a tap on its button.
        CallIfSet(action);
    };
}

void ExploreProvinceInstaFinishPopup::RemainingTimeChanged() {
    const auto unlocking = _widget ? _province->CurrentUnlocking() : nullptr;
    if (!unlocking) return;
    _widget->UpdateCost(unlocking->InstantFinishCost());
    _widget->UpdateRemainingTime(TimeLeftOf(*unlocking));
}

void ExploreProvinceInstaFinishPopup::Close() {
    if (IsShown()) _widget->OnCloseClick();
}

}  // namespace Diza
