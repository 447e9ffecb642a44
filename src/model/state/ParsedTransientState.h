#pragma once
#include "base/fields.h"
#include "model/config/ParsedCost.h"

namespace Diza {

struct JsonParsedItemState;
struct PVSEMetaDataBattle;
struct ParsedShopChestPreconditionValidity;
struct ParsedShopItemAvailability;
struct ParsedStatefulRegiment;

struct ParsedShopItemDetails {
    std::vector<Ptr<ParsedShopItemAvailability>> availabilities;
    int forFree = -1;

    FIELDS(availabilities, forFree)
};

struct ParsedMerchantTransientState {
    Ptr<ParsedCost> regenerationCost;

    FIELDS(regenerationCost)
};

struct BossMetaData {
    std::string shireId;
    int battleAmount = 0;

    FIELDS(shireId, battleAmount)
};

struct PVSESpawnPointSetData {
    int playerSpawnPointCount = 0;
    int aiSpawnPointCount = 0;

    FIELDS(playerSpawnPointCount, aiSpawnPointCount)
};

struct PVSEMetaDataLevel {
    std::vector<Ptr<PVSEMetaDataBattle>> battles;

    FIELDS(battles)
};

/// The levels of the brigand island as the server has prepared them.
struct PVSEMetaData {
    OrderedMap<std::string, Ptr<PVSEMetaDataLevel>> levels;

    FIELDS(levels)
};

/// Data that the server works out for each session and doesn't store.
struct ParsedTransientState {
    OrderedMap<std::string, Ptr<ParsedShopItemDetails>> shopItemDetails;
    OrderedMap<std::string, Ptr<ParsedShopChestPreconditionValidity>> shopItemValidity;
    OrderedMap<std::string, Ptr<ParsedStatefulRegiment>> lockedRegiments;
    OrderedMap<std::string, Ptr<JsonParsedItemState>> lockedRegimentItems;
    OrderedMap<std::string, Ptr<ParsedMerchantTransientState>> merchants;
    Ptr<PVSEMetaData> pvseMetaData;
    OrderedMap<std::string, Ptr<BossMetaData>> bosses;
    std::string chatUserToken;  // the pass code of the push connection

    FIELDS(shopItemDetails, shopItemValidity, lockedRegiments, lockedRegimentItems, merchants, pvseMetaData, bosses,
           chatUserToken)
};

}  // namespace Diza

// Instantiated only in describedState.cpp.
extern template const base::Kind& base::KindOf<Diza::ParsedTransientState>();
