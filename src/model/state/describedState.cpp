#include "model/diff/ParsedUserStateDiff.h"
#include "model/diff/sectionDiffs.h"
#include "model/state/ParsedUserState.h"
#include "model/state/allStateRecords.h"

#define DESCRIBED(Record) template const base::Kind& base::KindOf<Diza::Record>();
DESCRIBED_STATE_RECORDS(DESCRIBED)

// The state and its diff have most of their records in common.
DESCRIBED(ParsedUserState)
DESCRIBED(ParsedUserStateDiff)
