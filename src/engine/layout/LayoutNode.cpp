/*
 * Gathers the keys that describe one layout object from several JSON lines and looks them up by
 * priority. Each AddLine appends a layer, followed by the layers of the styles it names, and a
 * search takes the first layer that has the key, so the order of the calls is the order of
 * priority. Values given by Set come before the layers. The styles themselves stand in
 * styles.json, which LayoutStyles reads in its constructor; without that file it throws.
 */
#include "engine/layout/LayoutNode.h"
#include "base/text.h"
#include "engine/Player.h"
#include "engine/drawing/madeup/Looks.h"
#include "engine/scene/Class.h"
#include "engine/storage/Folders.h"
#include "engine/storage/files.h"

namespace engine {
namespace {

/// Returns how many letters must be added, removed or replaced to turn `a` into `b`.
size_t EditDistance(std::string_view a, std::string_view b) {
    // Keeps a single row of the distance table: row[i] is the distance from the letters of `a`
    // read so far to the first i letters of `b`. For "colum" and "column" the last entry ends at
    // 1.
    std::vector<size_t> row(b.size() + 1);
    std::iota(row.begin(), row.end(), size_t{0});
    for (const char letter : a) {
        size_t diagonal = row[0]++;
        for (size_t i = 1; i < row.size(); ++i)
            diagonal = std::exchange(row[i], std::min({row[i] + 1, row[i - 1] + 1, diagonal + (letter != b[i - 1])}));
    }
    return row.back();
}

std::vector<std::string_view> KeysOf(JsonNode object) {
    std::vector<std::string_view> keys;
    for (const auto& [key, value] : object.Members()) keys.push_back(key);
    return keys;
}

JsonDocument ReadStylesFile() {
    const std::string path = Folders::Packaged() + "/styles.json";
    auto text = ReadFile(path);
    if (!text) throw GameError("layouts need " + path);
    return JsonDocument(std::move(*text), path);
}

Color ReadHexColor(JsonNode node) {
    Color color;
    JsonReader().Read(node, KindOf<Color>(), &color);
    return color;
}

bool IsFlowKey(std::string_view key) {
    return key == "row" || key == "column" || key == "stack" || key == "cells" || key == "columns" || key == "cell" ||
           key == "gap" || key == "align" || key == "justify";
}

}  // namespace

void FailWithNearest(JsonNode place, std::string_view what, std::string_view name,
                     const std::vector<std::string_view>& known) {
    std::string fault = "there is no " + std::string(what) + " \"" + std::string(name) + '"';
    const std::string lower = ToLower(name);
    const auto nearest =
        std::ranges::min_element(known, {}, [&](std::string_view one) { return EditDistance(lower, ToLower(one)); });
    if (nearest != known.end()) fault += "; did you mean \"" + std::string(*nearest) + "\"?";
    if (!place) throw GameError(fault);
    place.Fail(fault);
}

std::vector<JsonNode> OneOrMany(JsonNode node) {
    std::vector<JsonNode> all;
    if (node.IsList())
        for (const JsonNode one : node.Elements()) all.push_back(one);
    else if (node)
        all.push_back(node);
    return all;
}

// LayoutStyles

const LayoutStyles& LayoutStyles::Current() { return Player::Current().Part<LayoutStyles>(); }

// The nodes are found in _file, so it must be declared before them.
LayoutStyles::LayoutStyles()
    : _file(ReadStylesFile()),
      _colors(_file.Root().Find("colors")),
      _colorsOnLight(_file.Root().Find("colorsOnLight")),
      _styles(_file.Root().Find("styles")),
      _frames(_file.Root().Find("frames")),
      _absent(_file.Root().Find("absent")) {}

bool LayoutStyles::IsAbsentByDefault(const Class& view, std::string_view field) const {
    for (const auto& [name, fields] : _absent.Members()) {
        const Class* base = Class::Find(name);
        // A rule for a base class also holds for the views derived from it; names of unknown
        // classes are passed over.
        if (!base || !view.IsA(base->Type())) continue;
        for (const JsonNode one : fields.Elements())
            if (one.Text() == field) return true;
    }
    return false;
}

std::vector<std::string_view> LayoutStyles::StyleNames() const { return KeysOf(_styles); }

std::vector<std::string_view> LayoutStyles::FrameNames() const { return KeysOf(_frames); }

Color LayoutStyles::ReadColor(JsonNode color, bool isOnLight) const {
    const std::string_view text = color.Text(), name = text.substr(0, text.find(' '));
    const JsonNode own = isOnLight && _colorsOnLight.Find(name) ? _colorsOnLight.Find(name) : _colors.Find(name);
    const std::optional<Color> found = own ? ReadHexColor(own) : Looks::Current().FindColor(name);
    if (!found) FailWithNearest(color, "colour", name, KeysOf(_colors));
    if (name == text) return *found;

    // "gold 25%" leaves "25%" here and gives an alpha of 0.25. The range is tested as a negated
    // condition, so that a value that isn't a number fails too.
    const std::string_view opacity = text.substr(name.size() + 1);
    const std::optional<double> percent = ParseDouble(opacity.substr(0, opacity.size() - 1));
    if (!opacity.ends_with('%') || !percent || !(*percent >= 0 && *percent <= 100))
        color.Fail("expected an opacity from 0% to 100% after the colour");
    return found->WithAlpha(static_cast<float>(*percent / 100));
}

// LayoutNode

void LayoutNode::AddLine(JsonNode line, std::string_view skipped) {
    _layers.push_back({line, skipped});
    if (const JsonNode styles = _layers.back().Find("style")) AddStyles(styles.Text(), styles);
}

void LayoutNode::AddFlowOf(const LayoutNode& other) {
    for (const auto& entry : other._short)
        if (IsFlowKey(entry.first)) _short.push_back(entry);
    // The styles of `other` are layers there already, so their flow keys come along without being
    // looked up again.
    for (const Layer& layer : other._layers) _layers.push_back({layer.line, layer.skipped, Keys::Flow});
}

void LayoutNode::AddStyles(std::string_view names, JsonNode place) {
    const LayoutStyles& styles = LayoutStyles::Current();
    const std::vector<std::string> each = Split(names, ' ');
    // Backwards, because earlier layers win: for "a b", b is added first, with the styles it names
    // itself, then a.
    for (auto name = each.rbegin(); name != each.rend(); ++name) {
        if (name->empty()) continue;
        const JsonNode style = styles.FindStyle(*name);
        if (!style) FailWithNearest(place, "style", *name, styles.StyleNames());
        AddLine(style);
    }
}

void LayoutNode::HideFlow() {
    std::erase_if(_short, [](const auto& entry) { return IsFlowKey(entry.first); });
    // Layers added later keep all their keys, so a frame can bring its own flow afterwards.
    for (Layer& layer : _layers) layer.keys = Keys::NoFlow;
}

JsonNode LayoutNode::Layer::Find(std::string_view key) const {
    // A layer limited to Flow shows flow keys alone, and one with NoFlow shows the rest: there
    // "gap" is hidden and "size" is found.
    if (key == skipped || (keys != Keys::All && (keys == Keys::Flow) != IsFlowKey(key))) return {};
    return line.Find(key);
}

JsonNode LayoutNode::Find(std::string_view key) const { return FindOneOf({key}).second; }

std::pair<std::string_view, JsonNode> LayoutNode::FindOneOf(std::initializer_list<std::string_view> keys) const {
    for (const auto& entry : _short)
        if (std::ranges::find(keys, entry.first) != keys.end()) return entry;
    // The layer counts before the order of the keys: a line with "column" beats a style with
    // "row", even if "row" is listed first.
    for (const Layer& layer : _layers)
        for (const std::string_view key : keys)
            if (const JsonNode value = layer.Find(key)) return {key, value};
    return {};
}

std::vector<JsonNode> LayoutNode::FindAll(std::string_view key) const {
    std::vector<JsonNode> values;
    // Backwards, so that a caller who applies the values in turn lets the highest priority
    // overwrite the rest. Values given by Set are not included.
    for (auto layer = _layers.rbegin(); layer != _layers.rend(); ++layer)
        if (const JsonNode value = layer->Find(key)) values.push_back(value);
    return values;
}

float LayoutNode::Number(std::string_view key, float otherwise) const {
    const JsonNode value = Find(key);
    return value ? static_cast<float>(value.Float()) : otherwise;
}

bool LayoutNode::Flag(std::string_view key, bool otherwise) const {
    const JsonNode value = Find(key);
    return value ? value.Bool() : otherwise;
}

std::string_view LayoutNode::Text(std::string_view key, std::string_view otherwise) const {
    const JsonNode value = Find(key);
    return value ? value.Text() : otherwise;
}

}  // namespace engine
