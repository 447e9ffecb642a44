#pragma once
#include "rules/logic/board/Board.h"

namespace BattleLogic {

/// A breadth-first search, used for all movements, attacks and areas. The order in which it visits neighbours is part
/// of the rules, because it decides on paths and on the choices of computer players.
class BFS : public BattleObject {
public:
    /// Accepts all steps.
    BFS() = default;
    /// Filters steps by the tile that is entered, and by the tile that is left.
    BFS(std::function<bool(ITile&)> child, std::function<bool(ITile&)> parent);

    // An empty filter accepts everything.
    std::function<bool(ITile& parent, ITile& child, Board& board)> ChildrenFilter;
    std::function<bool(ITile& tile, Board& board)> ParentFilter;

    /// Returns the tiles within 1 to `depth` steps, nearest first. With a depth of 1, the parent filter is ignored, and
    /// trail and distances aren't filled.
    virtual Tiles Start(ITile& start, int depth, Board& board, Trail* trail = nullptr, Distances* distances = nullptr);

    /// Returns the path from the start of the search to the destination.
    static Tiles ReconstructPath(ITile& destination, const Trail& trail);
    /// Returns true if the path uses the special movement of this search.
    virtual bool FeatureActivated(const Tiles&, Board&) { return true; }
};

}  // namespace BattleLogic
