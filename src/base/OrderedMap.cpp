/*
 * Implements a hash table with linear probing, whose slots pair a 32-bit mark with an item's
 * position.
 */
#include "base/OrderedMap.h"

namespace base {

void Places::Put(Slot slot) {
    size_t at = slot.mark & Mask();
    while (_slots[at].place != None) at = (at + 1) & Mask();
    _slots[at] = slot;
}

void Places::Add(size_t hash, uint32_t place) {
    if (_slots.empty()) {
        _slots.resize(32);
        _count = 0;
    } else if (2 * (_count + 1) > _slots.size()) {
        // With 32 slots, the 17th item doubles the table. The stored marks are enough to place the
        // slots again, and the free half ends every probe.
        const std::vector<Slot> old = std::exchange(_slots, std::vector<Slot>(2 * _slots.size()));
        for (const Slot& slot : old)
            if (slot.place != None) Put(slot);
    }
    Put({Mark(hash), place});
    ++_count;
}

void Places::Remove(size_t hash, uint32_t place) {
    // The position must be in the index, or this search would not end.
    size_t hole = Mark(hash) & Mask();
    while (_slots[hole].place != place) hole = (hole + 1) & Mask();
    // Moves up the slots that were pushed past the hole, because a search would stop at the hole.
    for (size_t next = (hole + 1) & Mask(); _slots[next].place != None; next = (next + 1) & Mask()) {
        const size_t wanted = _slots[next].mark & Mask();
        // With the hole at 5 and next at 7, a slot that wanted 4 moves up (3 >= 2), but one that
        // wanted 6 stays (1 < 2).
        if (((next - wanted) & Mask()) >= ((next - hole) & Mask())) {
            _slots[hole] = _slots[next];
            hole = next;
        }
    }
    _slots[hole] = {};
    --_count;
    for (Slot& slot : _slots)
        if (slot.place != None && slot.place > place) --slot.place;
}

void ThrowMissingKey(const std::string& key) { throw GameError("missing key: " + key); }

void ThrowRepeatedKey(const std::string& key) { throw GameError("the key is there already: " + key); }

}  // namespace base
