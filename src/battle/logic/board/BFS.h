#pragma once
#include "battle/logic/board/Board.h"

namespace BattleLogic {

/// The search behind every movement, attack and area: level by level, neighbours in their own order. That order decides
/// paths, and through them what computer players do.
class BFS : public BattleObject {
public:
    /// Everything goes.
    BFS() = default;
    /// By the tile stepped on, and by the tile left.
    BFS(std::function<bool(ITile&)> child, std::function<bool(ITile&)> parent);

    // Empty ones accept everything.
    std::function<bool(ITile& parent, ITile& child, Board& board)> ChildrenFilter;
    std::function<bool(ITile& tile, Board& board)> ParentFilter;

    /// The tiles within 1 to `depth` steps, nearest first. With a depth of 1 the parent filter is not asked, and trail
    /// and distances stay as they are.
    virtual Tiles Start(ITile& start, int depth, Board& board, Trail* trail = nullptr, Distances* distances = nullptr);

    /// From the start of the search to the destination.
    static Tiles ReconstructPath(ITile& destination, const Trail& trail);
    /// Whether the special movement of this search was used along the path.
    virtual bool FeatureActivated(const Tiles&, Board&) { return true; }
};

}  // namespace BattleLogic
