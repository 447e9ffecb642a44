#include "features/alliance/raids/AllianceRaidMediator.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/AllianceSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/container/SignalBus.h"
#include "features/alliance/quests/rewardChest.h"
#include "features/alliance/raids/AllianceRaidCardView.h"
#include "features/alliance/raids/IAllianceRaidService.h"
#include "frame/Follow.h"
#include "meta/contracts/IAllianceService.h"
#include "model/GameModel.h"
#include "model/alliance/allianceSignals.h"
#include "model/signals/questSignals.h"
#include "model/state/ParsedStateAllianceRaid.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"

namespace Diza {

void AllianceRaidMediator::OnEntryWithArguments(Ptr<PointOfInterest>) {
    _isEntered = true;
    CreateOrUpdateView();
}

void AllianceRaidMediator::OnExit(bool) { HideView(); }

bool AllianceRaidMediator::CloseRequest() {
    if (_card && _card->IsDonating())
        _card->HideDonatePanel();
    else
        _uiExecutor.OpenAlliance(nullptr);
    return false;
}

void AllianceRaidMediator::Dispose() {
    HideView();
    if (_card) _card->Object().Destroy();
}

void AllianceRaidMediator::CreateOrUpdateView() {
    if (_card) return InitializeAllianceCardView();
    const auto create = [this](Ref<AllianceRaidCardView> source) {
        if (!_isEntered || _card) return;
        _card = UiUtils::DuplicateIntoUIRoot(*source);
        InitializeAllianceCardView();
    };
    _resources.LoadAsync<AllianceRaidCardView>(_alliances.AllianceSettings().AllianceRaidView, Guard(this, create));
}

void AllianceRaidMediator::InitializeAllianceCardView() {
    using Self = AllianceRaidMediator;
    _visit.push_back(
        _signalBus.Subscribe<RedeemablesUserStateUpdatedSignal>(this, &Self::OnRedeemablesUserStateChange));
    // The other members' horns may open the raid, and their battles end it.
    _visit.push_back(_signalBus.Subscribe<AllianceFetchedSignal>(this, &Self::FillCard));
    _visit.push_back(_signalBus.Subscribe<AllianceLeftSignal>(&_uiExecutor, &IUIExecutor::CloseState));
    // A running raid closes the card at its end. The card of an ended one stays, and then shows the next raid.
    const auto fetch = [this](bool isDue) {
        if (isDue) _alliances.FetchAlliance(_alliances.OwnAlliance()->id, AllianceProfile::Self);
    };
    _visit.push_back(Follow(
        _card.Get(), [this] { return _card->IsEnded() && _alliances.IsRaidOver(); }, fetch));
    _card->Show();
    FillCard();
}

void AllianceRaidMediator::FillCard() {
    const Ptr<ParsedAllianceData> alliance = _alliances.OwnAlliance();
    _card->Initialize({alliance ? alliance->allianceRaid : nullptr});  // closes the view of a raid that is just over
}

void AllianceRaidMediator::HideView() {
    _isEntered = false;
    _visit.clear();
    if (_card) _card->Hide();
}

/// A diff applies its tokens before its raid section, so the reward still counts as collectable here. If the first
/// answer was lost, that section may have come with news of the alliance, and only the token is left.
void AllianceRaidMediator::OnRedeemablesUserStateChange() {
    const auto user = _gameModel.User().State();
    const bool isCollectable = user->allianceRaid && user->allianceRaid->canCollectReward.value_or(false);
    if (isCollectable || _raids.IsCollectingReward()) OpenAllianceChest(*user, _rewardFactory, _signalBus);
}

}  // namespace Diza
