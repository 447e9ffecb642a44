#pragma once
#include "base/fields.h"
#include "model/items/ParsedItemState.h"

namespace BattleLogic {
struct NewParsedItemState;
}  // namespace BattleLogic

namespace Diza {

/// One item of a player as the server stores it. It has no key and no ids, since it is an entry of a map by id.
struct JsonParsedItemState : ParsedItemState {
    std::string itemId;
    int level = -1;
    int availableAt = -1;
    int createdAt = -1;
    Ptr<JsonParsedItemState> evolution;

    FIELDS(itemId, level, availableAt, createdAt, evolution)

    std::string GetKey() const override { return {}; }
    void SetKey(std::string) override {}
    std::vector<std::string>* GetIds() override { return nullptr; }
    const std::string& GetItemId() const override { return itemId; }
    int GetLevel() const override { return level; }
    int GetAvailableAt() const override { return availableAt; }
    int GetCreatedAt() const override { return createdAt; }
    Ptr<ParsedItemState> GetEvolution() const override { return evolution; }
    void SetLevel(int newLevel) override { level = newLevel; }

    BattleLogic::NewParsedItemState toNewParsedItemState() const;
};

}  // namespace Diza
