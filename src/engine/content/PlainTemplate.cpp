#include "engine/content/PlainTemplate.h"
#include "base/Guard.h"
#include "base/text.h"
#include "engine/Player.h"
#include "engine/scene/Builder.h"

namespace engine {
namespace {

struct Looks {
    PlainLooks dress;
    std::vector<const Class*> making;  // views whose plain templates are being made, the first one first
};

constexpr int ListEntries = 4;

/// The parts by the class that a field refers to; a derived class counts as the first that it is.
constexpr std::pair<std::string_view, PlainPart> PartsByClass[] = {
    {"UILabel", PlainPart::Label},    {"UIInput", PlainPart::Label},      {"UIButton", PlainPart::Button},
    {"UIToggle", PlainPart::Button},  {"UIPopupList", PlainPart::Button}, {"UIProgressBar", PlainPart::Bar},
    {"UIGrid", PlainPart::Grid},      {"UITable", PlainPart::Grid},       {"UIScrollView", PlainPart::List},
    {"UIWidget", PlainPart::Picture},
};

PlainPart PartOf(const Class& which) {
    for (const auto& [name, part] : PartsByClass)
        if (const Class* known = Class::Find(name); known && which.IsA(known->Type())) return part;
    return PlainPart::Object;
}

/// What a button is about: "close" for "_closeButton", "OnCloseClicked" and "HandleCloseButtonClick".
std::string SubjectOf(std::string_view name) {
    std::string subject = ToLower(name);
    std::erase(subject, '_');
    for (const std::string_view start : {"on", "handle", "button", "btn"})
        if (subject.starts_with(start) && subject.size() > start.size()) subject.erase(0, start.size());
    for (const std::string_view end : {"ed", "click", "press", "tapp", "button", "btn"})
        if (subject.ends_with(end) && subject.size() > end.size()) subject.resize(subject.size() - end.size());
    return subject;
}

class Maker {
public:
    explicit Maker(Builder& builder) : _builder(builder) {}

    /// The component, and below its object a part for each field and action.
    Component& AddView(SceneObject& object, const Class& view) {
        Component& component = _builder.Add(object, view);
        _views.push_back(&view);
        for (const Field& field : view.Fields())
            Add(object, std::string(field.name), field.kind(), field.In(view.Self(component)));
        for (const Action& action : view.Actions())
            if (!object.Child(action.name)) AddButton(object, view, action);
        _views.pop_back();
        Dress(object, PlainPart::View);
        return component;
    }

    /// Once the view is complete: each template is a view of its own.
    void JoinTemplates() const {
        const auto& making = Player::Current().Part<Looks>().making;
        for (const auto& [which, kind, field] : _templates)
            if (std::ranges::find(making, which) == making.end()) Assets::Join("plain:" + which->Name(), *kind, field);
    }

private:
    struct Copied {
        const Class* which;
        const Kind* kind;
        void* field;
    };

    /// What stands for one field; nothing for plain values and for assets.
    void Add(SceneObject& parent, const std::string& name, const Kind& kind, void* field) {
        switch (kind.form) {
        case Form::Reference:
            AddReferred(parent, name, kind, field);
            break;
        case Form::List:
            AddList(parent, name, kind, field);
            break;
        case Form::Shared:
        case Form::Optional:
            if (kind.add && RefersToObjects(kind.element()))
                AddRecord(parent, name, kind.element(), kind.add(field, nullptr));
            break;
        case Form::Record:
            if (RefersToObjects(kind)) AddRecord(parent, name, kind, field);
            break;
        default:
            break;
        }
    }

    void AddReferred(SceneObject& parent, const std::string& name, const Kind& kind, void* field) {
        const std::type_info& type = *kind.element().type;
        if (type == typeid(SceneObject)) {
            SceneObject& object = _builder.Add(name, &parent);
            kind.set(field, &object);
            Dress(object, PlainPart::Object);
            return;
        }
        const Class* which = ClassFor(type);
        if (!which || std::ranges::find(_views, which) != _views.end()) return;
        const bool isOfEngine = IsOfEngine(*which);
        if (!isOfEngine && (Contains(name, "Prefab") || Contains(name, "Template"))) {  // copied while the game runs
            _templates.push_back({which, &kind, field});
            return;
        }
        if (which->Name() == "UIButton")
            for (const Action& action : _views.back()->Actions())
                if (SubjectOf(action.name) == SubjectOf(name) && !parent.Child(action.name)) {
                    kind.set(field, AddButton(parent, *_views.back(), action));
                    return;
                }
        SceneObject& object = _builder.Add(name, &parent);
        if (isOfEngine) {
            kind.set(field, &_builder.Add(object, *which));
            Dress(object, PartOf(*which));
        } else {
            kind.set(field, &AddView(object, *which));
        }
    }

    void AddList(SceneObject& parent, const std::string& name, const Kind& kind, void* field) {
        if (!RefersToObjects(kind.element())) return;
        SceneObject& list = _builder.Add(name, &parent);
        for (int i = 0; i < ListEntries; ++i) kind.add(field, nullptr);
        for (int i = 0; i < ListEntries; ++i)
            Add(list, name + std::to_string(i + 1), kind.element(), kind.at(field, static_cast<size_t>(i)));
        Dress(list, PlainPart::List);
    }

    void AddRecord(SceneObject& parent, const std::string& name, const Kind& kind, void* record) {
        SceneObject& object = _builder.Add(name, &parent);
        _records.push_back(&kind);
        for (const Field& field : kind.fields()) Add(object, std::string(field.name), field.kind(), field.In(record));
        _records.pop_back();
        Dress(object, PlainPart::Object);
    }

    Component* AddButton(SceneObject& parent, const Class& view, const Action& action) {
        SceneObject& object = _builder.Add(std::string(action.name), &parent);
        Component* made = nullptr;
        if (const Class* button = Class::Find("UIButton")) {
            Component& component = _builder.Add(object, *button);
            made = &component;
            const std::string call = "#..:" + view.Name() + '.' + std::string(action.name);
            if (const Field* clicks = button->FindField("onClick"); clicks && clicks->kind().form == Form::List)
                *static_cast<std::string*>(clicks->kind().add(clicks->In(button->Self(component)), nullptr)) = call;
        }
        Dress(object, PlainPart::Button);
        return made;
    }

    static bool IsOfEngine(const Class& which) { return which.FullName().starts_with("engine::"); }

    /// A component class that can be made: this one, else the one that is derived from it. The engine's first one will
    /// do; of several classes of the game none is better than a wrong one.
    static const Class* ClassFor(const std::type_info& wanted) {
        const Class* known = Class::Find(wanted);
        if (known && known->IsComponent() && known->CanMake()) return known;
        const Class* found = nullptr;
        for (const Class* listed : Class::Listed())
            if (listed->IsComponent() && listed->CanMake() && listed->IsA(wanted)) {
                if (found) return nullptr;
                found = listed;
                if (IsOfEngine(*found)) break;
            }
        return found;
    }

    /// Whether a value of this kind has a reference that a part could stand for. Records inside themselves have not.
    bool RefersToObjects(const Kind& kind) const {
        if (kind.form == Form::Reference)
            return *kind.element().type == typeid(SceneObject) || ClassFor(*kind.element().type);
        if (kind.form == Form::Record) {
            if (std::ranges::find(_records, &kind) != _records.end()) return false;
            _records.push_back(&kind);
            const bool refers =
                std::ranges::any_of(kind.fields(), [&](const Field& field) { return RefersToObjects(field.kind()); });
            _records.pop_back();
            return refers;
        }
        return kind.element && kind.form != Form::Map && RefersToObjects(kind.element());
    }

    void Dress(SceneObject& object, PlainPart part) {
        if (const Looks& looks = Player::Current().Part<Looks>(); looks.dress) looks.dress(_builder, object, part);
    }

    Builder& _builder;
    std::vector<Copied> _templates;             // fields that refer to templates
    std::vector<const Class*> _views;           // from the root down: a class met again stays empty
    mutable std::vector<const Kind*> _records;  // the same for records
};

}  // namespace

void SetPlainLooks(PlainLooks looks) { Player::Current().Part<Looks>().dress = std::move(looks); }

Ptr<Template> MakePlainTemplate(std::string_view className) {
    const Class* view = Class::Find(className);
    if (!view || !view->IsComponent() || !view->CanMake())
        throw GameError("no plain template can be made: there is no component class \"" + std::string(className) + '"');
    auto& making = Player::Current().Part<Looks>().making;
    making.push_back(view);
    const Scope end([&] { making.pop_back(); });
    Builder builder(nullptr);
    SceneObject& root = builder.Add(view->Name());
    Maker maker(builder);
    maker.AddView(root, *view);
    maker.JoinTemplates();
    builder.Finish();
    auto made = Make<Template>(root);
    made->SetName(view->Name());
    return made;
}

}  // namespace engine
