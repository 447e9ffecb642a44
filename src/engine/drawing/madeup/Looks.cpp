#include "engine/drawing/madeup/Looks.h"
#include "base/text.h"
#include "engine/Player.h"
#include "engine/drawing/madeup/Words.h"
#include "engine/json/Json.h"
#include "engine/storage/Folders.h"
#include "engine/storage/files.h"
#include <set>

namespace engine {
namespace {

struct LookSection {
    std::string_view key;
    std::initializer_list<std::string_view> traits;  // a row that is a plain string sets the first of them
};

constexpr LookSection LookSections[] = {
    {"pictures", {"symbol", "mark", "caption", "color", "frame", "figure", "beside", "side", "breadth", "grey"}},
    {"models",
     {"shape", "color", "size", "side", "build", "face", "skin", "hair", "cloth", "metal", "trim", "head", "dress",
      "weapon", "offhand", "back", "mount", "coat", "moves"}},
    {"effects", {"template", "color", "symbol", "size", "sound"}},
    {"sounds", {"tone", "pitch"}},
};
constexpr int LongestChainOfLikes = 8;

/// Compares without regard to case. `stars` receives the text that each star stands for, as short as possible.
bool FitsPattern(std::string_view pattern, std::string_view name, std::vector<std::string_view>& stars) {
    while (!pattern.empty() && pattern[0] != '*') {
        if (name.empty() ||
            std::tolower(static_cast<unsigned char>(name[0])) != std::tolower(static_cast<unsigned char>(pattern[0])))
            return false;
        pattern.remove_prefix(1), name.remove_prefix(1);
    }
    if (pattern.empty()) return name.empty();
    for (size_t length = 0; length <= name.size(); ++length) {
        stars.push_back(name.substr(0, length));
        if (FitsPattern(pattern.substr(1), name.substr(length), stars)) return true;
        stars.pop_back();
    }
    return false;
}

std::string WithStars(std::string text, const std::vector<std::string_view>& stars) {
    for (size_t i = 0; i < stars.size() && Contains(text, "{"); ++i)
        text = ReplaceAll(text, '{' + std::to_string(i) + '}', stars[i]);
    return text;
}

std::string TraitText(JsonNode value) {
    if (value.IsText()) return std::string(value.Text());
    if (value.GetType() == JsonNode::Type::Bool) return value.Bool() ? "true" : "";
    return ShortestText(value.Float());
}

}  // namespace

std::string_view Look::Text(std::string_view trait) const {
    const auto found = _traits.find(trait);
    return found == _traits.end() ? std::string_view() : found->second;
}

float Look::Number(std::string_view trait, float missing) const {
    return static_cast<float>(ParseDouble(Text(trait)).value_or(missing));
}

Color Look::Color(std::string_view trait, const base::Color& missing) const {
    return Looks::Current().FindColor(Text(trait)).value_or(missing);
}

void Look::Add(const Look& other) {
    for (const auto& [trait, value] : other._traits) _traits[trait] = value;
}

Looks::Looks() {
    std::set<std::filesystem::path> files;
    std::error_code missing;
    for (const auto& entry : std::filesystem::directory_iterator(Folders::Packaged() + "/looks", missing))
        if (entry.path().extension() == ".json") files.insert(entry.path());
    for (const std::filesystem::path& file : files)
        Read(JsonDocument(ReadFile(file).value_or(""), file.string()).Root());
}

Looks& Looks::Current() { return Player::Current().Part<Looks>(); }

void Looks::Read(JsonNode file) {
    for (const auto& [key, rows] : file.Members()) {
        if (key == "colors") {
            for (const auto& [name, value] : rows.Members())
                if (!Color::TryParseHtml(value.Text(), _colors[ToLower(name)])) value.Fail("this is no colour");
            continue;
        }
        if (key == "ahead") {
            for (const JsonNode name : rows.Elements()) _spritesAhead.emplace_back(name.Text());
            continue;
        }
        const auto section = std::ranges::find(LookSections, key, &LookSection::key);
        if (section == std::end(LookSections))
            rows.Fail("looks have colors, pictures, models, effects, sounds and ahead");
        for (const auto& [patterns, row] : rows.Members())
            for (const std::string& pattern : Split(patterns, '|'))
                ReadRow(static_cast<size_t>(section - LookSections), Trim(pattern), row);
    }
}

void Looks::ReadRow(size_t section, std::string_view pattern, JsonNode json) {
    const auto& traits = LookSections[section].traits;
    Row& row = _rows[section].emplace_back();
    row.pattern = pattern;
    row.letters = pattern.size() - static_cast<size_t>(std::ranges::count(pattern, '*'));
    if (json.IsText()) return row.look.Set(*traits.begin(), std::string(json.Text()));
    for (const auto& [trait, value] : json.Members()) {
        if (trait == "like" && value.IsList())
            for (const JsonNode name : value.Elements()) row.likes.emplace_back(name.Text());
        else if (trait == "like")
            row.likes.emplace_back(value.Text());
        else if (std::ranges::find(traits, trait) != traits.end())
            row.look.Set(trait, TraitText(value));
        else
            value.Fail("there is no such trait; these are: like, " + Join({traits.begin(), traits.end()}, ", "));
    }
}

std::optional<Look> Looks::Find(LookKind kind, std::string_view name, int depth) const {
    if (depth > LongestChainOfLikes) throw GameError("the look of " + std::string(name) + " is like itself");
    const Row* best = nullptr;
    std::vector<std::string_view> stars, bestStars;
    for (const Row& row : _rows[static_cast<size_t>(kind)]) {
        if (best && row.letters <= best->letters) continue;
        stars.clear();
        if (FitsPattern(row.pattern, LastPart(name), stars)) best = &row, bestStars = stars;
    }
    if (!best) return std::nullopt;
    Look look;
    for (const std::string& like : best->likes) {
        const std::string other = WithStars(like, bestStars);
        if (const std::optional<Look> found = Find(kind, other, depth + 1))
            look.Add(*found);
        else
            look.Set("like", other);
    }
    for (const auto& [trait, value] : best->look._traits) look.Set(trait, WithStars(value, bestStars));
    return look;
}

bool Looks::Fits(std::string_view pattern, std::string_view name) {
    std::vector<std::string_view> stars;
    return FitsPattern(pattern, name, stars);
}

std::optional<Color> Looks::FindColor(std::string_view name) const {
    if (Color color; Color::TryParseHtml(name, color)) return color;
    const auto found = _colors.find(ToLower(name));
    return found == _colors.end() ? std::nullopt : std::optional(found->second);
}

std::vector<std::string> Looks::Patterns(LookKind kind) const {
    std::vector<std::string> patterns;
    for (const Row& row : _rows[static_cast<size_t>(kind)]) patterns.push_back(row.pattern);
    return patterns;
}

}  // namespace engine
