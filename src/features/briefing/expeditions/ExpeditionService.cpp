#include "features/briefing/expeditions/ExpeditionService.h"
#include "model/GameModel.h"
#include "model/state/ParsedStatefulRegiment.h"
#include "model/state/ParsedUserState.h"

namespace Diza {

std::vector<Ptr<ParsedStatefulRegiment>> ExpeditionService::GetAllRegimentsOnExpedition() const {
    std::vector<Ptr<ParsedStatefulRegiment>> away;
    for (const auto& [id, regiment] : _gameModel.User().State()->regiments)
        if (regiment->onExpedition) away.push_back(regiment);
    return away;
}

}  // namespace Diza
