#include "pack/Packer.h"
#include <iostream>

/// pack [content folder]: makes <content>/Bundles of <content>/assets.
int main(int argc, char** argv) {
    const std::filesystem::path content = argc > 1 ? argv[1] : "content";
    try {
        const pack::Packed packed = pack::Pack(content, content / "Bundles");
        std::cout << packed.files.size() << " bundles with " << packed.assets << " assets, " << packed.bytes / 1024
                  << " KB; " << packed.madeUp << " names are made up\n";
    } catch (const std::exception& error) {
        std::cerr << "pack: " << error.what() << "\n";
        return 1;
    }
}
