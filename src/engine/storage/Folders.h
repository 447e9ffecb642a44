#pragma once
#include "base/namespaces.h"
#include <string>

namespace engine {

/// The folders of the program: absolute paths without a "/" at the end.
class Folders {
public:
    /// What must outlive the run: the key/value store, saved manifests.
    static std::string Persistent();
    /// What ships with the program; read only.
    static std::string Packaged();
    /// May be emptied by the device at any time.
    static std::string TemporaryCache();
};

}  // namespace engine
