#pragma once
#include "base/OrderedMap.h"
#include "base/Ptr.h"

namespace Diza {

struct ParsedAbility;

/// An ability of the configuration, as screens show it.
class Ability {
public:
    explicit Ability(const ParsedAbility& parsed);

    const std::string& Id() const { return _id; }

private:
    std::string _id;
};

/// The abilities of the configuration by id.
class AbilitiesController final : public base::Object {
public:
    /// Adds the abilities that aren't loaded yet.
    void LoadAbilities(const std::vector<Ptr<ParsedAbility>>& abilities);
    /// Returns null for an empty id, and also for an unknown one, which is logged as an error.
    Ptr<Ability> GetAbility(std::string_view id) const;
    void Clear() { _abilities.Clear(); }
    void Destroy() { Clear(); }

private:
    OrderedMap<std::string, Ptr<Ability>> _abilities;
};

}  // namespace Diza
