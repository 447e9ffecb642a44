#include "pack/Packer.h"
#include "base/DateTime.h"
#include "base/Guard.h"
#include "base/enums.h"
#include "base/fields.h"
#include "base/text.h"
#include "engine/Application.h"
#include "engine/bundles/BundleFile.h"
#include "engine/json/Json.h"
#include "engine/storage/files.h"
#include <fcntl.h>
#include <map>
#include <set>
#include <sys/file.h>
#include <unistd.h>
#include <zlib.h>

namespace fs = std::filesystem;
using namespace base;
using engine::BundleFile;
using engine::JsonNode;

namespace pack {
namespace {

// The manifests, as the game reads them. The names are the keys.

constexpr const char* Platform = "Android";

enum class FileType { Bundle = 0, Raw = 1 };
ENUM_NAMES(FileType, Bundle, Raw)

struct FileItem {
    int LookupId = 0;
    int64_t ByteSize = 0;
    std::vector<int> DependencyLookupIds;  // places in Files
    std::string Name;
    FileType Type = FileType::Bundle;
    FIELDS(LookupId, ByteSize, DependencyLookupIds, Name, Type)
};
struct AssetItem {
    std::string Path;
    std::string GUID;
    int FileLookupId = 0;
    FIELDS(Path, GUID, FileLookupId)
};
struct Package {
    std::string Name;
    std::vector<int> Files;
    FIELDS(Name, Files)
};
struct NameMap {
    std::string Hash;
    std::string Version = "1.1";
    std::string Platform = pack::Platform;
    std::vector<FileItem> Files;
    std::vector<AssetItem> Items;
    std::vector<Package> FileDownloadPackages;
    FIELDS(Hash, Version, Platform, Files, Items, FileDownloadPackages)
};
struct VersionFile {
    std::string Version = "1.0";
    std::string Platform = pack::Platform;
    std::string Hash;
    int64_t Timestamp = 0;
    std::string MinClientVersion{engine::Application::Version()};
    FIELDS(Version, Platform, Hash, Timestamp, MinClientVersion)
};
struct EmbeddedFiles {
    std::vector<std::string> Files;
    FIELDS(Files)
};

struct Bundle {
    std::string name;
    std::vector<BundleFile::Source> sources;
    std::set<std::string> names;  // what its content refers to
    std::set<size_t> needs;       // other bundles
};

std::string ReadWhole(const fs::path& file) {
    auto content = engine::ReadFile(file);
    if (!content) throw GameError("can't read " + file.string());
    return std::move(*content);
}

/// "ui/Label", as content writes it: parts that begin with a letter. "7 / 20" is none.
bool IsPath(std::string_view text) {
    const std::vector<std::string> parts = Split(text, '/');
    return parts.size() > 1 && std::ranges::all_of(parts, [](const std::string& part) {
               return !part.empty() && std::isalpha(static_cast<unsigned char>(part.front())) && part.back() != ' ' &&
                      std::ranges::all_of(part, [](char c) {
                          return std::isalnum(static_cast<unsigned char>(c)) || Contains("_-. ()", {&c, 1});
                      });
           });
}

/// Collects every text that names an asset, or could: one too many costs a row, one too few a picture.
void CollectNames(JsonNode node, std::string_view key, std::set<std::string>& names) {
    if (node.IsObject()) {
        for (const auto& [name, value] : node.Members()) CollectNames(value, name, names);
    } else if (node.IsList()) {
        for (const JsonNode element : node.Elements()) CollectNames(element, key, names);
    } else if (node.IsText()) {
        const std::string_view text = node.Text();
        if (text.starts_with('@'))
            names.emplace(text.substr(1));
        else if (text.starts_with("plain:") || IsPath(text) || (!text.empty() && (key == "template" || key == "GUID")))
            names.emplace(text);
    }
}

class Packing {
public:
    explicit Packing(fs::path content) : _content(std::move(content)) {}

    void Collect() {
        std::set<fs::path> folders;
        if (fs::is_directory(_content / "assets"))
            for (const auto& entry : fs::directory_iterator(_content / "assets")) {
                if (entry.is_directory())
                    folders.insert(entry.path());
                else if (entry.path().filename() != "packages.json")
                    throw GameError(entry.path().string() + " lies in no folder: each folder becomes a bundle");
            }
        for (const fs::path& folder : folders) AddBundle(folder);

        // What ships outside of the bundles refers to assets too.
        std::set<std::string> names;
        for (const char* folder : {"resources", "scenes"})
            for (const fs::path& file : FilesBelow(_content / folder)) {
                ReadNames(file, names);
                _resources.insert(NameOf(file, _content / folder));
            }
        for (const Bundle& bundle : _bundles) names.insert(bundle.names.begin(), bundle.names.end());
        AddMadeUp(names);
        AddNeeds();
    }

    Packed Write(const fs::path& target) {
        fs::create_directories(target);
        const int lock = open((target / ".lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0644);
        const Scope unlock([lock] { close(lock); });
        if (lock < 0 || flock(lock, LOCK_EX) != 0)  // two builds may pack at once
            throw GameError("can't write to " + target.string());
        std::set<std::string> kept{".lock"};
        Packed packed;
        for (size_t i = 0; i < _bundles.size(); ++i) {
            const Bundle& bundle = _bundles[i];
            const fs::path fresh = target / (bundle.name + ".new");
            BundleFile::Write(fresh, bundle.sources);
            FileItem& item = _map.Files.emplace_back();
            item.LookupId = static_cast<int>(i);
            item.ByteSize = static_cast<int64_t>(fs::file_size(fresh));
            item.DependencyLookupIds.assign(bundle.needs.begin(), bundle.needs.end());
            item.Name = bundle.name + "_" + engine::Md5(ReadWhole(fresh));
            fs::rename(fresh, target / item.Name);
            packed.files.push_back(item.Name);
            packed.bytes += static_cast<size_t>(item.ByteSize);
            (bundle.name == MadeUpName ? packed.madeUp : packed.assets) += bundle.sources.size();
        }
        AddPackages();
        _map.Hash = packed.hash = engine::Md5(engine::Json::Write(_map));

        VersionFile version;
        version.Hash = _map.Hash;
        version.Timestamp = DateTime::DeviceUtc().Ticks();
        const fs::path versionFile = target / "AssetsVersionFile.json";
        if (const auto old = engine::ReadFile(versionFile))  // nothing has changed: nor has the moment
            try {
                const auto known = engine::Json::Read<VersionFile>(*old);
                if (known.Hash == version.Hash) version.Timestamp = known.Timestamp;
            } catch (const GameError&) {
            }
        engine::WriteFile(target / "EmbeddedFiles.json", engine::Json::Write(EmbeddedFiles{packed.files}));
        engine::WriteFile(target / "AssetsNameMap.bytes", Deflate(engine::Json::Write(_map)));
        engine::WriteFile(versionFile, engine::Json::Write(version));  // last: it is what the others are found by

        kept.insert(packed.files.begin(), packed.files.end());
        kept.insert({"EmbeddedFiles.json", "AssetsNameMap.bytes", "AssetsVersionFile.json"});
        for (const auto& entry : fs::directory_iterator(target))
            if (!kept.contains(entry.path().filename().string())) fs::remove_all(entry.path());
        return packed;
    }

private:
    static constexpr const char* MadeUpName = "made-up";

    static std::set<fs::path> FilesBelow(const fs::path& folder) {
        std::set<fs::path> files;
        if (fs::is_directory(folder))
            for (const auto& entry : fs::recursive_directory_iterator(folder))
                if (entry.is_regular_file() && !entry.path().filename().string().starts_with('.'))
                    files.insert(entry.path());
        return files;
    }
    static std::string NameOf(const fs::path& file, const fs::path& folder) {
        return fs::relative(file, folder).replace_extension().generic_string();
    }

    /// Adds what a JSON file of content refers to, and gives its root's "guid" and "kind". Other data has no
    /// references.
    static std::pair<std::string, std::string> ReadNames(const fs::path& file, std::set<std::string>& names) {
        if (file.extension() != ".json") return {};
        const std::string text = ReadWhole(file);
        const engine::JsonDocument document(text, file.string());
        const JsonNode root = document.Root();
        if (!root.IsObject() || !(root.Find("kind") || root.Find("components") || root.Find("children"))) return {};
        CollectNames(root, {}, names);
        const JsonNode guid = root.Find("guid"), kind = root.Find("kind");
        return {std::string(guid.IsText() ? guid.Text() : ""), std::string(kind.IsText() ? kind.Text() : "")};
    }

    void AddBundle(const fs::path& folder) {
        Bundle& bundle = _bundles.emplace_back();
        bundle.name = folder.filename().string();
        if (bundle.name == MadeUpName) throw GameError(folder.string() + ": this name is taken for what is made up");
        if (Contains(bundle.name, ".")) throw GameError(folder.string() + ": the game finds no version behind a \".\"");
        const size_t place = _bundles.size() - 1;
        for (const fs::path& file : FilesBelow(folder)) {
            const std::string path = NameOf(file, _content / "assets");
            const auto [named, kind] = ReadNames(file, bundle.names);
            const std::string guid = named.empty() ? path : named;
            bundle.sources.push_back({guid, file});
            const auto [known, isNew] = _places.emplace(guid, std::pair(place, path));
            if (isNew)  // a picture and its JSON are one asset
                _map.Items.push_back(
                    {EqualsIgnoringCase(kind, "scene") ? path + ".tessan" : path, guid, static_cast<int>(place)});
            else if (known->second.second != path)
                throw GameError(file.string() + " and " + known->second.second + " have the same GUID " + guid);
        }
    }

    void AddMadeUp(const std::set<std::string>& names) {
        Bundle madeUp{MadeUpName, {}, {}, {}};
        for (const std::string& name : names)
            if (!_places.contains(name) && !_resources.contains(name)) {
                madeUp.sources.push_back({name, {}});
                _places.emplace(name, std::pair(_bundles.size(), name));
                _map.Items.push_back({name, name, static_cast<int>(_bundles.size())});
            }
        _bundles.push_back(std::move(madeUp));
    }

    /// The game follows one level, so each list holds what its bundles need in turn.
    void AddNeeds() {
        for (size_t i = 0; i < _bundles.size(); ++i) {
            std::vector<size_t> open{i};
            while (!open.empty()) {
                const Bundle& next = _bundles[open.back()];
                open.pop_back();
                for (const std::string& name : next.names) {
                    const auto found = _places.find(name);
                    if (found != _places.end() && found->second.first != i &&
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
            Package& package = _map.FileDownloadPackages.emplace_back();
            package.Name = name;
            for (const std::string& wanted : bundles) {
                const auto found = std::ranges::find(_bundles, wanted, &Bundle::name);
                if (found == _bundles.end()) throw GameError(file.string() + ": there is no folder " + wanted);
                package.Files.push_back(static_cast<int>(found - _bundles.begin()));
            }
        }
    }

    const fs::path _content;
    std::vector<Bundle> _bundles;
    std::map<std::string, std::pair<size_t, std::string>> _places;  // GUID to bundle and path
    std::set<std::string> _resources;
    NameMap _map;
};

}  // namespace

std::string Deflate(const std::string& text) {
    z_stream stream{};
    if (deflateInit2(&stream, Z_BEST_COMPRESSION, Z_DEFLATED, -MAX_WBITS, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw GameError("can't compress");
    std::string packed(deflateBound(&stream, text.size()), '\0');
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(text.data()));
    stream.avail_in = static_cast<uInt>(text.size());
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = static_cast<uInt>(packed.size());
    const int result = deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    if (result != Z_STREAM_END) throw GameError("can't compress");
    return packed;
}

Packed Pack(const fs::path& content, const fs::path& target) {
    Packing packing(content);
    packing.Collect();
    return packing.Write(target);
}

}  // namespace pack
