#pragma once
#include "engine/Log.h"

namespace engine {

/// Notes every error that reaches the log while it lives, and passes the lines on. It is made before the game, whose
/// logger ends in the writer that it finds.
class ErrorWatch {
public:
    ErrorWatch();
    ~ErrorWatch();
    ErrorWatch(const ErrorWatch&) = delete;

    /// From now on errors that hold this text are in order, and at least one must come.
    void Expect(std::string text);
    /// The same, but none has to come.
    void Tolerate(std::string text);
    /// The errors that nobody expected, and the expected ones that never came.
    std::vector<std::string> Faults() const;

private:
    class Writer;
    std::shared_ptr<Writer> _writer;
};

}  // namespace engine
