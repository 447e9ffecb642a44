#pragma once
#include "engine/json/Json.h"
#include "engine/scene/Component.h"

namespace engine {

bool IsOfGame(const Class& which);
/// Whether the class is a widget, button, bar, input field, grid or scroll view of the engine, or derived from one.
bool IsOfUIKit(const Class& which);
/// Returns the class of the component to add for a field of this type: the type itself or a derived class. Returns null
/// if several classes of the game fit.
const Class* ClassToMake(const std::type_info& type);

/// The fields and actions of a view while its layout is read.
class ViewFields {
public:
    /// The place of one reference in the view.
    struct Slot {
        std::string path;
        const Kind* kind = nullptr;
        void* at = nullptr;

        const std::type_info& Type() const { return *kind->element().type; }
    };

    explicit ViewFields(Component& view) : _view(view) {}

    Component& View() const { return _view; }

    /// Whether a path such as "label", "record.label" or "list[2]" leads to a field that a layout can set.
    bool Has(std::string_view path) const;
    bool IsRecord(std::string_view path) const { return KindAt(path)->form == Form::Record; }
    /// Returns the class to which the field refers. For a record that is SceneObject.
    const std::type_info& TypeOf(std::string_view path) const;
    /// Returns the reference to set for a path. A list gets a new element; a longer path such as "list.label" refers to
    /// the last record in it. Returns nothing for a record.
    std::optional<Slot> Take(std::string_view path);
    std::vector<std::string_view> Names() const;

    /// Marks a field or an action as complete even though no object shows or calls it.
    void Settle(std::string_view name) { _settled.emplace_back(name); }
    bool IsSettled(std::string_view name) const;

    /// Returns all references to objects and components that are still null. An empty list is returned with a null
    /// `at`.
    std::vector<Slot> OpenSlots() const;
    /// Returns the actions that only a button could call, but none does.
    std::vector<std::string> UncalledActions() const;

private:
    const Kind* KindAt(std::string_view path) const;
    void AddOpenSlots(const std::string& path, const Kind& kind, void* at, std::vector<Slot>& open) const;

    Component& _view;
    std::vector<std::string> _settled;
};

}  // namespace engine
