/*
 * Runs the packer from the command line: it reads the one optional argument, packs the assets,
 * joins the texts and prints a summary. The exit code is 0 for success or help, 1 if the work
 * fails and 2 for a wrong call.
 */
#include "pack/Packer.h"
#include "pack/texts.h"
#include <iostream>

namespace {

constexpr const char* Usage = R"(pack [FOLDER]   packs the content in this folder, or in content/:
  assets/<bundle>/   become Bundles/, with the manifests
  texts/<language>/  become resources/Localization.<language>.txt
)";

}  // namespace

int main(int count, char** words) {
    const std::string argument = count > 1 ? words[1] : "content";
    // Comes before the check for a leading dash, which would refuse these two as well.
    if (count == 2 && (argument == "--help" || argument == "-h")) {
        std::cout << Usage;
        return 0;
    }
    if (count > 2 || argument.starts_with('-')) {
        std::cerr << Usage;
        return 2;
    }
    const std::filesystem::path content = argument;
    if (!std::filesystem::is_directory(content / "assets")) {
        std::cerr << "pack: there is no folder " << (content / "assets").string() << "\n";
        return 2;
    }
    try {
        const pack::Packed packed = pack::Pack(content, content / "Bundles");
        // If packing throws, the texts aren't joined.
        const size_t texts = pack::JoinTexts(content);
        std::cout << packed.files.size() << " files with " << packed.assets << " assets, " << packed.bytes / 1024
                  << " KB, " << packed.written << " written; " << packed.madeUp << " names are made up; " << texts
                  << " texts\n";
    } catch (const std::exception& error) {
        std::cerr << "pack: error: " << error.what() << "\n";
        return 1;
    }
}
