#pragma once

#include "battle/view/steps/VisualStep.h"

namespace Diza {

class BattleHud;
class BattleResultsInfo;
class IBattleEndBehaviour;
class IStartNewBattleService;
class ITutorialService;
class IViewDataSourceDelegate;
class SoundsCollection;
enum class TutorialEntryPoint;

/// The last step of a battle, which never finishes: a pause, the sound of the result, perhaps a tutorial, and then the
/// battle's end behaviour.
class EndBattleVisualStep final : public VisualStep {
public:
    EndBattleVisualStep(IBattleEndBehaviour& endBehaviour, BattleResultsInfo& resultsInfo, BattleHud& hud,
                        IStartNewBattleService& startNewBattleService, Link<ITutorialService> tutorialService,
                        Ref<SoundsCollection> sounds, IViewDataSourceDelegate& runnerView, bool lootLeft)
        : _endBehaviour(endBehaviour),
          _resultsInfo(resultsInfo),
          _hud(hud),
          _startNewBattleService(startNewBattleService),
          _tutorialService(tutorialService),
          _sounds(sounds),
          _runnerView(runnerView),
          _lootLeft(lootLeft) {}

    /// The last blow has been shown, and the survivors are counted.
    void OnDecided();

private:
    void ExecuteInternal() override;
    /// Stores in the results whether the victory is crushing, and returns the key of the sound to play.
    std::string RateVictory();
    /// The lesson that follows this battle, if there is one.
    std::optional<TutorialEntryPoint> Lesson() const;
    std::string Result() const;
    void HandOver();

    IBattleEndBehaviour& _endBehaviour;
    BattleResultsInfo& _resultsInfo;
    BattleHud& _hud;
    IStartNewBattleService& _startNewBattleService;
    Link<ITutorialService> _tutorialService;
    Ref<SoundsCollection> _sounds;
    IViewDataSourceDelegate& _runnerView;
    bool _lootLeft;
};

}  // namespace Diza
