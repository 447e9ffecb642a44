#include "ui/popups/generic/confirmationPopups.h"
#include "frame/naming/Localization.h"
#include "frame/tracking/integrationSignals.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

void AssetDownloadConfirmationPopup::SetTotalBytesToDownload(std::string amount) {
    _amount = std::move(amount);
    RefreshLabels();
}

std::string AssetDownloadConfirmationPopup::Description() const {
    return Localized("ios_downloader_popup_description", _amount);
}

void AssetDownloadConfirmationPopup::OnLeftButtonClicked() {
    _signals->Fire(AssetsDownloadStartedSignal{});
    Close();
}

void CancelExpeditionConfirmationPopup::OnLeftButtonClicked() {
    Track("playAcceptCancelingExpedition", {});
    Close();
    CallIfSet(PlayerAcceptCanceling);
}

void CancelExpeditionConfirmationPopup::OnRightButtonClicked() {
    Track("playDeclineCancelingExpedition", {});
    Close();
}

void YesOrNoPopup::OnLeftButtonClicked() {
    Close();
    CallIfSet(_onConfirm);
}

void HealRaidRegimentPopup::Init(Callback onConfirm, const std::string& regimentId, int diamondCost) {
    _onConfirm = std::move(onConfirm);
    RefreshLabels();
    SetCustomDescription(Localized("raid_heal_regiment_cost",
                                   Localized(NamingConventions::Localization::RegimentPlaceHolderTitle(regimentId)),
                                   diamondCost));
}

void MassInventoryActionPopup::Init(Callback onConfirm, MassInventoryAction massInventoryAction, int itemsCount,
                                    int rewardPreview) {
    _onConfirm = std::move(onConfirm);
    _converts = massInventoryAction == MassInventoryAction::ConvertForDust;
    RefreshLabels();
    SetCustomDescription(Localized("inventory_mass_popup_description", itemsCount, rewardPreview,
                                   Localized(_converts ? "resource_dust" : "resource_gold")));
}

std::string MassInventoryActionPopup::Title() const {
    return _converts ? "inventory_mass_popup_title_convert" : "inventory_mass_popup_title_sell";
}

std::string ShowApplyToAllianceConfirmationPopup::Description() const {
    return Localized("alliance_application_send_popup_description", _hours);
}

}  // namespace Diza
