#pragma once
#include <filesystem>

namespace engine {

/// A new, empty folder among the machine's temporary files, which goes with this object. It is never one that a killed
/// program has left behind.
class ScratchFolder {
public:
    ScratchFolder();
    ~ScratchFolder();
    ScratchFolder(const ScratchFolder&) = delete;
    ScratchFolder& operator=(const ScratchFolder&) = delete;

    const std::filesystem::path& Path() const { return _path; }

private:
    std::filesystem::path _path;
};

}  // namespace engine
