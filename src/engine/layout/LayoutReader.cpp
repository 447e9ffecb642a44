/*
 * Turns the JSON lines of a layout into scene objects with components, bound fields and calls. Add
 * reads the root and hands it to Build, which picks the classes, copies another layout or adds an
 * object, fills in components and children, then writes texts, fields and calls; the children come
 * back to Build through AddLines. A Context passed downwards tells the lines which views' fields
 * they may name and what fills the slots of a frame. Finish must follow Add: it sets the values
 * that were put off, checks the views for fields and actions left open, and arranges the result.
 */
#include "engine/layout/LayoutReader.h"
#include "base/Guard.h"
#include "base/text.h"
#include "engine/animation/Tween.h"
#include "engine/content/Assets.h"
#include "engine/drawing/Layers.h"
#include "engine/drawing/Texture.h"
#include "engine/input/Collider.h"
#include "engine/layout/Arranger.h"
#include "engine/layout/FixedTexts.h"
#include "engine/layout/Layouts.h"
#include "engine/layout/dressing.h"
#include "engine/scene/references.h"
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

// The keys with a fixed meaning in a line. A style with one of these names can't be the head of a
// line, because the key's own meaning goes first; a field can.
constexpr std::string_view LineKeys[] = {
    "view",   "like",     "use",       "field",    "also",      "bind",        "unused", "absent",     "type",
    "name",   "style",    "count",     "hidden",   "sample",    "row",         "column", "stack",      "cells",
    "scroll", "gap",      "pad",       "align",    "justify",   "size",        "width",  "height",     "minWidth",
    "grow",   "fill",     "minHeight", "maxWidth", "maxHeight", "at",          "offset", "pivot",      "scale",
    "cell",   "columns",  "keepPlace", "text",     "literal",   "fontSize",    "font",   "color",      "shadow",
    "wrap",   "lines",    "sprite",    "atlas",    "flip",      "icon",        "light",  "labels",     "tap",
    "change", "submit",   "blocks",    "depth",    "world",     "wholeScreen", "set",    "components", "children",
    "parts",  "rotation", "keep",      "layer",    "guid",      "if",
};

bool IsLineKey(std::string_view key) { return std::ranges::find(LineKeys, key) != std::end(LineKeys); }

/// The default style for each class. Derived classes must come before their bases.
const std::pair<const std::type_info*, std::string_view> StylesByClass[] = {
    {&typeid(UIScrollBar), "scrollBar"}, {&typeid(UISlider), "slider"}, {&typeid(UIProgressBar), "bar"},
    {&typeid(UIToggle), "toggle"},       {&typeid(UIInput), "input"},   {&typeid(UIPopupList), "choice"},
};

const Class* FindDerived(const std::vector<const Class*>& classes, const std::type_info& base) {
    const auto found = std::ranges::find_if(classes, [&](const Class* which) { return which->IsA(base); });
    return found == classes.end() ? nullptr : *found;
}

bool HasLayout(const Class& which) { return IsOfGame(which) && Assets::Has(Layouts::GuidOf(which.Name())); }

// Tells children from a size by the first element: ["title", "price"] and [] are lines, [40, 20]
// is not.
bool IsListOfLines(JsonNode value) {
    return value.IsList() && (value.Count() == 0 || (*value.Elements()).IsText() || (*value.Elements()).IsObject());
}

// Finds a field of a component by name. The type must be exactly T, since the address is cast
// without any conversion; otherwise, or if there is no such field, the result is null.
template <class T>
T* FieldOf(Component& component, std::string_view name) {
    const Field* field = component.GetClass().FindField(name);
    if (!field || *field->kind().type != typeid(T)) return nullptr;
    return static_cast<T*>(field->In(component.GetClass().Self(component)));
}

/// Collects the names of all slots in a frame or a layout.
void CollectSlots(JsonNode node, std::vector<std::string_view>& names) {
    if (node.IsList())
        for (const JsonNode element : node.Elements()) CollectSlots(element, names);
    if (!node.IsObject()) return;
    for (const auto& [key, value] : node.Members())
        if (key == "slot" && value.IsText())
            names.push_back(value.Text());
        else
            CollectSlots(value, names);
}

/// Returns the frame that the line uses, and the size that the line gives it.
std::pair<JsonNode, JsonNode> FrameOf(const LayoutNode& node) {
    const LayoutStyles& styles = LayoutStyles::Current();
    for (const std::string_view name : styles.FrameNames())
        if (const JsonNode size = node.Find(name)) return {styles.FindFrame(name), size};
    return {};
}

/// Marks actions as called if the long form refers to them, as in "#..:ShopView.OnConfirmClick".
void SettleCalls(JsonNode node, ViewFields& fields) {
    // What follows the last dot is the action: OnConfirmClick in the example above.
    if (node.IsText() && IsActionReference(node.Text())) fields.Settle(node.Text().substr(node.Text().rfind('.') + 1));
    if (node.IsList())
        for (const JsonNode element : node.Elements()) SettleCalls(element, fields);
    if (node.IsObject())
        for (const auto& [key, value] : node.Members()) SettleCalls(value, fields);
}

// Goes through all layers, so the lists of a layout and of those it is like add up instead of
// replacing each other. A name also covers what lies inside it: "price" in the list matches the
// field "price.icon".
bool Lists(const LayoutNode& node, std::string_view key, std::string_view name) {
    for (const JsonNode list : node.FindAll(key))
        for (const JsonNode one : OneOrMany(list))
            if (one.Text() == name || name.starts_with(std::string(one.Text()) + '.')) return true;
    return false;
}

/// Returns the name for an object that has neither a field nor a name in its line.
std::string PlainName(const SceneObject& object) {
    if (object.Get<UILabel>()) return "Label";
    if (object.Get<UIButton>()) return "Button";
    const LayoutFlow flow = object.Get<LayoutBox>()->flow;
    return flow == LayoutFlow::None ? "Picture" : std::string(NameOf(flow));
}

bool HasAnyOf(std::string_view name, std::initializer_list<std::string_view> words) {
    const std::string lower = ToLower(name);
    return std::ranges::any_of(words, [&](std::string_view word) { return Contains(lower, word); });
}

/// Whether the player would notice if the object for this field were missing.
bool IsSeen(const ViewFields::Slot& slot) {
    // The order of these tests matters. A class of the UI kit counts as seen even if the field is
    // called "effectLabel"; for the rest, a name like that rules the field out before its class is
    // examined. A class of the game without a layout counts when one of its own fields refers to a
    // class of the UI kit.
    if (slot.kind->form != Form::Reference) return true;
    const Class* which = ClassToMake(slot.Type());
    if (which && IsOfUIKit(*which)) return true;
    if (HasAnyOf(slot.path, {"effect", "particle", "fx"})) return false;
    if (!which) return slot.Type() == typeid(SceneObject);
    if (HasLayout(*which)) return true;
    return IsOfGame(*which) && std::ranges::any_of(which->Fields(), [](const Field& field) {
               const Kind& kind = field.kind();
               const Class* inner = kind.form == Form::Reference ? Class::Find(*kind.element().type) : nullptr;
               return inner && IsOfUIKit(*inner);
           });
}

}  // namespace

template <class T>
T& LayoutReader::Ensure(SceneObject& object) {
    T* there = object.Get<T>();
    return there ? *there : static_cast<T&>(_builder.Add(object, Class::Of<T>()));
}

SceneObject& LayoutReader::Add(JsonNode file, std::string_view name) {
    Item root{.place = file, .name = std::string(name)};
    // The layout's own line goes in before those it is like, so its keys win.
    root.node.AddLine(file);
    AddBases(file, root.node);
    if (const JsonNode view = file.Find("view"); !view.Text().empty()) {
        root.viewClass = Class::Find(view.Text());
        if (!root.viewClass) {
            std::vector<std::string_view> known;
            for (const Class* listed : Class::Listed()) known.push_back(listed->Name());
            FailWithNearest(view, "class", view.Text(), known);
        }
        if (!root.viewClass->IsComponent() || !root.viewClass->CanMake())
            view.Fail("no view can be made of this class");
    }
    for (const std::string_view key : {"field", "also"})
        for (const JsonNode field : OneOrMany(root.node.Find(key))) root.fields.push_back(field.Text());
    CheckKeys(file, {}, root.node, {});

    const JsonNode layer = root.node.Find("layer");
    // Objects and copies made below take this layer, so it must be known before Build runs.
    _layer = layer ? Layers::Index(layer.Text()) : root.node.Find("world") ? 0 : Layers::UI;
    if (_layer < 0) layer.Fail("there is no such layer");
    // The root fills its own slots: outside any frame, a line with "if" or "slot" looks into the
    // root's keys.
    const Filler filler{root.node, nullptr};
    _root = &Build(root, nullptr, {.filler = &filler});
    _root->Get<LayoutBox>()->isRoot = true;
    if (const JsonNode world = root.node.Find("world")) {
        _root->Transform().SetLocalScale(Vec3::One * static_cast<float>(world.Float()));
        Ensure<UIPanel>(*_root);
    }
    return *_root;
}

/// Adds the layout that the line is like, and those that this one is like in turn.
void LayoutReader::AddBases(JsonNode line, LayoutNode& node) {
    constexpr int LongestChain = 8;
    // Follows "like" from one layout to the next. Eight in a row are accepted; a ninth is taken
    // for a circle.
    for (int length = 0; const JsonNode like = line.Find("like"); ++length) {
        if (length == LongestChain) like.Fail("these layouts are like each other in a circle");
        std::optional<JsonDocument> base = Assets::ReadJson(Layouts::GuidOf(like.Text()));
        if (!base) like.Fail("there is no layout \"" + std::string(like.Text()) + '"');
        // The documents are kept in _bases, because the node holds on to their lines and CheckKeys
        // later reads their slots.
        line = _bases.emplace_back(std::move(*base)).Root();
        node.AddLine(line);
    }
}

// Reading lines

LayoutReader::View* LayoutReader::ViewWith(std::string_view field, const Context& context) {
    // Searches from the inner view outwards, so an inner field hides an outer one of the same
    // name. Lines that come from styles and frames find no fields at all.
    for (View* view = context.isOfStyles ? nullptr : context.view; view; view = view->outer)
        if (view->fields.Has(field)) return view;
    return nullptr;
}

std::vector<std::string_view> LayoutReader::FieldNames(const Context& context) {
    std::vector<std::string_view> names;
    for (View* view = context.view; view; view = view->outer)
        std::ranges::copy(view->fields.Names(), back_inserter(names));
    return names;
}

void LayoutReader::AddLines(JsonNode lines, SceneObject& parent, const Context& context, JsonNode slot) {
    for (const JsonNode line : OneOrMany(lines)) AddLine(line, parent, context, slot);
}

void LayoutReader::AddLine(JsonNode line, SceneObject& parent, const Context& context, JsonNode slot) {
    constexpr int Deepest = 60;
    // The depth grows with each nested line, because children return here through Build. It is
    // counted down on each way out, also when Fail throws.
    const Scope leave([this] { --_depth; });
    if (++_depth > Deepest) line.Fail("this line contains itself");
    // A view may have a field called "slot"; then the line describes that field.
    if (line.IsObject() && line.Find("slot").IsText() && !ViewWith("slot", context))
        return AddSlot(line, parent, context);

    const Item item = ReadItem(line, context, slot);
    // "if" names a key that the filling line must have. A frame can thus leave out a title that
    // wasn't given.
    if (const JsonNode needed = item.node.Find("if"); needed && !context.filler->node.Find(needed.Text())) return;
    // A field declared absent drops its whole line, children included, so a layout can be like
    // another and lack some of its parts.
    for (const std::string_view field : item.fields)
        if (const View* view = ViewWith(field, context); view && Lists(view->node, "absent", field)) return;
    // Build gets its own copy of the item each time, because it changes it. With a count of 3,
    // objects called Star become Star1 to Star3; with 0, none is made.
    const int count = static_cast<int>(item.node.Number("count", 1));
    for (int i = 1; i <= count; ++i) {
        SceneObject& made = Build(item, &parent, context);
        if (count > 1) made.SetName(made.Name() + std::to_string(i));
    }
}

/// Replaces a slot with what the line that uses the frame gives under its name. "content" stands for that line's own
/// children.
void LayoutReader::AddSlot(JsonNode slot, SceneObject& parent, const Context& context) {
    const Filler& filler = *context.filler;
    Context theirs = context;
    // What fills a slot was written one level further out, so slots inside it belong to the outer
    // filler, and its lines may name fields again. The outermost filler has none beyond it and
    // stays in use.
    theirs.filler = filler.outer ? filler.outer : &filler;
    theirs.isOfStyles = false;
    const std::string_view name = slot.Find("slot").Text();
    // The slot line goes along: ReadItem takes its keys as defaults for the lines that fill it.
    if (name != "content") return AddLines(filler.node.Find(name), parent, theirs, slot);

    // The flow keys of the filling line come first and win over those of the slot, which supplies
    // the other keys. If neither gives a row, column, stack or cells, nothing is built.
    Item content{.place = slot};
    content.node.AddFlowOf(filler.node);
    content.node.AddLine(slot);
    if (!content.node.FindOneOf({"row", "column", "stack", "cells"}).second) return;
    Build(std::move(content), &parent, theirs);
}

LayoutReader::Item LayoutReader::ReadItem(JsonNode line, const Context& context, JsonNode slot) {
    const LayoutStyles& styles = LayoutStyles::Current();
    Item item{.place = line};
    if (line.IsText()) {
        // A bare word is tried as a field, then as the value of the key that the slot names in
        // "as", then as a style. With "as": "text", the word "shop_title" becomes the text.
        if (ViewWith(line.Text(), context)) {
            item.fields.push_back(line.Text());
        } else if (const JsonNode key = slot ? slot.Find("as") : JsonNode()) {
            item.node.Set(key.Text(), line);
        } else if (styles.FindStyle(line.Text())) {
            item.node.AddStyles(line.Text(), line);
            item.name = line.Text();
        } else {
            std::vector<std::string_view> known = FieldNames(context);
            std::ranges::copy(styles.StyleNames(), back_inserter(known));
            FailWithNearest(line, "field or style", line.Text(), known);
        }
    } else {
        const auto [first, value] = line.Count() > 0 ? *line.Members() : JsonMember();
        // The first key is the head of the line if it is a field or a style. A field goes before
        // everything else; a style gives way to a fixed key of the same name.
        const bool isField = ViewWith(first, context),
                   isStyle = !isField && styles.FindStyle(first) && !IsLineKey(first);
        const std::string_view head = isField || isStyle ? first : std::string_view();
        // The head must be skipped in lookups, or a field called "icon" would also be read as the
        // key for an icon.
        item.node.AddLine(line, head);
        if (isField) item.fields.push_back(first);
        if (isStyle) item.node.AddStyles(first, line);
        // What the value means depends on the head. {"title": "heading"} gives the field title the
        // style heading, while {"heading": "shop_title"} sets the text of an object in the style
        // heading. A list of lines holds the children, a number or a pair is the size, and true or
        // false adds nothing.
        if (!head.empty()) {
            if (value.IsText())
                isField ? item.node.AddStyles(value.Text(), value) : item.node.Set("text", value);
            else if (IsListOfLines(value))
                item.children = value;
            else if (!value.IsNone() && value.GetType() != JsonNode::Type::Bool)
                item.node.Set("size", value);
        }
        // Each step adds layers of lower priority: the line, its styles, the layouts it is like
        // and at last the slot.
        AddBases(line, item.node);
        if (!context.isOfStyles) CheckKeys(line, head, item.node, context);
    }
    if (slot) item.node.AddLine(slot);
    // A default name from the slot replaces the style's name; a "name" key still wins over both in
    // NameAndShow.
    item.name = item.node.Text("defaultName", item.name);
    if (const JsonNode view = item.node.Find("view")) item.viewClass = &FindClass(view.Text(), view);
    for (const std::string_view key : {"field", "also"})
        for (const JsonNode field : OneOrMany(item.node.Find(key))) item.fields.push_back(field.Text());
    return item;
}

void LayoutReader::CheckKeys(JsonNode line, std::string_view first, const LayoutNode& node,
                             const Context& context) const {
    for (const auto& [key, value] : line.Members()) {
        if (key == first || IsLineKey(key)) continue;
        const LayoutStyles& styles = LayoutStyles::Current();
        // Besides the fixed keys, a line may use the names of frames, the slots of its own frame
        // and the slots of the layouts in _bases. Fields and styles join `known` after that test,
        // because they serve the suggestion and are not valid here.
        std::vector<std::string_view> known = styles.FrameNames();
        CollectSlots(FrameOf(node).first, known);
        for (const JsonDocument& base : _bases) CollectSlots(base.Root(), known);
        if (std::ranges::find(known, key) != known.end()) continue;
        if (ViewWith(key, context)) value.Fail("a field is the first key of its line; a second one goes into \"also\"");
        std::ranges::copy(LineKeys, back_inserter(known));
        std::ranges::copy(FieldNames(context), back_inserter(known));
        std::ranges::copy(styles.StyleNames(), back_inserter(known));
        FailWithNearest(value, "field, style or key", key, known);
    }
}

// Making objects

/// Returns the classes required by "type", by the view and by the fields. If one is derived from another, only the
/// derived one is kept.
LayoutReader::Classes LayoutReader::ClassesOf(const Item& item, const Context& context) const {
    std::vector<const Class*> classes;
    if (item.viewClass) classes.push_back(item.viewClass);
    for (const JsonNode type : OneOrMany(item.node.Find("type"))) classes.push_back(&FindClass(type.Text(), type));
    for (const std::string_view field : item.fields) {
        const View* view = ViewWith(field, context);
        // A class found already may satisfy the field. Where the field's type leaves several
        // classes open, none is chosen here; Bind reports that if nothing on the object fits.
        if (!view || FindDerived(classes, view->fields.TypeOf(field))) continue;
        const Class* which = ClassToMake(view->fields.TypeOf(field));
        if (!which) continue;
        std::erase_if(classes, [&](const Class* known) { return which->IsA(known->Type()); });
        classes.push_back(which);
    }
    return classes;
}

SceneObject& LayoutReader::Build(Item item, SceneObject* parent, const Context& outside) {
    Classes classes = ClassesOf(item, outside);
    // The last part of the field's path becomes the name: "price.icon" gives icon. An item with a
    // view class keeps the name it has.
    if (!item.fields.empty() && !item.viewClass) item.name = item.fields[0].substr(item.fields[0].rfind('.') + 1);
    const bool isFramed = bool(FrameOf(item.node).first);
    Context context = outside;
    Made made;
    if (SceneObject* copy = isFramed ? nullptr : AddNested(item, classes, parent)) {
        made = {copy, copy, copy};
        DressCopy(*copy, item.node);
    } else {
        made = AddObjects(item, classes, parent);
        context.view = AddView(made, item, classes, outside);
        // A record must exist before lines inside it refer to its fields.
        std::erase_if(item.fields, [&](std::string_view field) {
            View* view = ViewWith(field, outside);
            return view && view->fields.IsRecord(field) && !view->fields.Take(field);
        });
        Fill(made, item, classes, context);
    }

    // From here on the object and its children exist, so texts, bindings and calls can search
    // among them.
    WriteText(*made.whole, item);
    // The surrounding views are asked first. The view on this object gets its turn when they have
    // no such field, as when a view's field refers to the view's own object.
    for (const std::string_view field : item.fields)
        Bind(field, *made.named, item.place, ViewWith(field, outside) ? outside : context);
    AddLongForm(*made.named, item.node, context.view);  // must come first, because "bind" would add a second component
    for (const JsonNode fields : item.node.FindAll("bind"))
        for (const auto& [field, path] : fields.Members()) {
            SceneObject* below = FollowPath(*made.whole, path.Text());
            if (!below) path.Fail("nothing stands there");
            Bind(field, *below, path, context);
        }
    AddCalls(*made.whole, item.node, context);
    if (Layouts::ShowsSamples()) AddSamples(*made.inner, item);
    // Comes last, because the plain name depends on the components that the steps above have
    // added.
    NameAndShow(made, item);
    return *made.whole;
}

LayoutReader::Made LayoutReader::AddObjects(Item& item, Classes& classes, SceneObject* parent) {
    SceneObject& object = _builder.Add("", parent);
    object.SetLayer(_layer);
    const Class* scrollView = FindDerived(classes, typeid(UIScrollView));
    if (!scrollView && !item.node.Find("scroll")) return {&object, &object, &object};

    if (FrameOf(item.node).first) item.place.Fail("a frame doesn't scroll: put a list into it");
    item.node.AddStyles(item.node.Text("scroll") == "right" ? "strip" : "list", item.place);
    SceneObject& window = AddWindow(object, item, scrollView ? *scrollView : Class::Of<UIScrollView>());
    std::erase_if(classes, [](const Class* one) { return one->IsA(typeid(UIPanel)); });  // the window has the panel
    // The parent arranges `whole`, fields and the name go to `named`, and children go into
    // `inner`. If a class asks for a scroll view, `named` is the window, since that component
    // stands there.
    return {&object, scrollView ? &window : &object, &window};
}

/// Adds the game's own component before any children, because their lines refer to its fields. Returns the nearest
/// view.
LayoutReader::View* LayoutReader::AddView(const Made& made, const Item& item, Classes& classes, Context context) {
    // An explicit view goes before a class of the game found through "type" or a field.
    const auto ofGame = std::ranges::find_if(classes, [](const Class* which) { return IsOfGame(*which); });
    if (const Class* which = item.viewClass ? item.viewClass : ofGame != classes.end() ? *ofGame : nullptr) {
        // A view that is itself a scroll view has been added by AddWindow in its own class, so it
        // is looked up here instead of added.
        Component& view =
            which->IsA(typeid(UIScrollView)) ? *made.inner->Get<UIScrollView>() : _builder.Add(*made.whole, *which);
        // Contexts point to this entry, so _views must keep its entries in place as it grows.
        context.view = &_views.emplace_back(View{ViewFields(view), item.node, item.place, context.view});
    }
    // ClassesOf is asked a second time, because its first run in Build came before this view
    // existed.
    if (item.viewClass)  // the view's own fields may refer to its own object
        for (const Class* which : ClassesOf(item, context))
            if (!FindDerived(classes, which->Type())) classes.push_back(which);
    std::erase_if(classes, [](const Class* one) { return one->IsA(typeid(UIScrollView)); });  // the window has it
    return context.view;
}

/// Adds components and children. If the line uses a frame, the frame provides the children, and the line's own ones
/// fill its slots.
void LayoutReader::Fill(const Made& made, Item& item, const Classes& classes, const Context& context) {
    const auto [frame, size] = FrameOf(item.node);
    const Filler own{item.node, context.filler};  // for the slots of the layout that the line is like
    Context inside = context;
    if (item.place.Find("like")) inside.filler = &own;
    Filler filler{item.node, inside.filler};
    if (frame) {
        // Plain children become a "column", the form in which AddSlot finds them for "content".
        // Emptying item.children makes AddChildren turn to the frame's lines.
        if (item.children) filler.node.Set("column", std::exchange(item.children, {}));
        // The order counts: the filler has the line's rows or columns by now, HideFlow removes
        // them from the item, and the frame added afterwards brings its own. Otherwise the line's
        // children would be built in place of the frame's.
        item.node.HideFlow();
        item.node.AddLine(frame);
        inside.filler = &filler;
        inside.isOfStyles = true;
    }
    // The object itself still stands on the outer background, so it gets the unchanged context;
    // "light" and "labels" apply to what is inside it.
    AddComponents(*made.whole, item, classes, context);
    inside.isOnLight = item.node.Flag("light", context.isOnLight);
    inside.labelStyle = item.node.Text("labels", context.labelStyle);
    AddChildren(*made.inner, item, inside);
    // A value of true keeps the frame's own size. Otherwise "sized" may name a child that takes
    // the size in place of the whole object. The number 300 sets the width and leaves the height
    // at 0, to fit the content; [300, 80] sets both.
    if (!frame || size.GetType() == JsonNode::Type::Bool) return;
    const JsonNode path = frame.Find("sized");
    SceneObject& sized = path ? *made.whole->Child(path.Text()) : *made.whole;
    sized.Get<LayoutBox>()->size = {ReadPair(size).x, size.IsList() ? ReadPair(size).y : 0};
}

void LayoutReader::DressCopy(SceneObject& copy, const LayoutNode& node) {
    LayoutBox& box = Ensure<LayoutBox>(copy);
    if (box.flow != LayoutFlow::Cells) Ensure<UIWidget>(copy);
    DressBox(box, node);
    if (auto* sprite = copy.Get<UISprite>(); sprite && node.Find("sprite")) DressSprite(*sprite, node);
}

void LayoutReader::NameAndShow(const Made& made, const Item& item) {
    if (const std::string_view name = item.node.Text("name", item.name); !name.empty())
        made.named->SetName(std::string(name));
    if (made.named != made.whole) made.whole->SetName("Around" + made.named->Name());
    if (made.whole->Name().empty()) made.whole->SetName(PlainName(*made.whole));
    if (const JsonNode depth = item.node.Find("depth")) {
        UIPanel& panel = Ensure<UIPanel>(*made.whole);
        panel.SetDepth(static_cast<int>(depth.Int()));
        panel.SetStaysInFront(true);
    }
    const JsonNode sample = Layouts::ShowsSamples() ? item.node.Find("sample") : JsonNode();
    // With samples shown, a sample of true or false decides alone, and any other sample shows even
    // an object marked as hidden. Without samples, "hidden" decides.
    const bool saysIfShown = sample && sample.GetType() == JsonNode::Type::Bool;
    if (saysIfShown ? !sample.Bool() : item.node.Flag("hidden") && !sample) made.named->SetActive(false);
}

/// Copies the layout that the line uses, or the one that exists for its class. Returns null if the line describes the
/// object itself.
SceneObject* LayoutReader::AddNested(const Item& item, const Classes& classes, SceneObject* parent) {
    const bool hasChildren = item.children || item.node.FindOneOf({"row", "column", "stack", "cells"}).second;
    if (const JsonNode use = item.node.Find("use")) {
        if (hasChildren) use.Fail("a layout that is used takes no children: put both into a stack");
        if (item.viewClass) use.Fail("a view that is another one's with changes says \"like\"");
        return &AddCopy(use.Text(), use, parent);
    }
    // The root has no parent and must be built from its lines: its class may have this very
    // layout, and copying that here would never end.
    if (!parent || hasChildren) return nullptr;
    const auto found = std::ranges::find_if(classes, [](const Class* which) { return HasLayout(*which); });
    return found == classes.end() ? nullptr : &AddCopy((*found)->Name(), item.place, parent);
}

SceneObject& LayoutReader::AddCopy(std::string_view name, JsonNode place, SceneObject* parent) {
    const std::string guid = Contains(name, "/") ? std::string(name) : Layouts::GuidOf(name);
    SceneObject& copy = _builder.AddCopy(FindTemplate(guid, place).Root(), parent);
    if (copy.Layer() != _layer) copy.SetLayer(_layer, true);
    return copy;
}

void LayoutReader::AddComponents(SceneObject& object, Item& item, Classes classes, const Context& context) {
    LayoutNode& node = item.node;
    const auto is = [&](const std::type_info& base) { return FindDerived(classes, base) != nullptr; };
    // AddChildren runs later, so a child found now is the window of a scrolling list.
    const bool isWindow = !object.Children().empty();
    auto [flow, lines] = node.FindOneOf({"row", "column", "stack", "cells"});
    const bool hasChildren = item.children || lines;
    const bool hasText = node.FindOneOf({"text", "literal"}).second && !hasChildren;
    if (flow == "cells" && !is(typeid(UILayout)) && !isWindow) classes.push_back(&Class::Of<UIGrid>());

    const auto byClass = std::ranges::find_if(StylesByClass, [&](const auto& row) { return is(*row.first); });
    // A plain UIWidget doesn't count, because a label or a sprite can take its place.
    const bool isOfKit = std::ranges::any_of(
        classes, [](const Class* which) { return IsOfUIKit(*which) && which != &Class::Of<UIWidget>(); });
    // A text alone makes a label. With "tap" it makes a button whose text goes into a child:
    // {"text": "ok", "tap": "OnOk"} gets the style "button" below, and AddCaption adds the label.
    const bool looksLikeLabel = node.FindOneOf({"fontSize", "wrap"}).second || (hasText && !node.Find("tap"));
    if (byClass != std::end(StylesByClass)) {
        node.AddStyles(byClass->second, item.place);
        // The style of the class may bring a flow of its own, so the flow is read again.
        flow = node.FindOneOf({"row", "column", "stack"}).first;
    } else if (is(typeid(UILabel)) || (!isOfKit && !node.Find("sprite") && !hasChildren && looksLikeLabel)) {
        std::erase(classes, &Class::Of<UIWidget>());
        if (!is(typeid(UILabel))) classes.push_back(&Class::Of<UILabel>());
        node.AddStyles(context.labelStyle, item.place);
    } else if (!node.Find("sprite") && !node.Find("wholeScreen") && (is(typeid(UIButton)) || hasText) && !isWindow) {
        node.AddStyles("button", item.place);
    }
    const bool arranges = is(typeid(UILayout));
    // The styles added above may have named a sprite, so the choice between a plain widget and a
    // picture has to come after them.
    if (!is(typeid(UIWidget)) && !arranges)
        classes.push_back(node.Text("sprite").empty() ? &Class::Of<UIWidget>() : &Class::Of<UISprite>());
    else if (!node.Text("sprite").empty() && !arranges)
        std::ranges::replace(classes, &Class::Of<UIWidget>(), &Class::Of<UISprite>());
    if (arranges && (is(typeid(UIWidget)) || node.Find("sprite")))
        item.place.Fail("a grid or a table has no picture or widget of its own: put it inside one");
    // The view is there already from AddView; a component of a derived class counts as well.
    for (const Class* which : classes)
        if (std::ranges::none_of(object.Components(),
                                 [&](Component* one) { return one->GetClass().IsA(which->Type()); }))
            _builder.Add(object, *which);

    LayoutBox& box = Ensure<LayoutBox>(object);
    const bool isPicture = object.Get<UISprite>() || object.Get<UITexture>();
    const bool isButton = object.Get<UIButton>() || node.Find("justify");
    const bool hasContent =
        hasChildren || node.FindOneOf({"parts", "icon"}).second || (hasText && !object.Get<UILabel>());
    // A holder stacks its one window even if the line says "row", because that flow goes to the
    // content. Without a flow key, children stand in a column, but an icon and a text, or the
    // children of a button, stand side by side in a row.
    if (arranges)
        box.flow = LayoutFlow::Cells;
    else if (isWindow)
        box.flow = LayoutFlow::Stack;
    else if (hasContent)
        box.flow = flow == "row"                           ? LayoutFlow::Row
                   : flow == "column"                      ? LayoutFlow::Column
                   : flow == "stack" || node.Find("parts") ? LayoutFlow::Stack
                   : isButton || !hasChildren              ? LayoutFlow::Row
                                                           : LayoutFlow::Column;
    if (box.flow != LayoutFlow::None || object.Get<UILabel>()) box.stretch = LayoutStretch::Usual;
    if (isPicture && !hasContent && !isWindow && !node.FindOneOf({"fill", "grow"}).second)
        node.AddStyles("picture", item.place);
    // Added last, so these defaults give way to the styles above and to the line.
    node.AddStyles("box", item.place);
    DressBox(box, node);
    if (isWindow) box.padTopLeft = box.padBottomRight = {};  // the padding applies to the content instead

    if (auto* label = object.Get<UILabel>()) DressLabel(*label, node, context.isOnLight);
    if (auto* sprite = object.Get<UISprite>()) DressSprite(*sprite, node);
    if (auto* cells = object.Get<UILayout>()) DressCells(*cells, box, node);
    if (auto* widget = object.Get<UIWidget>(); widget && node.Find("color"))
        widget->SetColor(LayoutStyles::Current().ReadColor(node.Find("color"), context.isOnLight));
    // The holder takes drags itself, so the list can also be scrolled where no row lies under the
    // finger.
    if (isWindow) {
        object.Get<UIWidget>()->SetPivot(UIPivot::TopLeft);
        object.Transform().SetLocalPosition({});
        Ensure<BoxCollider>(object);
        Ensure<UIDragScrollView>(object).SetScrollView(object.GetInChildren<UIScrollView>());
    }
    // Whether an object takes touches is read from its components: one that has an action OnClick
    // or OnPress needs a collider.
    const bool takesTouches = std::ranges::any_of(object.Components(), [](Component* one) {
        return one->GetClass().FindAction("OnClick") || one->GetClass().FindAction("OnPress");
    });
    if (takesTouches) MakeTappable(object);
    if (node.Flag("blocks")) Ensure<BoxCollider>(object);
}

/// Adds the clipping panel of a scrolling list. `holder` is the object that the layout places.
SceneObject& LayoutReader::AddWindow(SceneObject& holder, const Item& item, const Class& scrollView) {
    const std::string_view way = item.node.Text("scroll", "down");
    if (way != "down" && way != "right") FailWithNearest(item.node.Find("scroll"), "direction", way, {"down", "right"});
    SceneObject& window = _builder.Add("List", &holder);

    window.SetLayer(_layer);
    UIPanel& panel = Ensure<UIPanel>(window);
    panel.SetClipping(PanelClipping::Soft);
    panel.SetFollowsParent(true);
    auto& view = static_cast<UIScrollView&>(_builder.Add(window, scrollView));
    view.SetMovement(way == "down" ? ScrollMovement::Vertical : ScrollMovement::Horizontal);
    LayoutBox& box = Ensure<LayoutBox>(window);
    box.flow = LayoutFlow::Scroll;
    box.stretch = LayoutStretch::Always;
    return window;
}

void LayoutReader::AddChildren(SceneObject& object, const Item& item, const Context& context) {
    const auto [flow, lines] = item.node.FindOneOf({"row", "column", "stack", "cells"});
    if (object.Get<LayoutBox>()->flow == LayoutFlow::Scroll) {
        if (!item.children && !lines) return;
        // The window gets a single child, the content, which takes over the flow, the children and
        // the padding of the line. Because it goes through Build, it can be a row, a column, a
        // stack or a grid like any other box.
        Item content{.place = item.place, .name = "Content"};
        content.node.AddFlowOf(item.node);
        if (item.children) content.node.Set(item.node.Text("scroll") == "right" ? "row" : "column", item.children);
        if (const JsonNode padding = item.node.Find("pad")) content.node.Set("pad", padding);
        Build(std::move(content), &object, context);
        return;
    }
    Context ofStyles = context;
    ofStyles.isOfStyles = true;

    // The order of these calls is the order of the children: parts, then icon and text, then the
    // line's own. If the parts contain a label, AddCaption adds none.
    AddLines(item.node.Find("parts"), object, ofStyles);
    if (!object.Get<UILabel>()) AddCaption(object, item, ofStyles);
    AddLines(item.children ? item.children : lines, object, context);
}

/// Adds the icon and the text of an object that isn't a label itself.
void LayoutReader::AddCaption(SceneObject& object, const Item& item, const Context& context) {
    if (const JsonNode sprite = item.node.Find("icon")) {
        Item icon{.place = item.place, .name = "Icon"};
        icon.node.Set("sprite", sprite);
        icon.node.AddStyles("captionIcon", item.place);
        Build(std::move(icon), &object, context);
    }
    if (item.node.FindOneOf({"text", "literal"}).second && !object.GetInChildren<UILabel>(Search::All)) {
        Item label{.place = item.place, .name = "Label"};
        label.node.AddStyles(context.labelStyle, item.place);
        Build(std::move(label), &object, context);
    }
}

/// Sets the text of the first label in the object, or the placeholder of an input field.
void LayoutReader::WriteText(SceneObject& object, const Item& item) {
    const auto [key, text] = item.node.FindOneOf({"text", "literal"});
    if (!text) return;
    const FixedTexts& texts = FixedTexts::Current();
    if (key == "text" && !texts.Has(text.Text())) FailWithNearest(text, "text key", text.Text(), texts.Keys());
    const std::string name(text.Text());
    // A placeholder has no textKey by which it could be translated later, so it is translated at
    // once.
    if (auto* input = object.Get<UIInput>()) {
        *FieldOf<std::string>(*input, "placeholder") = key == "text" ? FixedTexts::Shown(name) : name;
        return;
    }
    auto* label = object.GetInChildren<UILabel>(Search::All);
    if (!label) text.Fail("there is no label for this text");
    // The label gets the English text together with its key. LayoutBox::OnCreated compares the two
    // and puts in the translation if they still match, so a text that code has changed in between
    // is kept. A literal has no key and stays as it is.
    label->SetText(key == "text" ? texts.English(name) : name);
    if (auto* box = label->Get<LayoutBox>()) {
        box->textKey = key == "text" ? name : "";
        box->ForgetText();
    }
    if (auto* own = FieldOf<std::string>(*label, "localizationKey"); own && key == "text") *own = name;
}

/// Applies "sample": the text of a label, the sprite of a picture, the value of a bar, or ["Layout", count] for rows
/// that code would add.
void LayoutReader::AddSamples(SceneObject& object, const Item& item) {
    const JsonNode sample = item.node.Find("sample");
    auto* label = object.Get<UILabel>();
    auto* sprite = object.Get<UISprite>();
    if (sample.IsList()) {
        const std::vector<JsonNode> parts = OneOrMany(sample);
        if (parts.empty()) sample.Fail("expected [\"Layout\", count]");
        SceneObject* parent = &object;
        // In a scrolling list the rows need a content object, like the one that AddChildren
        // builds. The context can be empty, because this item has no lines that could name fields
        // or slots.
        if (object.Get<UIScrollView>()) {
            Item rows{.place = sample, .name = "Samples"};
            SceneObject& content = Build(std::move(rows), &object, {});
            LayoutBox& box = *content.Get<LayoutBox>();
            box.flow = object.Get<UIScrollView>()->CanMoveVertically() ? LayoutFlow::Column : LayoutFlow::Row;
            parent = &content;
        }
        for (int64_t count = parts.size() > 1 ? parts[1].Int() : 1; count > 0; --count)
            AddCopy(parts[0].Text(), sample, parent);
    } else if (auto* bar = object.Get<UIProgressBar>()) {
        const bool isGiven = sample && sample.GetType() != JsonNode::Type::Bool;
        *FieldOf<float>(*bar, "value") = isGiven ? static_cast<float>(sample.Float()) : 0.6f;
    } else if (auto* texture = object.Get<UITexture>()) {
        if (sample.IsText()) texture->SetTexture(Assets::Load<Texture>(sample.Text()));
    } else if (sample.IsText()) {
        // The text goes to a label on the object or below it. A picture without children takes it
        // as the name of a sprite instead.
        if (!label && (!sprite || !object.Children().empty())) label = object.GetInChildren<UILabel>(Search::All);
        if (label) label->SetText(std::string(sample.Text()));
        if (auto* box = label ? label->Get<LayoutBox>() : nullptr) box->ForgetText();
        if (!label && sprite) sprite->SetSpriteName(std::string(sample.Text()));
    } else if (!item.fields.empty()) {
        // Code may fill an object that is bound to a field; without this, such an object would
        // look empty among the samples.
        if (label && label->Text().empty()) label->SetText("Sample");
        if (sprite && sprite->SpriteName().empty()) sprite->SetSpriteName("icon_star");
    }
}

/// Lets the object take touches. If it is in a scrolling list, dragging it scrolls the list.
void LayoutReader::MakeTappable(SceneObject& object) {
    Ensure<BoxCollider>(object);
    if (!object.Get<UISlider>()) Ensure<UIDragScrollView>(object);
}

void LayoutReader::AddCalls(SceneObject& object, const LayoutNode& node, const Context& context) {
    constexpr std::pair<std::string_view, std::string_view> Calls[] = {
        {"tap", "onClick"}, {"change", "onChange"}, {"submit", "onSubmit"}};
    for (const auto& [key, field] : Calls)
        for (const JsonNode action : OneOrMany(node.Find(key))) {
            std::vector<std::string>* calls = nullptr;
            Component* caller = nullptr;
            // In a nested view the button may be a descendant.
            const bool isNested = object.Get<LayoutBox>()->isRoot;
            for (Component* one : isNested ? object.GetAllInChildren<Component>(Search::All) : object.Components())
                if (!calls && (calls = FieldOf<std::vector<std::string>>(*one, field))) caller = one;
            if (!calls && key != "tap") action.Fail("only toggles, bars, inputs and choices have this");
            // Only "tap" gets this far without a list of calls, so a button is added to hold it.
            if (!calls) {
                caller = &Ensure<UIButton>(object);
                calls = FieldOf<std::vector<std::string>>(*caller, field);
                MakeTappable(object);
            }

            View* view = context.view;
            std::vector<std::string_view> known;
            // Goes outwards to the nearest view that has the action, and collects the actions seen
            // on the way for the suggestion.
            for (; view && !view->fields.View().GetClass().FindAction(action.Text()); view = view->outer)
                for (const Action& one : view->fields.View().GetClass().Actions()) known.push_back(one.name);
            if (!view) FailWithNearest(action, "action", action.Text(), known);
            view->fields.Settle(action.Text());
            const Component& receiver = view->fields.View();
            std::vector<std::string> way;
            // One ".." for each step up from the caller to the receiver. A button two levels below
            // its ShopView gets "#../..:ShopView.OnConfirmClick".
            for (const SceneObject* up = &caller->Object(); up && up != &receiver.Object(); up = up->Parent())
                way.emplace_back("..");
            calls->push_back('#' + Join(way, "/") + ':' + receiver.GetClass().Name() + '.' +
                             std::string(action.Text()));
        }
}

void LayoutReader::Bind(std::string_view field, SceneObject& object, JsonNode place, const Context& context) {
    View* view = ViewWith(field, context);
    if (!view) FailWithNearest(place, "field", field, FieldNames(context));
    const std::optional<ViewFields::Slot> slot = view->fields.Take(field);
    // The field may want the object itself or one of its components; `set` returns false where the
    // type doesn't fit. If nothing fits, a component of the wanted class is added below.
    if (!slot || slot->kind->set(slot->at, &object)) return;
    for (Component* component : object.Components())
        if (slot->kind->set(slot->at, component)) return;
    const Class* which = ClassToMake(slot->Type());
    if (!which) place.Fail("several classes fit \"" + std::string(field) + "\": name one with \"type\"");
    if (which->IsA(typeid(UIWidget)) && object.Get<UIWidget>())
        place.Fail('"' + std::string(field) + "\" wants a " + which->Name() + ", but this is another widget");
    slot->kind->set(slot->at, &_builder.Add(object, *which));
    if (which->IsA(typeid(UIButton))) MakeTappable(object);
}

void LayoutReader::AddLongForm(SceneObject& object, const LayoutNode& node, View* view) {
    for (const JsonNode components : node.FindAll("components"))
        for (const JsonNode component : components.Elements()) _longForm.AddComponent(object, component);
    for (const JsonNode children : node.FindAll("children"))
        for (const JsonNode child : children.Elements()) _longForm.Add(child, &object);
    if (node.Flag("keep")) _longForm.AddKeep(object);
    // The long form may call an action of any surrounding view. The class in the reference isn't
    // compared, so the name is settled in all of them.
    for (; view; view = view->outer)
        for (const std::string_view key : {"components", "children", "set"})
            for (const JsonNode value : node.FindAll(key)) SettleCalls(value, view->fields);

    // Put off until Finish, because a value may refer to objects that later lines add. FindAll
    // gives the highest priority last, so its values overwrite the others. The step holds a
    // reference to the object, which must stay at its address until then.
    for (const JsonNode values : node.FindAll("set"))
        _later.push_back([this, &object, values] {
            for (const auto& [key, value] : values.Members()) {
                // Keys with a dot are left to the long form. Others go to the first component that
                // has a field of that name.
                if (Contains(key, ".")) {
                    _longForm.Set(object, key, value);
                    continue;
                }
                std::vector<std::string_view> known;
                const auto owner = std::ranges::find_if(object.Components(), [&, name = key](Component* one) {
                    for (const Field& field : one->GetClass().Fields()) known.push_back(field.name);
                    return one->GetClass().FindField(name) != nullptr;
                });
                if (owner == object.Components().end()) FailWithNearest(value, "field", key, known);
                const Class& which = (*owner)->GetClass();
                const Field& field = *which.FindField(key);
                ContentReader(&object).Read(value, field.kind(), field.In(which.Self(**owner)));
            }
        });
}

// Finishing

void LayoutReader::Finish() {
    // These steps build on each other. Complete adds objects, so it runs before the boxes note
    // their look and the whole is arranged. The look is noted after the values are set, so that a
    // colour from "set" counts as given by the layout.
    _longForm.SetFields();
    for (const auto& step : std::exchange(_later, {})) step();
    for (View& view : _views) Complete(view);
    for (LayoutBox* box : _root->GetAllInChildren<LayoutBox>(Search::All)) box->NoteLook();
    Arranger::Current().ArrangeNow(*_root->Get<LayoutBox>());
}

void LayoutReader::Complete(View& view) {
    ViewFields& fields = view.fields;
    const Class& which = fields.View().GetClass();
    SceneObject& object = fields.View().Object();
    // Catches misspelt names, which would otherwise have no effect and go unnoticed.
    for (const std::string_view key : {"unused", "absent"})
        for (const JsonNode name : OneOrMany(view.node.Find(key))) {
            if (fields.Has(name.Text()) || which.FindField(name.Text()) || which.FindAction(name.Text())) continue;
            std::vector<std::string_view> known = fields.Names();
            for (const Action& action : which.Actions()) known.push_back(action.name);
            FailWithNearest(name, "field or action", name.Text(), known);
        }

    std::vector<std::string> missing;
    SceneObject* unused = nullptr;  // inactive, so that its children stay invisible even if code shows them
    // An open slot goes through these choices in turn: declared absent, a surrounding view, the
    // layout of a template, an error, a component on the view's own object, and at last an object
    // made for it.
    for (const ViewFields::Slot& slot : fields.OpenSlots()) {
        if (Lists(view.node, "absent", slot.path) || LayoutStyles::Current().IsAbsentByDefault(which, slot.path))
            continue;
        const bool isUnused = Lists(view.node, "unused", slot.path);
        const Class* wanted = slot.at ? ClassToMake(slot.Type()) : nullptr;
        const bool isTemplate = wanted && HasAnyOf(slot.path, {"prefab", "template"}) && HasLayout(*wanted);
        View* around = slot.at && !isTemplate ? view.outer : nullptr;  // a field may refer to a surrounding view
        while (around && !slot.kind->set(slot.at, &around->fields.View())) around = around->outer;
        if (around) continue;
        if (isTemplate) {
            Assets::Join(Layouts::GuidOf(wanted->Name()), *slot.kind, slot.at);
        } else if (!isUnused && IsSeen(slot)) {
            // Collected instead of thrown at once, so that one error names everything that is
            // missing.
            missing.push_back(slot.path);
        } else if (slot.at && (wanted && (wanted->IsA(typeid(Collider)) || wanted->IsA(typeid(UIPanel)))) &&
                   std::ranges::any_of(object.Components(),
                                       [&](Component* one) { return slot.kind->set(slot.at, one); })) {
            continue;  // the component is on the view's own object
        } else if (slot.at) {
            // What the player would see goes under the inactive object. Effects and the like are
            // added directly to the view's object, so they stay active with it.
            if (IsSeen(slot) && !unused) (unused = &_builder.Add("Unused", &object))->SetActive(false);
            AddStandIn(slot, IsSeen(slot) ? *unused : object, view.place);
        }
    }
    for (const std::string& action : fields.UncalledActions())
        if (!Lists(view.node, "unused", action)) missing.push_back(action + "()");
    if (!missing.empty())
        view.place.Fail(which.Name() + " has no place, or nothing that calls it, for " + Join(missing, ", ") +
                        "; what it doesn't need goes into \"unused\" or \"absent\"");
}

void LayoutReader::AddStandIn(const ViewFields::Slot& slot, SceneObject& parent, JsonNode place, int depth) {
    // A class of the game must be the field's type itself; for the UI kit a derived class will do.
    const Class* which = ClassToMake(slot.Type());
    if (which ? IsOfGame(*which) && which->Type() != slot.Type() : slot.Type() != typeid(SceneObject))
        return;  // the layout can't know which derived class is meant
    // The first view is that of the layout being read; copying this layout here would make it
    // contain itself.
    const bool isCopy = which && HasLayout(*which) && which != &_views.front().fields.View().GetClass();
    SceneObject& object = isCopy ? AddCopy(which->Name(), place, &parent) : _builder.Add("", &parent);
    object.SetName(slot.path);
    object.SetLayer(_layer);
    Component* made = which && !isCopy ? &_builder.Add(object, *which) : nullptr;
    // The slot takes the object or the first of its components that fits; find_if is used for the
    // effect of `set`.
    if (!slot.kind->set(slot.at, &object))
        std::ranges::find_if(object.Components(), [&](Component* one) { return slot.kind->set(slot.at, one); });

    // A new tween must not run by itself, and a collider without size has no area to touch.
    if (auto* tween = object.Get<Tween>(); tween && made) {
        tween->SetEnabled(false);
        tween->SetDuration(0.1f);
    }
    if (auto* collider = object.Get<BoxCollider>(); collider && made) collider->SetSize({});
    // Objects at depth 0 and 1 get their own open fields filled, those at depth 2 don't.
    constexpr int Deepest = 2;  // a limit, because views may refer to each other
    if (made && IsOfGame(*which) && depth < Deepest)
        for (const ViewFields::Slot& inner : ViewFields(*made).OpenSlots())
            if (inner.at) AddStandIn(inner, object, place, depth + 1);
}

}  // namespace engine
