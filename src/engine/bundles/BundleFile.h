#pragma once
#include "base/GameError.h"
#include "engine/bundles/Digest.h"
#include <cstdint>
#include <filesystem>
#include <vector>

namespace engine {

/// Thrown for a bundle that is incomplete or whose content has changed since it was packed.
class DamagedBundle final : public GameError {
public:
    using GameError::GameError;
};

/// One asset of a bundle, that is, one packed file.
struct BundleEntry {
    std::string guid;
    std::string extension;  // ".json" or ".png", which decides how the file is read
    uint64_t size = 0;
    std::string digest;  // SHA-256
    uint64_t place = 0;  // the offset in the bundle's file
};

/// A bundle is one file: a magic number, a table of its assets with their sizes and digests, and their contents in the
/// same order. All data is checked before use, so a truncated or altered file is an error and never yields an asset.
class BundleFile {
public:
    /// The extension of assets that content refers to but doesn't ship. Such an entry is empty.
    static constexpr std::string_view MadeUp = ".made-up";

    BundleFile() = default;
    /// Reads the table only. Throws a DamagedBundle if the file isn't a complete bundle.
    explicit BundleFile(const std::filesystem::path& file);
    ~BundleFile();
    BundleFile(BundleFile&& other) noexcept { *this = std::move(other); }
    BundleFile& operator=(BundleFile&& other) noexcept;

    const std::filesystem::path& Path() const { return _path; }
    const std::vector<BundleEntry>& Entries() const { return _entries; }
    /// Returns the content of an asset. Throws a DamagedBundle if it has changed since it was packed. Any thread.
    std::string Read(const BundleEntry& entry) const;

    struct Source {
        std::string guid;
        std::filesystem::path file;  // empty for a made-up asset
    };
    /// Packs the files into the bytes of a bundle. The same sources always give the same bytes.
    static std::string Pack(const std::vector<Source>& sources);

private:
    std::filesystem::path _path;
    std::vector<BundleEntry> _entries;
    int _file = -1;
};

/// Checks a bundle while it arrives in pieces of any size. Only the table is kept in memory.
class BundleCheck {
public:
    void Add(std::string_view bytes);
    /// Called when everything has been added. Throws a DamagedBundle if the bundle is incomplete.
    void Finish() const;

private:
    void ReadTable();

    std::string _start;  // the magic number and the table, until they are complete
    bool _hasTable = false;
    std::vector<BundleEntry> _entries;
    size_t _entry = 0;
    uint64_t _taken = 0;  // the bytes of the current entry that were added so far
    Digest _digest{Digest::Kind::Sha256};
};

}  // namespace engine
