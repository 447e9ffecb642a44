// Includes every record of the user state, for the few files that read or write all of it.
#pragma once
#include "model/config/boosterRecords.h"
#include "model/config/economyRecords.h"
#include "model/config/itemRecords.h"
#include "model/config/lotteryRecords.h"
#include "model/config/questRecords.h"
#include "model/missions/ParsedMissionConfig.h"
#include "model/state/PVSEMetaDataBattle.h"
#include "model/state/ParsedBoosterData.h"
#include "model/state/ParsedEventlogItem.h"
#include "model/state/ParsedIngameEventsData.h"
#include "model/state/ParsedMetaData.h"
#include "model/state/ParsedSeasonState.h"
#include "model/state/ParsedShopProduct.h"
#include "model/state/ParsedStateAllianceRaid.h"
#include "model/state/ParsedStateFactions.h"
#include "model/state/ParsedTransientState.h"
#include "model/state/ParsedUserSession.h"
#include "model/state/ParsedUserStateQueues.h"
#include "model/state/ParsedWorldConfig.h"
#include "model/state/ShopModel.h"
#include "model/state/bonusObjectives.h"
#include "model/state/offerRecords.h"
#include "model/state/pvpRecords.h"
#include "model/state/rewardRecords.h"

// The descriptions of these records, and of those inside them, are compiled only in describedState.cpp.
#define DESCRIBED_STATE_RECORDS(DESCRIBED)                                                                   \
    DESCRIBED(ParsedAllianceQuestData)                                                                       \
    DESCRIBED(ParsedBoosterData)                                                                             \
    DESCRIBED(ParsedDailyOffer)                                                                              \
    DESCRIBED(ParsedExpeditionData) DESCRIBED(ParsedIngameEventsData) DESCRIBED(ParsedLeaderboard)           \
        DESCRIBED(ParsedMerchant) DESCRIBED(ParsedMetaData) DESCRIBED(ParsedPVSEBattleMode)                  \
            DESCRIBED(ParsedStateFactions) DESCRIBED(ParsedStatefulRegiment) DESCRIBED(ParsedTransientState) \
                DESCRIBED(ParsedUserStateQueues) DESCRIBED(ParsedWorldConfig)
// DESCRIBED_STATE_RECORDS takes the name of a macro and applies it to each record, and here that
// macro turns ParsedMerchant into an extern template declaration of
// base::KindOf<Diza::ParsedMerchant>(). The macro adds the namespace and the semicolon, so the
// list holds bare names. A record added to the list also needs a line in describedState.cpp, or
// its uses fail to link.
#define DESCRIBED(Record) extern template const base::Kind& base::KindOf<Diza::Record>();
// This has to come after the includes, which declare the records, and before code that uses
// KindOf, because an instantiation can't be suppressed once it has happened. Some record headers
// already declare the same instantiation, which C++ allows. The list macro stays defined, while
// the short name DESCRIBED is removed again to keep it from clashing elsewhere.
DESCRIBED_STATE_RECORDS(DESCRIBED)
#undef DESCRIBED
