/*
 * Finds the places in a view's fields that a layout can fill, by walking the reflected description
 * of its class along a path such as "record.label". Has tells whether a path leads to a reference;
 * TypeOf and Take rely on that answer and do no check of their own. Take writes to the view,
 * growing lists and creating missing elements on its way, and hands out the address of the
 * reference for the caller to set. Once the layout is read, OpenSlots and UncalledActions report
 * what is still null or uncalled, leaving out the names given to Settle.
 */
#include "engine/layout/ViewFields.h"
#include "base/text.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UIPopupList.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UIScrollView.h"
#include "engine/ui/UIToggle.h"
#include <map>
#include <typeindex>

namespace engine {
namespace {

/// One step of a path, such as "list[2]".
struct PathStep {
    std::string_view name;
    std::optional<size_t> index;

    // For "list[2]" the name is "list", and the number is read from just after the bracket up to
    // "]", which gives 2. A step without a bracket has no index.
    explicit PathStep(std::string_view text) : name(text.substr(0, text.find('['))) {
        if (name.size() < text.size()) index = std::strtoul(text.data() + name.size() + 1, nullptr, 10);
    }
};

const Field* FindIn(const std::vector<Field>& fields, std::string_view name) {
    const auto found = std::ranges::find(fields, name, &Field::name);
    return found == fields.end() ? nullptr : &*found;
}

bool IsHolder(const Kind& kind) {
    return kind.form == Form::List || kind.form == Form::Optional || kind.form == Form::Shared;
}

const Kind& Unwrapped(const Kind& kind) { return IsHolder(kind) ? Unwrapped(kind.element()) : kind; }

/// Whether a value of this kind refers to scene objects or components.
bool RefersToObjects(const Kind& outer, int depth = 0) {
    const Kind& kind = Unwrapped(outer);
    if (kind.form == Form::Reference) {
        const std::type_info& type = *kind.element().type;
        const auto fits = [&](const Class* which) { return which && which->IsComponent() && which->IsA(type); };
        return type == typeid(SceneObject) || fits(Class::Find(type)) || std::ranges::any_of(Class::Listed(), fits);
    }
    // The outermost record has depth 0, so records down to depth 3 are searched, and one at depth
    // 4 counts as having no references.
    constexpr int Deepest = 4;  // a record may contain its own type
    return kind.form == Form::Record && depth < Deepest && std::ranges::any_of(kind.fields(), [&](const Field& field) {
               return RefersToObjects(field.kind(), depth + 1);
           });
}

/// Returns the engine's component of this type. If there is none, returns the game's, but only if there is exactly one.
const Class* ListedComponentOf(const std::type_info& type) {
    const Class* found = nullptr;
    for (const Class* listed : Class::Listed())
        if (listed->IsComponent() && listed->CanMake() && listed->IsA(type)) {
            if (!IsOfGame(*listed)) return listed;
            if (found) return nullptr;
            found = listed;
        }
    return found;
}

}  // namespace

bool IsOfGame(const Class& which) { return !which.FullName().starts_with("engine::"); }

bool IsOfUIKit(const Class& which) {
    return std::ranges::any_of(std::array{&typeid(UIWidget), &typeid(UIButton), &typeid(UIProgressBar),
                                          &typeid(UIInput), &typeid(UIToggle), &typeid(UIPopupList), &typeid(UILayout),
                                          &typeid(UIScrollView)},
                               [&](const std::type_info* base) { return which.IsA(*base); });
}

const Class* ClassToMake(const std::type_info& type) {
    const Class* known = Class::Find(type);
    if (known && known->IsComponent() && known->CanMake()) return known;
    // The search covers hundreds of classes, so its result is cached until another class is listed.
    static std::map<std::pair<std::type_index, size_t>, const Class*> answers;
    const auto [answer, isNew] = answers.try_emplace({type, Class::Listed().size()});
    // A null answer is cached too, as isNew rather than the value decides whether to search.
    if (isNew) answer->second = ListedComponentOf(type);
    return answer->second;
}

// Ignores indexes and looks through holders, so "list[2].label" and "list.label" give the same
// kind. A step below anything but a record finds no fields and gives null.
const Kind* ViewFields::KindAt(std::string_view path) const {
    const std::vector<Field>* fields = &_view.GetClass().Fields();
    const Kind* kind = nullptr;
    for (const std::string& step : Split(path, '.')) {
        const Field* field = fields ? FindIn(*fields, PathStep(step).name) : nullptr;
        if (!field) return nullptr;
        kind = &Unwrapped(field->kind());
        fields = kind->form == Form::Record ? &kind->fields() : nullptr;
    }
    return kind;
}

bool ViewFields::Has(std::string_view path) const {
    const Kind* kind = KindAt(path);
    return kind && RefersToObjects(*kind);
}

const std::type_info& ViewFields::TypeOf(std::string_view path) const {
    const Kind& kind = *KindAt(path);
    return kind.form == Form::Reference ? *kind.element().type : typeid(SceneObject);
}

std::optional<ViewFields::Slot> ViewFields::Take(std::string_view path) {
    const std::vector<Field>* fields = &_view.GetClass().Fields();
    void* at = _view.GetClass().Self(_view);
    const Kind* kind = nullptr;
    const std::vector<std::string> steps = Split(path, '.');
    for (const std::string& text : steps) {
        const PathStep step(text);
        const Field& field = *FindIn(*fields, step.name);
        at = field.In(at);
        for (kind = &field.kind(); IsHolder(*kind); kind = &kind->element()) {
            const size_t count = kind->count(at);
            // Compares addresses rather than texts, so that in a path with a repeated name only
            // the last step adds an element.
            const bool adds = kind->form == Form::List && &text == &steps.back();
            // An index counts for lists only. Suppose a list has 2 elements: as the last step,
            // "list" takes place 2, a new one; "list.label" takes place 1, the last record; and
            // "list[4]" takes place 4, for which the loop below adds 3 elements. Without an index,
            // anything empty takes place 0.
            const size_t place = step.index && kind->form == Form::List ? *step.index
                                 : adds || count == 0                   ? count
                                                                        : count - 1;
            while (kind->count(at) <= place) kind->add(at, nullptr);
            at = kind->at(at, place);
        }
        if (kind->form == Form::Record) fields = &kind->fields();
    }
    // A record has no reference of its own, but its list has grown by now: after Take("list")
    // returns nothing, Take("list.label") finds the label of that new record.
    if (kind->form != Form::Reference) return {};
    return Slot{std::string(path), kind, at};
}

std::vector<std::string_view> ViewFields::Names() const {
    std::vector<std::string_view> names;
    for (const Field& field : _view.GetClass().Fields()) names.push_back(field.name);
    return names;
}

bool ViewFields::IsSettled(std::string_view name) const { return std::ranges::find(_settled, name) != _settled.end(); }

std::vector<ViewFields::Slot> ViewFields::OpenSlots() const {
    // Fields inherited from the engine's own classes are optional.
    const Class* base = nullptr;
    // Keeps the most derived engine class that the view is or extends: a match replaces the former
    // one if it derives from it.
    for (const Class* listed : Class::Listed())
        if (!IsOfGame(*listed) && _view.GetClass().IsA(listed->Type()) && (!base || listed->IsA(base->Type())))
            base = listed;
    std::vector<Slot> open;
    for (const Field& field : _view.GetClass().Fields())
        if (!base || !base->FindField(field.name))
            AddOpenSlots(std::string(field.name), field.kind(), field.In(_view.GetClass().Self(_view)), open);
    return open;
}

// Elements of a list share the list's path without an index, so settling "list" covers all of
// them, and settling "record" covers the fields below it.
void ViewFields::AddOpenSlots(const std::string& path, const Kind& kind, void* at, std::vector<Slot>& open) const {
    if (IsSettled(path) || !RefersToObjects(kind)) return;
    if (kind.form == Form::Reference) {
        if (!kind.get(at)) open.push_back({path, &kind, at});
    } else if (kind.form == Form::Record) {
        for (const Field& field : kind.fields())
            AddOpenSlots(path + '.' + std::string(field.name), field.kind(), field.In(at), open);
    } else if (kind.count(at) == 0) {
        // There is no element to point to, so the address is null and the kind is the one inside
        // the holders, which can be a record.
        open.push_back({path, &Unwrapped(kind), nullptr});
    } else {
        for (size_t i = 0; i < kind.count(at); ++i) AddOpenSlots(path, kind.element(), kind.at(at, i), open);
    }
}

std::vector<std::string> ViewFields::UncalledActions() const {
    constexpr std::string_view SentByEngine[] = {"OnClick", "OnTap", "OnDoubleTap"};
    std::vector<std::string> uncalled;
    for (const Action& action : _view.GetClass().Actions()) {
        // Takes such names as called by an animation, for example "OnAnimDone", and doesn't report
        // them.
        const bool isOfAnimation = Contains(action.name, "Anim") || action.name.ends_with("Event");
        if (action.parameter == base::ActionParameter::None && !isOfAnimation && !IsSettled(action.name) &&
            std::ranges::find(SentByEngine, action.name) == std::end(SentByEngine))
            uncalled.emplace_back(action.name);
    }
    return uncalled;
}

}  // namespace engine
