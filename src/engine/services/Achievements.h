#pragma once

namespace engine {

/// The platform's own list of achievements.
class Achievements {
public:
    virtual ~Achievements() = default;
    /// Returns false if the platform has none.
    virtual bool Open() = 0;
};

}  // namespace engine
