#pragma once
#include "rules/definitions/IBattleDefinition.h"

namespace Diza {

/// The properties of a type of tile. Those that are absent are inherited from other types.
struct DefinitionBase {
    using NameList = std::optional<std::vector<std::string>>;

    /// Returns the number of properties that differ, apart from ConnectionBitmask and Type.
    static int Compare(const DefinitionBase& a, const DefinitionBase& b);
    /// Clears all properties that are equal to those of the reference.
    static void NullPropertyIfSame(DefinitionBase& a, const DefinitionBase& reference);

    template <class T>
    static void NullIfSame(std::optional<T>& a, const std::optional<T>& reference) {
        if (a == reference) a.reset();
    }
    /// Clears the list if it is empty, equal to the reference, or if there is no reference.
    static void NullListIfSameOrEmpty(NameList& a, const NameList& reference);

    std::optional<std::string> Mesh;
    NameList Attach;
    NameList MiddleAttach;
    NameList MiddleVersion;
    NameList WorldMerge;
    NameList Overlays;
    NameList Props;
    std::optional<std::string> Collision;
    std::optional<float> WorldMergeHeightOffset;
    std::optional<bool> Water;
    std::optional<bool> Walkable;
    std::optional<bool> UseHeightModForOffsetPlayCol;
    std::optional<float> OffsetPlayCollision;
    std::optional<bool> MergeAttach;
    std::optional<int> ConnectionBitmask;
    std::optional<BattleLogic::TileTypes> Type;
    NameList Inherit;
};

struct BaseTypeDefintion : DefinitionBase {
    std::string Name;
};

struct ObjectDefinition : DefinitionBase {
    /// Returns the first name. Throws if there is none.
    const std::string& Name() const { return At(Names, 0); }

    std::vector<std::string> Names;
};

/// The catalogue of the tiles of which maps are built.
struct HexTileDefinitionNew {
    struct Group {
        std::string Name;
        std::vector<std::string> Tiles;
    };
    struct RockWall {
        std::string Name;
        int Bitmask = 0;
        std::string Mesh;
    };
    struct Courtwall {
        std::vector<std::string> In;
        std::vector<std::string> Out;
        std::vector<std::string> WaterfallIn;
        std::vector<std::string> WaterfallOut;
    };
    struct Continent {
        std::string Name;
        std::vector<Group> Groups;
        std::vector<RockWall> RockWalls;
        std::vector<Courtwall> Courtwalls;
        std::vector<std::string> Overlays;
    };

    std::vector<Continent> Continents;
    std::vector<BaseTypeDefintion> Types;
    std::vector<ObjectDefinition> Definitions;
};

}  // namespace Diza
