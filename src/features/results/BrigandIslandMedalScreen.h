#pragma once

#include "features/results/BrigandIslandMedalWidget.h"
#include "foundation/Pair.h"
#include "frame/Callback.h"
#include "ui/views/BaseScreenView.h"

namespace engine {
class UIButton;
class UIGrid;
}  // namespace engine

namespace Diza {

class APlayableMission;
class BattleResultsInfo;
class BrigandIslandMedalAnimation;
class BrigandIslandMedalWidget;
class IPVSELevelPresenter;
class IStartNewBattleService;
struct FinishBattlePayload;
struct ParsedPerformanceDescription;

/// Shown after the last battle of an assault. The player gives each new medal to a regiment before the result is sent.
class BrigandIslandMedalScreen final : public ScreenViewAggregate {
public:
    using DisplayState = MedalDisplayState;
    static constexpr const char* MEDALS_ID[] = {"bronze", "silver", "gold"};

    /// Each tier is evaluated on its own. A medal without limits is always earned.
    static DisplayState ComputeDisplayState(int tier, const Ptr<BattleResultsInfo>& info,
                                            const Ptr<ParsedPerformanceDescription>& limits, int medalsHeld);

    /// The names of the new medals, as they are known from the last blow on.
    static std::vector<std::string> EarnedMedals(const Ptr<BattleResultsInfo>& info, const APlayableMission& mission,
                                                 int medalsHeld);

    void SetupMedalScreen(Ptr<BattleResultsInfo> resultsInfo, Ptr<FinishBattlePayload> payload,
                          Ptr<IPVSELevelPresenter> pvseLevel, Callback send);
    bool IsAllPicked() const { return MedalsToGive().empty(); }
    /// The names of the medals that still wait for a regiment.
    std::vector<std::string> MedalsToGive() const;
    void StartAnimationSequence();

    void OnStarted() override { StartAnimationSequence(); }

    std::vector<Ref<BrigandIslandMedalWidget>> Medals;
    Ref<engine::UIGrid> medalTable;
    Ref<engine::UIButton> TapToContinue;
    Ref<BrigandIslandMedalAnimation> AnimSequence;

    FIELDS_OF(BaseScreenView, Medals, medalTable, TapToContinue, AnimSequence)

private:
    void OnRegimentPicked();
    void OnHide() override { Object().Destroy(); }
    engine::Service<IStartNewBattleService> _battles{this};
};

}  // namespace Diza
