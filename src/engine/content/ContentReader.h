#pragma once
#include "engine/json/Json.h"
#include "engine/scene/Builder.h"

namespace engine {

class Template;

/// Reads authored content. An unknown name is an error, a record may be written as the text of its first field, and
/// references are resolved at once.
class ContentReader final : public JsonReader {
public:
    /// `from` is the object at which "#path" starts. It is null outside of trees.
    explicit ContentReader(const SceneObject* from = nullptr) : _from(from) {}

    /// Also accepts the name of a colour, as in a layout.
    void Read(JsonNode node, const Kind& kind, void* to) override;
    /// Reads the members of a component or an asset, except for the reserved ones, which have another meaning.
    void ReadFields(JsonNode node, const Class& which, void* self, std::initializer_list<std::string_view> reserved);
    /// Merges more content into a record: lists grow, records keep their other fields, and everything else is replaced.
    void AddFields(JsonNode node, const std::vector<Field>& fields, void* record);

private:
    void ReadRecord(JsonNode node, const Kind& kind, void* to) override;
    void ReadText(JsonNode node, std::string& to) override;
    void ReadReference(JsonNode node, const Kind& kind, void* to) override;
    void ReadUnknown(std::string_view key, JsonNode node) override;
    void JoinInTree(JsonNode node, std::string_view reference, const Kind& kind, void* to);

    const SceneObject* _from;
    const std::type_info* _record = nullptr;  // the class of the current record, for error messages
};

/// Makes scene objects from JSON. All objects and components are made first, then their fields are set, so that every
/// reference finds its target.
class TreeReader {
public:
    explicit TreeReader(Builder& builder) : _builder(builder) {}

    SceneObject& Add(JsonNode node, SceneObject* parent, std::string_view name = "Object");
    void AddComponent(SceneObject& object, JsonNode node);
    /// Makes the object outlast its scene.
    void AddKeep(SceneObject& object);
    void SetFields();
    /// Sets a field: "UILabel.text", or "Title/Icon:UISprite.spriteName" for a descendant.
    void Set(SceneObject& object, std::string_view key, JsonNode value);

private:
    struct Filling {
        SceneObject* object;
        Component* component;  // null if `node` is the "set" of a copied template
        JsonNode node;
    };
    SceneObject& AddRoot(JsonNode node, SceneObject* parent, std::string_view name);

    Builder& _builder;
    std::vector<Filling> _fillings;
};

/// Finds a class that content names. Throws a JsonError if there is none, or if several namespaces have one.
const Class& FindClass(std::string_view name, JsonNode node);
/// Finds a template that content names at this place. It is complete and can be copied.
const Template& FindTemplate(std::string_view guid, JsonNode place);

}  // namespace engine
