#include "model/config/allConfigRecords.h"

template const base::Kind& base::KindOf<Diza::ParsedConfigFile>();
