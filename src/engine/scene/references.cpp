#include "engine/scene/references.h"
#include "engine/Errors.h"
#include "engine/Log.h"
#include <cctype>

namespace engine {
namespace {

/// The three parts of a reference such as "#..:ShopView.OnConfirmClick".
struct Pieces {
    std::string_view path, className, action;

    explicit Pieces(std::string_view text) {
        const size_t colon = text.find(':');
        const size_t dot = colon == text.npos ? text.npos : text.rfind('.');
        if (!text.starts_with('#') || dot == text.npos || dot < colon) return;
        path = text.substr(1, colon - 1);
        className = text.substr(colon + 1, dot - colon - 1);
        action = text.substr(dot + 1);
    }
};

bool IsIdentifier(std::string_view text) {
    return !text.empty() &&
           std::ranges::all_of(text, [](unsigned char c) { return std::isalnum(c) || c == '_' || c == ':'; });
}

}  // namespace

SceneObject* FollowPath(const SceneObject& from, std::string_view path) {
    auto* object = const_cast<SceneObject*>(&from);
    while (object && !path.empty()) {
        if (path != ".." && !path.starts_with("../")) return object->Child(path);
        object = object->Parent();
        path.remove_prefix(std::min<size_t>(path.size(), 3));
    }
    return object;
}

bool IsActionReference(std::string_view text) {
    const Pieces pieces(text);
    return IsIdentifier(pieces.className) && IsIdentifier(pieces.action);
}

FoundAction FindAction(const SceneObject& from, std::string_view reference) {
    const Pieces pieces(reference);
    const Class* which = Class::Find(pieces.className);
    SceneObject* object = which ? FollowPath(from, pieces.path) : nullptr;
    if (object)
        for (Component* component : object->Components())
            if (component->GetClass().IsA(which->Type()))
                if (const Action* action = component->GetClass().FindAction(pieces.action)) return {component, action};
    return {};
}

bool FoundAction::Call(const Value& value) const { return action->call(receiver->GetClass().Self(*receiver), value); }

int SceneObject::Send(std::string_view action, const Value& value) {
    if (!IsActiveInHierarchy()) return 0;
    int found = 0;
    std::vector<Ref<Component>> receivers;  // a copy, because an action may add and destroy components
    for (Component* component : _components)
        if (component->GetClass().FindAction(action)) receivers.emplace_back(component);
    for (const Ref<Component>& receiver : receivers) {
        Component* component = receiver.Get();
        if (!component) continue;
        ++found;
        Errors::Try(component, [&] {
            if (!FoundAction{component, component->GetClass().FindAction(action)}.Call(value))
                Warn(component, "{0}.{1} wants another kind of value", component->ClassName(), action);
        });
    }
    return found;
}

}  // namespace engine
