#pragma once
#include "engine/json/Json.h"
#include "engine/scene/Component.h"

namespace engine {

bool IsOfGame(const Class& which);
/// Whether it is one of the kit's widgets, buttons, bars, inputs, grids or scroll views, or derived from one.
bool IsOfUIKit(const Class& which);
/// The class to make for a field of this type: itself, else one derived from it. Null where the game has several.
const Class* ClassToMake(const std::type_info& type);

/// The fields and actions of one view, while its layout is being read.
class ViewFields {
public:
    /// Where one reference is kept.
    struct Slot {
        std::string path;
        const Kind* kind = nullptr;
        void* at = nullptr;

        const std::type_info& Type() const { return *kind->element().type; }
    };

    explicit ViewFields(Component& view) : _view(view) {}

    Component& View() const { return _view; }

    /// "label", "record.label" or "list[2]": whether it leads to something that a layout can place.
    bool Has(std::string_view path) const;
    bool IsRecord(std::string_view path) const { return KindAt(path)->form == Form::Record; }
    /// The class that the field refers to; that of a scene object for a record.
    const std::type_info& TypeOf(std::string_view path) const;
    /// A list gets a new element, unless the path goes on: "list.label" is of its last record. None for a record.
    std::optional<Slot> Take(std::string_view path);
    std::vector<std::string_view> Names() const;

    /// A field or an action that is as it should be, though nothing shows or calls it.
    void Settle(std::string_view name) { _settled.emplace_back(name); }
    bool IsSettled(std::string_view name) const;

    /// References to objects and components that nothing has been given to. An empty list has no `at`.
    std::vector<Slot> OpenSlots() const;
    /// Those that only a button could call.
    std::vector<std::string> UncalledActions() const;

private:
    const Kind* KindAt(std::string_view path) const;
    void AddOpenSlots(const std::string& path, const Kind& kind, void* at, std::vector<Slot>& open) const;

    Component& _view;
    std::vector<std::string> _settled;
};

}  // namespace engine
