#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace maps {

/// A battle map as drawn in content/maps/, and the files that are made from it. The legend is in content/README.md.
class DrawnMap {
public:
    /// Throws for an unknown character or a row of another length. The error names the map and the line.
    DrawnMap(std::string name, std::string_view text);

    std::string Tiles() const;
    std::string SpawnData() const;
    std::string ItemData() const;
    std::string Scene() const;
    /// The entry of the map in the scene settings.
    std::string SceneEntry() const;

private:
    struct Cell {
        char ground;
        char mark;
    };

    /// A JSON list of the texts that `describe` returns for the tiles, column by column from the lowest row up. Empty
    /// texts are left out.
    template <class Describe>
    std::string ListOf(Describe describe) const;

    std::string _name;
    std::vector<std::vector<Cell>> _rows;  // from the bottom to the top
};

}  // namespace maps
