#pragma once
#include "ui/presenters/shop/IMerchantElementPresenter.h"
#include "ui/presenters/time/WaitingTimePresenter.h"

namespace Diza {

class IPresenterSource;
class IViewPresenter;
struct ParsedMerchant;
struct ParsedStateFactions;

/// A merchant's offers, and the time until they are replaced. Skipping that time costs the price of new goods.
class IMerchantPresenter : public virtual IWaitingTimePresenter {
public:
    virtual const std::vector<Ptr<IMerchantElementPresenter>>& Elements() const = 0;
    /// Whether the player must still unlock the offer.
    virtual bool IsLocked(const IMerchantElementPresenter& element) const = 0;
};

class MerchantPresenter : public WaitingTimePresenter, public IMerchantPresenter {
public:
    /// A null merchant has no goods, and its waiting time is over. Goods of an unknown kind are left out.
    MerchantPresenter(IPresenterSource& source, IViewPresenter& viewPresenter, const Ptr<ParsedMerchant>& merchant,
                      Ptr<ICostPresenter> regenerationCost);

    const std::vector<Ptr<IMerchantElementPresenter>>& Elements() const override { return _elements; }
    bool IsLocked(const IMerchantElementPresenter&) const override { return false; }

private:
    std::vector<Ptr<IMerchantElementPresenter>> _elements;
};

/// Some goods of a faction are locked until a stage of its story is won.
class FactionMerchantPresenter final : public MerchantPresenter {
public:
    FactionMerchantPresenter(IPresenterSource& source, IViewPresenter& viewPresenter,
                             const Ptr<ParsedMerchant>& merchant, Ptr<ICostPresenter> regenerationCost,
                             Ptr<ParsedStateFactions> progress)
        : MerchantPresenter(source, viewPresenter, merchant, std::move(regenerationCost)),
          _progress(std::move(progress)) {}

    bool IsLocked(const IMerchantElementPresenter& element) const override;

private:
    Ptr<ParsedStateFactions> _progress;
};

}  // namespace Diza
