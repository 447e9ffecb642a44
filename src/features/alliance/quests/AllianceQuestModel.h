#pragma once
#include "base/Object.h"

namespace Diza {

class GameModel;

class IAllianceQuestModel {
public:
    virtual ~IAllianceQuestModel() = default;
};

/// Reads the quests from the game model at each use, without a copy of its own.
class AllianceQuestModel final : public base::Object, public IAllianceQuestModel {
public:
    explicit AllianceQuestModel(GameModel& gameModel) : _gameModel(gameModel) {}

private:
    [[maybe_unused]] GameModel& _gameModel;
};

}  // namespace Diza
