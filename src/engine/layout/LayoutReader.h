#pragma once
#include "engine/content/ContentReader.h"
#include "engine/layout/LayoutNode.h"
#include "engine/layout/ViewFields.h"
#include <deque>

namespace engine {

class LayoutBox;

/// Creates the objects of a template from a layout. References to other content are set after all objects and
/// components exist.
class LayoutReader {
public:
    explicit LayoutReader(Builder& builder) : _builder(builder), _longForm(builder) {}

    SceneObject& Add(JsonNode file, std::string_view name);
    /// Sets the remaining fields, adds stand-ins for unused ones, and arranges the layout. Throws if the layout lacks a
    /// field or an action of a view.
    void Finish();

private:
    /// A view. Lines inside it can refer to its fields and actions.
    struct View {
        ViewFields fields;
        LayoutNode node;
        JsonNode place;
        View* outer;
    };
    /// The line whose keys fill the slots of a frame, or of the layout named by "like".
    struct Filler {
        LayoutNode node;
        const Filler* outer;  // null for the root of the file
    };
    /// What a line inherits from the lines around it.
    struct Context {
        View* view = nullptr;
        const Filler* filler = nullptr;
        bool isOfStyles = false;  // the line is in styles.json, where names never refer to fields
        bool isOnLight = false;
        std::string_view labelStyle = "label";
    };
    /// An object that will be created.
    struct Item {
        LayoutNode node;
        JsonNode place;
        std::vector<std::string_view> fields;  // all fields that refer to this object
        JsonNode children;                     // children given as the value of the line's first key
        const Class* viewClass = nullptr;      // class of a root, or of a view written in place
        std::string name;
    };

    /// The objects created for one line. For a scrolling list they differ, because its window is a child of the object
    /// that the layout places.
    struct Made {
        SceneObject* whole = nullptr;
        SceneObject* named = nullptr;  // the object to which fields refer
        SceneObject* inner = nullptr;  // the parent of the line's children
    };
    using Classes = std::vector<const Class*>;

    void AddBases(JsonNode line, LayoutNode& node);

    // Reading lines
    void AddLines(JsonNode lines, SceneObject& parent, const Context& context, JsonNode slot = {});
    void AddLine(JsonNode line, SceneObject& parent, const Context& context, JsonNode slot);
    void AddSlot(JsonNode slot, SceneObject& parent, const Context& context);
    Item ReadItem(JsonNode line, const Context& context, JsonNode slot);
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
    std::deque<JsonDocument> _bases;  // the layouts named by "like"
    std::deque<View> _views;
    std::vector<std::function<void()>> _later;  // run when all objects exist
    SceneObject* _root = nullptr;
    int _layer = 0;
    int _depth = 0;  // nesting depth of the current line
};

}  // namespace engine
