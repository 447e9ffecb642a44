#pragma once
#include "rules/definitions/unitTypes.h"
#include <string>

namespace Diza {

/// The properties of a regiment that determine its 3D model.
class IRegiment3DPresenter {
public:
    virtual ~IRegiment3DPresenter() = default;
    virtual std::string ID() const = 0;
    virtual BattleLogic::SpecieTypes Species() const = 0;
    virtual ::Diza::UnitType UnitType() const = 0;
    virtual int ArtHeadID() const = 0;
    virtual int StarLevel() const = 0;
    virtual BattleLogic::DamageType AttackType() const = 0;
};

}  // namespace Diza
