#pragma once
#include "engine/json/Json.h"
#include "engine/scene/Scenes.h"
#include <unordered_map>

namespace engine {

/// What an asset is for. In JSON: "kind": "data".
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

/// A tree of scene objects outside all scenes, to be read and copied.
class Template final : public Asset {
public:
    explicit Template(SceneObject& root) : _root(&root) {}
    ~Template() override;

    SceneObject& Root() const { return *_root; }
    /// False while its file is being read: it can be referred to, but not copied.
    bool IsComplete() const { return _isComplete; }

private:
    friend class AssetLibrary;

    Ref<SceneObject> _root;
    bool _isComplete = true;
};

/// A text, or bytes of any kind.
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
    std::string place;      // for messages: "content/assets/ui/Label.json"
};

/// Where content comes from: a folder, a bundle.
class IAssetSource {
public:
    virtual ~IAssetSource() = default;
    /// The files of this GUID; none when it has no such asset. A picture may have a JSON file beside it.
    virtual std::vector<AssetFile> Find(std::string_view guid) = 0;
    virtual std::string Read(const AssetFile& file) = 0;
    /// The files that add to these settings, in order: those in the folder of the same name. Bundles have none.
    virtual std::vector<AssetFile> PartsOf(const AssetFile&) { return {}; }
};

/// How assets of one class are made. A piece of the engine tells Assets::Know what it can make.
struct AssetMaker {
    AssetKind kind = AssetKind::Any;
    /// What fields refer to: Ref<Texture>.
    const std::type_info* type = nullptr;
    /// Files that are read by it, besides JSON of its kind: {".png", ".jpg"}.
    std::vector<std::string_view> extensions;
    /// From the file's bytes; none when they can't be read.
    std::function<Ptr<Asset>(const AssetFile& file, std::string bytes)> decode;
    /// From JSON of its kind. Null: the class's FIELDS are read.
    std::function<Ptr<Asset>(const AssetFile& file, JsonNode json)> read;
    /// What content names but does not have, from its name alone. Null: it is none.
    std::function<Ptr<Asset>(const std::string& guid)> makeUp;
};

/// The assets of one source: each is loaded once and is the same object every time.
class AssetLibrary {
public:
    explicit AssetLibrary(std::shared_ptr<IAssetSource> source) : _source(std::move(source)) {}
    AssetLibrary(const AssetLibrary&) = delete;
    AssetLibrary& operator=(const AssetLibrary&) = delete;

    /// Null when it has none of this kind. Faulty content is an error that names file and place.
    Asset* Load(std::string_view guid, AssetKind kind = AssetKind::Any);
    bool Has(std::string_view guid) const { return !_source->Find(guid).empty(); }
    std::optional<JsonDocument> ReadDocument(std::string_view guid);
    /// None when it has no such scene.
    Scenes::Maker FindScene(std::string_view guid);

    /// Frees what nobody refers to. True when something was freed.
    bool UnloadUnused();
    /// The loaded template with this root, or null.
    const Template* FindTemplate(const SceneObject& root) const;
    /// Gives away what is loaded; the next Load makes new objects.
    std::vector<Ptr<Asset>> TakeAll();

private:
    struct Loaded {
        AssetKind kind;
        Ptr<Asset> asset;  // none while a file is read that can't be referred to yet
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

/// All content that is loaded by GUID, and references to it.
class Assets {
public:
    /// None when content has no such asset and none is made up. T: a class of assets, SceneObject for a template's
    /// root, or a component of that root.
    template <class T>
    static Ref<T> Load(std::string_view guid) {
        Ref<T> found;
        Join(guid, KindOf<Ref<T>>(), &found);
        return found;
    }
    static Asset* Load(std::string_view guid, AssetKind kind);
    /// Whether there is a file for it; nothing is loaded.
    static bool Has(std::string_view guid);
    /// The file as it is written.
    static std::optional<JsonDocument> ReadJson(std::string_view guid);

    /// Bundles: asked before the folder of the program, the latest first.
    static void Open(std::shared_ptr<AssetLibrary> library);
    /// Without its objects, those already taken stay until nobody refers to them.
    static void Close(const std::shared_ptr<AssetLibrary>& library, bool withObjects);

    static void Know(AssetMaker maker);
    /// What has to be loaded to get an object of this class.
    static AssetKind KindFor(const std::type_info& wanted);

    /// Sets a Ref of any class to what "@name", or a plain name, means: a resource, else an asset by GUID. False, and
    /// the reference is none, when there is nothing that fits.
    static bool Join(std::string_view name, const Kind& reference, void* to);
    /// "@ui/Label" for what content can name; else empty.
    static std::string ReferenceTo(const base::Object* object);
};

/// The scene at this path, without extension: of the program, else of loaded content. None when there is none.
Scenes::Maker BuildScene(std::string_view path);
/// Whether the scene ships with the program.
bool HasScene(std::string_view path);

}  // namespace engine
