#pragma once
#include "base/fields.h"
#include "foundation/json/PolymorphicTypeMapper.h"

namespace Diza {

class ICondition {
public:
    virtual ~ICondition() = default;
    virtual bool Evaluate() const = 0;
};

/// A question that the configuration asks about the player. Subclasses must answer it; this class throws an error.
struct BaseCondition : PolymorphicRecord, ICondition {
    using PolymorphicType = BaseCondition;
    FIELDS()

    bool Evaluate() const override;
};

}  // namespace Diza
