#pragma once
#include "engine/scene/Component.h"
#include <deque>
#include <filesystem>

namespace Diza {

/// A developer's tool: writes files in the order in which they were given, one at a time and at most one a frame,
/// without holding up the frame.
class IOThread : public engine::Component {
public:
    /// The folder of all files that are given from now on; an empty one is ignored.
    void SetupIO(const std::filesystem::path& outputFolder);
    static const std::filesystem::path& IOPath();
    /// The name inside that folder; a full path stays as it is.
    static std::filesystem::path GetPath(const std::string& fileName);

    void Write(const std::string& fileName, std::string content);

    void OnFrame() override;

private:
    struct Fifo {
        std::filesystem::path Path;
        std::string Content;
    };

    bool _initialized = false;
    bool _isWriting = false;
    std::deque<Fifo> _fileQueue;
};

}  // namespace Diza
