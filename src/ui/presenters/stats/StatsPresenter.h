#pragma once
#include "ui/presenters/stats/IStatPresenter.h"

namespace BattleLogic {
class IUnitStats;
}

namespace Diza {

class IRegimentPresenter;

/// Stores the rows that a subclass adds in its constructor.
class StatSheet : public base::Object, public IStatsPresenter {
public:
    const Table& Stats() const override { return _stats; }

protected:
    void Add(const Ptr<IStatPresenter>& row) { _stats.Add(row->Type(), row); }
    void AddNumber(StatType type, int value);
    void AddPercentage(StatType type, double fraction);
    /// Movement, range, hit points and average damage.
    void AddBaseValues(const BattleLogic::IUnitStats& stats);

private:
    Table _stats{true, true};
};

/// The sheet of a regiment outside battle.
class StatsPresenter final : public StatSheet {
public:
    StatsPresenter(const BattleLogic::IUnitStats& stats, const IRegimentPresenter& regiment);
};

/// The rows of `compare`, each marked as better or worse than the same row of `original`. Higher is better.
class ComparedStatsPresenter final : public StatSheet {
public:
    ComparedStatsPresenter(const IStatsPresenter& original, const IStatsPresenter& compare);
};

}  // namespace Diza
