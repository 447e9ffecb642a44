#pragma once
#include "base/OrderedMap.h"
#include "base/Ptr.h"

namespace Diza {

struct ParsedAbility;

/// An ability of the configuration, as screens know it.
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
    /// Adds to those that are there; of two with one id the first stays.
    void LoadAbilities(const std::vector<Ptr<ParsedAbility>>& abilities);
    /// None for an empty id, and with an error line for an unknown one.
    Ptr<Ability> GetAbility(std::string_view id) const;
    void Clear() { _abilities.Clear(); }
    void Destroy() { Clear(); }

private:
    OrderedMap<std::string, Ptr<Ability>> _abilities;
};

}  // namespace Diza
