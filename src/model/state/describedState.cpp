/*
 * Compiles the one copy of base::KindOf for each record named below, which the extern template
 * declarations in the headers promise to the linker. The headers included here come first because
 * an instantiation needs the record's definition, and because an extern declaration must precede
 * the matching definition in the same file. Removing a line breaks the link of files that use that
 * record's description.
 */
#include "model/diff/ParsedUserStateDiff.h"
#include "model/diff/sectionDiffs.h"
#include "model/state/ParsedUserState.h"
#include "model/state/allStateRecords.h"

// The descriptions of the player's state, of its diff, and of the records in them that replies or features use, too.
template const base::Kind& base::KindOf<Diza::ParsedAllianceQuestData>();
template const base::Kind& base::KindOf<Diza::ParsedBoosterData>();
template const base::Kind& base::KindOf<Diza::ParsedDailyOffer>();
template const base::Kind& base::KindOf<Diza::ParsedExpeditionData>();
template const base::Kind& base::KindOf<Diza::ParsedIngameEventsData>();
template const base::Kind& base::KindOf<Diza::ParsedInventoryDiff>();
template const base::Kind& base::KindOf<Diza::ParsedLeaderboard>();
template const base::Kind& base::KindOf<Diza::ParsedMerchant>();
template const base::Kind& base::KindOf<Diza::ParsedMetaData>();
template const base::Kind& base::KindOf<Diza::ParsedPVSEBattleMode>();
// Not in the list of allStateRecords.h; its extern declaration stands in worldRecords.h, so both
// places need a look when these lines change.
template const base::Kind& base::KindOf<Diza::ParsedPlayableShire>();
template const base::Kind& base::KindOf<Diza::ParsedRegimentDiff>();
template const base::Kind& base::KindOf<Diza::ParsedStateFactions>();
template const base::Kind& base::KindOf<Diza::ParsedStatefulRegiment>();
template const base::Kind& base::KindOf<Diza::ParsedTransientState>();
template const base::Kind& base::KindOf<Diza::ParsedTransientStateDiff>();
template const base::Kind& base::KindOf<Diza::ParsedUserState>();
template const base::Kind& base::KindOf<Diza::ParsedUserStateDiff>();
template const base::Kind& base::KindOf<Diza::ParsedUserStateQueues>();
template const base::Kind& base::KindOf<Diza::ParsedWorldConfig>();
template const base::Kind& base::KindOf<Diza::ParsedWorldDiff>();
