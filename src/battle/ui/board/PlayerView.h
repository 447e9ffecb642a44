#pragma once
#include "base/Object.h"
#include "base/Ref.h"
#include <string>
#include <vector>

namespace BattleLogic {
class BaseDizaPlayer;
}  // namespace BattleLogic

namespace Diza {

class UnitView;

/// One side of a battle with the views of its units. The local player has index 0; the environment has the last one.
class PlayerView final : public base::Object {
public:
    PlayerView(std::string id, BattleLogic::BaseDizaPlayer& player, int index)
        : _id(std::move(id)), _player(player), _index(index) {}

    const std::string& GetId() const { return _id; }
    BattleLogic::BaseDizaPlayer& Player() const { return _player; }
    int Index() const { return _index; }

    const std::vector<Ref<UnitView>>& GetUnits() const { return _units; }
    void AddUnit(UnitView& unitView);
    void RemoveUnit(const UnitView& unitView);

    void StartTurn();
    void EndTurn();

private:
    std::string _id;
    BattleLogic::BaseDizaPlayer& _player;
    int _index;
    std::vector<Ref<UnitView>> _units;
};

}  // namespace Diza
