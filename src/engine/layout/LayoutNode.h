#pragma once
#include "engine/json/Json.h"

namespace engine {

/// Fails at `place` with: there is no <what> "name"; did you mean "nearest"?
[[noreturn]] void FailWithNearest(JsonNode place, std::string_view what, std::string_view name,
                                  const std::vector<std::string_view>& known);

/// The named colours, styles and frames of content/styles.json. A part of the player.
class LayoutStyles {
public:
    static const LayoutStyles& Current();
    LayoutStyles();

    /// Nothing for an unknown name.
    JsonNode FindStyle(std::string_view name) const { return _styles.Find(name); }
    JsonNode FindFrame(std::string_view name) const { return _frames.Find(name); }
    std::vector<std::string_view> StyleNames() const;
    std::vector<std::string_view> FrameNames() const;
    /// A name of the styles or else of the looks (rarities, sides), or "#RRGGBB"; then maybe an opacity: "gold 25%".
    /// On a light ground a name may mean a darker colour.
    Color ReadColor(JsonNode color, bool isOnLight) const;

private:
    JsonDocument _file;
    JsonNode _colors, _colorsOnLight, _styles, _frames;
};

/// All that is said about one object of a layout: what its own line says, then its styles and its frame. The first
/// that has a key counts.
class LayoutNode {
public:
    /// `skipped` is a key that means something else in this line: the name of a field or a style.
    void AddLine(JsonNode line, std::string_view skipped = {});
    /// Only the keys that arrange children.
    void AddFlowOf(const LayoutNode& other);
    /// Names with blanks between them; the last one weighs most.
    void AddStyles(std::string_view names, JsonNode place);
    /// From now on the keys that arrange children are not read from what has been added so far.
    void HideFlow();
    /// A key that the line says in short.
    void Set(std::string_view key, JsonNode value) { _short.emplace_back(key, value); }

    JsonNode Find(std::string_view key) const;
    /// Every value of the key, the weakest first.
    std::vector<JsonNode> FindAll(std::string_view key) const;
    /// The strongest of these keys, and its value.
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

/// One text, or a list of them.
std::vector<JsonNode> OneOrMany(JsonNode node);

}  // namespace engine
