#include "battle/ui/infotexts/BITQueue.h"
#include "battle/ui/infotexts/BITViewer.h"

namespace Diza {

int BITQueue::Enqueue(Ptr<IBITDisplayInfo> info, std::string renderKey) {
    _queue.push_back({std::move(info), std::move(renderKey), _seqId});
    return _seqId++;
}

BITQueueTuple BITQueue::Dequeue() {
    BITQueueTuple oldest = Current();
    _queue.pop_front();
    return oldest;
}

void BITQueue::SpeedupLastBatch() {
    if (IsEmpty()) return;
    _speedup = true;
    _speedUpToId = _endOfLastBatch;
    if (CurrentViewer) CurrentViewer->Speedup();
}

}  // namespace Diza
