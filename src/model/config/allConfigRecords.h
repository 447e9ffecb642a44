// Includes every record of the configuration, for the few files that read or write all of it.
#pragma once
#include "model/conditions/conditions.h"
#include "model/config/CostCurve.h"
#include "model/config/ParsedAllianceConfig.h"
#include "model/config/ParsedConfigFactions.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/ParsedConversionRates.h"
#include "model/config/ParsedEnvironmentItem.h"
#include "model/config/ParsedEvent.h"
#include "model/config/ParsedGameConfig.h"
#include "model/config/ParsedItemDustConfig.h"
#include "model/config/ParsedLeaderboardConfig.h"
#include "model/config/ParsedStrongholdData.h"
#include "model/config/ParsedUltraProgression.h"
#include "model/config/battleRecords.h"
#include "model/config/boosterRecords.h"
#include "model/config/economyRecords.h"
#include "model/config/equipmentRecords.h"
#include "model/config/featureRecords.h"
#include "model/config/itemRecords.h"
#include "model/config/lotteryRecords.h"
#include "model/config/mapRecords.h"
#include "model/config/questRecords.h"
#include "model/missions/ParsedMissionConfig.h"
#include "model/regiments/Regiment.h"
#include "rules/definitions/parsers/BattleConfigJsonParser.h"

// Each of these has many records inside it. Their descriptions are compiled only in describedGameConfig.cpp.
extern template const base::Kind& base::KindOf<Diza::ParsedConfigFactions>();
extern template const base::Kind& base::KindOf<Diza::ParsedGameConfig>();
extern template const base::Kind& base::KindOf<Diza::ParsedLeaderboardConfig>();
extern template const base::Kind& base::KindOf<Diza::ParsedPVSEBattleModeConfig>();
