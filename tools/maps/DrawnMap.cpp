/*
 * Reads a battle map drawn as text and turns it into JSON texts. The constructor checks each tile
 * and stores the rows with the lowest first, so a row's place in the list is its coordinate.
 * Tiles, SpawnData and ItemData walk that grid through ListOf and differ in what they write for a
 * tile. Scene and SceneEntry use nothing but the name, and the paths in them have to match where
 * main.cpp puts the files.
 */
#include "maps/DrawnMap.h"
#include "base/GameError.h"
#include "base/format.h"
#include "base/text.h"
#include <map>
#include <sstream>

namespace maps {

namespace {

struct Ground {
    int type;  // BattleLogic::TileTypes
    int height = 0;
    int rotation = 0;  // in sixths of a turn from the north-east: the end of a bridge, or the entrance of a tower
};

// The key is the first character of a tile; the values are type, height and rotation. So '>' is
// type 5 at height 0 turned by 1, and '<' is the same turned by 3.
const std::map<char, Ground> Grounds = {
    {'.', {0}},        {'^', {0, 1}},    {'v', {1}},       {'s', {2}}, {'f', {3}}, {'F', {3, 1}}, {'/', {4}},
    {'\\', {4, 0, 1}}, {'>', {5, 0, 1}}, {'<', {5, 0, 3}}, {'r', {6}}, {'#', {7}}, {'c', {8}},    {'~', {10}}};

const std::map<char, const char*> Items = {
    {'L', "Prop_LootWagon_01"}, {'B', "Prop_Explosives_01"}, {'M', "Prop_Mortar_01"}};

/// The marks of the spawn points of each side, in their order.
constexpr std::string_view SpawnMarks[] = {"1234567890", "abcdefghij"};

bool IsMark(char sign) {
    return Items.contains(sign) || SpawnMarks[0].find(sign) != std::string::npos ||
           SpawnMarks[1].find(sign) != std::string::npos;
}

}  // namespace

DrawnMap::DrawnMap(std::string name, std::string_view text) : _name(std::move(name)) {
    int number = 0;
    for (const std::string& line : base::Split(text, "\n")) {
        // Counted before remarks and empty lines are skipped, so that errors give the line number
        // of the file.
        ++number;
        // A '#' is also a ground, so it takes a capital letter after "# " to make a remark: "# .
        // ." is a row of three tiles, "# Harbour" is a remark.
        const bool isRemark = line.starts_with("# ") && line.size() > 2 && std::isupper(line[2]);
        if (line.empty() || isRemark) continue;
        const auto refuse = [&](const std::string& fault) {
            throw base::GameError(base::Format("{0}.map:{1}: {2}", {_name, number, fault}));
        };
        std::vector<Cell> row;
        std::istringstream words(line);
        for (std::string word; words >> word;) {
            if (!Grounds.contains(word[0]) || word.size() > 2 || (word.size() == 2 && !IsMark(word[1])))
                refuse("\"" + word + "\" is no tile");
            // For a tile of one character, word[1] is the terminating zero, which is neither an
            // item nor a spawn mark.
            row.push_back({word[0], word[1]});
        }
        if (!_rows.empty() && row.size() != _rows.front().size())
            refuse("the row is of another length than the one above");
        // Each row goes in front of the earlier ones, so the last line drawn becomes y = 0, and
        // _rows.front() above is the row read just before.
        _rows.insert(_rows.begin(), std::move(row));
    }
    if (_rows.empty()) throw base::GameError(_name + ".map has no tiles");
}

template <class Describe>
std::string DrawnMap::ListOf(Describe describe) const {
    std::string list;
    // front() needs a row; the constructor refuses a map without any.
    for (size_t x = 0; x < _rows.front().size(); ++x)
        for (size_t y = 0; y < _rows.size(); ++y)
            if (const std::string entry = describe(_rows[y][x], x, y); !entry.empty())
                list += (list.empty() ? "" : ",\n") + entry;
    return "[\n" + list + "]";
}

std::string DrawnMap::Tiles() const {
    const std::string tiles = ListOf([](Cell cell, size_t x, size_t y) {
        const Ground& ground = Grounds.at(cell.ground);
        return base::Format(R"({{"X": {0}, "Z": {1}, "Type": {2}, "Height": {3}, "Rotation": {4}}})",
                            {x, y, ground.type, ground.height, ground.rotation});
    });
    const size_t width = _rows.front().size(), height = _rows.size();
    // The ends are the last indices: 8 columns and 5 rows give EndX 7 and EndZ 4.
    return base::Format(
        R"({{"GridWidth": {0}, "GridHeight": {1}, "PlayableArea": {{"EndX": {2}, "EndZ": {3}}}, "Tiles": {4}}})",
        {width, height, width - 1, height - 1, tiles});
}

std::string DrawnMap::SpawnData() const {
    return ListOf([](Cell cell, size_t x, size_t y) -> std::string {
        // The place of the mark in its string is the index: '1' gives 0, '0' gives 9, and 'c'
        // gives index 2 of player 1.
        for (int side = 0; side < 2; ++side)
            if (const size_t index = SpawnMarks[side].find(cell.mark); index != std::string::npos)
                return base::Format(R"({{"Player": {0}, "Index": {1}, "Col": {2}, "Row": {3}}})", {side, index, x, y});
        return {};
    });
}

std::string DrawnMap::ItemData() const {
    return ListOf([](Cell cell, size_t x, size_t y) -> std::string {
        if (!Items.contains(cell.mark)) return {};
        return base::Format(R"({{"ItemId": "{0}", "Col": {1}, "Row": {2}}})", {Items.at(cell.mark), x, y});
    });
}

std::string DrawnMap::Scene() const {
    return base::ReplaceAll(R"({"kind": "scene", "objects": [{"name": "FinalizedContent", "components": [
  {"type": "InstanceMeshGroup"}, {"type": "BattlefieldScenery", "map": "@maps/$", "lands": "@Settings/BattlefieldLands"}]}]})",
                            "$", _name);
}

std::string DrawnMap::SceneEntry() const {
    return base::ReplaceAll(R"({"Name": "$", "SceneReference": "maps/scenes/$", "MapData": "maps/$", "Variations": [
  {"Name": "SpawnData", "SpawnData": "maps/$_SpawnData", "ItemData": "maps/$_ItemData"}]})",
                            "$", _name);
}

}  // namespace maps
