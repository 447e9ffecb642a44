#pragma once
#include "foundation/threads/IOThread.h"

namespace engine {
class Texture;
}

namespace Diza {

/// Writes the pixels of some textures to files, each under its texture's name.
class DebugIOThread final : public engine::Component {
public:
    std::string OutputFolder;
    Ref<IOThread> IO;
    std::vector<Ref<engine::Texture>> Files;

    FIELDS(OutputFolder, IO, Files)

    void OnStarted() override;
};

}  // namespace Diza
