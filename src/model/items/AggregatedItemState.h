#pragma once
#include "model/items/ParsedItemState.h"

namespace Diza {

/// The state of a stack of identical items.
struct AggregatedItemState final : ParsedItemState {
    AggregatedItemState() = default;
    /// Makes the state of a single item, with the values of the other state.
    AggregatedItemState(std::string id, const ParsedItemState& from);

    std::string key;
    std::vector<std::string> ids;  // the first one is also the id of the stack
    std::string itemId;
    int level = 0;
    int availableAt = 0;
    int createdAt = 0;
    Ptr<ParsedItemState> evolution;

    /// Takes one item off the stack and returns its state; null when the stack doesn't contain it.
    Ptr<AggregatedItemState> CloneForId(std::string id);

    std::string GetKey() const override { return key; }
    void SetKey(std::string newKey) override { key = std::move(newKey); }
    std::vector<std::string>* GetIds() override { return &ids; }
    const std::string& GetItemId() const override { return itemId; }
    int GetLevel() const override { return level; }
    int GetAvailableAt() const override { return availableAt; }
    int GetCreatedAt() const override { return createdAt; }
    Ptr<ParsedItemState> GetEvolution() const override { return evolution; }
    void SetLevel(int newLevel) override { level = newLevel; }
};

}  // namespace Diza
