#include "support/ContentFolder.h"
#include <fstream>
#include <unistd.h>

ContentFolder::ContentFolder() {
    static int count = 0;
    _folder = std::filesystem::temp_directory_path() /
              ("diza-content-" + std::to_string(::getpid()) + "-" + std::to_string(count++));
    std::filesystem::create_directories(_folder);
}

ContentFolder::~ContentFolder() {
    std::error_code ignored;
    std::filesystem::remove_all(_folder, ignored);
}

void ContentFolder::Write(std::string_view file, std::string_view text) const {
    std::filesystem::create_directories((_folder / file).parent_path());
    std::ofstream(_folder / file, std::ios::binary) << text;
}
