#pragma once
#include "base/OrderedMap.h"
#include "base/fields.h"

namespace BattleLogic {

/// A named table from the game's configuration.
struct ParsedScalarTable {
    std::string scalarMapName;
    std::vector<double> scalarLvl;

    FIELDS(scalarMapName, scalarLvl)
};

/// Scales a statistic by level.
class ILevelScaleFunction {
public:
    virtual ~ILevelScaleFunction() = default;
    virtual double Apply(double statValue, int level) const = 0;
};

/// Multiplies by a factor from a table that begins with level 1. Levels outside the table leave the value unchanged.
class LevelTableScaler final : public ILevelScaleFunction {
public:
    explicit LevelTableScaler(std::vector<double> factors) : _factors(std::move(factors)) {}

    double Apply(double statValue, int level) const override;

private:
    std::vector<double> _factors;
};

class IScalarFactory {
public:
    virtual ~IScalarFactory() = default;
    virtual const ILevelScaleFunction& getScaleFunctionNamed(std::string_view name) const = 0;
};

class ScalarTableJsonParser final : public IScalarFactory {
public:
    explicit ScalarTableJsonParser(std::string_view json);
    explicit ScalarTableJsonParser(const std::vector<ParsedScalarTable>& tables);

    /// For an unknown name, returns the function named "None". Throws if that is missing, too.
    const ILevelScaleFunction& getScaleFunctionNamed(std::string_view name) const override;

private:
    OrderedMap<std::string, LevelTableScaler> _functions;
};

}  // namespace BattleLogic
