#pragma once
#include "base/Object.h"

namespace Diza {

class GameModel;

class IAllianceQuestModel {
public:
    virtual ~IAllianceQuestModel() = default;
};

/// Keeps no quests of its own: they are read from the game model at each use.
class AllianceQuestModel final : public base::Object, public IAllianceQuestModel {
public:
    explicit AllianceQuestModel(GameModel& gameModel) : _gameModel(gameModel) {}

private:
    [[maybe_unused]] GameModel& _gameModel;
};

}  // namespace Diza
