#pragma once
#include "base/Ptr.h"
#include <string>
#include <vector>

namespace Diza {

/// The state of one item of a player, or of a stack of identical ones. Times are Unix seconds.
class ParsedItemState {
public:
    virtual ~ParsedItemState() = default;
    /// Under which an inventory element has filed it.
    virtual std::string GetKey() const = 0;
    virtual void SetKey(std::string key) = 0;
    /// The live list of the items that it stands for; null for a state that keeps none.
    virtual std::vector<std::string>* GetIds() = 0;
    virtual const std::string& GetItemId() const = 0;
    virtual int GetLevel() const = 0;
    virtual int GetAvailableAt() const = 0;
    virtual int GetCreatedAt() const = 0;
    /// The state of the item that this one becomes; may be none.
    virtual Ptr<ParsedItemState> GetEvolution() const = 0;
    virtual void SetLevel(int level) = 0;
};

}  // namespace Diza
