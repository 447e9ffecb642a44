/*
 * Turns authored JSON into scene objects, components and field values in two passes.
 * TreeReader::Add walks the nodes, makes or copies the objects with their components, and applies
 * values such as name and position at once, but queues the contents of components and of "set".
 * SetFields has to follow: it works through the queue with a ContentReader that starts at the
 * object concerned and turns names into references to assets or to objects of the tree. Failed
 * lookups are reported through the JSON node that asked for them.
 */
#include "engine/content/ContentReader.h"
#include "engine/Errors.h"
#include "engine/content/Assets.h"
#include "engine/drawing/Layers.h"
#include "engine/layout/LayoutNode.h"
#include "engine/scene/references.h"

namespace engine {
namespace {

std::string ShortName(const std::type_info& type) {
    const Class* known = Class::Find(type);
    return known ? known->Name() : ReadableName(type.name());
}

std::string Quoted(std::string_view text) { return '"' + std::string(text) + '"'; }

/// Runs a function that loads other content. An error without a place gets the place of this node.
template <class F>
auto LoadFor(JsonNode node, F load) {
    try {
        return load();
    } catch (const JsonError&) {
        // An error from inside the loaded file has its place already, so it passes unchanged;
        // reporting it at this node would hide where the fault is.
        throw;
    } catch (const GameError& error) {
        node.Fail(error.Message());
    }
}

/// Implements "keep": the object and its copies outlast their scene.
class Kept final : public Component {
public:
    void OnCreated() override { Object().KeepAcrossScenes(); }
};

Vec3 ReadVec3(JsonNode node) {
    // Starts from a fresh value, not from the object's current one, so nothing of a copied
    // template's vector is merged in.
    Vec3 value;
    JsonReader().Read(node, KindOf<Vec3>(), &value);
    return value;
}

Quat ReadQuat(JsonNode node) {
    Quat value;
    JsonReader().Read(node, KindOf<Quat>(), &value);
    return value;
}

int ReadLayer(JsonNode node) {
    const int layer = node.IsText() ? Layers::Index(node.Text()) : static_cast<int>(node.Int());
    // Names and numbers share this check: 0 and 31 pass, -1 and 32 fail.
    if (layer < 0 || layer > 31) node.Fail("there is no such layer");
    return layer;
}

/// Reads a member that describes the object itself, not its components or children. Returns false for an unknown key.
bool ReadOwn(SceneObject& object, std::string_view key, JsonNode value) {
    if (key == "name")
        object.SetName(std::string(value.Text()));
    else if (key == "layer")
        object.SetLayer(ReadLayer(value));
    else if (key == "active")
        object.SetActive(value.Bool());
    else if (key == "position")
        object.Transform().SetLocalPosition(ReadVec3(value));
    else if (key == "rotation")
        object.Transform().SetLocalRotation(ReadQuat(value));
    else if (key == "scale")
        object.Transform().SetLocalScale(ReadVec3(value));
    else
        return false;
    return true;
}

}  // namespace

const Class& FindClass(std::string_view name, JsonNode node) {
    if (const Class* found = Class::Find(name)) return *found;
    // The search below only words the error and never picks a class. With "a::Label" and
    // "b::Label" listed, "Label" gives ": a::Label, b::Label". The "::" in front keeps "UILabel"
    // out of the list.
    std::string candidates;
    for (const Class* listed : Class::Listed())
        if (listed->FullName().ends_with("::" + std::string(name)))
            candidates += (candidates.empty() ? ": " : ", ") + listed->FullName();
    node.Fail(candidates.empty() ? "there is no class " + Quoted(name)
                                 : "several classes are called " + Quoted(name) + candidates);
}

const Template& FindTemplate(std::string_view guid, JsonNode place) {
    const auto* found =
        LoadFor(place, [&] { return dynamic_cast<Template*>(Assets::Load(guid, AssetKind::Template)); });
    if (!found) place.Fail("there is no template " + Quoted(guid));
    // Loading can return a template whose file is still being read, as when A holds a copy of B
    // and B one of A. Copying it now would take a half-built tree.
    if (!found->IsComplete()) place.Fail("the template " + Quoted(guid) + " contains itself");
    return *found;
}

// ContentReader

void ContentReader::Read(JsonNode node, const Kind& kind, void* to) {
    // Text with "#" goes on to the base reader; other text is looked up as a colour of the current
    // layout styles.
    if (kind.form == Form::Color && node.IsText() && !node.Text().starts_with('#'))
        *static_cast<Color*>(to) = LayoutStyles::Current().ReadColor(node, false);
    else
        JsonReader::Read(node, kind, to);
}

void ContentReader::ReadFields(JsonNode node, const Class& which, void* self,
                               std::initializer_list<std::string_view> reserved) {
    for (const auto& [key, value] : node.Members()) {
        if (std::ranges::find(reserved, key) != reserved.end()) continue;
        // Only keys that are present are written, so a field that the JSON omits keeps the value
        // it had.
        const Field* field = which.FindField(key);
        if (!field) value.Fail(which.Name() + " has no field " + Quoted(key));
        Read(value, field->kind(), field->In(self));
    }
}

void ContentReader::AddFields(JsonNode node, const std::vector<Field>& fields, void* record) {
    for (const auto& [key, value] : node.Members()) {
        const auto field = std::ranges::find(fields, key, &Field::name);
        if (field == fields.end()) value.Fail("there is no field " + Quoted(key));
        const Kind& kind = field->kind();
        void* to = field->In(record);
        // Each element is read into a new entry at the end, so [c] added to [a, b] gives [a, b,
        // c], and duplicates stay. A record recurses only if it is written as an object; in any
        // other form it is read like a plain value.
        if (kind.form == Form::List)
            for (const JsonNode element : value.Elements()) Read(element, kind.element(), kind.add(to, nullptr));
        else if (kind.form == Form::Record && value.IsObject())
            AddFields(value, kind.fields(), to);
        else
            Read(value, kind, to);
    }
}

void ContentReader::ReadRecord(JsonNode node, const Kind& kind, void* to) {
    const auto& fields = kind.fields();
    // Records can nest, so the outer class is put back at the end. Otherwise an unknown key after
    // a nested record would be reported under the wrong class.
    const std::type_info* outer = std::exchange(_record, kind.type);
    if (!node.IsObject() && !node.IsList() && !fields.empty())
        Read(node, fields[0].kind(), fields[0].In(to));
    else
        ReadMembers(node, fields, to);
    _record = outer;
}

void ContentReader::ReadText(JsonNode node, std::string& to) {
    const std::string_view text = node.Text();
    // This is only a check: the text is stored as written, and no action is bound here. Without a
    // tree there is nothing to search, so the check is skipped.
    if (_from && text.starts_with('#') && IsActionReference(text) && !FindAction(*_from, text))
        node.Fail("there is no action " + Quoted(text) + " seen from " + _from->Path());
    to.assign(text);
}

void ContentReader::ReadReference(JsonNode node, const Kind& kind, void* to) {
    const std::string_view name = node.Text();
    if (name.empty()) {
        kind.set(to, nullptr);
    } else if (name.starts_with('#')) {
        // Unlike a missing asset below, a path that leads nowhere in the tree throws and ends the
        // reading.
        JoinInTree(node, name.substr(1), kind, to);
    } else if (!LoadFor(node, [&] { return Assets::Join(name, kind, to); })) {
        // A missing asset is reported and the reference stays null, so that the rest of the content can be used.
        Errors::Try(nullptr, [&] { node.Fail("there is no " + ShortName(*kind.element().type) + " " + Quoted(name)); });
    }
}

void ContentReader::JoinInTree(JsonNode node, std::string_view reference, const Kind& kind, void* to) {
    if (!_from) node.Fail("\"#\" refers to objects of a tree, and this is none");
    // Without a colon this is the length, so the whole text is the path and no class is wanted.
    // "Icon:UISprite" gives 4, hence "Icon" and "UISprite".
    const size_t colon = std::min(reference.find(':'), reference.size());
    const SceneObject* object = FollowPath(*_from, reference.substr(0, colon));
    if (!object) node.Fail("nothing stands at " + Quoted(reference.substr(0, colon)) + " seen from " + _from->Path());
    const Class* wanted = colon < reference.size() ? &FindClass(reference.substr(colon + 1), node) : nullptr;
    // kind.set both tests and assigns: it returns false if the reference can't hold this object.
    // Then the components are tried in order and the first that fits wins. A named class skips the
    // object itself.
    if (!wanted && kind.set(to, const_cast<SceneObject*>(object))) return;
    for (Component* component : object->Components())
        if ((!wanted || component->GetClass().IsA(wanted->Type())) && kind.set(to, component)) return;
    node.Fail(object->Path() + " has no " + (wanted ? wanted->Name() : ShortName(*kind.element().type)));
}

void ContentReader::ReadUnknown(std::string_view key, JsonNode node) {
    // _record is null until ReadRecord sets it, so this may be called only while a record is being
    // read.
    node.Fail(ShortName(*_record) + " has no field " + Quoted(key));
}

// TreeReader

SceneObject& TreeReader::Add(JsonNode node, SceneObject* parent, std::string_view name) {
    SceneObject& object = AddRoot(node, parent, name);
    for (const auto& [key, value] : node.Members()) {
        // Values of the node are applied after the copy is made, so they replace those of the
        // template. AddRoot has already used "template".
        if (ReadOwn(object, key, value) || key == "template") continue;
        if (key == "components") {
            for (const JsonNode component : value.Elements()) AddComponent(object, component);
        } else if (key == "children") {
            for (const JsonNode child : value.Elements()) Add(child, &object);
        } else if (key == "keep") {
            // False adds nothing; it doesn't take the mark off a copy whose template has it.
            if (value.Bool()) AddKeep(object);
        } else if (key == "set" && node.Find("template")) {
            // Queued like the component fields, because its values may refer to objects that are
            // made later. Without a template the key ends in the error below.
            _fillings.push_back({&object, nullptr, value});
        } else if (parent || (key != "kind" && key != "guid")) {
            // Only a root may have "kind" and "guid", which describe the asset and not the object.
            value.Fail("an object has no " + Quoted(key));
        }
    }
    return object;
}

/// Adds an empty object, or a copy of the template that the node names.
SceneObject& TreeReader::AddRoot(JsonNode node, SceneObject* parent, std::string_view name) {
    const JsonNode source = node.Find("template");
    if (!source) return _builder.Add(std::string(name), parent);
    const Template& found = FindTemplate(source.Text(), source);
    // The lambda returns a pointer because LoadFor's plain auto would drop a reference and return
    // the object by value.
    return *LoadFor(source, [&] { return &_builder.AddCopy(found.Root(), parent); });
}

void TreeReader::AddKeep(SceneObject& object) { _builder.Add(object, Class::Of<Kept>()); }

void TreeReader::AddComponent(SceneObject& object, JsonNode node) {
    const JsonNode type = node.Find("type");
    if (!type) node.Fail("a component needs its \"type\"");
    const Class& which = FindClass(type.Text(), type);
    if (!which.IsComponent() || !which.CanMake())
        type.Fail(which.Name() + (which.IsComponent() ? " is abstract" : " is no component"));
    Component& component = _builder.Add(object, which);
    // Applied right away, which is why SetFields lists "enabled" as reserved along with "type".
    if (const JsonNode enabled = node.Find("enabled")) component.SetEnabled(enabled.Bool());
    _fillings.push_back({&object, &component, node});
}

void TreeReader::SetFields() {
    // Nothing in this loop may add to _fillings, since a growing vector would invalidate the
    // iteration. Entries run in the order they were queued, so a later one overwrites an earlier
    // one for the same field.
    for (const auto& [object, component, node] : _fillings) {
        if (component) {
            const Class& which = component->GetClass();
            ContentReader(object).ReadFields(node, which, which.Self(*component), {"type", "enabled"});
        } else {
            for (const auto& [key, value] : node.Members()) Set(*object, key, value);
        }
    }
    _fillings.clear();
}

void TreeReader::Set(SceneObject& object, std::string_view key, JsonNode value) {
    size_t colon = key.find(':');
    // In "ui::Label.text" the first colon belongs to the class name, so there is no path. In
    // "Icon:ui::Label.text" it is a single colon and stays the separator.
    if (key.substr(std::min(colon, key.size())).starts_with("::")) colon = key.npos;  // the "::" of a namespace
    const size_t start = colon == key.npos ? 0 : colon + 1;
    // The last dot counts, so a path may contain dots itself. "Title/Icon:UISprite.spriteName" has
    // its colon at 10, start at 11 and dot at 19, which gives the class "UISprite" and the field
    // "spriteName".
    const size_t dot = std::min(key.rfind('.'), key.size());
    // A dot before start belongs to the path, as in "a.b:UISprite", so the field is missing there
    // too.
    if (dot < start || dot == key.size()) value.Fail("expected \"Class.field\" or \"path:Class.field\"");
    SceneObject* owner = colon == key.npos ? &object : object.Child(key.substr(0, colon));
    if (!owner) value.Fail("the template has no " + Quoted(key.substr(0, colon)));
    const Class& wanted = FindClass(key.substr(start, dot - start), value);
    for (Component* component : owner->Components()) {
        const Class& which = component->GetClass();
        if (!which.IsA(wanted.Type())) continue;
        // Looked up in the component's actual class, so a key that names a base class also reaches
        // fields of the derived one. Only the first matching component is considered, even if it
        // lacks the field.
        const Field* field = which.FindField(key.substr(dot + 1));
        if (!field) value.Fail(which.Name() + " has no field " + Quoted(key.substr(dot + 1)));
        // "#" paths in the value start at the owner, not at the object that carries the "set".
        ContentReader(owner).Read(value, field->kind(), field->In(which.Self(*component)));
        return;
    }
    value.Fail(owner->Path() + " has no " + wanted.Name());
}

}  // namespace engine
