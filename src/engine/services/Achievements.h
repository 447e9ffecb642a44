#pragma once

namespace engine {

/// The platform's own list of achievements.
class Achievements {
public:
    virtual ~Achievements() = default;
    virtual void Open() = 0;
};

}  // namespace engine
