#pragma once
#include "meta/presenters/traits.h"

namespace Diza {

/// An amount of one resource.
class IResourcePresenter : public virtual IMatchable, public virtual IIcon {
public:
    /// The resource's id, such as "gold".
    virtual std::string Type() const = 0;
    virtual float Amount() const = 0;
    /// A text key or a finished text. It can be localised either way.
    virtual std::string TypeName() const = 0;
    virtual std::string Description() const = 0;
};

/// A price. CanAfford writes its results into it, and popups read them from the same object.
class ICostPresenter : public IResourcePresenter {
public:
    /// Whether diamonds may pay for what is missing.
    virtual bool Substitutable() const = 0;
    virtual bool CostsZero() const = 0;
    virtual std::string LocalizedCost() const = 0;

    /// Whether CanAfford has checked the price.
    virtual bool HasHCConversion() const = 0;
    virtual void SetHasHCConversion(bool hasConversion) = 0;
    /// The diamonds that the player must pay in place of the missing amount.
    virtual int HCAmount() const = 0;
    virtual void SetHCAmount(int amount) = 0;
    virtual int MissingCurrencyAmount() const = 0;
    virtual void SetMissingCurrencyAmount(int amount) = 0;
};

}  // namespace Diza
