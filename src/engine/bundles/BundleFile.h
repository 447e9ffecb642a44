#pragma once
#include "base/GameError.h"
#include "engine/bundles/Digest.h"
#include <cstdint>
#include <filesystem>
#include <vector>

namespace engine {

/// A file is no whole bundle, or not what was packed.
class DamagedBundle final : public GameError {
public:
    using GameError::GameError;
};

/// One asset of a bundle: the file that it was packed from.
struct BundleEntry {
    std::string guid;
    std::string extension;  // ".json", ".png": says how it is read
    uint64_t size = 0;
    std::string digest;  // SHA-256
    uint64_t place = 0;  // in the file
};

/// A bundle is one file: a mark, a table of its assets with their sizes and digests, and their contents in the same
/// order. Everything that is read of it is checked first, so that a cut or altered file is an error and never an asset.
class BundleFile {
public:
    /// The extension of what content names but does not have: such an entry is empty.
    static constexpr std::string_view MadeUp = ".made-up";

    BundleFile() = default;
    /// Reads the table only. A DamagedBundle for anything that is no whole bundle.
    explicit BundleFile(const std::filesystem::path& file);
    ~BundleFile();
    BundleFile(BundleFile&& other) noexcept { *this = std::move(other); }
    BundleFile& operator=(BundleFile&& other) noexcept;

    const std::filesystem::path& Path() const { return _path; }
    const std::vector<BundleEntry>& Entries() const { return _entries; }
    /// The content of an asset. A DamagedBundle when it is not what was packed. Any thread.
    std::string Read(const BundleEntry& entry) const;

    struct Source {
        std::string guid;
        std::filesystem::path file;  // none: it is made up
    };
    /// The bytes of a bundle, the same for the same sources.
    static std::string Pack(const std::vector<Source>& sources);

private:
    std::filesystem::path _path;
    std::vector<BundleEntry> _entries;
    int _file = -1;
};

/// Checks a bundle while it arrives, in pieces of any size, and keeps no more of it than its table.
class BundleCheck {
public:
    void Add(std::string_view bytes);
    /// All has been added.
    void Finish() const;

private:
    void ReadTable();

    std::string _start;  // the mark and the table, until they are complete
    bool _hasTable = false;
    std::vector<BundleEntry> _entries;
    size_t _entry = 0;
    uint64_t _taken = 0;  // of this entry
    Digest _digest{Digest::Kind::Sha256};
};

}  // namespace engine
