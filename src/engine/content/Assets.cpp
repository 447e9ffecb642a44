/*
 * Finds assets and scenes by GUID and turns their files into objects. A load goes through the open
 * libraries, the last opened first; each one looks in its own cache, then asks its source for
 * files, and decodes them or reads them as JSON. What was made is kept in the cache, and a GUID
 * that no library knows may still get a made-up asset. The libraries, makers and made-up assets of
 * a player live in one Content, which Assets, Resources and the scene functions share. Assets stay
 * cached until UnloadUnused finds no outside user or their library closes.
 */
#include "engine/content/Assets.h"
#include "base/Guard.h"
#include "base/text.h"
#include "engine/Errors.h"
#include "engine/Player.h"
#include "engine/bundles/AssetBundle.h"
#include "engine/content/ContentReader.h"
#include "engine/content/Resources.h"
#include "engine/content/SettingsAsset.h"
#include "engine/layout/LayoutReader.h"
#include "engine/layout/Layouts.h"
#include "engine/storage/Folders.h"
#include "engine/storage/files.h"
#include <filesystem>
#include <set>

namespace engine {
namespace {

constexpr int DeepestChain = 100;

namespace fs = std::filesystem;

/// Content in a folder. A GUID is the path in this folder without extension, or the "guid" that the file contains.
class FolderSource final : public IAssetSource {
public:
    explicit FolderSource(std::string folder) : _folder(std::move(folder)) {}

    // Several files may answer to one GUID: "items/sword" gives both sword.json and sword.png if
    // both exist, and AssetLibrary::Load takes the first that suits the wanted kind. Views come
    // from their own index alone, since their GUID isn't a path. For other GUIDs the path is tried
    // first, and the costly index of named files after it.
    std::vector<AssetFile> Find(std::string_view guid) override {
        std::vector<AssetFile> files;
        // The GUID is joined to the folder's path, so one that is empty, begins with a slash or
        // has a ".." part gets no files.
        if (guid.empty() || guid.starts_with('/') || !IsBelow(guid)) return files;
        if (guid.starts_with(Layouts::Folder)) {
            if (const AssetFile* view = Views().Find(guid)) files.push_back(*view);
            return files;
        }
        if (_missing.contains(guid)) return files;
        files = FilesAt(guid);
        if (files.empty())
            if (const AssetFile* named = Named().Find(guid)) files.push_back(*named);
        // A miss is remembered for the life of the source, so a file added later under this GUID
        // isn't noticed.
        if (files.empty()) _missing.emplace(guid);
        return files;
    }

    // The parts of items/sword.json are the .json files directly in the folder items/sword.
    // Without such a folder the iterator just sets the error, and the loop has nothing to visit.
    std::vector<AssetFile> PartsOf(const AssetFile& file) override {
        std::vector<AssetFile> parts;
        std::error_code error;
        for (const auto& entry : fs::directory_iterator(fs::path(file.place).replace_extension(), error))
            if (entry.path().extension() == ".json") parts.push_back({file.guid, ".json", entry.path()});
        // A directory is listed in no defined order, while ReadData adds the parts one after
        // another. Sorting by path keeps the result the same from run to run.
        std::ranges::sort(parts, {}, &AssetFile::place);
        return parts;
    }

    std::string Read(const AssetFile& file) override {
        auto content = ReadFile(file.place);
        if (!content) throw GameError("can't read " + file.place);
        return std::move(*content);
    }

private:
    // Compares whole path parts: "a..b" passes, while "a/../b" is refused although it would end
    // inside the folder.
    static bool IsBelow(std::string_view guid) {
        for (const fs::path& part : fs::path(guid))
            if (part == "..") return false;
        return true;
    }

    std::vector<AssetFile> FilesAt(std::string_view guid) const {
        std::vector<AssetFile> files;
        const std::string stem = _folder + '/' + std::string(guid);
        std::error_code error;
        // If even the parent folder is missing, this one lookup saves eleven.
        if (!fs::is_directory(stem.substr(0, stem.rfind('/')), error)) return files;  // true for most made-up assets
        // The order matters: .json comes first, so a description in JSON is tried before a picture
        // or sound with the same stem.
        for (const char* extension :
             {".json", ".png", ".jpg", ".txt", ".bytes", ".ogg", ".wav", ".mp3", ".ttf", ".otf", ".mp4"})
            if (fs::is_regular_file(stem + extension, error))
                files.push_back({std::string(guid), extension, stem + extension});
        return files;
    }

    /// The views by GUID. A view's GUID doesn't contain the folder of its feature.
    const OrderedMap<std::string, AssetFile>& Views() {
        // The flag is set before the scan, so the folder is walked once, even if it holds no
        // views.
        if (std::exchange(_hasViews, true)) return _views;
        std::error_code error;
        for (const auto& entry :
             fs::recursive_directory_iterator(_folder + '/' + std::string(Layouts::Folder), error)) {
            if (entry.path().extension() != ".json") continue;
            // Just the stem goes into the GUID, so two views with the same file name in different
            // folders get the same one.
            const std::string guid = Layouts::GuidOf(entry.path().stem().string());
            _views.TryAdd(guid, {guid, ".json", entry.path().string()});
        }
        return _views;
    }

    /// The files that contain their own GUID. They are searched for once, when a path isn't found.
    const OrderedMap<std::string, AssetFile>& Named() {
        if (std::exchange(_isSearched, true)) return _named;
        std::error_code error;
        for (const auto& entry : fs::recursive_directory_iterator(_folder, error)) {
            const std::string place = entry.path().string();
            const auto content = place.ends_with(".json") ? ReadFile(place) : std::nullopt;
            // A plain text search is much cheaper than parsing and rules out files that can't have
            // the key. A match may be nested deeper, so the parsed root is asked again below.
            if (!content || content->find("\"guid\"") == content->npos) continue;
            try {
                const JsonDocument document(*content, place);
                if (const JsonNode guid = document.Root().Find("guid"); guid.IsText())
                    _named.TryAdd(guid.Text(), {std::string(guid.Text()), ".json", place});
            } catch (const JsonError&) {  // reported when the file itself is loaded
            }
        }
        return _named;
    }

    std::string _folder;
    OrderedMap<std::string, AssetFile> _named;
    OrderedMap<std::string, AssetFile> _views;
    std::set<std::string, std::less<>> _missing;  // GUIDs without a file, which are often asked for again
    bool _isSearched = false;
    bool _hasViews = false;
};

std::shared_ptr<AssetLibrary> FolderLibrary(std::string_view name) {
    return std::make_shared<AssetLibrary>(
        std::make_shared<FolderSource>(Folders::Packaged() + '/' + std::string(name)));
}

/// The assets that the first scene and the resources refer to: the authored folder, or the bundles if the game ships
/// without this folder.
std::shared_ptr<AssetLibrary> PackagedLibrary() {
    if (fs::is_directory(Folders::Packaged() + "/assets")) return FolderLibrary("assets");
    return std::make_shared<AssetLibrary>(AssetBundle::AllIn(Folders::Packaged() + "/Bundles"));
}

/// The content that one player has loaded.
struct Content {
    std::vector<AssetMaker> makers;
    std::shared_ptr<AssetLibrary> resources = FolderLibrary("resources");
    std::shared_ptr<AssetLibrary> scenes = FolderLibrary("scenes");
    // The first one is the packaged library. Searched, LoadPackaged and BuildPackagedScene take it
    // with front(), so it has to stay in this place.
    std::vector<std::shared_ptr<AssetLibrary>> libraries{PackagedLibrary()};  // the last one is searched first
    std::unordered_map<std::string, Ptr<Asset>> madeUp;                       // by kind and GUID
    std::vector<Ptr<Asset>> orphans;                                          // assets in use whose bundle was closed
    bool isPackagedOnly = false;  // while a packaged asset or scene takes the place of a faulty one

    Content() {
        // Text is registered before anything that Assets::Know adds, so it is the first match for
        // its extensions, even when the wanted kind is Any.
        makers.push_back({.kind = AssetKind::Text,
                          .type = &typeid(TextAsset),
                          .extensions = {".txt", ".bytes"},
                          .decode = [](const AssetFile&, std::string bytes) -> Ptr<Asset> {
                              return Make<TextAsset>(std::move(bytes));
                          }});
    }

    static Content& Current() { return Player::Current().Part<Content>(); }

    /// The libraries in which assets are looked for, in this order. A copy, because loading may open others.
    std::vector<std::shared_ptr<AssetLibrary>> Searched() const {
        if (isPackagedOnly) return {libraries.front()};
        // After opening A and then B this gives B, A and the packaged library, so a later bundle
        // can replace earlier content.
        return {libraries.rbegin(), libraries.rend()};
    }

    /// Until the result is destroyed.
    auto BePackagedOnly() {
        // The end sets false rather than the former value, so two of these must not overlap: the
        // inner one would lift the limit too early. LoadPackaged returns before this call when the
        // flag is set.
        isPackagedOnly = true;
        return base::Scope([this] { isPackagedOnly = false; });
    }

    // An empty extension fits each maker, and AssetKind::Any fits each kind. If several makers
    // fit, the one registered first wins.
    const AssetMaker* MakerOf(AssetKind kind, std::string_view extension = {}) const {
        for (const AssetMaker& maker : makers)
            if ((kind == AssetKind::Any || maker.kind == kind) &&
                (extension.empty() || std::ranges::find(maker.extensions, extension) != maker.extensions.end()))
                return &maker;
        return nullptr;
    }

    /// The kind of asset that a field of this class refers to.
    AssetKind KindFor(const std::type_info& wanted) const {
        // Maker types are compared exactly, so a derived class falls through to the checks below.
        // A field of a component class asks for a Template, because Fits can then pick that
        // component from the template's root. The result Any means that the class doesn't narrow
        // the kind.
        for (const AssetMaker& maker : makers)
            if (*maker.type == wanted) return maker.kind;
        const Class* known = Class::Find(wanted);
        if (wanted == typeid(SceneObject) || wanted == typeid(Template) || (known && known->IsComponent()))
            return AssetKind::Template;
        return known && known->IsA(typeid(SettingsAsset)) ? AssetKind::Data : AssetKind::Any;
    }
};

// A file without "kind" counts as a template. Names are compared without regard to case, and an
// unknown one is an error.
AssetKind ReadKind(JsonNode json) {
    const JsonNode node = json.Find("kind");
    if (!node) return AssetKind::Template;
    for (const EnumRow& row : NamesOf<AssetKind>().rows)
        if (EqualsIgnoringCase(row.name, node.Text())) return static_cast<AssetKind>(row.value);
    node.Fail("there is no such kind of asset");
}

// "items/sword" gives "sword". Without a slash, rfind returns npos, and adding 1 wraps it to 0, so
// the whole GUID is the name.
std::string NameOfGuid(std::string_view guid) { return std::string(guid.substr(guid.rfind('/') + 1)); }

/// Sets the reference to the asset or, for a template, to its root or one of the root's components.
bool Fits(Asset* asset, const Kind& reference, void* to) {
    // The tries run from the asset to its root and on to the root's components in their order; the
    // first that the field accepts wins. Components of child objects aren't tried.
    if (!asset) return false;
    if (reference.set(to, asset)) return true;
    const auto* found = dynamic_cast<Template*>(asset);
    if (!found) return false;
    if (reference.set(to, &found->Root())) return true;
    return std::ranges::any_of(found->Root().Components(),
                               [&](Component* component) { return reference.set(to, component); });
}

/// Loads what the game was shipped with, together with all that it refers to, whatever bundles are open. Returns null
/// if there is no such asset, or if it is faulty as well.
Asset* LoadPackaged(Content& content, std::string_view guid, AssetKind kind) {
    // With the flag set, the load that failed was itself limited to packaged content, so a second
    // try would gain nothing.
    if (content.isPackagedOnly) return nullptr;
    // The scope has to last for the whole load, so that references resolved through Assets::Load
    // meanwhile find packaged content too.
    const auto end = content.BePackagedOnly();
    try {
        return content.libraries.front()->Load(guid, kind);
    } catch (const std::exception&) {  // the caller knows of the fault
        return nullptr;
    }
}

// The last resort of Assets::Load. Returns null if the maker of this kind can't make assets up, or
// if the kind is Any, since then nothing tells what to make.
Asset* MakeUp(Content& content, const std::string& guid, AssetKind kind) {
    if (kind == AssetKind::Template && guid.starts_with("models/")) kind = AssetKind::Model;  // models are templates
    const AssetMaker* maker = kind == AssetKind::Any ? nullptr : content.MakerOf(kind);
    if (!maker || !maker->makeUp || guid.empty()) return nullptr;
    // The kind is part of the key, so one GUID asked for as two kinds gives two assets. The
    // reference stays valid if makeUp adds other entries, because unordered_map doesn't move its
    // elements. If makeUp returns null, the slot stays null and the next request tries again.
    Ptr<Asset>& made = content.madeUp[std::string(NameOf(kind)) + ':' + guid];
    if (!made) made = maker->makeUp(guid);
    if (made && made->Name().empty()) made->SetName(NameOfGuid(guid));
    return made.Get();
}

/// Tells whether an asset is used by anything but itself.
class Usage {
public:
    // A second shared owner settles it at once. Otherwise the holders of the asset and, for a
    // template, of all its objects and components are added up, less one for each, and the
    // template's own references are taken off. Example: a root with 3 holders adds 2; one is the
    // template's reference and one a field of its own component, so 0 remain and the template is
    // unused. A holder outside would leave 1.
    static bool IsUsed(const Ptr<Asset>& asset) {
        if (!asset) return false;
        if (asset.Shared().use_count() > 1) return true;
        Usage usage;
        usage.Add(*asset);
        if (const auto found = asset.As<Template>()) {
            ++usage._own;  // the reference that the template itself holds
            found->Root().Walk(Search::All, [&](const SceneObject& object) {
                usage.Add(object);
                for (Component* component : object.Components()) {
                    usage.Add(*component);
                    const Class& which = component->GetClass();
                    for (const Field& field : which.Fields())
                        usage.CountIn(field.kind(), field.In(which.Self(*component)));
                }
                return true;
            });
        }
        return usage.Outside() > 0;
    }

private:
    void Add(const Object& object) {
        _holders += object.ObjectLife().Holders() - 1;
        _inside.push_back(&object);
    }
    // Collects the references in a value, going down into records and lists. A reference is tested
    // for first, because its kind has an element too, as Join shows. Lists of text are skipped,
    // since they can't refer to objects.
    void CountIn(const Kind& kind, const void* at) {
        if (kind.form == Form::Reference)
            _references.push_back(kind.get(at));
        else if (kind.form == Form::Record)
            for (const Field& field : kind.fields()) CountIn(field.kind(), field.In(at));
        else if (kind.element && kind.element().form != Form::Text)
            for (size_t i = 0, count = kind.count(at); i < count; ++i)
                CountIn(kind.element(), kind.at(const_cast<void*>(at), i));
    }
    int Outside() {
        // The binary search needs this order. Each field counts on its own, so two fields that
        // refer to one inner object take two off; null and references to other objects take off
        // nothing.
        std::ranges::sort(_inside);
        return _holders - _own - static_cast<int>(std::ranges::count_if(_references, [&](const base::Object* object) {
                   return object && std::ranges::binary_search(_inside, object);
               }));
    }

    int _holders = 0;
    int _own = 0;
    std::vector<const base::Object*> _inside;
    std::vector<const base::Object*> _references;
};

}  // namespace

// The object tree ends with its template, unless the root is gone already.
Template::~Template() {
    if (SceneObject* root = _root.Get()) root->Destroy();
}

// AssetLibrary

Asset* AssetLibrary::Load(std::string_view guid, AssetKind kind) {
    const std::string key(guid);
    // A cached asset of the wanted kind is returned without asking the source. An entry without an
    // asset is the mark of BeginReading: the file is being read further up the call chain, so it
    // refers to itself.
    if (const auto known = _loaded.find(key); known != _loaded.end())
        for (const Loaded& loaded : known->second)
            if (loaded.kind == kind || kind == AssetKind::Any) {
                if (!loaded.asset) throw GameError(key + " contains itself");
                return loaded.asset.Get();
            }
    static int depth = 0;  // the number of nested files that are being read
    // Tested before the count goes up: 100 nested loads are allowed, and the one inside them
    // throws. Cached assets have returned above and don't count.
    if (depth == DeepestChain) throw GameError(key + " ends too long a chain of files that name each other");
    ++depth;
    const Scope leave([] { --depth; });
    // Null from LoadFile lets the next file under this GUID have its turn, while a fault throws
    // and ends the search.
    for (const AssetFile& file : _source->Find(guid))
        if (Asset* asset = LoadFile(file, kind)) return asset;
    return nullptr;
}

/// Returns null if the file is of another kind.
Asset* AssetLibrary::LoadFile(const AssetFile& file, AssetKind kind) {
    // A .json file that is asked for as Text isn't parsed: it goes to the maker for .txt and
    // arrives as plain text.
    if (file.extension == ".json" && kind != AssetKind::Text) return ReadJson(file, kind);
    const AssetMaker* maker = Content::Current().MakerOf(kind, file.extension == ".json" ? ".txt" : file.extension);
    if (!maker || !maker->decode) return nullptr;
    Ptr<Asset> asset = maker->decode(file, _source->Read(file));
    if (!asset)
        throw GameError("can't read " + file.place + ": it is damaged, or no " + std::string(NameOf(maker->kind)));
    return Keep(file.guid, maker->kind, std::move(asset));
}

Asset* AssetLibrary::ReadJson(const AssetFile& file, AssetKind wanted) {
    const JsonDocument document(_source->Read(file), file.place);
    const JsonNode json = document.Root();
    if (json.Count() == 0) json.Fail("it is empty");
    const AssetKind kind = ReadKind(json);
    // Scenes aren't assets; they are opened through FindScene.
    if (kind == AssetKind::Scene || (wanted != AssetKind::Any && wanted != kind)) return nullptr;
    if (kind == AssetKind::Template) return ReadTemplate(file, json);

    const AssetMaker* maker = Content::Current().MakerOf(kind);
    const JsonNode type = json.Find("type");
    if (!type && maker && maker->read) {
        // There is no asset yet that the file could refer back to, so the mark turns such a
        // reference into an error. It is lifted after Keep has stored the result, or when reading
        // throws.
        const auto isReading = BeginReading(file.guid, kind);
        return Keep(file.guid, kind, maker->read(file, json));
    }
    if (!type && !maker) json.Fail("it needs a \"type\": the class of its values");
    // Without a "type" the maker gives the class; the check above has made sure that there is one.
    const Class* which = type ? &FindClass(type.Text(), type) : Class::Find(*maker->type);
    if (!which || !which->IsAsset()) (type ? type : json).Fail("no asset can be made of this class");
    return ReadData(file, json, *which, kind);
}

/// Marks an asset as being read, until the result is destroyed. Loading it meanwhile is an error.
std::shared_ptr<void> AssetLibrary::BeginReading(const std::string& guid, AssetKind kind) {
    _loaded[guid].push_back({kind, nullptr});
    // A shared_ptr with a deleter calls it even for a null pointer, so this works as a scope
    // guard. It erases the entries without an asset and leaves what Keep has stored under the same
    // GUID.
    return {nullptr,
            [this, guid](void*) { std::erase_if(_loaded[guid], [](const Loaded& one) { return !one.asset; }); }};
}

Asset* AssetLibrary::ReadData(const AssetFile& file, JsonNode json, const Class& which, AssetKind kind) {
    const Ptr<Asset> asset = which.NewAsset();
    Keep(file.guid, kind, asset);  // before the fields are read, since other assets may refer back to it
    try {
        // If the class has a field called "name", the JSON value belongs to that field, and the
        // asset keeps the name that Keep took from the GUID.
        const JsonNode name = which.FindField("name") ? JsonNode() : json.Find("name");
        if (name) asset->SetName(std::string(name.Text()));
        ContentReader().ReadFields(json, which, which.Self(*asset), {"kind", "type", "guid", name ? "name" : ""});
        for (const AssetFile& part : _source->PartsOf(file))
            ContentReader().AddFields(JsonDocument(_source->Read(part), part.place).Root(), which.Fields(),
                                      which.Self(*asset));
        // Comes after the parts, so that OnLoaded sees their values as well.
        if (auto* settings = dynamic_cast<SettingsAsset*>(asset.Get())) settings->OnLoaded();
    } catch (...) {
        // Takes the half-read asset out of the cache, so that a later load reads the file anew
        // instead of returning it.
        std::erase_if(_loaded[file.guid], [&](const Loaded& one) { return one.asset == asset; });
        throw;
    }
    return asset.Get();
}

// Works in two steps. While the objects are made, the GUID is merely marked, so a template that
// contains itself is an error. Once the root exists the template is kept, and then the fields are
// set, so a field may refer back to the template that it is part of.
Asset* AssetLibrary::ReadTemplate(const AssetFile& file, JsonNode json) {
    Builder builder(nullptr);
    TreeReader reader(builder);
    LayoutReader layout(builder);
    const bool isLayout = Layouts::IsLayout(json);
    if (!isLayout && file.guid.starts_with(Layouts::Folder)) json.Fail("it needs a \"view\": the class of its view");
    SceneObject& root = [&]() -> SceneObject& {
        const auto isReading = BeginReading(file.guid, AssetKind::Template);
        return isLayout ? layout.Add(json, NameOfGuid(file.guid)) : reader.Add(json, nullptr, NameOfGuid(file.guid));
    }();
    const Ptr<Template> made = Make<Template>(root);
    made->_isComplete = false;
    Keep(file.guid, AssetKind::Template, made);
    try {
        isLayout ? layout.Finish() : reader.SetFields();
        builder.Finish();
    } catch (...) {
        std::erase_if(_loaded[file.guid], [&](const Loaded& one) { return one.asset == made; });
        throw;
    }
    made->_isComplete = true;
    return made.Get();
}

// The library becomes an owner, and the plain pointer returned is valid while it or another holder
// keeps the asset. It points to the asset and not to its slot, so a growing vector doesn't disturb
// it.
Asset* AssetLibrary::Keep(const std::string& guid, AssetKind kind, Ptr<Asset> asset) {
    if (!asset) throw GameError("can't read " + guid);
    asset->_guid = guid;
    if (asset->Name().empty()) asset->SetName(NameOfGuid(guid));
    return _loaded[guid].emplace_back(kind, std::move(asset)).asset.Get();
}

// Parses the file now but builds later: the returned function shares ownership of the document and
// can outlive this call. A missing "objects" is thus reported here, an unknown key when the scene
// is built. The result is empty if no file under the GUID is a scene.
Scenes::Maker AssetLibrary::FindScene(std::string_view guid) {
    for (const AssetFile& file : _source->Find(guid)) {
        if (file.extension != ".json") continue;
        auto document = std::make_shared<JsonDocument>(_source->Read(file), file.place);
        if (ReadKind(document->Root()) != AssetKind::Scene) continue;
        if (!document->Root().Find("objects")) document->Root().Fail("a scene needs \"objects\"");
        return [document](Builder& builder) {
            TreeReader reader(builder);
            for (const auto& [key, value] : document->Root().Members()) {
                if (key == "objects") {
                    for (const JsonNode object : value.Elements()) reader.Add(object, nullptr);
                } else if (key == "ambient") {
                    Color color;
                    JsonReader().Read(value, KindOf<Color>(), &color);
                    Scenes::SetAmbientLight(color);
                } else if (key != "kind" && key != "guid") {
                    value.Fail("a scene has no \"" + std::string(key) + '"');
                }
            }
            // Fields come last, when all objects have been added, so that one may refer to an
            // object further down in the file.
            reader.SetFields();
        };
    }
    return {};
}

std::optional<JsonDocument> AssetLibrary::ReadDocument(std::string_view guid) {
    for (const AssetFile& file : _source->Find(guid))
        if (file.extension == ".json") return JsonDocument(_source->Read(file), file.place);
    return {};
}

bool AssetLibrary::UnloadUnused() {
    bool hasFreed = false;
    // Entries without an asset are being read at the moment and stay.
    for (auto& [guid, assets] : _loaded)
        hasFreed |= std::erase_if(assets, [](const Loaded& one) { return one.asset && !Usage::IsUsed(one.asset); }) > 0;
    std::erase_if(_loaded, [](const auto& entry) { return entry.second.empty(); });
    return hasFreed;
}

const Template* AssetLibrary::FindTemplate(const SceneObject& root) const {
    for (const auto& [guid, assets] : _loaded)
        for (const Loaded& one : assets)
            if (one.kind == AssetKind::Template && &static_cast<const Template*>(one.asset.Get())->Root() == &root)
                return static_cast<const Template*>(one.asset.Get());
    return nullptr;
}

std::vector<Ptr<Asset>> AssetLibrary::TakeAll() {
    std::vector<Ptr<Asset>> all;
    // The exchange empties the library at once, and the caller becomes the owner of what it held.
    for (auto& [guid, assets] : std::exchange(_loaded, {}))
        for (Loaded& one : assets) all.push_back(std::move(one.asset));
    return all;
}

// Assets

/// If a bundle's asset is faulty, the packaged one takes its place, so that the game can always tell what is wrong.
Asset* Assets::Load(std::string_view guid, AssetKind kind) {
    Content& content = Content::Current();
    // The first library that has the asset wins. If its file is faulty, the search doesn't go on
    // to the next library: the packaged asset is returned and the error reported, or the original
    // error goes to the caller if there is no packaged one.
    for (const auto& library : content.Searched()) {
        try {
            if (Asset* asset = library->Load(guid, kind)) return asset;
        } catch (const std::exception& error) {
            Asset* packaged = LoadPackaged(content, guid, kind);
            if (!packaged) throw;
            Errors::Report(error);
            return packaged;
        }
    }
    return MakeUp(content, std::string(guid), kind);
}

// Asks the open libraries without loading anything. Made-up assets and the resources folder don't
// count, so Load may succeed where this returns false.
bool Assets::Has(std::string_view guid) {
    return std::ranges::any_of(Content::Current().libraries, [&](const auto& library) { return library->Has(guid); });
}

std::optional<JsonDocument> Assets::ReadJson(std::string_view guid) {
    // The document is read from the source at each call and doesn't enter the cache of assets.
    for (const auto& library : Content::Current().Searched())
        if (auto document = library->ReadDocument(guid)) return document;
    return {};
}

void Assets::Open(std::shared_ptr<AssetLibrary> library) { Content::Current().libraries.push_back(std::move(library)); }

void Assets::Close(const std::shared_ptr<AssetLibrary>& library, bool withObjects) {
    Content& content = Content::Current();
    std::erase(content.libraries, library);
    // With withObjects, the library's references end with this function. Otherwise they move to
    // the orphans, where UnloadUnused drops them once nothing uses the assets.
    auto assets = library->TakeAll();
    if (!withObjects) std::ranges::move(assets, std::back_inserter(content.orphans));
}

void Assets::Know(AssetMaker maker) { Content::Current().makers.push_back(std::move(maker)); }

AssetKind Assets::KindFor(const std::type_info& wanted) { return Content::Current().KindFor(wanted); }

bool Assets::Join(std::string_view name, const Kind& reference, void* to) {
    if (name.starts_with('@')) name.remove_prefix(1);
    Content& content = Content::Current();
    const AssetKind kind = content.KindFor(*reference.element().type);
    // The resources folder goes first. The libraries are searched if it has no such asset, and
    // also if its asset doesn't fit the field.
    return Fits(content.resources->Load(name, kind), reference, to) || Fits(Load(name, kind), reference, to);
}

// The reverse of Join: an asset with the GUID "items/sword" gives "@items/sword". A template's
// root and the root's components give the GUID of the template, so the text doesn't tell which
// component was meant. Objects of a scene and deeper objects of a template give an empty text.
std::string Assets::ReferenceTo(const base::Object* object) {
    const auto* asset = dynamic_cast<const Asset*>(object);
    const auto* component = dynamic_cast<const Component*>(object);
    const auto* root = component ? &component->Object() : dynamic_cast<const SceneObject*>(object);
    if (root && root->IsTemplate()) {
        const Content& content = Content::Current();
        asset = content.resources->FindTemplate(*root);
        for (size_t i = 0; i < content.libraries.size() && !asset; ++i)
            asset = content.libraries[i]->FindTemplate(*root);
    }
    return asset && !asset->Guid().empty() ? '@' + asset->Guid() : std::string();
}

// Resources

Asset* Resources::Load(std::string_view path) { return Content::Current().resources->Load(path); }

bool Resources::Join(std::string_view path, const Kind& reference, void* to) {
    // Unlike Assets::Join, this takes the path as it stands, with any '@', and doesn't turn to the
    // open libraries.
    Content& content = Content::Current();
    return Fits(content.resources->Load(path, content.KindFor(*reference.element().type)), reference, to);
}

Ptr<AsyncOperation> Resources::UnloadUnused() {
    struct Unloading final : AsyncOperation {
        bool isDone = false;
        bool IsDone() const override { return isDone; }
    };
    const auto operation = Make<Unloading>();
    // Waits for the next frame, so that nothing that was just loaded is freed before its first use.
    Player::Current().Post([operation] {
        Content& content = Content::Current();
        const auto isUnused = [](const Ptr<Asset>& asset) { return !Usage::IsUsed(asset); };
        bool hasFreed = true;
        // Repeats until a pass frees nothing. A texture that just an unused template refers to may
        // still count as used in the first pass and go in a later one.
        while (std::exchange(hasFreed, false)) {  // freed assets may release others
            FreeEnded();
            hasFreed = std::erase_if(content.orphans, isUnused) > 0;
            // The |= on bool evaluates its right side in any case, so each pass sweeps all the
            // stores even after one has freed something.
            hasFreed |= std::erase_if(content.madeUp, [&](const auto& one) { return isUnused(one.second); }) > 0;
            hasFreed |= content.resources->UnloadUnused();
            for (const auto& library : content.libraries) hasFreed |= library->UnloadUnused();
        }
        operation->isDone = true;
    });
    return operation;
}

// Scenes

Scenes::Maker BuildScene(std::string_view path) {
    Content& content = Content::Current();
    // The scenes folder takes precedence over the libraries, which follow with the last opened
    // first.
    Scenes::Maker found = content.scenes->FindScene(path);
    for (const auto& library : content.Searched())
        if (!found) found = library->FindScene(path);
    return found;
}

Scenes::Maker BuildPackagedScene(std::string_view path) {
    Content& content = Content::Current();
    if (content.libraries.size() == 1) return {};  // BuildScene has tried it
    const Scenes::Maker build = content.libraries.front()->FindScene(path);
    if (!build) return {};
    return [&content, build](Builder& builder) {
        // The limit is set inside the returned function, because references are resolved while the
        // scene is built, not while it is looked up. Content is captured by reference, so it has
        // to outlive this function.
        const auto end = content.BePackagedOnly();
        build(builder);
    };
}

bool HasScene(std::string_view path) {
    try {
        // Looks in the scenes folder alone, so a scene that an open library holds isn't found
        // here.
        return static_cast<bool>(Content::Current().scenes->FindScene(Scenes::WithoutExtension(path)));
    } catch (const JsonError&) {  // the scene exists; opening it will report the error
        return true;
    }
}

}  // namespace engine
