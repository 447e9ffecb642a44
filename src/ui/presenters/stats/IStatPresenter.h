#pragma once
#include "base/Value.h"
#include "foundation/NoAllocationTable.h"
#include "foundation/enumerations.h"
#include "meta/presenters/traits.h"

namespace Diza {

enum class ComparisionType { Neutral, Positive, Negative, Multiply };
ENUM_NAMES(ComparisionType, Neutral, Positive, Negative, Multiply)

/// One row of a regiment's or an item's statistics. Its texts are finished.
class IStatPresenter {
public:
    virtual ~IStatPresenter() = default;

    virtual StatType Type() const = 0;
    /// In percent for a percentage.
    virtual int Value() const = 0;
    /// The value that a compared row is compared with; 0 in other rows.
    virtual int PrevValue() const = 0;
    virtual std::string StringValue() const = 0;
    virtual ComparisionType Comparision() const = 0;
    virtual std::string IconName() const = 0;
    virtual std::string Title() const = 0;
    virtual std::string ShortTitle() const = 0;
    virtual std::string Description() const = 0;
    virtual bool IsPercentage() const = 0;
};

using StatPresenters = std::vector<Ptr<IStatPresenter>>;

/// A whole sheet of rows.
class IStatsPresenter {
public:
    using Table = NoAllocationTable<StatType, Ptr<IStatPresenter>>;

    virtual ~IStatsPresenter() = default;
    /// In the order in which they are shown. The sheet must outlive the loop over its rows.
    virtual const Table& Stats() const = 0;
};

/// A class that a regiment is strong against.
class IDecimatePresenter {
public:
    virtual ~IDecimatePresenter() = default;
    virtual std::string IconName() const = 0;
    virtual ::Diza::UnitType UnitType() const = 0;
};

}  // namespace Diza
