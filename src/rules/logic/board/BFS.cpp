#include "rules/logic/board/BFS.h"

namespace BattleLogic {

namespace {

/// A set of tile numbers. For boards of usual size it needs no heap memory.
class PlaceSet {
public:
    explicit PlaceSet(size_t places) {
        const size_t words = (places + 63) / 64;
        if (words > std::size(_few))
            _many.resize(words);
        else
            std::fill_n(_few, words, 0);
        _words = _many.empty() ? _few : _many.data();
    }
    PlaceSet(const PlaceSet&) = delete;
    PlaceSet& operator=(const PlaceSet&) = delete;

    bool Has(int place) const { return _words[place / 64] >> (place % 64) & 1; }
    void Add(int place) { _words[place / 64] |= uint64_t(1) << (place % 64); }

private:
    uint64_t* _words;
    uint64_t _few[16];
    std::vector<uint64_t> _many;
};

}  // namespace

BFS::BFS(std::function<bool(ITile&)> child, std::function<bool(ITile&)> parent) {
    if (child) ChildrenFilter = [child = std::move(child)](ITile&, ITile& tile, Board&) { return child(tile); };
    if (parent) ParentFilter = [parent = std::move(parent)](ITile& tile, Board&) { return parent(tile); };
}

Tiles BFS::Start(ITile& start, int depth, Board& board, Trail* trail, Distances* distances) {
    Tiles found;
    if (depth == 1) {
        for (const Link<ITile> next : start.Neighbors())
            if (!ChildrenFilter || ChildrenFilter(start, *next, board)) found.push_back(next);
        return found;
    }
    if (distances) distances->Set(start, 0);
    if (depth < 1) return found;

    found.reserve(board.Positions().Count());
    PlaceSet reached(board.Positions().Count());
    reached.Add(start.Place());
    const auto expand = [&](ITile& from, int level) {
        if (ParentFilter && !ParentFilter(from, board)) return;
        for (const Link<ITile> next : from.Neighbors()) {
            const int place = next->Place();
            if (reached.Has(place) || (ChildrenFilter && !ChildrenFilter(from, *next, board))) continue;
            reached.Add(place);
            found.push_back(next);
            if (trail) trail->Set(*next, &from);
            if (distances) distances->Set(*next, level);
        }
    };

    expand(start, 1);
    size_t at = 0;
    for (int level = 2; level <= depth && at < found.size(); ++level)
        for (const size_t end = found.size(); at < end; ++at) expand(*found[at], level);
    return found;
}

Tiles BFS::ReconstructPath(ITile& destination, const Trail& trail) {
    Tiles path{&destination};
    while (const Link<ITile>* from = trail.Find(*path.back())) path.push_back(*from);
    std::reverse(path.begin(), path.end());
    return path;
}

}  // namespace BattleLogic
