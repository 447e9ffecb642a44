#include "engine/bundles/AssetBundle.h"
#include "engine/Errors.h"
#include "engine/Workers.h"
#include "engine/bundles/BundleCache.h"
#include <unordered_map>

namespace engine {

/// Gives a library access to the files of a bundle.
class BundleSource final : public IAssetSource {
public:
    explicit BundleSource(BundleFile file) : _file(std::move(file)) {
        for (const BundleEntry& entry : _file.Entries()) _entries[entry.guid].push_back(&entry);
    }

    std::vector<AssetFile> Find(std::string_view guid) override {
        std::vector<AssetFile> files;
        for (const BundleEntry* entry : Entries(guid))
            if (entry->extension != BundleFile::MadeUp)
                files.push_back(
                    {entry->guid, entry->extension, _file.Path().string() + ":" + entry->guid + entry->extension});
        return files;
    }
    std::string Read(const AssetFile& file) override {
        for (const BundleEntry* entry : Entries(file.guid))
            if (entry->extension == file.extension)
                return _ahead && _ahead->first == entry ? std::exchange(_ahead, {})->second : ReadHere(*entry);
        throw GameError("the bundle has no " + file.place);
    }

    /// Returns false if the asset is made up, or if the bundle lacks it.
    bool Ships(std::string_view guid) const {
        const auto& entries = Entries(guid);
        return !entries.empty() && entries.front()->extension != BundleFile::MadeUp;
    }
    /// Any thread.
    std::string ReadEntry(const BundleEntry& entry) const { return _file.Read(entry); }
    const std::vector<const BundleEntry*>& Entries(std::string_view guid) const {
        static const std::vector<const BundleEntry*> none;
        const auto found = _entries.find(guid);
        return found == _entries.end() ? none : found->second;
    }
    /// Passes on a file that another thread has already read. Only the next Load uses it.
    void SetAhead(std::optional<std::pair<const BundleEntry*, std::string>> ahead) { _ahead = std::move(ahead); }

private:
    /// Main thread. Removes a damaged bundle from the device's cache.
    std::string ReadHere(const BundleEntry& entry) const {
        try {
            return _file.Read(entry);
        } catch (const DamagedBundle&) {
            BundleCache::Forget(_file);
            throw;
        }
    }

    BundleFile _file;
    std::unordered_map<std::string_view, std::vector<const BundleEntry*>> _entries;
    std::optional<std::pair<const BundleEntry*, std::string>> _ahead;
};

namespace {

/// All bundles of one folder, which are read in place.
class BundleFolder final : public IAssetSource {
public:
    explicit BundleFolder(const std::filesystem::path& folder) {
        std::error_code error;
        for (const auto& entry : std::filesystem::directory_iterator(folder, error))
            if (!entry.path().has_extension() && !entry.path().filename().string().starts_with('.'))
                Errors::Try(nullptr,
                            [&] { _bundles.push_back(std::make_unique<BundleSource>(BundleFile(entry.path()))); });
    }

    std::vector<AssetFile> Find(std::string_view guid) override {
        BundleSource* bundle = Holder(guid);
        return bundle ? bundle->Find(guid) : std::vector<AssetFile>();
    }
    std::string Read(const AssetFile& file) override {
        BundleSource* bundle = Holder(file.guid);
        if (!bundle) throw GameError("no bundle has " + file.place);
        return bundle->Read(file);
    }

private:
    BundleSource* Holder(std::string_view guid) const {
        for (const auto& bundle : _bundles)
            if (!bundle->Entries(guid).empty()) return bundle.get();
        return nullptr;
    }

    std::vector<std::unique_ptr<BundleSource>> _bundles;
};

}  // namespace

std::shared_ptr<IAssetSource> AssetBundle::AllIn(const std::filesystem::path& folder) {
    return std::make_shared<BundleFolder>(folder);
}

AssetBundle::AssetBundle(BundleFile file)
    : _source(std::make_shared<BundleSource>(std::move(file))), _library(std::make_shared<AssetLibrary>(_source)) {}

Ptr<AssetBundle> AssetBundle::Open(BundleFile file) {
    auto bundle = Make<AssetBundle>(std::move(file));
    Assets::Open(bundle->_library);
    return bundle;
}

Asset* AssetBundle::Load(std::string_view guid, AssetKind kind) {
    if (!_library) return nullptr;
    if (!_source->Ships(guid)) return Assets::Load(guid, kind);  // perhaps the packaged one
    try {
        return _library->Load(guid, kind);
    } catch (const std::exception&) {
        Asset* packaged = nullptr;
        Errors::Try(nullptr, [&] { packaged = Assets::Load(guid, kind); });  // reports the fault
        return packaged;
    }
}

Ptr<AssetLoad> AssetBundle::LoadAsync(std::string guid, AssetKind kind) {
    auto load = Make<AssetLoad>();
    using Ahead = std::optional<std::pair<const BundleEntry*, std::string>>;
    auto ahead = std::make_shared<Ahead>();
    // A worker reads and checks the asset's longest file. The asset itself must be made on the main thread.
    const BundleEntry* longest = nullptr;
    for (const BundleEntry* entry : _source->Entries(guid))
        if (!longest || entry->size > longest->size) longest = entry;
    Workers::Current().Run(
        [source = _source, longest, ahead] {
            if (longest) ahead->emplace(longest, source->ReadEntry(*longest));
        },
        [self = PtrTo(this), load, ahead, guid = std::move(guid), kind](std::exception_ptr) mutable {
            self->_source->SetAhead(std::move(*ahead));  // empty after an error, which Load then meets and reports
            load->_asset = self->Load(guid, kind);
            self->_source->SetAhead({});
            load->_isDone = true;
        });
    return load;
}

void AssetBundle::Unload(bool withObjects) {
    if (_library) Assets::Close(std::exchange(_library, nullptr), withObjects);
}

}  // namespace engine
