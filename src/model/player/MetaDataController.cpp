#include "model/player/MetaDataController.h"

#include "model/state/ParsedMetaData.h"

namespace Diza {

void MetaDataController::LoadFromUserState(const Ptr<ParsedMetaData>& metaData) {
    const auto counts = metaData ? metaData : Make<ParsedMetaData>();
    _pveBattleCount = counts->PVE()->win;
    _pvpBattleCount = counts->PVP()->win;
    _banditBattleCount = counts->Bandits()->win;
}

}  // namespace Diza
