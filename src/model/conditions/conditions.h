#pragma once
#include "base/fields.h"
#include "foundation/json/PolymorphicTypeMapper.h"
#include "model/conditions/BaseCondition.h"
#include "model/config/DavorudadEventType.h"
#include "model/config/FactionId.h"

namespace Diza {

struct AndConditionCombinator : BaseCondition {
    using PolymorphicType = AndConditionCombinator;

    std::vector<Ptr<BaseCondition>> conditions;

    FIELDS_OF(BaseCondition, conditions)

    bool Evaluate() const override;
};

struct OrConditionCombinator : BaseCondition {
    using PolymorphicType = OrConditionCombinator;

    std::vector<Ptr<BaseCondition>> conditions;

    FIELDS_OF(BaseCondition, conditions)

    bool Evaluate() const override;
};

/// The player owns `amount` regiments of the faction whose level is at least `minRank`.
struct FactionsChapterUnlockCondition : BaseCondition {
    using PolymorphicType = FactionsChapterUnlockCondition;

    FactionId factionId = FactionId::None;
    int minRank = 0;
    int amount = 0;

    FIELDS_OF(BaseCondition, factionId, minRank, amount)

    bool Evaluate() const override;
};

struct FeatureUnlockCondition : BaseCondition {
    using PolymorphicType = FeatureUnlockCondition;

    std::string feature;  // the name of a FeatureType

    FIELDS_OF(BaseCondition, feature)

    bool Evaluate() const override;
};

struct LiberatedShireUnlockCondition : BaseCondition {
    using PolymorphicType = LiberatedShireUnlockCondition;

    std::string shireId;

    FIELDS_OF(BaseCondition, shireId)

    bool Evaluate() const override;
};

struct MinVorgauntLevelUnlockCondition : BaseCondition {
    using PolymorphicType = MinVorgauntLevelUnlockCondition;

    int minVorgauntLevel = 0;

    FIELDS_OF(BaseCondition, minVorgauntLevel)

    bool Evaluate() const override;
};

/// The app has at least this version.
struct VersionConditionUnlockCondition : BaseCondition {
    using PolymorphicType = VersionConditionUnlockCondition;

    std::string version;

    FIELDS_OF(BaseCondition, version)

    bool Evaluate() const override;
    virtual std::string GetAppVersion() const;
    /// Returns whether the second version is at least the first. A missing part counts as lower than any present one.
    static bool IsBiggerThan(std::string_view backendAppVersion, std::string_view metaDataAppVersion);
};

struct EventIsActiveForPlayerCondition : BaseCondition {
    using PolymorphicType = EventIsActiveForPlayerCondition;

    DavorudadEventType eventId = DavorudadEventType::dazerudEvent19;

    FIELDS_OF(BaseCondition, eventId)

    bool Evaluate() const override;
};

struct EventIsActiveTimerCondition : BaseCondition {
    using PolymorphicType = EventIsActiveTimerCondition;

    DavorudadEventType eventId = DavorudadEventType::dazerudEvent19;

    FIELDS_OF(BaseCondition, eventId)

    bool Evaluate() const override;
};

struct EventIsAnnouncedTimerCondition : BaseCondition {
    using PolymorphicType = EventIsAnnouncedTimerCondition;

    DavorudadEventType eventId = DavorudadEventType::dazerudEvent19;

    FIELDS_OF(BaseCondition, eventId)

    bool Evaluate() const override;
};

}  // namespace Diza
