#pragma once
#include "engine/ui/UIGrid.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UISprite.h"
#include "model/alliance/allianceRecords.h"
#include "ui/kit/viewContracts.h"
#include "ui/widgets/network/NetworkOperationUIButton.h"
#include "ui/widgets/time/TimerWidget.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class GameModel;
class IAllianceRaidService;
class IAutoFitTooltipManager;
class IPopupFactory;
class IRegimentPresenter;
class IResourceController;
class IUIExecutor;
class IViewPresenter;
struct AllianceRaidDonationUpdate;

struct AllianceRaidCardViewData {
    Ptr<ParsedAllianceRaidData> alliranceRaidData;  // null counts as an EMPTY raid
};

/// Shows the alliance's raid in each of its states: donating, fighting and healing, and claiming the reward.
class AllianceRaidCardView final : public engine::Component, public IView<AllianceRaidCardViewData> {
public:
    void Initialize(AllianceRaidCardViewData viewData) override;
    engine::Transform& Transform() const override { return Component::Transform(); }
    void Show();
    void Hide();

    bool IsEmpty() const { return _raid.state == AllianceRaidState::EMPTY; }
    bool IsDonation() const { return _raid.state == AllianceRaidState::DONATION; }
    bool IsOpen() const { return _raid.state == AllianceRaidState::OPEN; }
    bool IsEnded() const { return _raid.state == AllianceRaidState::ENDED; }

    void OnCloseClick();
    void OnConfirmClick() { IsOpen() ? StartBattle() : ShowDonatePanel(); }
    void OnDonateClick();
    bool IsDonating() const { return _donationPanel->IsActive(); }
    void HideDonatePanel() { _donationPanel->SetActive(false); }
    void UpdateSliderValues();
    void OnCurrencyClick();
    void OnCollectRewardClick() { CollectReward(*_collectRewardButton); }
    void OnMainCollectReward() { CollectReward(*_mainCollectRewardButton); }
    void OnSocialDiscordClick() { OnSocialClick(_discordLink); }
    void OnSocialFacebookClick() { OnSocialClick(_facebookLink); }
    void OnSocialClick(const std::string& url);

    FIELDS(_portraitArea, _portraitGrid, _availableTokensButton, _availableTokensLabel, _donatedTokensLabel,
           _confirmArea, _confirmButton, _confirmLabel, _collectRewardButton, _mainCollectRewardButton,
           _mainCollectRewardLabel, _bossLifeContent, _bossLifeLabel, _raidTimer, _endedContent, _donationContent,
           _openContent, _donationPanel, _donationSlider, _donationAmountLabel, _discordLink, _facebookLink)
    ACTIONS(OnCloseClick, OnConfirmClick, OnDonateClick, HideDonatePanel, UpdateSliderValues, OnCurrencyClick,
            OnCollectRewardClick, OnMainCollectReward, OnSocialDiscordClick, OnSocialFacebookClick)

private:
    void OnRaidDonationUpdate(const AllianceRaidDonationUpdate& signal);
    void UpdateRaidData(const Ptr<ParsedAllianceRaidData>& raidData);
    void UpdateBossLife();
    void StartRaidTimer();
    void UpdateRewardState();
    void CollectReward(const engine::Component& button);
    void ShowDonatePanel();
    /// The war horns of the player, who may win or spend some elsewhere.
    void ShowPurse(int tokens);
    void OfferTokens(int chosen);
    void StartBattle();
    /// Until when each regiment rests.
    std::vector<std::pair<std::string, int64_t>> Rests() const;
    void RefreshPortraits();
    void OnPortraitClick(const IRegimentPresenter& regiment, const engine::Component& portrait);
    void ShowTooltip(std::string text, const engine::Component& at);

    engine::Service<GameModel> _gameModel{this};
    engine::Service<IPopupFactory> _popups{this};
    engine::Service<IViewPresenter> _presenter{this};
    engine::Service<IAllianceRaidService> _raids{this};
    engine::Service<IResourceController> _resources{this};
    engine::Service<IUIExecutor> _screens{this};
    engine::Service<engine::SignalBus> _signals{this};
    engine::Service<IAutoFitTooltipManager> _tooltips{this};
    Ref<engine::SceneObject> _portraitArea, _confirmArea, _endedContent, _donationContent, _openContent, _donationPanel;
    Ref<engine::UIGrid> _portraitGrid;
    Ref<engine::UIButton> _availableTokensButton, _confirmButton, _collectRewardButton;
    Ref<NetworkOperationUIButton> _mainCollectRewardButton;
    Ref<engine::UILabel> _availableTokensLabel, _donatedTokensLabel, _confirmLabel, _mainCollectRewardLabel,
        _bossLifeLabel, _donationAmountLabel;
    Ref<engine::UISprite> _bossLifeContent;
    Ref<TimerWidget> _raidTimer;
    Ref<engine::UISlider> _donationSlider;
    std::string _discordLink, _facebookLink;

    ParsedAllianceRaidData _raid;
    int _requiredCurrency = 0;
    int _donateAmount = 0;
    bool _canCollect = false;
    Subscription _donations, _purse, _raiders, _reward;
};

}  // namespace Diza
