#include "features/alliance/raids/AllianceRaidCardView.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/container/SignalBus.h"
#include "features/alliance/raids/IAllianceRaidService.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "frame/naming/Localization.h"
#include "frame/naming/MetaGameConstants.h"
#include "frame/tracking/trackingRecords.h"
#include "meta/economy/resourceTypes.h"
#include "meta/presenters/CostPresenter.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/featureRecords.h"
#include "model/player/IResourceController.h"
#include "model/state/ParsedStateAllianceRaid.h"
#include "model/state/ParsedUserState.h"
#include "net/support/webPages.h"
#include "ui/cards/portraits/RegimentPortraitWidget.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/popups/generic/confirmationPopups.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/regiments/RegimentHelper.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/tooltips/AutoFitTooltipManager.h"
#include "ui/tooltips/PlainTextTooltipWidget.h"
#include "ui/utils/teardown.h"

namespace Diza {

void AllianceRaidCardView::Initialize(AllianceRaidCardViewData viewData) {
    UpdateRaidData(viewData.alliranceRaidData);
    _purse = Follow(
        this, [this] { return _raids->AvailableAccessCurrency(); }, &AllianceRaidCardView::ShowPurse);
    _reward = FollowChanges(
        this, [this] { return _raids->CanCollectReward(_raid); }, &AllianceRaidCardView::UpdateRewardState);
}

void AllianceRaidCardView::Show() {
    _raids->FetchRaidState(Guard(this, [this] { UpdateRewardState(); }));
    Object().SetActive(true);
    _donations = _signals->Subscribe<AllianceRaidDonationUpdate>(this, &AllianceRaidCardView::OnRaidDonationUpdate);
}

void AllianceRaidCardView::Hide() {
    _donations = {};
    _tooltips->HideCurrentTooltip();
    HideDonatePanel();
    Object().SetActive(false);
}

void AllianceRaidCardView::OnCloseClick() { _screens->CloseRequest(); }

void AllianceRaidCardView::OnSocialClick(const std::string& url) { OpenWebPage(url); }

void AllianceRaidCardView::ShowTooltip(std::string text, const engine::Component& at) {
    _tooltips->CreateTooltip<std::string, PlainTextTooltipWidget>(std::move(text), at.Transform());
}

// State of the raid

void AllianceRaidCardView::OnRaidDonationUpdate(const AllianceRaidDonationUpdate& signal) {
    UpdateRaidData(signal.ParsedAllianceData ? signal.ParsedAllianceData->allianceRaid : nullptr);
}

void AllianceRaidCardView::UpdateRaidData(const Ptr<ParsedAllianceRaidData>& raidData) {
    const std::string before = _raid.state;
    _raid = raidData ? *raidData : ParsedAllianceRaidData{.state = std::string(AllianceRaidState::EMPTY)};
    if (_raid.state != before) {
        _tooltips->HideCurrentTooltip();  // what it explains may be gone
        _raiders = Follow(this, &AllianceRaidCardView::Rests, &AllianceRaidCardView::RefreshPortraits);
    }
    const auto definition = _raids->GetRaidDefinition(_raid.id);
    _requiredCurrency = definition ? definition->requiredCurrency : 0;

    _openContent->SetActive(IsOpen() || IsEnded());
    _donationContent->SetActive(IsDonation());
    _confirmArea->SetActive(IsDonation() || IsOpen());
    _endedContent->SetActive(IsEnded());
    UpdateRewardState();
    if (!IsDonation())
        HideDonatePanel();
    else if (IsDonating())
        OfferTokens(_donateAmount);  // another member has donated meanwhile
    _raidTimer->Object().SetActive(!IsEmpty());
    if (IsEmpty()) return;

    _confirmLabel->SetText(Localized(IsOpen() ? "alliance_raid_start_button" : "alliance_raid_donate_button"));
    const std::string donated =
        LocalizationManager::GetLocalizedString("alliance_raid_donated_tokens", "Donated Tokens");
    _donatedTokensLabel->SetText(Format("{0} {1}/{2}", {donated, _raid.accessCurrency, _requiredCurrency}));
    UpdateBossLife();
    StartRaidTimer();
}

void AllianceRaidCardView::UpdateBossLife() {
    const float fraction = Clamp01(static_cast<float>(_raid.remainingLife) / static_cast<float>(_raid.totalLife));
    _bossLifeContent->SetWidth(RoundToInt(fraction * static_cast<float>(_bossLifeLabel->Width())));
    _bossLifeContent->Object().SetActive(fraction > 0);
    _bossLifeLabel->SetText(Format("{0}/{1}", {_raid.remainingLife, _raid.totalLife}));
}

void AllianceRaidCardView::StartRaidTimer() {
    const auto remaining = [end = static_cast<int>(_raid.raidEnd)] { return DizaTime::CalculateRemainingTime(end); };
    // The view of an ended raid stays open, so that the reward can be claimed.
    const auto onFinish = [this] {
        if (IsEnded()) return;
        HideDonatePanel();
        OnCloseClick();
    };
    _raidTimer->StartDelayedTimer(remaining, true, Guard(this, onFinish), Localized("alliance_raid_ends_in") + " ");
}

void AllianceRaidCardView::StartBattle() {
    const auto own = _gameModel->User().State()->allianceRaid;
    if (_raids->CanParticipate(_raid.uuid) && own->mission) return _raids->StartRaid();
    ShowTooltip(Localized("raid_cannot_participate_already_started"), *_confirmButton);
}

// Reward

void AllianceRaidCardView::UpdateRewardState() {
    _canCollect = _raids->CanCollectReward(_raid);
    _collectRewardButton->Object().SetActive(_canCollect && !IsEnded());
    _mainCollectRewardButton->SetEnabled(_canCollect);
    _mainCollectRewardLabel->SetText(
        Localized(_canCollect ? "alliance_raid_claim_reward_button" : "alliance_raid_no_reward_button"));
}

void AllianceRaidCardView::CollectReward(const engine::Component& button) {
    if (!_canCollect) return ShowTooltip(Localized("raid_no_reward_available"), button);
    _raids->CollectReward(Guard(this, [this] { UpdateRewardState(); }));
}

// Donations

void AllianceRaidCardView::OnCurrencyClick() {
    ShowTooltip(Localized("resource_alliance_raid_access_currency"), *_availableTokensButton);
}

void AllianceRaidCardView::ShowDonatePanel() {
    if (_raids->AvailableAccessCurrency() <= 0) {
        const auto token = NamingConventions::Localization::SupplyTitle(
            NamingConventions::MetaGameConstants::ALLIANCE_RAID_ACCESS_CURRENCY);
        return ShowTooltip(Localized("raid_user_not_enough_tokens", Localized(token)), *_confirmButton);
    }
    _donationPanel->SetActive(true);
    OfferTokens(0);
}

void AllianceRaidCardView::ShowPurse(int tokens) {
    _availableTokensLabel->SetText(std::to_string(tokens));
    if (IsDonating()) tokens > 0 ? OfferTokens(_donateAmount) : HideDonatePanel();
}

/// The slider has one step for each token that the player has and the raid still needs.
void AllianceRaidCardView::OfferTokens(int chosen) {
    const int needed = std::max(_requiredCurrency - _raid.accessCurrency, 0);
    const int most = std::min(_raids->AvailableAccessCurrency(), needed);
    _donationSlider->SetSteps(most);
    _donationSlider->SetValue(static_cast<float>(chosen) / static_cast<float>(std::max(most, 1)));
    UpdateSliderValues();
}

void AllianceRaidCardView::UpdateSliderValues() {
    _donateAmount = RoundToInt(_donationSlider->Value() * static_cast<float>(_donationSlider->Steps()));
    _donationAmountLabel->SetText(std::to_string(_donateAmount));
}

void AllianceRaidCardView::OnDonateClick() {
    _raids->DonateAccessCurrency(_donateAmount);
    HideDonatePanel();
}

// Healing

std::vector<std::pair<std::string, int64_t>> AllianceRaidCardView::Rests() const {
    std::vector<std::pair<std::string, int64_t>> rests;
    for (const auto& [id, record] : _gameModel->User().State()->regiments)
        if (const auto regiment = _presenter->GetRegiment(id)) rests.emplace_back(id, regiment->AvailableInRaidAt());
    return rests;
}

void AllianceRaidCardView::RefreshPortraits() {
    DestroyChildren(_portraitGrid->Object());
    _portraitArea->SetActive(IsDonation() || IsOpen());
    if (!_portraitArea->IsActive()) return;

    std::vector<Ptr<IRegimentPresenter>> regiments;
    for (const auto& [id, record] : _gameModel->User().State()->regiments)
        if (auto regiment = _presenter->GetRegiment(id)) regiments.push_back(std::move(regiment));
    for (const auto& regiment : RegimentHelper::SortRegiments(std::move(regiments))) {
        const auto portrait = UiUtils::ResourcesManager().CreateInstanceFromPath<RegimentPortraitWidget>(
            UiUtils::Templates().BRIGAND_ISLAND_MEDAL_REGIMENT_PORTRAIT, _portraitGrid->Object());
        portrait->Object().SetName("Raider_" + regiment->Id());
        portrait->Show(regiment, {.HideQuest = true, .ShowRaidTimer = true});
        portrait->Get<engine::UIButton>()->clicks.Add(
            this, [this, regiment, portrait] { OnPortraitClick(*regiment, *portrait); });
    }
    _portraitGrid->Reposition();
}

void AllianceRaidCardView::OnPortraitClick(const IRegimentPresenter& regiment, const engine::Component& portrait) {
    if (regiment.AvailableInRaidAt() < DizaTime::UtcNowUnix())
        return ShowTooltip(Localized("raid_regiment_ready"), portrait);
    if (!_raids->CanHealRegiments()) {
        const int limit = _gameModel->Config().ConfigFile()->allianceRaids->healRegimentsPerDay;
        return ShowTooltip(Localized("raid_regiments_heal_tomorrow", limit), portrait);
    }
    const std::string id = regiment.Id();
    const auto restsUntil = [presenter = _presenter, id] { return presenter->GetRegiment(id)->AvailableInRaidAt(); };
    const auto price = [raids = _raids, restsUntil] { return raids->HealCost(restsUntil()); };
    if (_resources->GetAvailableAmount(ResourceTypes::HardCurrency) < price())
        return _popups->ShowNotEnoughDiamondsPopup(Make<CostPresenter>(ResourceTypes::HardCurrency, price),
                                                   CurrencyShopSource::RAID_HEAL_REGIMENT);
    const Callback heal = [raids = _raids, id] { raids->HealRegiment(id); };
    auto& question = _popups->ShowGenericPopupShort<HealRaidRegimentPopup>();
    question.KeepWhile(
        [restsUntil, area = _portraitArea] { return area->IsActive() && restsUntil() >= DizaTime::UtcNowUnix(); });
    Follow(&question, price, [&question, heal, id](int now) { question.Init(heal, id, now); });
}

}  // namespace Diza
