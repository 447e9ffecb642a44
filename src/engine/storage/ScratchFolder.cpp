#include "engine/storage/ScratchFolder.h"
#include "base/GameError.h"
#include <cstdlib>

namespace engine {

ScratchFolder::ScratchFolder() {
    std::string name = std::filesystem::temp_directory_path() / "diza-XXXXXX";
    if (!::mkdtemp(name.data())) throw base::GameError("can't make the folder " + name);
    _path = name;
}

ScratchFolder::~ScratchFolder() {
    std::error_code ignored;
    std::filesystem::remove_all(_path, ignored);
}

}  // namespace engine
