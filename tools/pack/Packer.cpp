/*
 * Turns the asset folders into bundles and writes them with their manifests into one target
 * folder. Collect reads the content, gives each folder and film a place in _bundles and notes
 * which names the content refers to; names without a file go into an extra bundle. Write then
 * packs the bundles, names them by their hashes and writes the manifests. The index in _bundles is
 * the number of a file in the manifests, the dependency lists and the packages, so the list
 * mustn't be reordered once assets are added.
 */
#include "pack/Packer.h"
#include "assets/manifests/manifests.h"
#include "base/Guard.h"
#include "base/text.h"
#include "engine/Application.h"
#include "engine/bundles/BundleFile.h"
#include "engine/bundles/deflate.h"
#include "engine/json/Json.h"
#include "engine/storage/files.h"
#include "pack/folders.h"
#include <fcntl.h>
#include <map>
#include <sys/file.h>
#include <unistd.h>

namespace fs = std::filesystem;
using namespace base;
using engine::BundleFile;
using engine::JsonNode;

namespace pack {
namespace {

namespace Names = Diza::AssetBundleConstants;

constexpr const char* Platform = "Android";

/// One packed file: a bundle, or a film, which isn't bundled because it is played directly from the disk.
struct Bundle {
    std::string name;
    // A folder can have many; a film has exactly one, which BytesOf relies on.
    std::vector<BundleFile::Source> sources;
    std::set<std::string> names;  // the names that its content refers to
    std::set<size_t> needs;       // the other bundles that it needs
    Diza::FileType type = Diza::FileType::Bundle;
};

// Decided by the GUID alone, so a made-up name such as "movies/intro" is a film too.
bool IsFilm(std::string_view guid) { return guid.starts_with("movies/"); }

/// Whether a text could be a path of content, such as "ui/Label": its parts begin with a letter, unlike those of "7 /
/// 20".
bool IsPath(std::string_view text) {
    // "and / or" is refused because its first part ends in a blank, and "Label" because it has
    // only one part.
    const std::vector<std::string> parts = Split(text, '/');
    return parts.size() > 1 && std::ranges::all_of(parts, [](const std::string& part) {
               return !part.empty() && std::isalpha(static_cast<unsigned char>(part.front())) && part.back() != ' ' &&
                      std::ranges::all_of(part, [](char c) {
                          return std::isalnum(static_cast<unsigned char>(c)) || Contains("_-. ()", {&c, 1});
                      });
           });
}

/// Collects every text that names an asset or might do so. A wrong name only adds a line, but a missing one means a
/// missing picture.
void CollectNames(JsonNode node, std::string_view key, std::set<std::string>& names) {
    if (node.IsObject()) {
        for (const auto& [name, value] : node.Members()) CollectNames(value, name, names);
    } else if (node.IsList()) {
        // Elements keep the key of their list, so the texts in "template": ["A", "B"] count as
        // templates too.
        for (const JsonNode element : node.Elements()) CollectNames(element, key, names);
    } else if (node.IsText()) {
        const std::string_view text = node.Text();
        // The @ marks a reference and is cut off: "@maps/Harbour" gives "maps/Harbour". Under the
        // two keys below, a name counts even without a slash.
        if (text.starts_with('@'))
            names.emplace(text.substr(1));
        else if (IsPath(text) || (!text.empty() && (key == "template" || key == "GUID")))
            names.emplace(text);
    }
}

// Good for one Collect followed by one Write: both append to the members, so a second run would
// add the files to _map twice.
class Packing {
public:
    explicit Packing(fs::path content) : _content(std::move(content)) {}

    void Collect() {
        // Sorted, so that the bundle numbers don't depend on the order in which the disk lists the
        // folders.
        std::set<fs::path> folders;
        if (fs::is_directory(_content / "assets"))
            for (const auto& entry : fs::directory_iterator(_content / "assets")) {
                if (entry.is_directory())
                    folders.insert(entry.path());
                else if (entry.path().filename() != "packages.json")
                    throw GameError(entry.path().string() + " lies in no folder: each folder becomes a bundle");
            }
        for (const fs::path& folder : folders) AddBundle(folder);

        // Content outside of the bundles refers to assets too.
        std::set<std::string> names;
        for (const char* folder : {"resources", "scenes"})
            for (const fs::path& file : FilesBelow(_content / folder)) {
                ReadNames(file, names);
                // Known by its path without folder and extension, so that AddMadeUp doesn't make
                // up a name that a file here provides.
                _resources.insert(NameOf(file, _content / folder));
            }
        for (const Bundle& bundle : _bundles) names.insert(bundle.names.begin(), bundle.names.end());
        // The order counts: AddMadeUp needs the names of all bundles, AddNeeds looks up made-up
        // names as well, and AddPackages matches "*" against the full list of bundles.
        AddMadeUp(names);
        AddNeeds();
        AddPackages();
    }

    Packed Write(const fs::path& target) {
        fs::create_directories(target);
        const int lock = open((target / ".lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0644);
        const Scope unlock([lock] { close(lock); });
        if (lock < 0 || flock(lock, LOCK_EX) != 0)  // another build may be packing at the same time
            throw GameError("can't write to " + target.string());
        Packed packed;
        // The lock file has to survive the clean-up below: if it were removed, another process
        // could create and lock a new one while this lock is still held.
        std::set<std::string> kept{".lock"};
        const auto write = [&](const std::string& name, std::string_view bytes) {
            packed.written += WriteIfChanged(target / name, bytes);
            kept.insert(name);
        };
        Diza::EmbeddedFilesMap embedded;
        for (const Bundle& bundle : _bundles) {
            const std::string bytes = BytesOf(bundle);
            const std::string name = FileNameOf(bundle, bytes);
            write(name, bytes);
            // Files grows in step with _bundles, so its size before the push is the index of the
            // bundle, the number that Items, needs and packages use.
            _map.Files.push_back(Make<Diza::FileItem>(Diza::FileItem{static_cast<int>(_map.Files.size()),
                                                                     std::ssize(bytes),
                                                                     {bundle.needs.begin(), bundle.needs.end()},
                                                                     name,
                                                                     bundle.type}));
            embedded.Files.push_back(name);
            packed.bytes += bytes.size();
            for (const BundleFile::Source& source : bundle.sources)
                ++(source.file.empty() ? packed.madeUp : packed.assets);
        }
        packed.files = embedded.Files;
        _map.Version = _map.BuildVersion();
        _map.Platform = Platform;
        // Taken after Version and Platform are set, but before Hash is. The file names in the map
        // contain the hashes of the bundles, so a changed bundle changes this hash too.
        _map.Hash = packed.hash = engine::Md5(engine::Json::Write(_map));

        const std::string nameMap = engine::Deflate(engine::Json::Write(_map));
        write(Names::EmbeddedFilesFileName, engine::Json::Write(embedded));
        write(Names::NameMapCompressedFullFileName, nameMap);
        write(Names::NameMapFileName + ("_" + _map.Hash) + Names::BytesFileExtension, nameMap);  // as named by servers
        write(Names::VersionFullFileName, VersionFile(target));  // last, since the game finds the others through it

        // Old files go only now that the new manifests are in place. This also removes a temporary
        // file that an interrupted WriteIfChanged has left here.
        for (const auto& entry : fs::directory_iterator(target))
            if (!kept.contains(entry.path().filename().string())) fs::remove_all(entry.path());
        return packed;
    }

private:
    static constexpr const char* MadeUpName = "made-up";

    static std::string BytesOf(const Bundle& bundle) {
        if (bundle.type == Diza::FileType::Bundle) return BundleFile::Pack(bundle.sources);
        const fs::path& film = bundle.sources.front().file;
        return film.empty() ? "" : ReadWhole(film);
    }
    /// A made-up film has no content, so its name has no hash.
    static std::string FileNameOf(const Bundle& bundle, std::string_view bytes) {
        if (bundle.type == Diza::FileType::Bundle) return bundle.name + "_" + engine::Md5(bytes);
        return bundle.name + (bytes.empty() ? "" : "_" + engine::Md5(bytes)) + ".mp4";
    }

    /// Keeps the timestamp of the existing file if the content hasn't changed.
    std::string VersionFile(const fs::path& target) const {
        const auto old = engine::ReadFile(target / Names::VersionFullFileName);
        // The closing brace shows that the old file isn't cut short. Returning its exact text
        // makes WriteIfChanged leave it alone.
        if (old && Contains(*old, _map.Hash) && old->ends_with('}')) return *old;
        Diza::AssetDataVersion version;
        version.Version = version.BuildVersion();
        version.Platform = Platform;
        version.Hash = _map.Hash;
        version.Timestamp = DateTime::DeviceUtc().Ticks();
        version.MinClientVersion = engine::Application::Version();
        return engine::Json::Write(version);
    }

    static std::string NameOf(const fs::path& file, const fs::path& folder) {
        // "assets/ui/Label.png" below "assets" becomes "ui/Label", and so does a Label.json next
        // to it, which makes both one asset.
        return file.lexically_relative(folder).replace_extension().generic_string();
    }

    /// Collects the names in a JSON file of content, and returns the "guid" and "kind" of its root.
    static std::pair<std::string, std::string> ReadNames(const fs::path& file, std::set<std::string>& names) {
        if (file.extension() != ".json") return {};
        const engine::JsonDocument document(ReadWhole(file), file.string());
        const JsonNode root = document.Root();
        if (!root.IsObject()) return {};
        CollectNames(root, {}, names);
        const JsonNode guid = root.Find("guid"), kind = root.Find("kind");
        return {std::string(guid.IsText() ? guid.Text() : ""), std::string(kind.IsText() ? kind.Text() : "")};
    }

    void AddBundle(const fs::path& folder) {
        const std::string name = folder.filename().string();
        if (name == MadeUpName) throw GameError(folder.string() + ": this name is taken for what is made up");
        if (Contains(name, ".")) throw GameError(folder.string() + ": the game finds no version behind a \".\"");
        // An index and not a reference, because AddAsset appends a bundle for a film and may
        // thereby move the others in memory.
        const size_t place = _bundles.size();
        _bundles.emplace_back().name = name;
        for (const fs::path& file : FilesBelow(folder)) {
            const std::string path = NameOf(file, _content / "assets");
            const auto [named, kind] = ReadNames(file, _bundles[place].names);
            // The folder of the feature isn't part of a view's GUID.
            const std::string plainGuid = name == "views" ? "views/" + file.stem().string() : path;
            const std::string guid = named.empty() ? plainGuid : named;
            const bool isScene = EqualsIgnoringCase(kind, "scene");
            // The same GUID is fine for the same path, as with a picture and its JSON file. But
            // views/hud/Main.json and views/shop/Main.json both become "views/Main" unless they
            // name a GUID, and the second is refused.
            const auto known = _places.find(guid);
            if (known != _places.end() && known->second.second != path)
                throw GameError(file.string() + " and " + known->second.second + " have the same GUID " + guid);
            AddAsset({guid, file}, isScene ? path + Names::SceneFileExtension : plainGuid, path, place);
        }
    }

    void AddMadeUp(const std::set<std::string>& names) {
        const size_t place = _bundles.size();
        _bundles.emplace_back().name = MadeUpName;
        // The empty file path tells Write and BytesOf that there is nothing to read. The bundle
        // exists even if no name is made up.
        for (const std::string& name : names)
            if (!_places.contains(name) && !_resources.contains(name)) AddAsset({name, {}}, name, name, place);
    }

    /// `name` is the name that the game asks for, and `path` the location of the file.
    void AddAsset(const BundleFile::Source& source, const std::string& name, const std::string& path, size_t place) {
        if (IsFilm(source.guid)) {
            place = _bundles.size();
            Bundle& film = _bundles.emplace_back();
            film.name = fs::path(source.guid).filename();
            film.type = Diza::FileType::Raw;
        }
        _bundles[place].sources.push_back(source);
        if (_places.emplace(source.guid, std::pair(place, path)).second)  // a picture and its JSON file are one asset
            _map.Items.push_back({name, source.guid, static_cast<int>(place)});
    }

    /// The game doesn't follow dependencies of dependencies, so each list contains all of them.
    void AddNeeds() {
        for (size_t i = 0; i < _bundles.size(); ++i) {
            // Follows the references from bundle to bundle: if ui refers to fonts and fonts to
            // shaders, ui lists both. The needs also record what was visited: only a new entry is
            // opened, so circles come to an end. Names without a place belong to resources and add
            // nothing.
            std::vector<size_t> open{i};
            while (!open.empty()) {
                const Bundle& next = _bundles[open.back()];
                open.pop_back();
                for (const std::string& name : next.names) {
                    const auto found = _places.find(name);
                    if (found != _places.end() && found->second.first != i && !IsFilm(name) &&
                        _bundles[i].needs.insert(found->second.first).second)
                        open.push_back(found->second.first);
                }
            }
        }
    }

    void AddPackages() {
        const fs::path file = _content / "assets" / "packages.json";
        if (!fs::exists(file)) return;
        const auto packages =
            engine::Json::Read<OrderedMap<std::string, std::vector<std::string>>>(ReadWhole(file), file.string());
        for (const auto& [name, bundles] : packages) {
            auto& package = _map.FileDownloadPackages.emplace_back();
            package.Name = name;
            for (const std::string& wanted : bundles) {
                // If the size stays the same, no bundle matched, which catches a misspelt folder.
                // "*" takes the made-up bundle too, but no films.
                const size_t before = package.Files.size();
                for (size_t i = 0; i < _bundles.size(); ++i)
                    if (_bundles[i].type == Diza::FileType::Bundle && (wanted == "*" || wanted == _bundles[i].name))
                        package.Files.push_back(static_cast<int>(i));
                if (package.Files.size() == before) throw GameError(file.string() + ": there is no folder " + wanted);
            }
        }
    }

    const fs::path _content;
    std::vector<Bundle> _bundles;
    std::map<std::string, std::pair<size_t, std::string>> _places;  // the bundle and the path of each GUID
    std::set<std::string> _resources;
    // Filled in steps: Items by AddAsset, FileDownloadPackages by AddPackages, the rest by Write.
    Diza::AssetDataMap _map;
};

}  // namespace

Packed Pack(const fs::path& content, const fs::path& target) {
    Packing packing(content);
    // Collect only reads, so content that it refuses throws before anything in the target changes.
    packing.Collect();
    return packing.Write(target);
}

}  // namespace pack
