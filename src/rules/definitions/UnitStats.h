#pragma once
#include "rules/definitions/IUnitDefinition.h"

namespace BattleLogic {

/// Statistics that can be set one by one. Initially all are 0, the unit walks, and it has no abilities.
class UnitStats final : public IUnitStats {
public:
    UnitStats() = default;
    /// The copy shares the abilities of the original.
    explicit UnitStats(const IUnitStats& from);

#define STAT(Type, Name)                                \
    Type Name() const override { return _values.Name; } \
    void Set##Name(Type value) { _values.Name = value; }
    DEFINED_STATS(STAT)
#undef STAT
    const std::vector<std::string>& Tags() const override { return _tags; }
    void SetTags(std::vector<std::string> tags) { _tags = std::move(tags); }
    /// Does nothing if the tag is already present.
    void AddTag(std::string_view tag);
    void RemoveTag(std::string_view tag);
    Ptr<const IAbilitiesDefinition> Abilities() const override { return _abilities; }
    void SetAbilities(Ptr<const IAbilitiesDefinition> abilities) { _abilities = std::move(abilities); }
    BattleLogic::MovementType MovementType() const override { return _movementType; }
    void SetMovementType(BattleLogic::MovementType movementType) { _movementType = movementType; }

private:
    struct Values {
#define STAT(Type, Name) Type Name = 0;
        DEFINED_STATS(STAT)
#undef STAT
    };

    Values _values;
    std::vector<std::string> _tags;
    Ptr<const IAbilitiesDefinition> _abilities;
    BattleLogic::MovementType _movementType = BattleLogic::MovementType::Walking;
};

/// Forwards to other statistics, so that later changes to them are visible.
class ForwardedUnitStats : public IUnitStats {
public:
    explicit ForwardedUnitStats(Ptr<const IUnitStats> source) : _source(std::move(source)) {}

#define STAT(Type, Name) \
    Type Name() const override { return _source->Name(); }
    DEFINED_STATS(STAT)
#undef STAT
    const std::vector<std::string>& Tags() const override { return _source->Tags(); }
    Ptr<const IAbilitiesDefinition> Abilities() const override { return _source->Abilities(); }
    BattleLogic::MovementType MovementType() const override { return _source->MovementType(); }

private:
    Ptr<const IUnitStats> _source;
};

class UnitStatsWithStack final : public ForwardedUnitStats {
public:
    UnitStatsWithStack(Ptr<const IUnitStats> source, int32_t stackSize)
        : ForwardedUnitStats(std::move(source)), _stackSize(stackSize) {}

    int32_t StackSize() const override { return _stackSize; }

private:
    int32_t _stackSize;
};

}  // namespace BattleLogic
