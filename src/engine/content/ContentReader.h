#pragma once
#include "engine/json/Json.h"
#include "engine/scene/Builder.h"

namespace engine {

class Template;

/// Reads what authors have written: an unknown name is an error, a record may be written as the text of its first
/// field, and references are followed at once.
class ContentReader final : public JsonReader {
public:
    /// `from` is the object that "#path" starts at; none outside of trees.
    explicit ContentReader(const SceneObject* from = nullptr) : _from(from) {}

    /// A colour may be written by its name, as in a layout.
    void Read(JsonNode node, const Kind& kind, void* to) override;
    /// The members of a component or an asset but for the reserved ones, which say something else.
    void ReadFields(JsonNode node, const Class& which, void* self, std::initializer_list<std::string_view> reserved);
    /// Adds to what has been read: lists grow, records keep their other fields, and the rest is replaced.
    void AddFields(JsonNode node, const std::vector<Field>& fields, void* record);

private:
    void ReadRecord(JsonNode node, const Kind& kind, void* to) override;
    void ReadText(JsonNode node, std::string& to) override;
    void ReadReference(JsonNode node, const Kind& kind, void* to) override;
    void ReadUnknown(std::string_view key, JsonNode node) override;
    void JoinInTree(JsonNode node, std::string_view reference, const Kind& kind, void* to);

    const SceneObject* _from;
    const std::type_info* _record = nullptr;  // what is being read, for messages
};

/// Makes scene objects from JSON: first all objects and components, then, when every reference has something to point
/// at, their fields.
class TreeReader {
public:
    explicit TreeReader(Builder& builder) : _builder(builder) {}

    SceneObject& Add(JsonNode node, SceneObject* parent, std::string_view name = "Object");
    void AddComponent(SceneObject& object, JsonNode node);
    /// The object outlasts its scene.
    void AddKeep(SceneObject& object);
    void SetFields();
    /// "UILabel.text", or "Title/Icon:UISprite.spriteName" for what lies below.
    void Set(SceneObject& object, std::string_view key, JsonNode value);

private:
    struct Filling {
        SceneObject* object;
        Component* component;  // null: `node` is what "set" changes in a copied template
        JsonNode node;
    };
    SceneObject& AddRoot(JsonNode node, SceneObject* parent, std::string_view name);

    Builder& _builder;
    std::vector<Filling> _fillings;
};

/// The class that content names; a JsonError tells which ones could be meant.
const Class& FindClass(std::string_view name, JsonNode node);
/// The template that content names at this place, ready to be copied.
const Template& FindTemplate(std::string_view guid, JsonNode place);

}  // namespace engine
