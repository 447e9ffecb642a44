/*
 * Applies the keys of a layout line to the components of its object: box, label, sprite and cells.
 * Where an optional key is missing, the present value usually stays. DressBox reads "align" and
 * "justify" according to the flow that the box already has, and DressCells uses the box's gap, so
 * both have to be set before these calls. The key "align" takes different words in a row or
 * column, a label and a group of cells.
 */
#include "engine/layout/dressing.h"
#include "engine/content/Assets.h"
#include "engine/layout/LayoutBox.h"
#include "engine/ui/UIAtlas.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITable.h"

namespace engine {
namespace {

template <class T, size_t Count>
T ReadWord(JsonNode node, const std::pair<std::string_view, T> (&words)[Count]) {
    std::vector<std::string_view> known;
    for (const auto& [word, meaning] : words) {
        if (word == node.Text()) return meaning;
        known.push_back(word);
    }
    // FailWithNearest must not return, because no value is left to give back once the table has
    // been searched.
    FailWithNearest(node, "value", node.Text(), known);
}

constexpr std::pair<std::string_view, UIPivot> Points[] = {
    {"top-left", UIPivot::TopLeft},
    {"top", UIPivot::Top},
    {"top-right", UIPivot::TopRight},
    {"left", UIPivot::Left},
    {"center", UIPivot::Center},
    {"right", UIPivot::Right},
    {"bottom-left", UIPivot::BottomLeft},
    {"bottom", UIPivot::Bottom},
    {"bottom-right", UIPivot::BottomRight},
};
constexpr std::pair<std::string_view, LayoutAlign> Aligns[] = {
    {"start", LayoutAlign::Start},   {"left", LayoutAlign::Start},    {"top", LayoutAlign::Start},
    {"end", LayoutAlign::End},       {"right", LayoutAlign::End},     {"bottom", LayoutAlign::End},
    {"center", LayoutAlign::Center}, {"spread", LayoutAlign::Spread},
};
constexpr std::pair<std::string_view, TextAlignment> TextAligns[] = {
    {"left", TextAlignment::Left}, {"center", TextAlignment::Center}, {"right", TextAlignment::Right}};
constexpr std::pair<std::string_view, UIFlip> Flips[] = {
    {"horizontal", UIFlip::Horizontal}, {"vertical", UIFlip::Vertical}, {"both", UIFlip::Both}};

/// Reads one number for all sides, [horizontal, vertical] or [left, top, right, bottom].
void ReadPadding(JsonNode node, LayoutBox& box) {
    // [1, 2, 3, 4] gives {1, 2} at the top left and {3, 4} at the bottom right. Anything else is
    // read as a pair: [8, 4] pads 8 on the left and right and 4 above and below.
    if (!node.IsList() || node.Count() != 4) {
        box.padTopLeft = box.padBottomRight = ReadPair(node);
        return;
    }
    std::vector<float> sides;
    for (const JsonNode side : node.Elements()) sides.push_back(static_cast<float>(side.Float()));
    box.padTopLeft = {sides[0], sides[1]};
    box.padBottomRight = {sides[2], sides[3]};
}

}  // namespace

Vec2 ReadPair(JsonNode node) {
    if (!node.IsList()) return {static_cast<float>(node.Float()), static_cast<float>(node.Float())};
    Vec2 pair;
    JsonReader().Read(node, KindOf<Vec2>(), &pair);
    return pair;
}

void DressBox(LayoutBox& box, const LayoutNode& node) {
    // A "size" of [200, 80] sets x to 200 here and y to 80 in the next line, while "width" alone
    // leaves y as it is.
    if (const auto [key, value] = node.FindOneOf({"width", "size"}); value) box.size.x = ReadPair(value).x;
    if (const auto [key, value] = node.FindOneOf({"height", "size"}); value) box.size.y = ReadPair(value).y;
    box.minSize = {node.Number("minWidth", box.minSize.x), node.Number("minHeight", box.minSize.y)};
    box.maxSize = {node.Number("maxWidth", box.maxSize.x), node.Number("maxHeight", box.maxSize.y)};
    box.gap = node.Number("gap", box.gap);
    box.grow = node.Number("grow", box.grow);
    box.lines = static_cast<int>(node.Number("lines", static_cast<float>(box.lines)));
    box.keepsPlace = node.Flag("keepPlace", box.keepsPlace);
    box.fillsScreen = node.Flag("wholeScreen", box.fillsScreen);
    if (const JsonNode padding = node.Find("pad")) ReadPadding(padding, box);
    // A missing key keeps the present stretch, whereas false forbids stretching.
    if (const JsonNode fill = node.Find("fill"))
        box.stretch = fill.Bool() ? LayoutStretch::Always : LayoutStretch::Never;
    if (const JsonNode point = node.Find("at")) box.at = ReadWord(point, Points);
    if (const JsonNode offset = node.Find("offset")) box.offset = ReadPair(offset);
    if (const JsonNode degrees = node.Find("rotation"))
        box.Transform().SetLocalEulerAngles({0, 0, static_cast<float>(degrees.Float())});
    // The box and the transform hold the same factor, so a change must reach both.
    if (const JsonNode scale = node.Find("scale")) {
        box.scale = static_cast<float>(scale.Float());
        if (box.scale <= 0) scale.Fail("a scale is above 0");
        box.Transform().SetLocalScale(Vec3::One * box.scale);
    }
    if (auto* widget = box.Get<UIWidget>(); widget && node.Find("pivot")) {
        widget->SetPivot(ReadWord(node.Find("pivot"), Points));
        // Comes after the pivot, so that the object ends at its parent's origin whatever SetPivot
        // did to the position.
        box.Transform().SetLocalPosition({});
    }
    // In other flows "align" can hold words for a label or for cells, such as "top-left", which
    // Aligns would reject.
    if (box.flow != LayoutFlow::Row && box.flow != LayoutFlow::Column) return;
    if (const JsonNode align = node.Find("align")) box.align = ReadWord(align, Aligns);
    if (const JsonNode justify = node.Find("justify")) box.justify = ReadWord(justify, Aligns);
}

void DressLabel(UILabel& label, const LayoutNode& node, bool isOnLight) {
    label.SetFontSize(static_cast<int>(node.Number("fontSize", static_cast<float>(label.FontSize()))));
    if (node.Text("font") == "heading") label.SetFont(&Font::Heading());
    if (const JsonNode align = node.Find("align")) label.SetAlignment(ReadWord(align, TextAligns));
    // Set in every case, so a label whose line lacks the key loses an earlier shadow, and on a
    // light ground the key has no effect.
    label.SetEffect(node.Flag("shadow") && !isOnLight ? LabelEffect::Shadow : LabelEffect::None);
    if (node.Flag("wrap")) label.SetOverflow(LabelOverflow::GrowHeight);
}

void DressSprite(UISprite& sprite, const LayoutNode& node) {
    sprite.SetAtlas(Assets::Load<UIAtlas>(node.Text("atlas", "ui/Common")));
    sprite.SetSpriteName(std::string(node.Text("sprite")));
    if (const JsonNode flip = node.Find("flip")) sprite.SetFlip(ReadWord(flip, Flips));
}

void DressCells(UILayout& cells, LayoutBox& box, const LayoutNode& node) {
    const JsonNode columns = node.Find("columns"), align = node.Find("align"), cell = node.Find("cell");
    box.wrapsCells = columns.IsText() && ReadWord<bool>(columns, {{"wrap", true}});
    box.measuresCells = !cell;
    // Both "wrap" and a missing key give 0 here; wrapsCells tells them apart below.
    const int count = columns && !box.wrapsCells ? static_cast<int>(columns.Int()) : 0;
    const UIPivot pivot = align ? ReadWord(align, Points) : box.wrapsCells ? UIPivot::Top : UIPivot::Center;
    // For a table the gap becomes padding, half of it on each side of a cell. With a gap of 10,
    // three columns get {5, 5}, a single column gets {0, 5} and a single row {5, 0}.
    if (auto* table = dynamic_cast<UITable*>(&cells)) {
        table->SetColumns(count);
        table->SetPivot(pivot);
        table->SetCellAlignment(count == 1 ? pivot : UIPivot::Center);
        // A table also adds its padding at the edges, which would indent a single column or row.
        table->SetPadding({count == 1 ? 0 : box.gap / 2, count == 0 && !box.wrapsCells ? 0 : box.gap / 2});
        // Overrides the value from above, which is meant for a grid without "cell".
        box.measuresCells = false;
    } else if (auto* grid = dynamic_cast<UIGrid*>(&cells)) {
        grid->SetMaxPerLine(count);
        grid->SetPivot(pivot);
        // Without "cell" the size is just the gap, and measuresCells is true.
        const Vec2 size = cell ? ReadPair(cell) : Vec2(box.gap, box.gap);
        grid->SetCellWidth(size.x);
        grid->SetCellHeight(size.y);
    }
}

}  // namespace engine
