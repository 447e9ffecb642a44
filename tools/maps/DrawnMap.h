#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace maps {

/// A battle map as it is drawn in content/maps/ (content/README.md has the legend), and the files made from it.
class DrawnMap {
public:
    /// An unknown sign or a row of another length is an error with the map's name and the line.
    DrawnMap(std::string name, std::string_view text);

    std::string Tiles() const;
    std::string SpawnData() const;
    std::string ItemData() const;
    std::string Scene() const;
    /// Its row of the scene settings.
    std::string SceneEntry() const;

private:
    struct Cell {
        char ground;
        char mark;
    };

    /// The JSON list of the texts that are not empty, column by column from the lowest row up.
    template <class Describe>
    std::string ListOf(Describe describe) const;

    std::string _name;
    std::vector<std::vector<Cell>> _rows;  // the lowest first
};

}  // namespace maps
