#pragma once
#include "base/Ptr.h"
#include <string>
#include <vector>

namespace Diza {

/// The state of one item of a player, or of a stack of identical ones. Times are Unix seconds.
class ParsedItemState {
public:
    virtual ~ParsedItemState() = default;
    /// The key under which an inventory element stores the item.
    virtual std::string GetKey() const = 0;
    virtual void SetKey(std::string key) = 0;
    /// The live list of the ids in a stack; null for a state that stores no ids.
    virtual std::vector<std::string>* GetIds() = 0;
    virtual const std::string& GetItemId() const = 0;
    virtual int GetLevel() const = 0;
    virtual int GetAvailableAt() const = 0;
    virtual int GetCreatedAt() const = 0;
    /// The state of the item that this one becomes; may be null.
    virtual Ptr<ParsedItemState> GetEvolution() const = 0;
    virtual void SetLevel(int level) = 0;
};

}  // namespace Diza
