#pragma once

namespace Diza {

class IRegimentScoreAndLevel {
public:
    virtual ~IRegimentScoreAndLevel() = default;
    virtual double RegimentScore() const = 0;
    virtual int Level() const = 0;
};

}  // namespace Diza
