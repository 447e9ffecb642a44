#pragma once
#include "base/Color.h"
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace engine {

class JsonNode;

enum class LookKind { Picture, Model, Effect, Sound };

/// What the table says about one name: its traits, such as "symbol" and "color".
class Look {
public:
    /// Empty when the look doesn't have the trait.
    std::string_view Text(std::string_view trait) const;
    bool Has(std::string_view trait) const { return !Text(trait).empty(); }
    bool Is(std::string_view trait) const { return Text(trait) == "true"; }
    float Number(std::string_view trait, float missing) const;
    /// "#RRGGBB", or a name of the table's colours.
    base::Color Color(std::string_view trait, const base::Color& missing) const;

    void Set(std::string_view trait, std::string value) { _traits[std::string(trait)] = std::move(value); }
    /// The other's traits replace its own.
    void Add(const Look& other);

private:
    friend class Looks;

    std::map<std::string, std::string, std::less<>> _traits;
};

/// The table from name pattern to look, joined from content/looks/*.json. Whatever is made up asks it first. A part of
/// the player.
class Looks {
public:
    /// A mistake in a file is an error with its place.
    Looks();
    static Looks& Current();

    /// Only the last part of a path counts, and case doesn't. Of the patterns that fit, the one with the most letters
    /// besides its stars wins. The trait "like" is left with the last name that has no row itself.
    std::optional<Look> Find(LookKind kind, std::string_view name) const { return Find(kind, name, 0); }
    /// Whether a name fits a pattern with stars, whatever its case.
    static bool Fits(std::string_view pattern, std::string_view name);
    std::optional<Color> FindColor(std::string_view name) const;
    /// As they are written, file by file.
    std::vector<std::string> Patterns(LookKind kind) const;
    /// Names of sprites that are worth painting before a screen asks for them.
    const std::vector<std::string>& SpritesAhead() const { return _spritesAhead; }

private:
    struct Row {
        std::string pattern;
        size_t letters = 0;
        std::vector<std::string> likes;
        Look look;
    };

    void Read(JsonNode file);
    void ReadRow(size_t section, std::string_view pattern, JsonNode json);
    std::optional<Look> Find(LookKind kind, std::string_view name, int depth) const;

    std::vector<Row> _rows[4];  // by kind
    std::map<std::string, Color, std::less<>> _colors;
    std::vector<std::string> _spritesAhead;
};

}  // namespace engine
