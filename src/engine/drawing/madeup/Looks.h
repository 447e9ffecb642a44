#pragma once
#include "base/Color.h"
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace engine {

class JsonNode;

enum class LookKind { Picture, Model, Effect, Sound };

/// The traits of one name in the table of looks, such as "symbol" and "color".
class Look {
public:
    /// Returns an empty text if the look doesn't have the trait.
    std::string_view Text(std::string_view trait) const;
    bool Has(std::string_view trait) const { return !Text(trait).empty(); }
    bool Is(std::string_view trait) const { return Text(trait) == "true"; }
    float Number(std::string_view trait, float missing) const;
    /// Accepts "#RRGGBB" and the names of the table's colours.
    base::Color Color(std::string_view trait, const base::Color& missing) const;

    void Set(std::string_view trait, std::string value) { _traits[std::string(trait)] = std::move(value); }
    /// Copies all traits of the other look, replacing its own.
    void Add(const Look& other);

private:
    friend class Looks;

    std::map<std::string, std::string, std::less<>> _traits;
};

/// The table of looks: rows from a name pattern to a look, read from content/looks/*.json. It describes everything that
/// is made up. A part of the player.
class Looks {
public:
    /// Reads the files. Throws for a mistake in them, with its position.
    Looks();
    static Looks& Current();

    /// Compares only the last part of a path, without regard to case. Among the patterns that fit, the one with the
    /// most letters besides its stars wins. If a "like" leads to a name without a row, the result keeps that name as
    /// its trait "like".
    std::optional<Look> Find(LookKind kind, std::string_view name) const { return Find(kind, name, 0); }
    /// Whether a name fits a pattern with stars. Ignores case.
    static bool Fits(std::string_view pattern, std::string_view name);
    std::optional<Color> FindColor(std::string_view name) const;
    /// All patterns, in the order of the files.
    std::vector<std::string> Patterns(LookKind kind) const;
    /// Names of sprites that should be painted before a screen asks for them.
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

    std::vector<Row> _rows[4];  // by LookKind
    std::map<std::string, Color, std::less<>> _colors;
    std::vector<std::string> _spritesAhead;
};

}  // namespace engine
