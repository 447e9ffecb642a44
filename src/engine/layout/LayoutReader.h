#pragma once
#include "engine/content/ContentReader.h"
#include "engine/layout/LayoutNode.h"
#include "engine/layout/ViewFields.h"
#include <deque>

namespace engine {

class LayoutBox;

/// Makes the objects of a template from a layout: first all objects and components, then what refers to other content.
class LayoutReader {
public:
    explicit LayoutReader(Builder& builder) : _builder(builder), _longForm(builder) {}

    SceneObject& Add(JsonNode file, std::string_view name);
    /// Sets the fields, makes the stand-ins, fails for what has no place, and arranges the whole.
    void Finish();

private:
    /// A view whose fields and actions the lines inside it can name.
    struct View {
        ViewFields fields;
        LayoutNode node;
        JsonNode place;
        View* outer;
    };
    /// The line that fills the slots of a frame, or of the layout that another one is like.
    struct Filler {
        LayoutNode node;
        const Filler* outer;  // null for the file's own root
    };
    /// What a line takes over from those around it.
    struct Context {
        View* view = nullptr;
        const Filler* filler = nullptr;
        bool isOfStyles = false;  // written in styles.json, where no name means a field
        bool isOnLight = false;
        std::string_view labelStyle = "label";
    };
    /// One object to be made.
    struct Item {
        LayoutNode node;
        JsonNode place;
        std::vector<std::string_view> fields;  // all that mean this object
        JsonNode children;                     // written as the value of its field or style
        const Class* viewClass = nullptr;      // of a root, or of a view written out in place
        std::string name;
    };

    /// The objects of one line. They differ for a list, whose window lies inside what holds its place.
    struct Made {
        SceneObject* whole = nullptr;
        SceneObject* named = nullptr;  // what its fields mean
        SceneObject* inner = nullptr;  // where its children go
    };
    using Classes = std::vector<const Class*>;

    // Reading lines
    void AddLines(JsonNode lines, SceneObject& parent, const Context& context, JsonNode slot = {});
    void AddLine(JsonNode line, SceneObject& parent, const Context& context, JsonNode slot);
    void AddSlot(JsonNode slot, SceneObject& parent, const Context& context);
    Item ReadItem(JsonNode line, const Context& context, JsonNode slot) const;
    void CheckKeys(JsonNode line, std::string_view first, const LayoutNode& node, const Context& context) const;
    static View* ViewWith(std::string_view field, const Context& context);
    static std::vector<std::string_view> FieldNames(const Context& context);

    // Making objects
    SceneObject& Build(Item item, SceneObject* parent, const Context& outside);
    Classes ClassesOf(const Item& item, const Context& context) const;
    SceneObject* AddNested(const Item& item, const Classes& classes, SceneObject* parent);
    SceneObject& AddCopy(std::string_view name, JsonNode place, SceneObject* parent);
    void DressCopy(SceneObject& copy, const LayoutNode& node);
    Made AddObjects(Item& item, Classes& classes, SceneObject* parent);
    View* AddView(const Made& made, const Item& item, Classes& classes, Context context);
    void Fill(const Made& made, Item& item, const Classes& classes, const Context& context);
    void NameAndShow(const Made& made, const Item& item);
    void AddComponents(SceneObject& object, Item& item, Classes classes, const Context& context);
    SceneObject& AddWindow(SceneObject& holder, const Item& item, const Class& scrollView);
    void AddChildren(SceneObject& object, const Item& item, const Context& context);
    void AddCaption(SceneObject& object, const Item& item, const Context& context);
    void AddSamples(SceneObject& object, const Item& item);
    void WriteText(SceneObject& object, const Item& item);
    void MakeTappable(SceneObject& object);
    void AddCalls(SceneObject& object, const LayoutNode& node, const Context& context);
    void Bind(std::string_view field, SceneObject& object, JsonNode place, const Context& context);
    void AddLongForm(SceneObject& object, const LayoutNode& node, View* view);
    template <class T>
    T& Ensure(SceneObject& object);

    // Finishing
    void Complete(View& view);
    void AddStandIn(const ViewFields::Slot& slot, SceneObject& parent, JsonNode place, int depth = 0);

    Builder& _builder;
    TreeReader _longForm;
    std::deque<JsonDocument> _bases;  // the layouts that this one is like
    std::deque<View> _views;
    std::vector<std::function<void()>> _later;  // once every object is there
    SceneObject* _root = nullptr;
    int _layer = 0;
    int _depth = 0;  // of the line being read
};

}  // namespace engine
