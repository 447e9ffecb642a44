#pragma once
#include "frame/Callback.h"
#include "ui/popups/generic/GenericPopupBase.h"

namespace engine {
class SignalBus;
}

namespace Diza {

/// Asks the player to confirm a download of content. It can't be refused.
class AssetDownloadConfirmationPopup final : public GenericPopupWithIllustration {
public:
    void SetTotalBytesToDownload(std::string amount);

private:
    void OnLeftButtonClicked() override;
    bool EndsWithScreen() const override { return false; }
    bool EnableRightButton() const override { return false; }
    std::string Title() const override { return "ios_downloader_popup_title"; }
    std::string Description() const override;
    std::string GetLeftButtonLabel() const override { return "ios_downloader_popup_button"; }
    std::string WindowName() const override { return "AssetDownloadConfirmationPopup"; }

    engine::Service<engine::SignalBus> _signals{this};
    std::string _amount;
};

/// Says that a page outside of the game can't be opened.
class WebPagePopup final : public NoticePopup {
    std::string Title() const override { return "web_page_failed_title"; }
    std::string GetLeftButtonLabel() const override { return "web_page_failed_button"; }
    std::string WindowName() const override { return "WebPagePopup"; }
};

/// Says that the server has refused the report of the last victory.
class RefusedVictoryPopup final : public NoticePopup {
    std::string Title() const override { return "victory_refused_title"; }
    std::string Description() const override { return "victory_refused_description"; }
    std::string GetLeftButtonLabel() const override { return "victory_refused_button"; }
    std::string WindowName() const override { return "RefusedVictoryPopup"; }
};

/// Says that the enemy has left in the middle of a battle.
class LapsedBattlePopup final : public NoticePopup {
    std::string Title() const override { return "battle_lapsed_title"; }
    std::string Description() const override { return "battle_lapsed_description"; }
    std::string GetLeftButtonLabel() const override { return "victory_refused_button"; }
    std::string WindowName() const override { return "LapsedBattlePopup"; }
};

class CancelExpeditionConfirmationPopup final : public GenericPopupBase {
public:
    Callback PlayerAcceptCanceling;

private:
    void OnLeftButtonClicked() override;
    void OnRightButtonClicked() override;
    std::string GetRightButtonSpriteID() const override { return "button_red"; }
    std::string Title() const override { return "expedition_cancel_popup_title"; }
    std::string Description() const override { return "expedition_cancel_popup_description"; }
    std::string GetLeftButtonLabel() const override { return "expedition_cancel_popup_button_yes"; }
    std::string GetRightButtonLabel() const override { return "expedition_cancel_popup_button_no"; }
    std::string WindowName() const override { return "CancelExpeditionConfirmationPopup"; }
};

/// A question that runs a callback when the player answers yes, and only closes otherwise.
class YesOrNoPopup : public GenericPopupBase {
protected:
    void OnLeftButtonClicked() override;
    void OnRightButtonClicked() override { Close(); }
    std::string GetRightButtonSpriteID() const override { return "button_red"; }
    std::string GetRightButtonLabel() const override { return "inventory_mass_popup_button_no"; }

    Callback _onConfirm;
};

class HealRaidRegimentPopup final : public YesOrNoPopup {
public:
    void Init(Callback onConfirm, const std::string& regimentId, int diamondCost);

private:
    std::string Title() const override { return "raid_heal_regiment_title"; }
    std::string GetLeftButtonLabel() const override { return "raid_heal_popup_button_yes"; }
    std::string WindowName() const override { return "HealRaidRegimentPopup"; }
};

enum class MassInventoryAction { SellForGold, ConvertForDust };

class MassInventoryActionPopup final : public YesOrNoPopup {
public:
    void Init(Callback onConfirm, MassInventoryAction massInventoryAction, int itemsCount, int rewardPreview);

private:
    std::string Title() const override;
    std::string GetLeftButtonLabel() const override { return "inventory_mass_popup_button_yes"; }
    std::string WindowName() const override { return "MassInventoryActionPopup"; }

    bool _converts = false;
};

/// Says that an application to an alliance was sent.
class ShowApplyToAllianceConfirmationPopup final : public GenericPopupBase {
public:
    /// In hours. The new value is shown when the labels are next refreshed.
    void SetExpirationDate(int expo) { _hours = expo; }

private:
    void OnLeftButtonClicked() override { Close(); }
    bool EnableRightButton() const override { return false; }
    std::string Title() const override { return "alliance_application_send_popup_title"; }
    std::string Description() const override;
    std::string GetLeftButtonLabel() const override { return "alliance_application_send_popup_button"; }
    std::string WindowName() const override { return "ShowApplyToAllianceConfirmation"; }
    engine::TextAlignment SetDescriptionLabelAlignment() const override { return engine::TextAlignment::Left; }

    int _hours = 0;
};

}  // namespace Diza
