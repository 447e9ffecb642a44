#include "model/config/allConfigRecords.h"

template const base::Kind& base::KindOf<Diza::ParsedConfigFactions>();
template const base::Kind& base::KindOf<Diza::ParsedGameConfig>();
template const base::Kind& base::KindOf<Diza::ParsedLeaderboardConfig>();
template const base::Kind& base::KindOf<Diza::ParsedPVSEBattleModeConfig>();
