#pragma once
#include "base/Ptr.h"
#include "ui/popups/queue/QueueablePopupOperation.h"

namespace Diza {

/// Shows the popups that greet the player on the world map, one at a time, and then lets the tutorial go on.
class IWorldMapPopupQueue {
public:
    virtual ~IWorldMapPopupQueue() = default;

    /// Adds the popup without starting it.
    virtual void AddPopup(Ptr<IQueueablePopupOperation> popupOperation) = 0;
    /// Whether an operation of type T waits. With an id: whether a T with that id waits, or any operation with that id
    /// is shown now.
    template <class T>
    bool Contains(std::string_view id = {}) const {
        return Contains(id, [](const IQueueablePopupOperation& operation) {
            return dynamic_cast<const T*>(&operation) != nullptr;
        });
    }
    /// Starts the next popup or a tutorial, if the map is free for one.
    virtual void Refresh() = 0;
    /// Whether Refresh would start a popup.
    virtual bool CanStartNext() const = 0;
    /// Whether no popup waits. The popup that is shown now doesn't count.
    virtual bool QueueIsEmpty() const = 0;
    /// The operation that has been started and not yet finished, or null.
    virtual const IQueueablePopupOperation* Current() const = 0;

protected:
    virtual bool Contains(std::string_view id, bool (*isOfKind)(const IQueueablePopupOperation&)) const = 0;
};

}  // namespace Diza
