#pragma once
#include "engine/container/Factory.h"
#include "engine/container/SignalBus.h"
#include "engine/container/recipes.h"

namespace engine {

class Binding;
class SceneObject;

/// Thrown when a service can't be resolved: it is not bound, is bound twice, or depends on itself. The message names
/// the class that needs it.
class ResolveError final : public GameError {
public:
    using GameError::GameError;
};

namespace described {

template <class T>
inline constexpr bool IsPointer =
    base::described::IsPtr<std::remove_const_t<T>> || base::described::IsRef<std::remove_const_t<T>>;

template <class... Names, class T>
Binding AddInstance(Container& container, T* instance, std::shared_ptr<const void> keep);

/// What a component's Service gets. It is empty if the service isn't bound.
struct Lent {
    std::shared_ptr<void> thing;  // owned only if it is the component's own
    Life life;                    // ends with the service
};

/// Runs the command of a signal, which is looked up or made when the signal fires.
template <class S, class Command, class Action, bool IsNew>
void RunCommand(const SignalHandler& handler, const void* signal);

}  // namespace described

/// The last part of a binding, as in To<Thing>().Single(): how long the object lives and who gets it. The default is
/// Single.
class Binding {
public:
    struct Entry;

    /// All users share one object, which is made at its first use.
    Binding& Single();
    /// Each user gets a new object, and takes it as Ptr<T>.
    Binding& Transient();
    /// Like Single, but the object is made as soon as the container is complete.
    Binding& AtOnce();
    /// The object is found only through WithId<T, "id">.
    Binding& Id(std::string_view id);
    /// Only this class gets the object, and prefers it to any other binding of the same type.
    template <class T>
    Binding& OnlyInto() {
        return OnlyInto(KeyOf<T>());
    }

private:
    friend class Container;
    explicit Binding(Entry& entry) : _entry(entry) {}
    Binding& OnlyInto(TypeKey into);

    Entry& _entry;
};

/// The middle part of a binding, after Bind<IThing, …>(): where the object comes from.
template <class First, class... More>
class Binder {
public:
    explicit Binder(Container& container) : _container(container) {}

    /// Makes an object of this class. The container fills the parameters of its constructor.
    template <class T>
    [[nodiscard("say Single() or Transient()")]] Binding To() const;
    /// Binds the type to null: a Ptr<T> parameter gets a null pointer.
    void ToNone() const;
    /// Binds an existing object, given as a reference, Ref or Ptr. A null one is like ToNone. The container neither
    /// initialises nor disposes it.
    template <class T>
        requires(!described::IsPointer<T>)
    Binding FromInstance(T& instance) const;
    template <class T>
    Binding FromInstance(const Ptr<T>& instance) const;
    template <class T>
    Binding FromInstance(const Ref<T>& instance) const;
    /// Loads an asset that is packaged with the game.
    template <class T = First>
    Binding FromResource(std::string_view path) const;
    /// Takes the component from the scene that is being opened.
    template <class T = First>
    Binding FromScene() const;
    /// Takes the component from a copy of this template. The argument is the template's object or any component of it.
    template <class T = First>
    Binding FromTemplate(Ref<Object> source) const;
    /// Adds the component to a new object.
    template <class T = First>
    Binding FromNewObject() const;

    // Bind<Thing>().Single() binds a class under its own name.
    Binding Single() const { return To<First>().Single(); }
    Binding Transient() const { return To<First>().Transient(); }
    Binding AtOnce() const { return To<First>().AtOnce(); }

private:
    Container& _container;
};

/// The rest of a binding after BindFactory<Thing, Args…>(). By default the factory calls Thing's constructor.
template <class T, class... Args>
class FactoryBinder {
public:
    explicit FactoryBinder(described::FactoryCore& factory) : _factory(factory) {}

    template <class Made>
    void To() const;
    /// Takes the component from a copy of this template. The factory's arguments are passed to its Inject.
    void FromTemplate(Ref<Object> source) const;
    /// Each product gets a copy of this template with a container of its own. The installer's Inject takes the
    /// factory's arguments, and the product is resolved from that container.
    template <class Installer>
    void FromSubContainer(Ref<Object> source) const;

private:
    described::FactoryCore& _factory;
};

/// What follows BindSignal<S>(): the command that the signal runs. It takes &Command::Method, with or without the
/// signal as parameter, or a lambda (Command&, const S&) that captures nothing.
template <class S>
class SignalBinder {
public:
    Container& container;
    const Value* key;

    /// The command is resolved when the signal fires.
    template <class Command, class Action>
    void To(Action action) const {
        Attach(&described::RunCommand<S, Command, Action, false>, action);
    }
    /// Each signal makes a new command, which lives as long as somebody keeps it.
    template <class Command, class Action>
    void ToNew(Action action) const {
        Attach(&described::RunCommand<S, Command, Action, true>, action);
    }

private:
    template <class Action>
    void Attach(void (*run)(const SignalHandler&, const void*), Action action) const;
};

/// The dependency injection container. An Installer in a scene fills it, or a test does by hand:
///
///     Container root;
///     root.Bind<IClock>().FromInstance(clock);
///     root.Bind<IShop>().To<Shop>().Single();
///     root.Resolve<IShop>().Buy("axe");
///
/// Types that a container doesn't bind are looked up in its parent.
class Container final : public base::Object {
    struct Core;
    struct BoundName;

public:
    explicit Container(Container* parent = nullptr);
    Container(const Container&) = delete;
    Container& operator=(const Container&) = delete;
    /// Frees the objects that the container has made, in reverse order of creation.
    ~Container() override;

    // Binding

    /// Begins a binding. The same object is found under every listed type.
    template <class First, class... More>
    [[nodiscard("say what it is bound to")]] Binder<First, More...> Bind() {
        return Binder<First, More...>(*this);
    }
    /// Binds a Factory<T, Args…>.
    template <class T, class... Args>
    FactoryBinder<T, Args...> BindFactory();
    template <class S>
    [[nodiscard("say which command it runs")]] SignalBinder<S> BindSignal() {
        return {*this, nullptr};
    }
    /// Binds a command to a signal that is fired with this key.
    template <class S>
    [[nodiscard("say which command it runs")]] SignalBinder<S> BindSignal(const Value& key) {
        return {*this, &key};
    }

    // Looking up

    /// Resolves anything that a constructor may take: Resolve<IThing>() gives IThing&, Resolve<Ptr<Thing>>() a Ptr.
    template <class T>
    decltype(auto) Resolve() {
        const Asker asker{*this};
        if constexpr (described::IsFilledByValue<T>)
            return described::ByValue<T>::Fill(asker);
        else
            return static_cast<T&>(*static_cast<T*>(described::Need(asker, KeyOf<T>())));
    }
    /// Returns null if nothing is bound.
    template <class T>
    T* TryResolve() {
        return static_cast<T*>(TryFind(KeyOf<T>()));
    }

    // Making

    /// Makes an object that isn't bound. The given arguments are its first parameters; the container fills the others.
    template <class T, class... Args>
    Ptr<T> Create(Args&&... args);
    /// Copies an object and injects its components from this container. The copy belongs to the active scene.
    SceneObject* Instantiate(const SceneObject* source, SceneObject* parent = nullptr);
    /// Copies a component's whole object, and returns the copy's component.
    template <class T>
        requires std::is_base_of_v<Component, T>
    T* Instantiate(const T* source, SceneObject* parent = nullptr) {
        return static_cast<T*>(InstantiateComponent(source, parent));
    }

    SignalBus& Signals();
    Container* Parent() const;

    // Life

    /// Called when everything is bound. Attaches the signal bindings, then makes the AtOnce singles in the order of
    /// their bindings.
    void Complete();
    /// Calls Complete, then runs the initialisables in the order in which they were made.
    void Initialize();
    /// Ticks the tickables. Called once a frame.
    void Tick();
    /// Stops ticks and subscriptions, disposes the disposables in reverse order of creation, then ends the life of
    /// every object that the container has made. Their memory stays until the container is destroyed, so the caller can
    /// return safely.
    void End();
    bool HasEnded() const;

    // The non-template part, for the templates above and below

    enum class Source { Class, Resource, Scene, Template, NewObject, Instance };
    Binding Add(const described::Recipe& recipe);
    Binding AddPlaced(Source source, const described::Recipe& recipe, const described::InScene& inScene,
                      Ref<engine::Object> copied = {}, std::string_view path = {});
    /// `named` holds the object's address as each of the types in `names`. If all are null, this is like ToNone.
    Binding AddInstance(std::span<const TypeKey> names, void* const* named, Life life,
                        std::shared_ptr<const void> keep);
    void AddFactory(TypeKey type, std::shared_ptr<described::FactoryCore> factory);
    void AddSignal(TypeKey type, const Value* key, void (*run)(const SignalHandler&, const void*), AnyMethod method);

    void* Need(const Asker& asker, TypeKey type, std::string_view id);
    std::shared_ptr<void> NeedShared(const Asker& asker, TypeKey type);
    std::vector<std::shared_ptr<void>> NeedAll(const Asker& asker, TypeKey type);
    described::Lent Lend(const Asker& asker, TypeKey type);

private:
    Binding::Entry& AddEntry(Source source, const described::Recipe& recipe);
    BoundName Find(const Asker& asker, TypeKey type, std::string_view id);
    void* TryFind(TypeKey type);
    void CheckNotEnded(const Asker& asker, TypeKey type) const;
    std::shared_ptr<void> Share(const BoundName& name);
    static bool MakeSingle(Binding::Entry& entry);
    void Make(Binding::Entry& entry);
    std::shared_ptr<void> MakeTransient(Binding::Entry& entry, size_t place);
    static void Start(Binding::Entry& entry);
    Component* InstantiateComponent(const Component* source, SceneObject* parent);

    std::unique_ptr<Core> _core;
};

// Binder

template <class... Names, class T>
Binding described::AddInstance(Container& container, T* instance, std::shared_ptr<const void> keep) {
    void* const named[] = {const_cast<void*>(static_cast<const void*>(static_cast<const Names*>(instance)))...};
    const base::Object* object = instance ? base::ObjectOf(instance) : nullptr;
    return container.AddInstance(NameKeys<Names...>, named, object ? object->ObjectLife() : Life(), std::move(keep));
}

template <class First, class... More>
template <class T>
Binding Binder<First, More...>::To() const {
    return _container.Add(described::RecipeOf<T, &described::Make<T>, First, More...>);
}

template <class First, class... More>
void Binder<First, More...>::ToNone() const {
    void* const none[1 + sizeof...(More)] = {};
    _container.AddInstance(described::NameKeys<First, More...>, none, Life(), nullptr);
}

template <class First, class... More>
template <class T>
    requires(!described::IsPointer<T>)
Binding Binder<First, More...>::FromInstance(T& instance) const {
    return described::AddInstance<First, More...>(_container, &instance, nullptr);
}

template <class First, class... More>
template <class T>
Binding Binder<First, More...>::FromInstance(const Ptr<T>& instance) const {
    return described::AddInstance<First, More...>(_container, instance.Get(), instance.Shared());
}

template <class First, class... More>
template <class T>
Binding Binder<First, More...>::FromInstance(const Ref<T>& instance) const {
    return described::AddInstance<First, More...>(_container, instance.Get(), nullptr);
}

template <class First, class... More>
template <class T>
Binding Binder<First, More...>::FromResource(std::string_view path) const {
    return _container.AddPlaced(Container::Source::Resource, described::RecipeOf<T, nullptr, First, More...>,
                                {&described::FindAs<T>}, {}, path);
}

template <class First, class... More>
template <class T>
Binding Binder<First, More...>::FromScene() const {
    return _container.AddPlaced(Container::Source::Scene, described::RecipeOf<T, nullptr, First, More...>,
                                {&described::FindAs<T>});
}

template <class First, class... More>
template <class T>
Binding Binder<First, More...>::FromTemplate(Ref<Object> source) const {
    return _container.AddPlaced(Container::Source::Template, described::RecipeOf<T, nullptr, First, More...>,
                                {&described::FindAs<T>}, std::move(source));
}

template <class First, class... More>
template <class T>
Binding Binder<First, More...>::FromNewObject() const {
    static_assert(std::is_base_of_v<Component, T>, "only a component stands on an object");
    return _container.AddPlaced(Container::Source::NewObject, described::RecipeOf<T, nullptr, First, More...>,
                                {&described::FindAs<T>, &Class::Of<T>});
}

// Factories

template <class T, class... Args>
FactoryBinder<T, Args...> Container::BindFactory() {
    auto factory = std::make_shared<Factory<T, Args...>>();
    const FactoryBinder<T, Args...> binder(*factory);
    if constexpr (!std::is_base_of_v<Component, T> &&
                  described::Missing<T, Args&&...>::Count() != described::NoConstructor)
        binder.template To<T>();
    AddFactory(KeyOf<Factory<T, Args...>>(), std::move(factory));
    return binder;
}

template <class T, class... Args>
template <class Made>
void FactoryBinder<T, Args...>::To() const {
    _factory.make = [](const Asker& asker, void* const* given) {
        return described::WithGiven<Args...>(
            given,
            [&](Args&&... args) {
                const Asker into{asker.container, KeyOf<Made>()};
                return described::Share<T>(described::New<Made>(into, static_cast<Args&&>(args)...));
            },
            std::index_sequence_for<Args...>());
    };
}

template <class T, class... Args>
void FactoryBinder<T, Args...>::FromTemplate(Ref<Object> source) const {
    static_assert(std::is_base_of_v<Component, T>, "a template has components: name the component's class");
    _factory.make = nullptr;
    _factory.source = std::move(source);
    _factory.inScene.find = &described::FindAs<T>;
    if constexpr (sizeof...(Args) > 0) _factory.inScene.inject = &described::InjectGiven<T, Args...>;
}

template <class T, class... Args>
template <class Installer>
void FactoryBinder<T, Args...>::FromSubContainer(Ref<Object> source) const {
    _factory.make = nullptr;
    _factory.source = std::move(source);
    _factory.inScene = {&described::FindAs<Installer>, &Class::Of<Installer>, nullptr, KeyOf<T>()};
    if constexpr (sizeof...(Args) > 0) _factory.inScene.inject = &described::InjectGiven<Installer, Args...>;
}

// Signals

template <class S>
template <class Action>
void SignalBinder<S>::Attach(void (*run)(const SignalHandler&, const void*), [[maybe_unused]] Action action) const {
    AnyMethod method;
    if constexpr (std::is_member_function_pointer_v<Action>)
        method = AnyMethod(action);
    else
        static_assert(std::is_empty_v<Action>, "say &Command::Method, or a lambda that captures nothing");
    container.AddSignal(KeyOf<S>(), key, run, method);
}

template <class S, class Command, class Action, bool IsNew>
void described::RunCommand(const SignalHandler& handler, const void* signal) {
    Container& container = *static_cast<Container*>(handler.target);
    std::shared_ptr<void> keep;
    void* found = nullptr;
    if constexpr (IsNew) {
        keep = Share<Command>(New<Command>({container, KeyOf<Command>()}));
        found = keep.get();
    } else {
        found = container.Need({container}, KeyOf<Command>(), {});
    }
    Command& command = *static_cast<Command*>(found);
    const S& typed = *static_cast<const S*>(signal);
    if constexpr (!std::is_member_function_pointer_v<Action>) {
        Action()(command, typed);
    } else {
        const auto method = handler.method.template As<Action>();
        if constexpr (requires { (command.*method)(typed); })
            (command.*method)(typed);
        else if constexpr (requires { (command.*method)(); })
            (command.*method)();
        else
            static_assert(!sizeof(S), "the method takes the signal (const Signal&) or nothing");
    }
}

// Making

template <class T, class... Args>
Ptr<T> Container::Create(Args&&... args) {
    static_assert(!std::is_base_of_v<Component, T>, "components are made by Instantiate or AddComponent");
    const Asker asker{*this, KeyOf<T>()};
    return Ptr<T>(
        std::static_pointer_cast<T>(described::Share<T>(described::New<T>(asker, static_cast<Args&&>(args)...))));
}

}  // namespace engine
