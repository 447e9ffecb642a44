#pragma once
#include "base/namespaces.h"
#include <string>

namespace engine {

/// The folders of the program, as absolute paths without a final "/".
class Folders {
public:
    /// For files that must outlive the run, such as the key/value store and saved manifests.
    static std::string Persistent();
    /// The read-only files that are packaged with the program.
    static std::string Packaged();
    /// The device may delete these files at any time.
    static std::string TemporaryCache();
};

}  // namespace engine
