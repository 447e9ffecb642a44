#pragma once
#include <filesystem>

namespace engine {

/// A new, empty folder for temporary files, which is deleted with this object. It never reuses the folder of a killed
/// program.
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
