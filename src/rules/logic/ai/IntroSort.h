#pragma once
#include <algorithm>
#include <bit>
#include <vector>

namespace BattleLogic {

/// Sorts a list. The order of equal elements may change, but it is the same on every machine, and replays depend on it.
/// Use only this function where that order decides which unit acts. `compare` returns a number below, equal to or above
/// 0.
template <class T, class Compare>
class IntroSorter {
public:
    IntroSorter(std::vector<T>& list, Compare compare) : _list(list), _compare(compare) {}

    void Sort() {
        const int count = static_cast<int>(_list.size());
        if (count < 2) return;
        // The depth limit depends on the capacity of a list that grows to 4, 8, 16, … elements.
        const unsigned room = std::bit_ceil(std::max(4u, static_cast<unsigned>(count)));
        Sort(0, count - 1, 2 * (std::bit_width(room) - 1));
    }

private:
    static constexpr int InsertionSize = 16;

    void Sort(int low, int high, int depthLimit) {
        while (high > low) {
            const int size = high - low + 1;
            if (size <= InsertionSize) return SortFew(low, high, size);
            if (depthLimit-- == 0) return HeapSort(low, size);
            const int pivot = Partition(low, high);
            Sort(pivot + 1, high, depthLimit);
            high = pivot - 1;
        }
    }

    void SortFew(int low, int high, int size) {
        if (size == 2) return SwapIfGreater(low, high);
        if (size == 3) {
            SwapIfGreater(low, high - 1);
            SwapIfGreater(low, high);
            return SwapIfGreater(high - 1, high);
        }
        for (int at = low + 1; at <= high; ++at)
            for (int to = at; to > low && _compare(_list[to - 1], _list[to]) > 0; --to)
                std::swap(_list[to - 1], _list[to]);
    }

    int Partition(int low, int high) {
        const int middle = low + (high - low) / 2;
        SwapIfGreater(low, middle);
        SwapIfGreater(low, high);
        SwapIfGreater(middle, high);
        const T pivot = _list[middle];
        std::swap(_list[middle], _list[high - 1]);
        int left = low;
        int right = high - 1;
        while (true) {
            while (_compare(_list[++left], pivot) < 0) {
            }
            while (_compare(pivot, _list[--right]) < 0) {
            }
            if (left >= right) break;
            std::swap(_list[left], _list[right]);
        }
        std::swap(_list[left], _list[high - 1]);
        return left;
    }

    void HeapSort(int low, int size) {
        for (int root = size / 2 - 1; root >= 0; --root) Sink(low, root, size);
        for (int end = size - 1; end > 0; --end) {
            std::swap(_list[low], _list[low + end]);
            Sink(low, 0, end);
        }
    }
    void Sink(int low, int root, int size) {
        for (int child; (child = 2 * root + 1) < size; root = child) {
            if (child + 1 < size && _compare(_list[low + child], _list[low + child + 1]) < 0) ++child;
            if (_compare(_list[low + root], _list[low + child]) >= 0) return;
            std::swap(_list[low + root], _list[low + child]);
        }
    }

    void SwapIfGreater(int a, int b) {
        if (_compare(_list[a], _list[b]) > 0) std::swap(_list[a], _list[b]);
    }

    std::vector<T>& _list;
    Compare _compare;
};

template <class T, class Compare>
void IntroSort(std::vector<T>& list, Compare compare) {
    IntroSorter<T, Compare>(list, compare).Sort();
}

}  // namespace BattleLogic
