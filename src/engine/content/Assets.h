#pragma once
#include "engine/json/Json.h"
#include "engine/scene/Scenes.h"
#include <unordered_map>

namespace engine {

/// The sort of an asset. In JSON: "kind": "data".
enum class AssetKind {
    Any,
    Template,
    Scene,
    Texture,
    Sprite,
    Atlas,
    Material,
    Mesh,
    Model,
    Shader,
    Clip,
    Controller,
    Sound,
    Movie,
    Text,
    Data,
};
ENUM_NAMES(AssetKind, Any, Template, Scene, Texture, Sprite, Atlas, Material, Mesh, Model, Shader, Clip, Controller,
           Sound, Movie, Text, Data)

/// A tree of scene objects outside all scenes, from which copies are made.
class Template final : public Asset {
public:
    explicit Template(SceneObject& root) : _root(&root) {}
    ~Template() override;

    SceneObject& Root() const { return *_root; }
    /// Returns false while its file is being read. Until then it can be referred to, but not copied.
    bool IsComplete() const { return _isComplete; }

private:
    friend class AssetLibrary;

    Ref<SceneObject> _root;
    bool _isComplete = true;
};

/// A text file, or a file with any other bytes.
class TextAsset final : public Asset {
public:
    explicit TextAsset(std::string text) : _text(std::move(text)) {}

    const std::string& Text() const { return _text; }

private:
    std::string _text;
};

/// One file of content.
struct AssetFile {
    std::string guid;
    std::string extension;  // ".json"
    std::string place;      // for error messages: "content/assets/ui/Label.json"
};

/// A source of content, such as a folder or a bundle.
class IAssetSource {
public:
    virtual ~IAssetSource() = default;
    /// Returns the files of this GUID; the list is empty if there is no such asset. A picture may have a JSON file
    /// beside it.
    virtual std::vector<AssetFile> Find(std::string_view guid) = 0;
    virtual std::string Read(const AssetFile& file) = 0;
    /// Returns the files that extend these settings, in order. They are in the folder of the same name. Bundles have
    /// none.
    virtual std::vector<AssetFile> PartsOf(const AssetFile&) { return {}; }
};

/// Describes how assets of one kind are made. Subsystems of the engine register theirs with Assets::Know.
struct AssetMaker {
    AssetKind kind = AssetKind::Any;
    /// The class that fields refer to, such as Texture for a Ref<Texture>.
    const std::type_info* type = nullptr;
    /// The extensions of its files, besides JSON of its kind: {".png", ".jpg"}.
    std::vector<std::string_view> extensions;
    /// Makes the asset from the file's bytes. Returns null if they can't be read.
    std::function<Ptr<Asset>(const AssetFile& file, std::string bytes)> decode;
    /// Makes the asset from JSON of its kind. If this is empty, the FIELDS of the class are read.
    std::function<Ptr<Asset>(const AssetFile& file, JsonNode json)> read;
    /// Makes up an asset that content refers to but doesn't ship, from its name alone. If this is empty, there is no
    /// such asset.
    std::function<Ptr<Asset>(const std::string& guid)> makeUp;
};

/// The assets of one source. Each is loaded once, and every Load returns the same object.
class AssetLibrary {
public:
    explicit AssetLibrary(std::shared_ptr<IAssetSource> source) : _source(std::move(source)) {}
    AssetLibrary(const AssetLibrary&) = delete;
    AssetLibrary& operator=(const AssetLibrary&) = delete;

    /// Returns null if there is no such asset of this kind. Throws for faulty content; the error names file and place.
    Asset* Load(std::string_view guid, AssetKind kind = AssetKind::Any);
    bool Has(std::string_view guid) const { return !_source->Find(guid).empty(); }
    std::optional<JsonDocument> ReadDocument(std::string_view guid);
    /// Returns an empty Maker if there is no such scene.
    Scenes::Maker FindScene(std::string_view guid);

    /// Frees unused assets. Returns true if something was freed.
    bool UnloadUnused();
    /// The loaded template with this root, or null.
    const Template* FindTemplate(const SceneObject& root) const;
    /// Removes all loaded assets from the library and returns them. The next Load makes new objects.
    std::vector<Ptr<Asset>> TakeAll();

private:
    struct Loaded {
        AssetKind kind;
        Ptr<Asset> asset;  // null while a file is read that can't be referred to yet
    };
    using Files = std::vector<Loaded>;

    Asset* LoadFile(const AssetFile& file, AssetKind kind);
    Asset* ReadJson(const AssetFile& file, AssetKind kind);
    Asset* ReadTemplate(const AssetFile& file, JsonNode json);
    Asset* ReadData(const AssetFile& file, JsonNode json, const Class& which, AssetKind kind);
    std::shared_ptr<void> BeginReading(const std::string& guid, AssetKind kind);
    Asset* Keep(const std::string& guid, AssetKind kind, Ptr<Asset> asset);

    std::shared_ptr<IAssetSource> _source;
    std::unordered_map<std::string, Files> _loaded;  // by GUID
};

/// Finds all content that is loaded by GUID, and resolves references to it.
class Assets {
public:
    /// Returns null if content has no such asset and none is made up. T is a class of assets, SceneObject for a
    /// template's root, or a component of that root.
    template <class T>
    static Ref<T> Load(std::string_view guid) {
        Ref<T> found;
        Join(guid, KindOf<Ref<T>>(), &found);
        return found;
    }
    static Asset* Load(std::string_view guid, AssetKind kind);
    /// Whether there is a file for this GUID. Nothing is loaded.
    static bool Has(std::string_view guid);
    /// Reads the asset's JSON without loading the asset.
    static std::optional<JsonDocument> ReadJson(std::string_view guid);

    /// Adds a bundle's library. The latest one is searched first, the program's own folder last.
    static void Open(std::shared_ptr<AssetLibrary> library);
    /// Removes a library. With `withObjects` its assets are released too; otherwise they stay until they are unused.
    static void Close(const std::shared_ptr<AssetLibrary>& library, bool withObjects);

    static void Know(AssetMaker maker);
    /// The kind of asset that holds objects of this class.
    static AssetKind KindFor(const std::type_info& wanted);

    /// Sets a Ref of any class to the asset called "@name" or "name": a resource, else an asset by GUID. Returns false,
    /// and leaves the reference null, if there is nothing that fits.
    static bool Join(std::string_view name, const Kind& reference, void* to);
    /// Returns the reference to an object, such as "@ui/Label", or an empty text if content can't refer to it.
    static std::string ReferenceTo(const base::Object* object);
};

/// Finds the scene at this path (without extension) in the program or in loaded content. Returns an empty Maker if
/// there is none.
Scenes::Maker BuildScene(std::string_view path);
/// The same, but of what the game was shipped with, whatever bundles are open.
Scenes::Maker BuildPackagedScene(std::string_view path);
/// Returns true only for scenes in content/scenes/, which need no bundle.
bool HasScene(std::string_view path);

}  // namespace engine
