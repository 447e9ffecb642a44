#pragma once
#include "engine/Log.h"

namespace engine {

/// Records every error that is logged during its lifetime, and passes the lines on. It must be made before the game,
/// whose logger then writes to it.
class ErrorWatch {
public:
    ErrorWatch();
    ~ErrorWatch();
    ErrorWatch(const ErrorWatch&) = delete;

    /// Declares errors that contain this text as expected. At least one must occur.
    void Expect(std::string text);
    /// Like Expect, but none has to occur.
    void Tolerate(std::string text);
    /// The unexpected errors, and the expected ones that didn't occur.
    std::vector<std::string> Faults() const;

private:
    class Writer;
    std::shared_ptr<Writer> _writer;
};

}  // namespace engine
