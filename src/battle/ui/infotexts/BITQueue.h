#pragma once
#include "base/Object.h"
#include "base/Ptr.h"
#include "base/Ref.h"
#include "base/namespaces.h"
#include <deque>
#include <functional>
#include <string>

namespace Diza {

class BITViewer;
class IBITDisplayInfo;

struct BITQueueTuple {
    Ptr<IBITDisplayInfo> DisplayInfo;
    std::string RendererKey;  // selects the template of the viewer
    int SequenceId = 0;
};

/// The battle info texts (BITs) that wait to be shown above one owner: a unit, an item or a widget.
class BITQueue final : public base::Object {
public:
    std::function<void(const BITQueueTuple&)> OnBITInfoDisplayed;
    /// Called each time the queue runs empty. It is never cleared, so tie it to its owner with Guard.
    std::function<void()> OnBITQueueFinished;
    bool IsRunning = false;
    Ref<BITViewer> CurrentViewer;

    /// Adds a text and returns its sequence id.
    int Enqueue(Ptr<IBITDisplayInfo> info, std::string renderKey);
    const BITQueueTuple& Current() const { return _queue.at(0); }
    int CurrentId() const { return Current().SequenceId; }
    BITQueueTuple Dequeue();
    bool IsEmpty() const { return _queue.empty(); }
    bool IsFinished() const { return IsEmpty() && !IsRunning; }
    /// Calls the action when the queue has finished, which may be at once.
    void WhenFinished(std::function<void()> action) {
        if (IsFinished()) return action();
        OnBITQueueFinished = std::move(action);
    }

    void MarkEndOfBatch() { _endOfLastBatch = IsEmpty() ? 0 : _queue.back().SequenceId; }
    /// Plays the remaining texts of the last batch twice as fast. Does nothing if no text is waiting.
    void SpeedupLastBatch();
    void StopSpeedup() { _speedup = false; }
    bool Speedup() const { return _speedup; }
    int SpeedUpToId() const { return _speedUpToId; }

private:
    std::deque<BITQueueTuple> _queue;
    int _seqId = 0;
    int _endOfLastBatch = 0;
    bool _speedup = false;
    int _speedUpToId = 0;
};

}  // namespace Diza
