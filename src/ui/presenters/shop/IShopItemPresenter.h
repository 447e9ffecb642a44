#pragma once
#include "meta/presenters/traits.h"

namespace Diza {

/// A ship of the harbour, or a regiment for sale. Its costs are those of the window that was open when the presenter
/// was made.
class IShopItemPresenter {
public:
    virtual ~IShopItemPresenter() = default;

    virtual std::string Id() const = 0;
    /// Both are text keys.
    virtual std::string Name() const = 0;
    virtual std::string Description() const = 0;
    virtual std::string IconName() const = 0;
    virtual std::string ArtPackage() const = 0;
    virtual CostPresenters Cost() const = 0;
    virtual CostPresenters MissingResources() const = 0;
    virtual bool Substitutable() const = 0;
    virtual bool Affordable() const = 0;
    virtual bool AffordableWithHC() const = 0;
    /// Whether the item is on sale now.
    virtual bool Unlocked() const = 0;
    /// The end of the open window in Unix seconds; 0 while none is open.
    virtual int ValidUntil() const = 0;
    virtual int ValidFrom() const = 0;
    virtual bool IsFree() const = 0;
    /// How many purchases the player has free, whatever the item costs.
    virtual int Vouchers() const = 0;
    /// Whether the next purchase is free, for everybody or with a voucher.
    bool CostsNothing() const { return IsFree() || Vouchers() > 0; }
    /// The end of the open window in Unix seconds if another one follows it, else 0.
    virtual int NextWindowAt() const = 0;
};

using ShopItemPresenters = std::vector<Ptr<IShopItemPresenter>>;

}  // namespace Diza
