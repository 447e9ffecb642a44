#pragma once
#include "base/fields.h"
#include "model/state/JsonParsedItemState.h"
#include "model/state/ParsedStatefulRegiment.h"

namespace Diza {

struct ParsedRegimentUpgradeStateSource {
    std::string setId;
    std::string setIndexId;

    FIELDS(setId, setIndexId)
};

struct ParsedRegimentUpgradeState : ParsedStatefulRegiment {
    int finishedAt = -1;
    int createdAt = -1;
    std::string upgradeId;
    Ptr<ParsedRegimentUpgradeStateSource> source;

    FIELDS_OF(ParsedStatefulRegiment, finishedAt, createdAt, upgradeId, source)
};

struct ParsedProvinceQueue {
    std::string id;
    int availableAt = -1;

    FIELDS(id, availableAt)
};

struct ParsedExpeditionJob {
    std::string expeditionId;
    int availableAt = -1;

    FIELDS(expeditionId, availableAt)
};

/// What the player is waiting for.
struct ParsedUserStateQueues {
    OrderedMap<std::string, Ptr<JsonParsedItemState>> itemStates;
    OrderedMap<std::string, Ptr<ParsedRegimentUpgradeState>> regimentUpgrades;
    OrderedMap<std::string, Ptr<ParsedProvinceQueue>> provinces;
    Ptr<ParsedExpeditionJob> expedition;

    FIELDS(itemStates, regimentUpgrades, provinces, expedition)
};

}  // namespace Diza

// Instantiated only in describedState.cpp.
extern template const base::Kind& base::KindOf<Diza::ParsedUserStateQueues>();
