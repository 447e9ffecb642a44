#pragma once
#include "base/OrderedMap.h"
#include "base/Ptr.h"

namespace Diza {

struct JsonParsedItemState;
struct ParsedInvasionTarget;
struct ParsedStatefulRegiment;

/// Another player's army that the player can attack.
struct Invasion {
    std::string UserId;
    int Created = 0;  // Unix seconds
    OrderedMap<std::string, Ptr<ParsedStatefulRegiment>> Regiments;
    OrderedMap<std::string, Ptr<JsonParsedItemState>> Items;
    std::string UserName;
    int Pvpp = 0;      // ranking points
    std::string Rank;  // as it is shown

    void LoadFromConfig(const ParsedInvasionTarget& target);
};

}  // namespace Diza
