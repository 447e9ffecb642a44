#pragma once
#include "base/Observers.h"
#include "meta/presenters/observers.h"
#include "model/IModelObserver.h"
#include "ui/presenters/world/IPVSEPresenter.h"

namespace Diza {

class GameModel;
class IFeatureController;
class PVSEController;
struct ParsedPVSEBattleMode;
struct ParsedPVSELevel;
struct ParsedPVSELevelConfig;

class PVSELevelPresenter final : public base::Object, public IPVSELevelPresenter {
public:
    static constexpr int GOLD_MEDAL = 3;

    /// The state and the preview may be null. The preview's last battle is marked as the boss's.
    void UpdateModel(Ptr<ParsedPVSELevelConfig> levelConfig, Ptr<ParsedPVSELevel> levelState, int arrayIndex,
                     bool isLocked, Ptr<PVSEMetaDataLevel> preview);

    std::string Id() const override;
    std::string LevelNumber() const override { return _levelNumber; }
    bool IsLocked() const override { return _isLocked; }
    Ptr<ICostPresenter> EntryFee() const override;
    int Medal() const override;
    bool IsGold() const override { return Medal() == GOLD_MEDAL; }
    int BattleCount() const override;
    std::string BattleDuraiton() const override;
    Ptr<PVSEMetaDataLevel> LevelPreviewData() const override { return _preview; }

private:
    Ptr<ParsedPVSELevelConfig> _levelConfig;
    Ptr<ParsedPVSELevel> _levelState;
    std::string _levelNumber;
    bool _isLocked = false;
    Ptr<PVSEMetaDataLevel> _preview;
};

class PVSEPresenter final : public base::Object, public IPVSEPresenter, public IModelObserver {
public:
    PVSEPresenter(IFeatureController& featureController, PVSEController& controller, GameModel& gameModel);

    /// Does nothing until both the player's state and the configuration are loaded.
    void UpdateFromGameModel();
    void OnModelReloaded(IModel&) override { UpdateFromGameModel(); }
    void OnValueChanged(const std::string& keyPath, const Value& value) override;

    Event<>& OnStateChangeTimeout() override;
    bool IsFeatureUnlocked() const override;
    PVSEAccessState AccessState() const override;
    int StateChangeTimestamp() const override;
    int StateTimer() const override;
    bool IsBrigandIslandOpen() const override;
    std::string CurrentLevelId() const override;
    int NumLevels() const override { return static_cast<int>(_levels.size()); }
    int WonBattles() const override;
    bool IsVisualActive() const override;
    Ptr<PVSEMetaData> PreviewData() const override;
    Ptr<IPVSELevelPresenter> GetLastUnlockedLevel() const override;
    Ptr<IPVSELevelPresenter> GetLevel(const std::string& levelId) const override {
        return _cachedLevelPresenters.Get(levelId);
    }
    Ptr<IPVSELevelPresenter> GetLevel(int levelIndex) const override;
    std::string ShireId() const override;
    void RegisterForStateChangeTimeout(IPVSEStateChangeObserver& listener) override;
    void UnRegisterForStateChangeTimeout(IPVSEStateChangeObserver& listener) override;

private:
    void HandleStateChangeTimeout();

    IFeatureController& _featureController;
    PVSEController& _controller;
    GameModel& _gameModel;
    Observers<IPVSEStateChangeObserver> _observers;
    Ptr<ParsedPVSEBattleMode> _battleState;
    std::vector<Ptr<PVSELevelPresenter>> _levels;  // in the configuration's order
    OrderedMap<std::string, Ptr<PVSELevelPresenter>> _cachedLevelPresenters;
};

}  // namespace Diza
