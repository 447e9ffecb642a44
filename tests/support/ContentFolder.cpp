#include "support/ContentFolder.h"
#include <fstream>

void ContentFolder::Write(std::string_view file, std::string_view text) const {
    std::filesystem::create_directories((Folder() / file).parent_path());
    std::ofstream(Folder() / file, std::ios::binary) << text;
}
