#pragma once
#include "assets/references/AssetReference.h"
#include "features/rewards/chests/gatchaSignals.h"

namespace Diza {

class GatchaRewardScreenView;
class ITooltipManager;

/// Opens the chest screen over the current screen, without a screen state.
class GatchaMediator final : public base::Object {
public:
    /// The chest may be null.
    void CreateView(const RewardToken& token, const AssetReference& chest);
    void HideView();

private:
    Ref<GatchaRewardScreenView> _view;
    Ptr<ITooltipManager> _tooltipManager;  // set while there is a view
};

class GatchaAllianceQuestRewardCommand final : public base::Object {
public:
    explicit GatchaAllianceQuestRewardCommand(GatchaMediator& mediator) : _mediator(mediator) {}

    void Execute(const GatchaShowAllianceQuestRewardsSignal& signal);

private:
    GatchaMediator& _mediator;
};

class GatchaFactionRewardsCommand final : public base::Object {
public:
    explicit GatchaFactionRewardsCommand(GatchaMediator& mediator) : _mediator(mediator) {}

    void Execute(const GatchaShowFactionRewardsSignal& signal) {
        _mediator.CreateView(*signal.RewardToken, AssetReference());
    }

private:
    GatchaMediator& _mediator;
};

}  // namespace Diza
