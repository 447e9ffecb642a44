/*
 * Builds a visible look for plain templates out of sprites, labels and widgets. The function given
 * to SetPlainLooks shares one Dresser, whose Dress handles one part at a time and must see
 * children before their parent, because Arrange places just those children whose Span is already
 * recorded. Simple parts get fixed sizes in cells; a view or group then packs its children with
 * Raster, scales them and adds a surface with a heading. CaptionOf turns object names into texts,
 * sprite names and texture paths. The recorded spans and kinds last until a part without a parent
 * has been dressed.
 */
#include "engine/ui/plainLooks.h"
#include "base/text.h"
#include "engine/content/PlainTemplate.h"
#include "engine/drawing/Layers.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Builder.h"
#include "engine/ui/PlainCells.h"
#include "engine/ui/PlainRow.h"
#include "engine/ui/Style.h"
#include "engine/ui/UIAtlas.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIPopupList.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UIScrollView.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITable.h"
#include "engine/ui/UITexture.h"
#include "engine/ui/UIToggle.h"

namespace engine {
namespace {

// Everything stands in cells of one size, so that edges are aligned throughout a view.
constexpr int CellWidth = 108;
constexpr int CellHeight = 56;
// Arrange adds this to the height of a root and moves the content down by half of it, which frees
// a strip at the top.
constexpr int Heading = 40;
constexpr int RoomWidth = 1004;  // of the smallest screen
constexpr int RoomHeight = 748;

/// Cells across and down.
struct Span {
    int columns = 1;
    int rows = 1;

    // The gap after the last cell is taken off again: 2 columns are 2 * 108 plus one gap.
    int Width() const { return columns * (CellWidth + Style::Gap) - Style::Gap; }
    int Height() const { return rows * (CellHeight + Style::Gap) - Style::Gap; }
};

bool HasWord(std::string_view name, std::initializer_list<std::string_view> words) {
    return std::ranges::any_of(words, [&](std::string_view word) { return Contains(name, word); });
}

/// "_battleEnergyCostLabel" is "Battle Energy Cost", "OnCloseClicked" is "Close".
std::string CaptionOf(std::string_view name) {
    // Starts with one empty word so that back() is valid. Another is opened only when the current
    // one has characters, so leading or doubled separators add nothing.
    std::vector<std::string> words(1);
    for (size_t i = 0; i < name.size(); ++i) {
        const auto is = [&](size_t at, int (*kind)(int)) {
            return at < name.size() && kind(static_cast<unsigned char>(name[at]));
        };
        // A digit opens a word only after a small letter: "level2" gives "Level 2", while "HP2"
        // stays whole.
        const bool isNumber = is(i, std::isdigit) && i > 0 && is(i - 1, std::islower);
        // A capital opens a word after a small letter, or when it ends a run of capitals and a
        // small letter follows: "HPBar" splits into "HP" and "Bar".
        const bool isStart =
            isNumber || (is(i, std::isupper) && i > 0 &&
                         (is(i - 1, std::islower) || (is(i - 1, std::isupper) && is(i + 1, std::islower))));
        if ((isStart || !is(i, std::isalnum)) && !words.back().empty()) words.emplace_back();
        if (is(i, std::isalnum)) words.back() += name[i];
    }
    // A separator at the end leaves an empty word, and word[0] below needs a character. A name
    // without letters or digits yields an empty caption.
    std::erase(words, "");
    static constexpr std::string_view Prefixes[] = {"On",   "m",      "label", "button", "btn",  "sprite",
                                                    "icon", "slider", "grid",  "text",   "table"};
    // The comparison heeds case, and the last word left is kept even if it is listed: "btnLabel"
    // loses "btn" but stays "Label".
    while (words.size() > 1 && std::ranges::find(Prefixes, words.front()) != std::end(Prefixes))
        words.erase(words.begin());
    static constexpr std::string_view Noise[] = {
        "Label",     "Labels", "Text",      "Sprite",  "Icon",    "Texture", "Button", "Btn",
        "Widget",    "View",   "Container", "Grid",    "Table",   "Bar",     "Slider", "Input",
        "Clicked",   "Click",  "Press",     "Pressed", "Tapped",  "Object",  "Root",   "Scroll",
        "Component", "Screen", "Popup",     "Panel",   "Widgets", "Views",   "Toggle", "List"};
    while (words.size() > 1 && std::ranges::find(Noise, words.back()) != std::end(Noise)) words.pop_back();
    std::string caption;
    for (std::string& word : words) {
        word[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(word[0])));
        caption += (caption.empty() ? "" : " ") + word;
    }
    return caption;
}

/// Gives places in a raster that grows downwards: each part takes the first gap that is large enough.
class Raster {
public:
    explicit Raster(int columns) : _columns(columns) {}

    // The span must not be wider than the raster, or the search would never end. With 4 columns,
    // spans of 2 by 1, 1 by 2 and 2 by 1 cells get (0, 0), (2, 0) and (0, 1).
    std::pair<int, int> Take(const Span& span) {
        for (int row = _first;; ++row)
            for (int column = 0; column + span.columns <= _columns; ++column)
                if (IsFree(column, row, span)) {
                    for (int y = row; y < row + span.rows; ++y)
                        for (int x = column; x < column + span.columns; ++x) Cell(x, y) = true;
                    return {column, row};
                }
    }
    /// What comes now stands below what is there.
    void NewLine() { _first = Rows(); }
    // Exact, because Cell lengthens the list by whole rows.
    int Rows() const { return static_cast<int>(_taken.size()) / _columns; }

private:
    std::vector<bool>::reference Cell(int x, int y) {
        const size_t at = static_cast<size_t>(y * _columns + x);
        if (at >= _taken.size()) _taken.resize(static_cast<size_t>((y + 1) * _columns));
        return _taken[at];
    }
    bool IsFree(int column, int row, const Span& span) {
        // Rows that do not exist yet count as free. Stopping at Rows() also keeps Cell from
        // lengthening the list during a mere test.
        for (int y = row; y < row + span.rows && y < Rows(); ++y)
            for (int x = column; x < column + span.columns; ++x)
                if (Cell(x, y)) return false;
        return true;
    }

    int _columns;
    int _first = 0;
    std::vector<bool> _taken;
};

// Dresses part after part and keeps what a parent needs to know about its children. One instance
// therefore has to serve a whole tree, from the leaves up to the root.
class Dresser {
public:
    void Dress(Builder& builder, SceneObject& part, PlainPart kind) {
        _builder = &builder;
        part.SetLayer(Layers::UI);
        // The reference stays valid while Arrange uses the map, since unordered_map does not move
        // its elements when it grows. The value {2, 1} serves the branches that return no span.
        Span& span = _spans[&part];
        span = {2, 1};
        // The order matters: a scroll view is treated as one whatever its kind, and a picture
        // without sprite or texture falls through to a chip.
        if (part.Get<UIScrollView>())
            span = AddScrollView(part);
        else if (kind == PlainPart::View)
            span = Arrange(part, !part.Parent());
        else if (kind == PlainPart::Button)
            AddControl(part);
        else if (kind == PlainPart::Label)
            AddText(part);
        else if (kind == PlainPart::Picture && (part.Get<UISprite>() || part.Get<UITexture>()))
            span = AddPicture(part);
        else if (kind == PlainPart::Bar)
            AddBar(part);
        else if (kind == PlainPart::Grid)
            span = {4, 3};
        else if (part.Children().empty() || kind == PlainPart::Picture)
            AddChip(part);
        else
            span = Arrange(part, false);
        _kinds[&part] = kind;
        // A part with a parent leaves its span and kind for that parent's Arrange. At the root
        // both maps are emptied, since their keys are addresses that objects of a later tree may
        // have again.
        if (part.Parent()) return;
        _spans.clear();
        _kinds.clear();
    }

private:
    template <class T>
    T& Add(SceneObject& object) {
        return static_cast<T&>(_builder->Add(object, Class::Of<T>()));
    }
    SceneObject& AddObject(SceneObject& parent, std::string name, float x = 0, float y = 0) {
        SceneObject& object = _builder->Add(std::move(name), &parent);
        object.SetLayer(Layers::UI);
        object.Transform().SetLocalPosition({x, y});
        return object;
    }
    UISprite& AddSprite(SceneObject& object, std::string name, int width, int height) {
        auto& sprite = Add<UISprite>(object);
        sprite.SetAtlas(Assets::Load<UIAtlas>("ui/Common"));
        sprite.SetSpriteName(std::move(name));
        sprite.SetSize(width, height);
        return sprite;
    }
    UILabel& AddLabel(SceneObject& parent, std::string name, std::string text, float x, float y, int width, int height,
                      int size = Style::TextSize, const Color& color = Style::Text) {
        auto& label = Add<UILabel>(AddObject(parent, std::move(name), x, y));
        label.SetSize(width, height);
        label.SetFontSize(size);
        label.SetColor(color);
        label.SetText(std::move(text));
        return label;
    }

    /// A small caption above, so that one still knows what it is once the game has written into it.
    void AddText(SceneObject& part) {
        const std::string caption = CaptionOf(part.Name());
        const Span span{2, 1};
        // The placeholder carries the caption here, so an input returns early and gets no small
        // label above it.
        if (auto* input = part.Get<UIInput>()) {
            AddSprite(part, "input", span.Width(), 44);
            UILabel& label = AddLabel(part, "Text", "", 0, 0, span.Width() - 28, 26);
            label.SetAlignment(TextAlignment::Left);
            input->SetLabel(label);
            input->SetPlaceholder(caption);
            input->SetTextColor(Style::Text);
            return;
        }
        if (auto* label = part.Get<UILabel>()) {
            label->SetSize(span.Width(), 30);
            label->SetFontSize(Style::TextSize);
            label->SetColor(Style::Text);
            label->SetAlignment(TextAlignment::Left);
            label->SetText(caption);
        }
        // The text of height 30 reaches 15 above the centre; the caption, 16 high and centred at
        // 24, starts at 16 and so clears it.
        AddLabel(part, "Caption", caption, 0, 24, span.Width(), 16, 13, Style::TextDim)
            .SetAlignment(TextAlignment::Left);
    }

    void AddControl(SceneObject& part) {
        const std::string caption = CaptionOf(part.Name());
        const Span span{2, 1};
        if (auto* toggle = part.Get<UIToggle>()) {
            // UIToggle::OnCreated adds a collider for the widget on its own object, so the part
            // itself gets an invisible one across the span, while box and text are children.
            Add<UIWidget>(part).SetSize(span.Width(), CellHeight - 8);
            const float left = static_cast<float>(-span.Width()) / 2 + 20;
            SceneObject& box = AddObject(part, "Box", left, 0);
            AddSprite(box, "input", 34, 34);
            toggle->SetMark(AddSprite(AddObject(box, "Mark"), "check", 24, 24));
            AddLabel(part, "Text", caption, 22, 0, span.Width() - 48, 26).SetAlignment(TextAlignment::Left);
            return;
        }
        if (auto* list = part.Get<UIPopupList>()) {
            AddSprite(part, "card", span.Width(), 44);
            UILabel& label = AddLabel(part, "Text", caption, -14, 0, span.Width() - 56, 26);
            label.SetAlignment(TextAlignment::Left);
            list->SetLabel(label);
            label.SetText(caption);
            AddSprite(AddObject(part, "Arrow", static_cast<float>(span.Width()) / 2 - 22, 0), "arrow_down", 18, 18);
            return;
        }
        const std::string name = ToLower(caption);
        // The gold look wins when both lists match: "Buy Back" contains "buy" and "back" and
        // becomes gold. Arrange later searches for the sprite name "button_gold", so the two
        // places must agree on it.
        const bool isMain =
            HasWord(name, {"confirm", "buy", "start", "claim", "collect", "upgrade", "play", "fight", "accept", "ok"});
        const bool isBack = HasWord(name, {"close", "cancel", "back", "decline", "leave", "outside"});
        AddSprite(part, isMain ? "button_gold" : isBack ? "button_grey" : "button_blue", span.Width(), 52);
        AddLabel(part, "Text", caption, 0, 2, span.Width() - 24, 26, Style::TextSize,
                 isMain ? Style::TextDark : Style::Text);
        if (!part.Get<UIDragScrollView>()) Add<UIDragScrollView>(part);  // it may stand in a row of a list
    }

    Span AddPicture(SceneObject& part) {
        const Span span{1, 2};
        const int side = 92;
        if (auto* sprite = part.Get<UISprite>()) {
            sprite->SetAtlas(Assets::Load<UIAtlas>("ui/Common"));
            sprite->SetSpriteName(CaptionOf(part.Name()));
        } else if (auto* texture = part.Get<UITexture>()) {
            // The caption is the file name, spaces included: "_heroPortrait" asks for "plain/Hero
            // Portrait".
            texture->SetTexture(Assets::Load<Texture>("plain/" + CaptionOf(part.Name())));
        }
        part.Get<UIWidget>()->SetSize(side, side);
        // The picture reaches 46 below the centre, and a caption 16 high centred at -56 starts at
        // -48, just beneath it.
        AddLabel(part, "Caption", CaptionOf(part.Name()), 0, -56, span.Width(), 16, 13, Style::TextDim);
        return span;
    }

    void AddBar(SceneObject& part) {
        const Span span{2, 1};
        // Expects a part that already holds a UIProgressBar; only the widget, the sprites and the
        // caption are added here.
        auto* bar = part.Get<UIProgressBar>();
        Add<UIWidget>(part).SetSize(span.Width(), 32);
        const bool isSlider = part.Get<UISlider>() != nullptr;
        const int height = isSlider ? 14 : 22,
                  width = span.Width() - (isSlider ? 24 : 0);  // room for the thumb at both ends
        auto& back = AddSprite(AddObject(part, "Back", 0, -8), "bar_back", width, height);
        auto& fill = AddSprite(AddObject(part, "Fill", 0, -8), isSlider ? "bar_fill_gold" : "bar_fill_green", width - 6,
                               height - 6);
        bar->SetBackground(back);
        bar->SetForeground(fill);
        if (isSlider && !part.Get<UIScrollBar>()) {
            SceneObject& thumb = AddObject(part, "Thumb", 0, -8);
            AddSprite(thumb, "thumb", 30, 30);
            bar->SetThumb(thumb);
        }
        AddLabel(part, "Caption", CaptionOf(part.Name()), 0, 18, span.Width(), 16, 13, Style::TextDim)
            .SetAlignment(TextAlignment::Left);
    }

    /// What the game only shows and hides.
    void AddChip(SceneObject& part) {
        const Span span{2, 1};
        SceneObject* surface = &part;
        // A part that is already a widget keeps it and gets the card on a child, so that one
        // object does not carry two widgets. Either way, switching the part on or off takes the
        // card along.
        if (auto* own = part.Get<UIWidget>()) {
            own->SetSize(span.Width(), 34);
            surface = &AddObject(part, "Surface");
        }
        AddSprite(*surface, "card", span.Width(), 34);
        AddLabel(*surface, "Caption", CaptionOf(part.Name()), 0, 0, span.Width() - 24, 18, Style::SmallSize,
                 Style::TextDim);
    }

    Span AddScrollView(SceneObject& part) {
        auto* panel = part.Get<UIPanel>();
        if (!panel) panel = &Add<UIPanel>(part);
        panel->SetDepth(2);
        panel->SetClipping(PanelClipping::Soft);
        // Bars below the panel would move with its content.
        UIScrollView& view = *part.Get<UIScrollView>();
        // Reference and object are both dealt with: the field is cleared through the class
        // description, so that the view no longer refers to a bar, and a child of the same name is
        // switched off.
        for (const std::string_view bar : {"horizontalBar", "verticalBar"}) {
            if (const Field* field = view.GetClass().FindField(bar))
                field->kind().set(field->In(view.GetClass().Self(view)), nullptr);
            if (SceneObject* child = part.Child(bar)) child->SetActive(false);
        }
        return {4, 3};
    }

    /// Places all parts below an object, and a surface behind them. A root is as large as the screen allows; what
    /// stands in it takes as many cells as its parts, and one row for its heading.
    Span Arrange(SceneObject& part, bool isRoot) {
        std::vector<SceneObject*> parts, buttons, areas;
        // Only children with a recorded span are placed. The others are not packed, though the
        // scaling further down still reaches them.
        for (SceneObject* child : part.Children())
            if (_spans.contains(child)) {
                (_kinds[child] == PlainPart::Button ? buttons : parts).push_back(child);
                if (child->Get<UIScrollView>() || child->Get<UILayout>()) areas.push_back(child);
            }
        bool hasMain = false;  // gold is for one action alone
        // exchange returns the former value, so the first gold button keeps its colour and each
        // later one turns blue. The test for gold comes before it, so other buttons do not set the
        // flag.
        for (SceneObject* button : buttons)
            if (auto* sprite = button->Get<UISprite>();
                sprite && sprite->SpriteName() == "button_gold" && std::exchange(hasMain, true)) {
                sprite->SetSpriteName("button_blue");
                button->Child("Text")->Get<UILabel>()->SetColor(Style::Text);
            }
        const size_t firstButton = parts.size();
        parts.insert(parts.end(), buttons.begin(), buttons.end());

        std::vector<std::pair<int, int>> places;
        // Packs all parts into the given number of columns and overwrites places as it goes. The
        // buttons stand last in parts and begin a new line, so none of them fills a gap between
        // the others.
        const auto place = [&](int columns) {
            Raster raster(columns);
            places.clear();
            for (size_t i = 0; i < parts.size(); ++i) {
                if (i == firstButton) raster.NewLine();
                places.push_back(raster.Take(_spans[parts[i]]));
            }
            return Span{columns, std::max(raster.Rows(), 1)};
        };
        // A root adds a margin on every side and the heading's strip. A nested group spends one
        // row of cells and its gap on the heading, which matches the extra row in the returned
        // span.
        const auto sizeOf = [&](const Span& inner) {
            return isRoot ? std::pair(inner.Width() + 2 * Style::Margin, inner.Height() + 2 * Style::Margin + Heading)
                          : std::pair(inner.Width(), inner.Height() + CellHeight + Style::Gap);
        };
        int best = 0;
        float fit = 0;
        const auto choose = [&] {
            int widest = 2;
            // Fewer columns than the widest part needs must not be tried, as Raster would find no
            // place for it.
            for (const SceneObject* one : parts) widest = std::max(widest, _spans[one].columns);
            fit = 0;
            float bestShape = 0;
            for (int columns = widest; columns <= std::max(widest, 32); ++columns) {
                const auto [width, height] = sizeOf(place(columns));
                const float wide = static_cast<float>(width), high = static_cast<float>(height);
                // The scale at which a root fits the room, at most 1: a width of 1255 gives 1004 /
                // 1255 = 0.8 if the height allows it. Nested groups count as fitting, so shape
                // alone decides for them.
                const float now = isRoot ? std::min({1.0f, RoomWidth / wide, RoomHeight / high}) : 1;
                // Breaks ties in favour of compact, rather wide layouts: 600 by 300 gives 1 / 600
                // and beats 400 by 500, which gives 1 / 700 because height weighs 1.4 times.
                const float shape = 1 / std::max(wide, high * 1.4f);
                if (now > fit || (now == fit && shape > bestShape)) {
                    fit = now;
                    bestShape = shape;
                    best = columns;
                }
            }
        };
        choose();
        // All areas get the same size, from the largest down, until the root needs no shrinking.
        // This is tried only if it fitted at first, and ends at {4, 3}, the span that Dress gives
        // to scroll views and grids.
        if (isRoot && fit == 1 && !areas.empty())  // lists take the room that is left
            for (const Span& size : {Span{8, 5}, {6, 4}, {5, 4}, {4, 4}, {4, 3}}) {
                for (const SceneObject* area : areas) _spans[area] = size;
                choose();
                if (fit == 1) break;
            }

        // Packed once more, because places still holds the result of the last count tried, not of
        // the best one.
        const Span inner = place(best);
        const auto [width, height] = sizeOf(inner);
        // Runs over the collected list and not over Children(), since Move adds objects to part
        // and puts scroll views under holders.
        for (size_t i = 0; i < parts.size(); ++i) Move(part, *parts[i], places[i], inner);
        // A nested group shrinks its content by 24 in width, 12 on each side: at a width of 480
        // the scale is 0.95 and the content takes 456.
        const float scale = isRoot ? fit : 1 - 24.0f / static_cast<float>(width);
        // The height includes the heading, but the parts were centred without it. For a root,
        // moving them down by half of the 40 leaves all 40 free at the top.
        const float down = isRoot ? Heading / 2 * scale : 15;  // the heading's share
        // This has to come before AddSurface, which applies the scale to the heading itself;
        // afterwards the heading would be scaled twice. Areas and holders added by Move are
        // children by now and are scaled too.
        for (SceneObject* child : part.Children()) {           // whoever opens a root sets its own scale to 1
            child->Transform().SetLocalPosition(child->Transform().LocalPosition() * scale - Vec3(0, down));
            child->Transform().SetLocalScale(child->Transform().LocalScale() * scale);
        }
        AddSurface(part, isRoot, {static_cast<float>(width), static_cast<float>(height)}, isRoot ? fit : 1);
        return {inner.columns, inner.rows + 1};
    }

    void AddSurface(SceneObject& part, bool isRoot, Vec2 size, float scale) {
        // Cuts off fractions, so sizes never round up: 32 at a scale of 0.9 is 28.8 and becomes
        // 28.
        const auto scaled = [&](float length) { return static_cast<int>(length * scale); };
        if (auto* own = part.Get<UIWidget>())
            own->SetSize(scaled(size.x), scaled(size.y));
        else
            AddSprite(part, isRoot ? "panel" : "card", scaled(size.x), scaled(size.y));
        UILabel& heading =
            AddLabel(part, "Heading", CaptionOf(part.Name()), 0, (size.y / 2 - (isRoot ? 30 : 20)) * scale,
                     scaled(size.x - (isRoot ? 2 * Style::Margin : 24)), scaled(isRoot ? 32 : 24));
        heading.SetFontSize(scaled(isRoot ? Style::HeadingSize : 17));
        heading.SetColor(isRoot ? Style::Gold : Style::Text);
        heading.SetAlignment(TextAlignment::Left);
        if (!isRoot) return;
        // Depth 1 is lower than the 2 that AddScrollView gives to the panels of lists within the
        // root.
        if (!part.Get<UIPanel>()) Add<UIPanel>(part).SetDepth(1);
        if (!part.Get<UIDragScrollView>())
            Add<UIDragScrollView>(part);  // takes touches, and passes drags on when it is a row of a list
        Add<PlainRow>(part).SetSize(scaled(size.x), scaled(size.y));
    }

    // Turns cells into a position around the parent's centre, with y upwards. For a span of {2, 1}
    // at place (2, 1) within {4, 2}, left is half a gap and top is minus half a gap, so the child
    // fills the lower right quarter.
    void Move(SceneObject& parent, SceneObject& child, std::pair<int, int> place, const Span& all) {
        const Span& span = _spans[&child];
        const float width = static_cast<float>(span.Width()), height = static_cast<float>(span.Height());
        const float left =
            static_cast<float>(-all.Width()) / 2 + static_cast<float>(place.first * (CellWidth + Style::Gap));
        const float top =
            static_cast<float>(all.Height()) / 2 - static_cast<float>(place.second * (CellHeight + Style::Gap));
        const Vec3 center(left + width / 2, top - height / 2);
        const bool isScrolled = child.Get<UIScrollView>();
        // A scroll view keeps its own position, because its holder is put at the top left corner
        // instead.
        if (!isScrolled) child.Transform().SetLocalPosition(center);
        if (!isScrolled && !child.Get<UILayout>()) return;
        // Must come before SetParent below: AddArea takes over the child's sibling index, which
        // counts only while the child is still under this parent.
        UIWidget& area = AddArea(parent, child, center, span);
        if (isScrolled) {  // it rests at position 0, with its window below and to the right of it
            child.Get<UIPanel>()->SetBaseRegion({width / 2, -height / 2}, {width, height});
            child.SetParent(&AddObject(parent, child.Name() + "Holder", left, top), Keep::Local);
        } else if (!child.Get<PlainCells>()) {
            Add<PlainCells>(child).SetArea(area);
        }
    }

    UIWidget& AddArea(SceneObject& parent, const SceneObject& child, const Vec3& center, const Span& span) {
        SceneObject& object = AddObject(parent, child.Name() + "Area", center.x, center.y);
        object.SetSiblingIndex(child.SiblingIndex());  // behind it
        UISprite& area = AddSprite(object, "input", span.Width(), span.Height());
        AddLabel(object, "Caption", CaptionOf(child.Name()), 0, static_cast<float>(span.Height()) / 2 - 14,
                 span.Width() - 20, 16, 13, Style::TextDim)
            .SetAlignment(TextAlignment::Left);
        return area;
    }

    Builder* _builder = nullptr;
    std::unordered_map<const SceneObject*, Span> _spans;
    std::unordered_map<const SceneObject*, PlainPart> _kinds;
};

}  // namespace

void DressPlainTemplates() {
    // Copies of the function share one Dresser through the pointer, so the spans recorded for
    // children are there when the parent's call comes.
    SetPlainLooks([dresser = std::make_shared<Dresser>()](Builder& builder, SceneObject& part, PlainPart kind) {
        dresser->Dress(builder, part, kind);
    });
}

}  // namespace engine
