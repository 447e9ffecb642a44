#pragma once
#include "engine/json/Json.h"

namespace engine {

class Class;

/// Throws an error with the position of `place`: there is no <what> "name"; did you mean "nearest"?
[[noreturn]] void FailWithNearest(JsonNode place, std::string_view what, std::string_view name,
                                  const std::vector<std::string_view>& known);

/// The colours, styles and frames in content/styles.json, by name. A part of the player.
class LayoutStyles {
public:
    static const LayoutStyles& Current();
    LayoutStyles();

    /// Returns an empty node for an unknown name.
    JsonNode FindStyle(std::string_view name) const { return _styles.Find(name); }
    JsonNode FindFrame(std::string_view name) const { return _frames.Find(name); }
    /// Whether layouts of this view leave the field out without saying so.
    bool IsAbsentByDefault(const Class& view, std::string_view field) const;
    std::vector<std::string_view> StyleNames() const;
    std::vector<std::string_view> FrameNames() const;
    /// Reads "#RRGGBB" or the name of a colour, optionally followed by an opacity: "gold 25%". Names are those in
    /// styles.json, then those in the table of looks. On a light background a name may stand for a darker colour.
    Color ReadColor(JsonNode color, bool isOnLight) const;

private:
    JsonDocument _file;
    JsonNode _colors, _colorsOnLight, _styles, _frames, _absent;
};

/// Everything that describes one object of a layout: its own line, then its styles and its frame. If several of them
/// have a key, the first one counts.
class LayoutNode {
public:
    /// `skipped` is a key with another meaning in this line: the name of a field or a style.
    void AddLine(JsonNode line, std::string_view skipped = {});
    /// Adds only those keys of `other` that arrange children.
    void AddFlowOf(const LayoutNode& other);
    /// `names` are separated by blanks. The last one has priority.
    void AddStyles(std::string_view names, JsonNode place);
    /// Hides the keys that arrange children in everything added so far.
    void HideFlow();
    /// Sets a key that the line gives in a short form. It has priority over the same key elsewhere.
    void Set(std::string_view key, JsonNode value) { _short.emplace_back(key, value); }

    JsonNode Find(std::string_view key) const;
    /// Returns all values of the key, the one with the highest priority last.
    std::vector<JsonNode> FindAll(std::string_view key) const;
    /// Returns the one of these keys that has the highest priority, with its value.
    std::pair<std::string_view, JsonNode> FindOneOf(std::initializer_list<std::string_view> keys) const;

    float Number(std::string_view key, float otherwise = 0) const;
    bool Flag(std::string_view key, bool otherwise = false) const;
    std::string_view Text(std::string_view key, std::string_view otherwise = {}) const;

private:
    enum class Keys { All, Flow, NoFlow };
    struct Layer {
        JsonNode line;
        std::string_view skipped;
        Keys keys = Keys::All;

        JsonNode Find(std::string_view key) const;
    };

    std::vector<std::pair<std::string_view, JsonNode>> _short;
    std::vector<Layer> _layers;
};

/// Returns the elements of a list, or a single node as a list of one.
std::vector<JsonNode> OneOrMany(JsonNode node);

}  // namespace engine
