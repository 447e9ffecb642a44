#pragma once
#include "base/Ptr.h"
#include "net/KeptReport.h"
#include "ui/popups/queue/QueueablePopupOperation.h"

namespace Diza {

class IViewPresenter;
class Reward;
struct LeaderboardRewardsViewData;

class ShireLiberationPopupOperation final : public QueueablePopupOperation {
public:
    ShireLiberationPopupOperation(std::vector<Ptr<Reward>> rewards, IViewPresenter& viewPresenter)
        : _rewards(std::move(rewards)), _viewPresenter(viewPresenter) {}

    bool PermitTutorial() const override { return true; }
    QueueablePopupOperationOrder Priority() const override { return QueueablePopupOperationOrder::ShireLiberation; }

private:
    void Execute(IUIExecutor& executor, IPopupFactory& popupFactory, Callback onFinishedCallback) override;

    std::vector<Ptr<Reward>> _rewards;
    IViewPresenter& _viewPresenter;
};

/// Shows rewards that the player has missed in a chest of their own.
class MissedRewardsPopupOperation final : public QueueablePopupOperation {
public:
    explicit MissedRewardsPopupOperation(std::vector<Ptr<Reward>> rewards) : _rewards(std::move(rewards)) {}

    // The loot of a battle comes before the spoils of the site that it has freed.
    QueueablePopupOperationOrder Priority() const override { return QueueablePopupOperationOrder::RefusedVictory; }

private:
    void Execute(IUIExecutor& executor, IPopupFactory& popupFactory, Callback onFinishedCallback) override;

    std::vector<Ptr<Reward>> _rewards;
};

/// Tells why the last battle doesn't count.
class LostBattlePopupOperation final : public QueueablePopupOperation {
public:
    explicit LostBattlePopupOperation(KeptReport::Loss loss) : _loss(loss) {}

    QueueablePopupOperationOrder Priority() const override { return QueueablePopupOperationOrder::RefusedVictory; }

private:
    void Execute(IUIExecutor& executor, IPopupFactory& popupFactory, Callback onFinishedCallback) override;

    KeptReport::Loss _loss;
};

class LeaderboardRewardsPopupOperation final : public QueueablePopupOperation {
public:
    explicit LeaderboardRewardsPopupOperation(Ptr<LeaderboardRewardsViewData> viewData)
        : _viewData(std::move(viewData)) {}

    QueueablePopupOperationOrder Priority() const override { return QueueablePopupOperationOrder::Leaderboard; }

private:
    void Execute(IUIExecutor& executor, IPopupFactory& popupFactory, Callback onFinishedCallback) override;

    Ptr<LeaderboardRewardsViewData> _viewData;
};

class LeaderboardBracketChangedPopupOperation final : public QueueablePopupOperation {
public:
    explicit LeaderboardBracketChangedPopupOperation(std::string bracket) : _bracket(std::move(bracket)) {}

    QueueablePopupOperationOrder Priority() const override { return QueueablePopupOperationOrder::Leaderboard; }

private:
    void Execute(IUIExecutor& executor, IPopupFactory& popupFactory, Callback onFinishedCallback) override;

    std::string _bracket;
};

class NewSeasonPopupOperation final : public QueueablePopupOperation {
public:
    explicit NewSeasonPopupOperation(std::string season) : _season(std::move(season)) {}

    QueueablePopupOperationOrder Priority() const override { return QueueablePopupOperationOrder::Leaderboard; }

private:
    void Execute(IUIExecutor& executor, IPopupFactory& popupFactory, Callback onFinishedCallback) override;

    std::string _season;
};

}  // namespace Diza
