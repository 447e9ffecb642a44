/*
 * Lists, reads and replaces files for the packer; a write goes to a temporary file that is then
 * renamed over the old one.
 */
#include "pack/folders.h"
#include "base/GameError.h"
#include "engine/storage/files.h"
#include <fstream>
#include <unistd.h>

namespace fs = std::filesystem;

namespace pack {

std::set<fs::path> FilesBelow(const fs::path& folder) {
    std::set<fs::path> files;
    if (fs::is_directory(folder))
        for (const auto& entry : fs::recursive_directory_iterator(folder))
            if (entry.is_regular_file() && !entry.path().filename().string().starts_with('.'))
                files.insert(entry.path());
    return files;
}

std::string ReadWhole(const fs::path& file) {
    auto content = engine::ReadFile(file);
    if (!content) throw base::GameError("can't read " + file.string());
    return std::move(*content);
}

bool WriteIfChanged(const fs::path& file, std::string_view content) {
    if (engine::ReadFile(file) == content) return false;
    // This doesn't wait for the disk: if a power failure damages the file, the next packing writes it again.
    fs::create_directories(file.parent_path());
    // It has to be in the same folder, since a rename across file systems fails. The dot makes
    // FilesBelow skip a leftover, and the process number keeps two runs apart.
    const fs::path fresh = file.parent_path() / (".packing" + std::to_string(getpid()));
    std::ofstream out(fresh, std::ios::binary);
    out << content;
    out.close();
    // Checked after close, since buffered bytes may fail only then.
    if (!out) throw base::GameError("can't write " + file.string());
    fs::rename(fresh, file);
    return true;
}

}  // namespace pack
