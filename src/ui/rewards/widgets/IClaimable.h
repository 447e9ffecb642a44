#pragma once
#include "base/Color.h"

namespace Diza {

/// A displayed reward that can be greyed out when it is claimed.
class IClaimable {
public:
    static constexpr Color ClaimedColor{0.34f, 0.34f, 0.34f};

    virtual ~IClaimable() = default;

    virtual void Claim(bool isClaimed) = 0;
    virtual std::string Rarity() const = 0;
};

}  // namespace Diza
