#pragma once
#include "meta/presenters/traits.h"

namespace Diza {

class IRarityPresenter {
public:
    virtual ~IRarityPresenter() = default;

    /// As written in the configuration.
    virtual std::string Rarity() const = 0;
    /// A text key.
    virtual std::string RarityName() const = 0;
    virtual std::string ColoredLocalizedRarityName() const = 0;
    /// The index of the rarity, from 0 for the lowest.
    virtual int Level() const = 0;
    /// Packed RGBA.
    virtual uint32_t ColorCode() const = 0;

    bool Equals(const Ptr<IRarityPresenter>& other) const { return other && other->Rarity() == Rarity(); }
};

using RarityPresenters = std::vector<Ptr<IRarityPresenter>>;

}  // namespace Diza
