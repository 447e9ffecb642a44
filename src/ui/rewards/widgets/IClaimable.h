#pragma once
#include "base/Color.h"

namespace Diza {

/// A displayed reward that is greyed out when it is claimed, and then no longer recommended by a green arrow.
class IClaimable {
public:
    static constexpr Color ClaimedColor{0.34f, 0.34f, 0.34f};

    virtual ~IClaimable() = default;

    virtual void Claim(bool isClaimed) = 0;
    virtual std::string Rarity() const = 0;
};

}  // namespace Diza
