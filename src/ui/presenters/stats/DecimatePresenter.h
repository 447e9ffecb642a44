#pragma once
#include "ui/presenters/stats/IStatPresenter.h"

namespace Diza {

class DecimatePresenter final : public base::Object, public IDecimatePresenter {
public:
    explicit DecimatePresenter(::Diza::UnitType unitType) : _unitType(unitType) {}

    /// The classes that regiments of this type are strong against.
    static std::vector<Ptr<IDecimatePresenter>> TargetsOf(::Diza::UnitType unitType);
    /// Their names for players, with commas.
    static std::string NamesOfTargets(::Diza::UnitType unitType);

    std::string IconName() const override;
    ::Diza::UnitType UnitType() const override { return _unitType; }

private:
    ::Diza::UnitType _unitType;
};

}  // namespace Diza
