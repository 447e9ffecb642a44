#include "engine/container/Container.h"
#include "engine/Errors.h"
#include "engine/container/Installer.h"
#include <deque>

namespace engine {

std::string TypeNameOf(TypeKey type) {
    const std::string_view text = type();  // "… TypeText() [T = Diza::IShopService]"
    const size_t start = text.rfind("[T = ") + 5;
    return std::string(text.substr(start, text.size() - start - 1));
}

/// One binding and, for a single, the object that was made.
struct Binding::Entry {
    using Source = Container::Source;

    Container* home = nullptr;
    Source source = Source::Class;
    described::Recipe recipe;
    described::InScene inScene;
    Ref<Object> copied;
    std::string path;

    std::string id;
    TypeKey onlyInto = nullptr;
    bool isTransient = false;
    bool isAtOnce = false;

    bool isMaking = false;
    bool isMade = false;
    bool isInitialized = false;
    described::Made made;
    Object* component = nullptr;  // the scene component that was found or made, if any
    std::vector<void*> named;     // the object's address as each bound type; null if it is bound to null
    Life life;                    // empty if its life isn't tracked
    std::shared_ptr<const void> memory;

    bool IsThere() const { return life.IsNone() || life.Lasts(); }
    /// Whether the container has made the object and ends its life.
    bool IsOwn() const { return source == Source::Class; }

    // The end of a container has three steps. Each runs for all entries before the next.

    void Dispose() const {
        if (made.disposable && IsThere()) Errors::Try(component, [&] { made.disposable->Dispose(); });
    }
    void Destroy() const {  // hooks that run here may still ask for services
        if ((source == Source::Template || source == Source::NewObject) && IsThere())
            described::DestroyInScene(*component);
    }
    void EndLife() const {
        if (IsOwn() && made.object) made.object->EndLife();
    }
};

struct Container::BoundName {
    Binding::Entry* entry = nullptr;
    size_t place = 0;  // the index in the entry's `named`
};

struct Container::Core {
    using Entry = Binding::Entry;
    struct Signal {
        TypeKey type;
        Value key;
        SignalHandler handler;
    };

    Container* parent;
    std::shared_ptr<void> parentMemory;  // keeps the parent in memory, since destructors may use it
    std::vector<Container*> children;    // oldest first
    SignalBus bus;

    std::deque<Entry> entries;  // in order of binding
    std::unordered_map<TypeKey, std::vector<BoundName>> names;
    std::vector<Signal> signals;  // signal bindings that aren't attached yet
    std::vector<Entry*> made;     // in order of creation

    size_t completed = 0;  // the number of entries that Complete has handled
    bool isComplete = false;
    bool isInitialized = false;
    bool isEnding = false;
    bool hasEnded = false;

    explicit Core(Container* above)
        : parent(above), parentMemory(above ? above->KeepAlive() : nullptr), bus(above ? &above->Signals() : nullptr) {}
};

namespace {

using Entry = Binding::Entry;

/// The entries that are being made, outermost first. Error messages use them to show circles and who needs what.
std::vector<const Entry*> making;

std::string Wanted(TypeKey type, std::string_view id = {}) {
    std::string text = TypeNameOf(type);
    if (!id.empty()) text.append(" with the id \"").append(id).append("\"");
    return text;
}

/// Returns a text such as "; needed by ShopView, for Shop".
std::string NeededBy(const Asker& asker) {
    std::string text;
    const auto add = [&](TypeKey type) { text += (text.empty() ? "; needed by " : ", for ") + TypeNameOf(type); };
    if (asker.into && (making.empty() || making.back()->recipe.type != asker.into)) add(asker.into);
    for (auto entry = making.rbegin(); entry != making.rend(); ++entry) add((*entry)->recipe.type);
    return text;
}

[[noreturn]] void ThrowCircle(const Entry& again) {
    std::string text = "services need each other in their constructors, take one as Lazy<T>: ";
    const auto first = std::ranges::find(making, &again);
    for (auto entry = first; entry != making.end(); ++entry) text += TypeNameOf((*entry)->recipe.type) + " > ";
    throw ResolveError(text + TypeNameOf(again.recipe.type));
}

/// These need no binding: each container has its own.
bool IsBuiltIn(TypeKey type) { return type == KeyOf<Container>() || type == KeyOf<SignalBus>(); }

std::shared_ptr<void> NotOwned(void* thing) { return {std::shared_ptr<void>(), thing}; }

}  // namespace

// Binding

Binding& Binding::Single() {
    _entry.isTransient = false;
    return *this;
}

Binding& Binding::Transient() {
    if (!_entry.IsOwn())
        throw GameError(TypeNameOf(_entry.recipe.type) +
                        " can't be transient: only what a constructor makes can; for a "
                        "template there is BindFactory");
    _entry.isTransient = true;
    return *this;
}

Binding& Binding::AtOnce() {
    _entry.isAtOnce = true;
    return *this;
}

Binding& Binding::Id(std::string_view id) {
    _entry.id = id;
    return *this;
}

Binding& Binding::OnlyInto(TypeKey into) {
    _entry.onlyInto = into;
    return *this;
}

Binding::Entry& Container::AddEntry(Source source, const described::Recipe& recipe) {
    if (_core->isEnding)
        throw ResolveError("the container has ended, nothing can be bound: " + TypeNameOf(recipe.type));
    Entry& entry = _core->entries.emplace_back();
    entry.home = this;
    entry.source = source;
    entry.recipe = recipe;
    entry.named.resize(recipe.names.size());
    for (size_t place = 0; place < recipe.names.size(); ++place)
        _core->names[recipe.names[place]].push_back({&entry, place});
    return entry;
}

Binding Container::Add(const described::Recipe& recipe) { return Binding(AddEntry(Source::Class, recipe)); }

Binding Container::AddPlaced(Source source, const described::Recipe& recipe, const described::InScene& inScene,
                             Ref<engine::Object> copied, std::string_view path) {
    Entry& entry = AddEntry(source, recipe);
    entry.inScene = inScene;
    entry.copied = std::move(copied);
    entry.path = path;
    return Binding(entry);
}

Binding Container::AddInstance(std::span<const TypeKey> names, void* const* named, Life life,
                               std::shared_ptr<const void> keep) {
    Entry& entry = AddEntry(Source::Instance, {names.front(), names});
    entry.named.assign(named, named + names.size());
    entry.life = std::move(life);
    entry.memory = std::move(keep);
    entry.isMade = true;
    return Binding(entry);
}

void Container::AddFactory(TypeKey type, std::shared_ptr<described::FactoryCore> factory) {
    factory->_container = this;
    factory->_containerLife = ObjectLife();
    Entry& entry = AddEntry(Source::Instance, {type});
    entry.named.push_back(factory.get());
    entry.memory = std::move(factory);
    entry.isMade = true;
    _core->names[type].push_back({&entry, 0});
}

void Container::AddSignal(TypeKey type, const Value* key, void (*run)(const SignalHandler&, const void*),
                          AnyMethod method) {
    SignalHandler handler;
    handler.target = this;
    handler.call = run;
    handler.method = method;
    if (_core->isComplete)
        _core->bus.Bind(type, key, std::move(handler));
    else
        _core->signals.push_back({type, key ? *key : Value(), std::move(handler)});
}

// Looking up

/// Finds the binding of a type for an asker. The container's own bindings take precedence over its parent's, and those
/// for the asker's class over general ones. Returns an empty result if there is none.
Container::BoundName Container::Find(const Asker& asker, TypeKey type, std::string_view id) {
    for (const Container* container = this; container; container = container->_core->parent) {
        const auto names = container->_core->names.find(type);
        if (names == container->_core->names.end()) continue;
        for (const TypeKey into : {asker.into, TypeKey(nullptr)}) {
            BoundName found;
            for (const BoundName& name : names->second) {
                if (name.entry->onlyInto != into || name.entry->id != id) continue;
                if (found.entry)
                    throw ResolveError(Wanted(type, id) + " is bound more than once: to " +
                                       TypeNameOf(found.entry->recipe.type) + " and to " +
                                       TypeNameOf(name.entry->recipe.type) + NeededBy(asker));
                found = name;
            }
            if (found.entry) return found;
            if (!into) break;
        }
    }
    return {};
}

/// Makes the single if necessary. Returns false if it can't be used because it or its container has ended.
bool Container::MakeSingle(Entry& entry) {
    if (!entry.isMade) {
        if (entry.home->_core->isEnding) return false;
        entry.home->Make(entry);
        if (entry.home->_core->isEnding) return false;
    }
    return entry.IsThere();
}

void Container::CheckNotEnded(const Asker& asker, TypeKey type) const {
    if (_core->hasEnded)
        throw ResolveError("the container has ended, it can't give " + TypeNameOf(type) + NeededBy(asker));
}

void* Container::Need(const Asker& asker, TypeKey type, std::string_view id) {
    if (type == KeyOf<Container>()) return this;
    if (type == KeyOf<SignalBus>()) return &_core->bus;
    CheckNotEnded(asker, type);
    const BoundName name = Find(asker, type, id);
    if (!name.entry) throw ResolveError(Wanted(type, id) + " is not bound" + NeededBy(asker));
    Entry& entry = *name.entry;
    if (entry.isTransient)
        throw ResolveError(Wanted(type, id) + " is new at each use: take it as Ptr<T>" + NeededBy(asker));
    if (!MakeSingle(entry)) throw ResolveError(Wanted(type, id) + " has ended" + NeededBy(asker));
    if (!entry.named[name.place])
        throw ResolveError(Wanted(type, id) + " is bound to none: take it as Ptr<T>" + NeededBy(asker));
    return entry.named[name.place];
}

/// Returns null where Need would find nothing. A transient binding is an error in both, which says how to take it.
void* Container::TryFind(TypeKey type) {
    if (_core->hasEnded) return nullptr;
    const Asker asker{*this};
    if (!IsBuiltIn(type)) {
        const BoundName name = Find(asker, type, {});
        if (!name.entry) return nullptr;
        if (!name.entry->isTransient && !(MakeSingle(*name.entry) && name.entry->named[name.place])) return nullptr;
    }
    return Need(asker, type, {});
}

std::shared_ptr<void> Container::Share(const BoundName& name) {
    Entry& entry = *name.entry;
    if (entry.isTransient) return entry.home->MakeTransient(entry, name.place);
    if (!MakeSingle(entry)) return nullptr;
    void* thing = entry.named[name.place];
    return thing ? std::shared_ptr<void>(std::const_pointer_cast<void>(entry.memory), thing) : nullptr;
}

std::shared_ptr<void> Container::NeedShared(const Asker& asker, TypeKey type) {
    CheckNotEnded(asker, type);
    const BoundName name = Find(asker, type, {});
    if (!name.entry) throw ResolveError(Wanted(type) + " is not bound" + NeededBy(asker));
    return Share(name);
}

std::vector<std::shared_ptr<void>> Container::NeedAll(const Asker& asker, TypeKey type) {
    CheckNotEnded(asker, type);
    std::vector<std::shared_ptr<void>> all;
    for (const Container* container = this; container; container = container->_core->parent) {
        const auto names = container->_core->names.find(type);
        if (names == container->_core->names.end()) continue;
        const std::vector<BoundName>& bound = names->second;
        for (size_t i = 0; i < bound.size(); ++i) {  // by index, because making an object may add bindings
            const BoundName name = bound[i];
            if (name.entry->onlyInto && name.entry->onlyInto != asker.into) continue;
            if (std::shared_ptr<void> thing = Share(name)) all.push_back(std::move(thing));
        }
    }
    return all;
}

described::Lent Container::Lend(const Asker& asker, TypeKey type) {
    if (_core->hasEnded) return {};
    if (IsBuiltIn(type)) return {NotOwned(Need(asker, type, {})), ObjectLife()};
    const BoundName name = Find(asker, type, {});
    if (!name.entry) return {};
    Entry& entry = *name.entry;
    // The component's own object may use other services, so it can't be used after the container.
    if (entry.isTransient) return {Share(name), ObjectLife()};
    if (!MakeSingle(entry)) return {};
    return {NotOwned(entry.named[name.place]), entry.life.IsNone() ? entry.home->ObjectLife() : entry.life};
}

void* described::Need(const Asker& asker, TypeKey type, std::string_view id) {
    return asker.container.Need(asker, type, id);
}

std::shared_ptr<void> described::NeedShared(const Asker& asker, TypeKey type) {
    return asker.container.NeedShared(asker, type);
}

std::vector<std::shared_ptr<void>> described::NeedAll(const Asker& asker, TypeKey type) {
    return asker.container.NeedAll(asker, type);
}

described::Later::Later(const Asker& asker) : _asker(asker), _container(asker.container.ObjectLife()) {}

void* described::Later::Get(TypeKey type) const {
    if (!_container.Lasts()) throw ResolveError("the container has ended, it can't give " + TypeNameOf(type));
    return _asker.container.Need(_asker, type, {});
}

// Making

namespace {

/// Marks an entry as being made, until the end of the block.
class Making {
public:
    explicit Making(Entry& entry) : _entry(entry) {
        if (entry.isMaking) ThrowCircle(entry);
        entry.isMaking = true;
        making.push_back(&entry);
    }
    Making(const Making&) = delete;
    Making& operator=(const Making&) = delete;
    ~Making() {
        making.pop_back();
        _entry.isMaking = false;
    }

private:
    Entry& _entry;
};

}  // namespace

void Container::Make(Entry& entry) {
    const Making now(entry);
    const described::Recipe& recipe = entry.recipe;
    if (entry.source == Source::Class) {
        void* thing = recipe.make({*this, recipe.type});
        recipe.look(thing, entry.made, entry.named.data());
        if (base::Object* object = entry.made.object) {
            entry.memory = std::shared_ptr<base::Object>(object);
            entry.life = object->ObjectLife();
            object->Created();
        } else {
            entry.memory = std::shared_ptr<void>(thing, entry.made.destroy);
        }
    } else {
        described::Placed placed;
        switch (entry.source) {
        case Source::Resource:
            placed = described::FindResource(entry.inScene, entry.path);
            break;
        case Source::Scene:
            placed = described::FindInScene(entry.inScene);
            break;
        default:
            placed = described::MakeInScene(*this, entry.inScene, entry.copied, nullptr, true);
            break;
        }
        if (!placed.thing)
            throw ResolveError("there is no " + TypeNameOf(recipe.type) +
                               (entry.source == Source::Resource ? " in the resource " + entry.path : " in the scene"));
        recipe.look(placed.thing, entry.made, entry.named.data());
        entry.component = placed.component;
        entry.life = placed.component->ObjectLife();
    }
    entry.isMade = true;
    _core->made.push_back(&entry);
    if (_core->isEnding) {  // the object that was just made has ended the container
        entry.Dispose();
        entry.Destroy();
        entry.EndLife();
    } else if (_core->isInitialized) {
        Start(entry);
    }
}

std::shared_ptr<void> Container::MakeTransient(Entry& entry, size_t place) {
    const Making now(entry);
    const described::Recipe& recipe = entry.recipe;
    void* thing = recipe.make({*this, recipe.type});
    described::Made made;
    std::vector<void*> named(recipe.names.size());
    recipe.look(thing, made, named.data());
    if (made.object) return {base::Share(made.object), named[place]};
    return {std::shared_ptr<void>(thing, made.destroy), named[place]};
}

std::shared_ptr<void> described::FactoryCore::Make(void* const* given) const {
    if (!_containerLife.Lasts()) throw ResolveError("the container of this factory has ended");
    if (make) return make({*_container}, given);
    if (!inScene.find) throw ResolveError("this factory makes nothing: BindFactory is to be followed by what it makes");
    const Placed placed = MakeInScene(*_container, inScene, source, given, false);
    if (!inScene.resolved) return NotOwned(placed.thing);
    Container& inner = static_cast<Installer&>(*placed.component).Services();
    return inner.NeedShared({inner}, inScene.resolved);
}

// Life

Container::Container(Container* parent) : _core(std::make_unique<Core>(parent)) {
    if (!parent) return;
    if (parent->_core->isEnding) throw ResolveError("the container has ended, it can't have a new one below it");
    parent->_core->children.push_back(this);
}

Container::~Container() {
    End();
    // In reverse order, because later objects may use earlier ones in their destructors.
    for (auto entry = _core->made.rbegin(); entry != _core->made.rend(); ++entry) (*entry)->memory.reset();
}

SignalBus& Container::Signals() { return _core->bus; }

Container* Container::Parent() const { return _core->parent; }

bool Container::HasEnded() const { return _core->hasEnded; }

void Container::Complete() {
    Core& core = *_core;
    core.isComplete = true;
    for (Core::Signal& signal : std::exchange(core.signals, {}))
        core.bus.Bind(signal.type, &signal.key, std::move(signal.handler));
    while (core.completed < core.entries.size() && !core.isEnding) {
        Entry& entry = core.entries[core.completed++];
        if (entry.isMade || entry.isTransient) continue;
        // A component that is in the scene already is taken now. One that is added later is found at its first use.
        const bool isHere = entry.source == Source::Scene && described::FindInScene(entry.inScene).thing;
        if (entry.isAtOnce || isHere || (entry.recipe.isStarted && entry.source != Source::Scene)) Make(entry);
    }
}

void Container::Start(Entry& entry) {
    if (!entry.made.initializable || entry.isInitialized || !entry.IsThere()) return;
    entry.isInitialized = true;
    Errors::Try(entry.component, [&] { entry.made.initializable->Initialize(); });
}

void Container::Initialize() {
    Complete();
    for (size_t i = 0; i < _core->made.size() && !_core->isEnding; ++i) Start(*_core->made[i]);
    _core->isInitialized = true;
}

void Container::Tick() {
    const size_t count = _core->made.size();
    for (size_t i = 0; i < count && !_core->isEnding; ++i) {
        const Entry& entry = *_core->made[i];
        if (entry.made.tickable && entry.IsThere()) Errors::Try(entry.component, [&] { entry.made.tickable->Tick(); });
    }
}

void Container::End() {
    Core& core = *_core;
    if (core.isEnding) return;
    core.isEnding = true;
    while (!core.children.empty()) {
        Container& child = *core.children.back();
        core.children.pop_back();
        described::DestroyCarrier(child);
        child.End();
    }
    core.bus.End();

    const std::vector<Entry*> made(core.made.rbegin(), core.made.rend());
    for (const Entry* entry : made) entry->Dispose();
    for (const Entry* entry : made) entry->Destroy();
    core.hasEnded = true;
    for (const Entry* entry : made) entry->EndLife();
    EndLife();
    if (core.parent) std::erase(core.parent->_core->children, this);
}

}  // namespace engine
