#pragma once

#include "features/briefing/missions/NormalBattleBriefingWidget.h"
#include "foundation/Pair.h"
#include "ui/widgets/DizaUIWidget.h"

namespace engine {
class UITable;
class UIWidget;
}  // namespace engine

namespace Diza {

class IMissionPresenter;
class ITooltipManager;

/// One step of a shire's series of battles.
class MultipleBattlesProgressWidget final : public DizaUIWidget {
public:
    enum class State { Unfinished, Current, Finished };

    void SetState(State state);
    void SetText(const std::string& text);

    Ref<engine::UILabel> NormalLabel, CurrentLabel;
    Ref<engine::SceneObject> FinishedIndicator, CurrentIndicator;

    FIELDS_OF(DizaUIWidget, NormalLabel, CurrentLabel, FinishedIndicator, CurrentIndicator)
};

/// The briefing of a shire that takes several battles: how far the player has come, and what its liberation brings.
class MultipleBattlesBriefingWidget final : public NormalBattleBriefingWidget {
public:
    void Init() override;
    void Show(Ptr<IMissionPresenter> mission, bool showDifficulty) override;
    void Dispose() override;

    Ref<engine::UITable> progressIndicatorTable, shireRewardsTable;
    Ref<engine::UIWidget> Connector;

    FIELDS_OF(NormalBattleBriefingWidget, progressIndicatorTable, shireRewardsTable, Connector)

private:
    void UpdateProgress();
    void UpdateLiberationRewards();

    std::vector<Ref<MultipleBattlesProgressWidget>> _progressIndicators;
    std::vector<Ref<DizaUIWidget>> _liberationRewards;  // the first one is the arrow
    Ptr<ITooltipManager> _liberationRewardTooltipManager;
};

}  // namespace Diza
