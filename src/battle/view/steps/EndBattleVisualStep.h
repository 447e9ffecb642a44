#pragma once

#include "battle/view/steps/VisualStep.h"

namespace BattleLogic {
enum class GameEndReason;
}

namespace engine {
class SignalBus;
}

namespace Diza {

class BattleHud;
class BattleResultsInfo;
class GameModel;
class IBattleEndBehaviour;
class IStartNewBattleService;
class ITutorialService;
class IViewDataSourceDelegate;
class MetaData;
class SoundsCollection;
enum class TutorialEntryPoint;

/// The end of a battle, and the step that shows it. The step never finishes: a pause, the sound of the result, perhaps
/// a tutorial, and then the battle's end behaviour.
class EndBattleVisualStep final : public VisualStep {
public:
    /// `sounds` may be null.
    EndBattleVisualStep(IBattleEndBehaviour& endBehaviour, BattleHud& hud, IViewDataSourceDelegate& runnerView,
                        Ref<SoundsCollection> sounds, BattleResultsInfo& resultsInfo,
                        IStartNewBattleService& startNewBattleService, ITutorialService& tutorialService,
                        engine::SignalBus& signals, const GameModel& gameModel, const MetaData& metaData);

    /// Records the result, before the last blow is shown. `lootLeft` tells whether items still lie on the board.
    void Begin(BattleLogic::GameEndReason reason, bool lootLeft);
    bool HasBegun() const { return _hasBegun; }
    /// Returns true once the end behaviour has taken over.
    bool IsOver() const;

private:
    void ExecuteInternal() override;
    /// Stores in the results whether the victory is crushing, and returns the key of the sound to play.
    std::string RateVictory();
    /// The lesson that follows this battle, if there is one.
    std::optional<TutorialEntryPoint> Lesson() const;
    std::string Result() const;
    void HandOver();

    IBattleEndBehaviour& _endBehaviour;
    BattleHud& _hud;
    IViewDataSourceDelegate& _runnerView;
    Ref<SoundsCollection> _sounds;
    BattleResultsInfo& _resultsInfo;
    IStartNewBattleService& _startNewBattleService;
    ITutorialService& _tutorialService;
    engine::SignalBus& _signals;
    bool _winsAlways;  // the player is a test account outside the live market
    bool _hasBegun = false;
    bool _lootLeft = false;
};

}  // namespace Diza
