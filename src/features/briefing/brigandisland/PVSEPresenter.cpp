#include "features/briefing/brigandisland/PVSEPresenter.h"
#include "base/text.h"
#include "features/briefing/brigandisland/PVSEController.h"
#include "foundation/StringUtils.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/DizaTime.h"
#include "frame/features/IFeatureController.h"
#include "meta/presenters/CostPresenter.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/featureRecords.h"
#include "model/config/mapRecords.h"
#include "model/state/PVSEMetaDataBattle.h"
#include "model/state/ParsedTransientState.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedWorldConfig.h"
#include "model/state/worldRecords.h"

namespace Diza {

void PVSELevelPresenter::UpdateModel(Ptr<ParsedPVSELevelConfig> levelConfig, Ptr<ParsedPVSELevel> levelState,
                                     int arrayIndex, bool isLocked, Ptr<PVSEMetaDataLevel> preview) {
    _levelConfig = std::move(levelConfig);
    _levelState = std::move(levelState);
    _levelNumber = std::to_string(arrayIndex + 1);
    _isLocked = isLocked;
    _preview = std::move(preview);
    if (_preview)
        for (const auto& battle : _preview->battles) battle->SetBossBattle(battle == _preview->battles.back());
}

std::string PVSELevelPresenter::Id() const { return _levelConfig ? _levelConfig->id : ""; }

Ptr<ICostPresenter> PVSELevelPresenter::EntryFee() const {
    return Make<CostPresenter>(_levelConfig ? _levelConfig->entryFee : nullptr);
}

int PVSELevelPresenter::Medal() const { return _levelState ? _levelState->medal : 0; }

int PVSELevelPresenter::BattleCount() const {
    return _levelConfig ? static_cast<int>(_levelConfig->battles.size()) : 0;
}

std::string PVSELevelPresenter::BattleDuraiton() const {
    return _levelConfig ? StringUtils::TransformSecondsIntoTimeString2(_levelConfig->assaultDuration) : "";
}

PVSEPresenter::PVSEPresenter(IFeatureController& featureController, PVSEController& controller, GameModel& gameModel)
    : _featureController(featureController), _controller(controller), _gameModel(gameModel) {
    _controller.OnStateChangeTimeout.Add(this, &PVSEPresenter::HandleStateChangeTimeout);
    _gameModel.User().RegisterObserver(*this);
    _gameModel.User().RegisterObserverForKeyPath(*this, PVSEController::StateKeyPath);
    UpdateFromGameModel();
}

void PVSEPresenter::OnValueChanged(const std::string& keyPath, const Value&) {
    if (keyPath == PVSEController::StateKeyPath) UpdateFromGameModel();
}

void PVSEPresenter::UpdateFromGameModel() {
    const auto user = _gameModel.User().State();
    const auto& config = _gameModel.Config().ConfigFile();
    if (!user) return;
    // A reload updates the player before the configuration, and the controller sets its timer by this state.
    _battleState = user->world ? user->world->pvseBattleMode : nullptr;
    if (!config) return;
    DebugLog::Info("Updating PVSEPresenter From Game Model: State={0}, Config={1}",
                   _battleState ? _battleState->accessState : "", static_cast<bool>(config->pvseBattleMode));

    _levels.clear();
    if (!config->pvseBattleMode) return;
    const auto previews = PreviewData();
    for (const auto& level : config->pvseBattleMode->levels) {
        Ptr<PVSELevelPresenter>& presenter = _cachedLevelPresenters[level->id];
        if (!presenter) presenter = Make<PVSELevelPresenter>();
        const bool isLocked = !_levels.empty() && _levels.back()->Medal() == 0;
        presenter->UpdateModel(level, _battleState ? _battleState->levels.Get(level->id) : nullptr, NumLevels(),
                               isLocked, previews ? previews->levels.Get(level->id) : nullptr);
        _levels.push_back(presenter);
    }
}

Event<>& PVSEPresenter::OnStateChangeTimeout() { return _controller.OnStateChangeTimeout; }

bool PVSEPresenter::IsFeatureUnlocked() const {
    return _featureController.IsFeatureUnlocked(FeatureType::BrigandIsland);
}

PVSEAccessState PVSEPresenter::AccessState() const {
    if (_battleState && _battleState->accessState == "ASSAULT") return PVSEAccessState::Assault;
    if (_battleState && _battleState->accessState == "CLOSED") return PVSEAccessState::Closed;
    return PVSEAccessState::Open;
}

int PVSEPresenter::StateChangeTimestamp() const { return _battleState ? _battleState->stateChangeTimestamp : 0; }

int PVSEPresenter::StateTimer() const { return StateChangeTimestamp() - DizaTime::UtcNowUnix(); }

bool PVSEPresenter::IsBrigandIslandOpen() const {
    DebugLog::Info("Now is '{0}', timeStamp is '{1}'", DizaTime::UtcNowUnix(), StateChangeTimestamp());
    return StateTimer() <= 0;
}

bool PVSEPresenter::IsVisualActive() const {
    return IsFeatureUnlocked() && (IsBrigandIslandOpen() || AccessState() == PVSEAccessState::Assault);
}

std::string PVSEPresenter::CurrentLevelId() const { return _battleState ? _battleState->currentLevelId : ""; }

int PVSEPresenter::WonBattles() const { return _battleState ? _battleState->currentLevelBattleCount : 0; }

Ptr<PVSEMetaData> PVSEPresenter::PreviewData() const {
    const auto user = _gameModel.User().State();
    return user && user->transientState ? user->transientState->pvseMetaData : nullptr;
}

Ptr<IPVSELevelPresenter> PVSEPresenter::GetLastUnlockedLevel() const {
    const auto firstLocked = std::ranges::find_if(_levels, [](const auto& level) { return level->IsLocked(); });
    return firstLocked != _levels.begin() ? *(firstLocked - 1) : nullptr;
}

Ptr<IPVSELevelPresenter> PVSEPresenter::GetLevel(int levelIndex) const {
    return levelIndex >= 0 && levelIndex < NumLevels() ? _levels[levelIndex] : nullptr;
}

std::string PVSEPresenter::ShireId() const {
    if (const auto& config = _gameModel.Config().ConfigFile())
        for (const auto& poi : config->poi)
            if (EqualsIgnoringCase(poi->type, "pvse")) return poi->shire_id;
    return {};
}

void PVSEPresenter::RegisterForStateChangeTimeout(IPVSEStateChangeObserver& listener) {
    if (_observers.Add(listener))
        DebugLog::Info("Registering {0} for state change timeouts", ReadableName(typeid(listener).name()));
}

void PVSEPresenter::UnRegisterForStateChangeTimeout(IPVSEStateChangeObserver& listener) {
    if (_observers.Remove(listener))
        DebugLog::Info("UnRegistering {0} for state change timeouts", ReadableName(typeid(listener).name()));
}

void PVSEPresenter::HandleStateChangeTimeout() {
    DebugLog::Info("HandleStateChangeTimeout");
    _observers.Notify(&IPVSEStateChangeObserver::OnStateChangeTimeout);
}

}  // namespace Diza
