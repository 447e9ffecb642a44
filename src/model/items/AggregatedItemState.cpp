/*
 * Splits single items off a stack; the new state takes over the stack's values but holds just one
 * id.
 */
#include "model/items/AggregatedItemState.h"

#include "foundation/logging/DebugLog.h"

namespace Diza {

AggregatedItemState::AggregatedItemState(std::string id, const ParsedItemState& from)
    : key(from.GetKey()),
      ids{std::move(id)},
      itemId(from.GetItemId()),
      level(from.GetLevel()),
      availableAt(from.GetAvailableAt()),
      createdAt(from.GetCreatedAt()),
      evolution(from.GetEvolution()) {}

Ptr<AggregatedItemState> AggregatedItemState::CloneForId(std::string id) {
    // Erasing comes first, as the id is then moved away. Taking the last item leaves ids empty.
    if (std::erase(ids, id)) return Make<AggregatedItemState>(std::move(id), *this);
    DebugLog::Error("Could not remove item '{0}'", id);
    return nullptr;
}

}  // namespace Diza
