#pragma once
#include "base/Ptr.h"
#include <vector>

namespace Diza {

class GameModel;
struct ParsedStatefulRegiment;

/// Knows which regiments are away on an expedition.
class ExpeditionService final : public base::Object {
public:
    explicit ExpeditionService(GameModel& gameModel) : _gameModel(gameModel) {}

    std::vector<Ptr<ParsedStatefulRegiment>> GetAllRegimentsOnExpedition() const;

private:
    GameModel& _gameModel;
};

}  // namespace Diza
