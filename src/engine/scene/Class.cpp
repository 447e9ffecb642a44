/*
 * Keeps a registry of described classes, so that they can be found by name or by C++ type. Add
 * enters a description under its type and its names. List marks it as part of a class list, which
 * gives it precedence in Find and settles clashes between short names. Entries keep their
 * addresses until the program ends, so other code may hold pointers to them.
 */
#include "engine/scene/Class.h"
#include "engine/scene/Component.h"
#include <cxxabi.h>
#include <deque>
#include <typeindex>
#include <unordered_map>

namespace engine {
namespace {

/// Returns "Inner" for "Diza::Outer::Inner". Template arguments are left unchanged.
std::string_view ShortName(std::string_view fullName) {
    // Searching back from the '<' skips separators inside template arguments:
    // "Diza::List<Diza::Item>" gives "List<Diza::Item>". Without a '<' the search covers the whole
    // name.
    const size_t space = fullName.rfind("::", fullName.find('<'));
    return space == fullName.npos ? fullName : fullName.substr(space + 2);
}

struct Known {
    std::deque<Class> classes;  // a deque, since pointers to its elements must stay valid
    std::unordered_map<std::type_index, const Class*> byType;
    std::unordered_multimap<std::string_view, const Class*> byName;  // by short and by full name
    std::vector<const Class*> listed;
};

Known& ListedClasses() {
    static auto* const known = new Known;  // never destroyed, since assets may use it in static destructors
    return *known;
}

bool IsListed(const Class* known) {
    return std::ranges::find(ListedClasses().listed, known) != ListedClasses().listed.end();
}

/// Searches the base classes in the compiler's type information.
bool Derives(const std::type_info& type, const std::type_info& base) {
    if (type == base) return true;
    // This type information describes a class with one plain base, and the one below a class with
    // several or virtual bases. A type with neither has no bases, so the search ends.
    if (const auto* single = dynamic_cast<const abi::__si_class_type_info*>(&type))
        return Derives(*single->__base_type, base);
    if (const auto* several = dynamic_cast<const abi::__vmi_class_type_info*>(&type))
        for (unsigned i = 0; i < several->__base_count; ++i)
            if (Derives(*several->__base_info[i].__base_type, base)) return true;
    return false;
}

}  // namespace

const std::vector<Field>& Class::Fields() const {
    static const std::vector<Field> none;
    return _fields ? _fields() : none;
}

const Field* Class::FindField(std::string_view name) const {
    for (const Field& field : Fields())
        if (field.name == name) return &field;
    return nullptr;
}

const Action* Class::FindAction(std::string_view name) const {
    for (const Action& action : _actions)
        if (action.name == name) return &action;
    return nullptr;
}

bool Class::IsA(const std::type_info& base) const { return Derives(*_type, base); }

Object* Class::New() const {
    if (!_new) throw GameError(_fullName + " can't be made by name: it is abstract or its constructor wants something");
    return _new();
}

const Class& Class::Add(Class made) {
    Known& all = ListedClasses();
    made._fullName = ReadableName(made._type->name());
    made._name = ShortName(made._fullName);
    const Class& known = all.classes.emplace_back(std::move(made));
    all.byType[*known._type] = &known;
    // The keys are views into _fullName, which stays in place in the deque. A view of _name
    // wouldn't do, since List may rewrite that string.
    all.byName.emplace(ShortName(known._fullName), &known);
    // Without a namespace both names are equal, and a second row would make Find see two matches
    // and return null.
    if (known._fullName != known._name) all.byName.emplace(known._fullName, &known);
    return known;
}

const Class* Class::Find(std::string_view name) {
    const Class* found = nullptr;
    const auto [first, last] = ListedClasses().byName.equal_range(name);
    for (auto row = first; row != last; ++row) {
        // Of two matches, a listed one beats an unlisted one in either order, but two of the same
        // standing give null.
        if (found && IsListed(found) == IsListed(row->second))
            return nullptr;  // ambiguous: the caller must add the namespace
        if (!found || IsListed(row->second)) found = row->second;
    }
    return found;
}

const Class* Class::Find(const std::type_info& type) {
    const auto found = ListedClasses().byType.find(type);
    return found == ListedClasses().byType.end() ? nullptr : found->second;
}

const std::vector<const Class*>& Class::Listed() { return ListedClasses().listed; }

void Class::List(const Class& listed) {
    if (IsListed(&listed)) return;
    // The comparison uses full names cut short, because _name may already be the long form after
    // an earlier clash. A::Shop is named "Shop" until B::Shop is listed; then both carry their
    // namespaces.
    const std::string_view name = ShortName(listed._fullName);
    for (Class& other : ListedClasses().classes)
        if (&other != &listed && ShortName(other._fullName) == name && IsListed(&other)) {
            other._name = other._fullName;
            const_cast<Class&>(listed)._name = listed._fullName;
        }
    ListedClasses().listed.push_back(&listed);
}

std::string_view ClassNameOf(const Object& object) { return object.ClassName(); }

std::string_view Asset::ClassName() const {
    if (const Class* known = Class::Find(typeid(*this))) return known->Name();
    // Holds names for assets whose class isn't registered. The map doesn't move its strings as it
    // grows, so returned views stay valid.
    static std::unordered_map<std::type_index, std::string> names;
    std::string& name = names[typeid(*this)];
    if (name.empty()) name = ShortName(ReadableName(typeid(*this).name()));
    return name;
}

}  // namespace engine
