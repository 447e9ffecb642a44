#pragma once
#include "base/Ptr.h"
#include "ui/popups/queue/QueueablePopupOperation.h"

namespace Diza {

/// Shows the popups that greet the player on the world map, one at a time, and then lets the tutorial go on.
class IWorldMapPopupQueue {
public:
    virtual ~IWorldMapPopupQueue() = default;

    /// Starts nothing.
    virtual void AddPopup(Ptr<IQueueablePopupOperation> popupOperation) = 0;
    /// Whether a T waits; with an id, a T of that id, or whether anything of that id is shown now.
    template <class T>
    bool Contains(std::string_view id = {}) const {
        return Contains(id, [](const IQueueablePopupOperation& operation) {
            return dynamic_cast<const T*>(&operation) != nullptr;
        });
    }
    /// Starts the next popup or a tutorial, if this is the time for one.
    virtual void Refresh() = 0;
    /// The popup that is shown now doesn't count.
    virtual bool QueueIsEmpty() const = 0;

protected:
    virtual bool Contains(std::string_view id, bool (*isOfKind)(const IQueueablePopupOperation&)) const = 0;
};

}  // namespace Diza
