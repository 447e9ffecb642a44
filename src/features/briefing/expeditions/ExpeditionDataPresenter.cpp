#include "features/briefing/expeditions/ExpeditionDataPresenter.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "features/briefing/expeditions/ExpeditionService.h"
#include "features/briefing/expeditions/ExpeditionsController.h"
#include "foundation/time/DizaTime.h"
#include "frame/features/IFeatureController.h"
#include "frame/lookups.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/economyRecords.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedUserStateQueues.h"
#include "model/state/rewardRecords.h"
#include "ui/presenters/expeditions/ExpeditionPresenter.h"
#include "ui/presenters/regiments/RegimentHelper.h"
#include "ui/presenters/rewards/RewardPreviewPresenter.h"
#include "ui/presenters/time/WaitingTimePresenter.h"

namespace Diza {

ExpeditionDataPresenter::ExpeditionDataPresenter(ExpeditionsController& controller, GameModel& model,
                                                 ExpeditionService& expeditionService,
                                                 IFeatureController& featureController,
                                                 engine::Lazy<MasterAssetSettings> settings)
    : _controller(controller),
      _model(model),
      _expeditionService(expeditionService),
      _featureController(featureController),
      _settings(settings) {
    _model.User().RegisterObserver(*this);
    RefreshFromModel();
}

void ExpeditionDataPresenter::UnregisterHooks() { _model.User().UnRegisterObserver(*this); }

Ptr<ParsedExpeditionConfig> ExpeditionDataPresenter::Config() const {
    const auto& config = _model.Config().ConfigFile();
    return config && _model.User().IsInitialized() ? config->expeditions : nullptr;
}

Ptr<ParsedExpeditionData> ExpeditionDataPresenter::Data() const {
    const auto user = _model.User().State();
    return user ? user->expeditionData : nullptr;
}

Ptr<ParsedExpeditionJob> ExpeditionDataPresenter::Job() const { return Data() ? _controller.Job() : nullptr; }

void ExpeditionDataPresenter::RefreshFromModel() {
    _slots.clear();
    _expeditions.clear();
    const auto config = Config();
    if (!config || !Unlocked()) return;
    const auto data = Data();
    for (const auto& slot : config->regimentSlots) {
        const bool isUnlocked = data && IsListed(data->unlockedRegimentSlots, slot->id);
        _slots.push_back(Make<ExpeditionSlotPresenter>(slot, !isUnlocked, *this, static_cast<int>(_slots.size())));
    }
    for (const auto& expedition : config->expeditions) _expeditions.push_back(Present(expedition));
}

Ptr<ExpeditionPresenter> ExpeditionDataPresenter::Present(const Ptr<ParsedExpedition>& expedition) {
    const auto data = Data();
    auto previews =
        data ? RewardPreviewPresenter::Of(data->rewardPreviews.Get(expedition->id)) : RewardPreviewPresenters();
    const auto presenter = Make<ExpeditionPresenter>(expedition, *this, std::move(previews), Config());
    UpdateRewards(*presenter);
    return presenter;
}

void ExpeditionDataPresenter::UpdateRewards(ExpeditionPresenter& expedition) const {
    const auto placed =
        std::ranges::count_if(_regimentsInSlots, [](const auto& regiment) { return regiment != nullptr; });
    const auto regiments = Job() ? std::ssize(_expeditionService.GetAllRegimentsOnExpedition()) : placed;
    expedition.SetGoldPreview(static_cast<int>(regiments) * expedition.GoldPerRegiment());
    expedition.SetXp(regiments > 0 ? expedition.XpGainPerRegiment(RegimentHelper::GetVorgauntLevel()) : 0);
}

void ExpeditionDataPresenter::UpdateRegimentAndRewards(int slotId, const Ptr<IRegimentPresenter>& regiment) {
    At(_regimentsInSlots, slotId) = regiment;
    for (const auto& expedition : _expeditions) UpdateRewards(*expedition);
}

void ExpeditionDataPresenter::ResetRegimentsAndRewards() {
    _regimentsInSlots.fill(nullptr);
    for (const auto& expedition : _expeditions) UpdateRewards(*expedition);
}

int ExpeditionDataPresenter::FinishedExpeditions() const { return Data() ? Data()->expeditionCount : 0; }

bool ExpeditionDataPresenter::Unlocked() const {
    return _featureController.IsFeatureUnlocked(FeatureType::Expeditions);
}

Event<>& ExpeditionDataPresenter::OnStateChanged() { return _controller.OnStateChanged; }

Event<>& ExpeditionDataPresenter::OnExpeditionFinished() { return _controller.OnExpeditionFinished; }

std::vector<Ptr<IExpeditionPresenter>> ExpeditionDataPresenter::Expeditions() const {
    return {_expeditions.begin(), _expeditions.end()};
}

Ptr<IExpeditionPresenter> ExpeditionDataPresenter::RunningExpedition() const {
    const auto job = Job();
    return job ? FirstWith(_expeditions, &ExpeditionPresenter::Id, job->expeditionId) : nullptr;
}

Ptr<IExpeditionPresenter> ExpeditionDataPresenter::ClaimableExpedition() {
    const auto job = Job();
    const auto expedition =
        job && Config() ? FirstWith(Config()->expeditions, &ParsedExpedition::id, job->expeditionId) : nullptr;
    return expedition ? Present(expedition) : nullptr;
}

ExpeditionState ExpeditionDataPresenter::State() const {
    if (RemainingSeconds(DizaTime::UtcNowUnixFractionalSeconds()) > 0) return ExpeditionState::Running;
    return Job() ? ExpeditionState::Claimable : ExpeditionState::Available;
}

std::string ExpeditionDataPresenter::IconName() const {
    return _settings->LoadingConstantsSettings->EXPEDITION_ICON_PROJECT;
}

int ExpeditionDataPresenter::EndTime() const { return Job() ? Job()->availableAt : 0; }

int ExpeditionDataPresenter::RemainingSeconds(double unixTime) const {
    const auto running = RunningExpedition();
    return running ? Clamp(running->Duration(), 0, WaitingTimePresenter::SecondsUntil(EndTime(), unixTime)) : 0;
}

float ExpeditionDataPresenter::ProgressPercentage(double unixTime) const {
    return WaitingTimePresenter::ProgressBetween(0, EndTime(), unixTime);
}

}  // namespace Diza
