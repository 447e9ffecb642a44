#pragma once
#include "ui/presenters/shop/IMerchantElementPresenter.h"
#include "ui/presenters/time/WaitingTimePresenter.h"

namespace Diza {

class IPresenterSource;
class IViewPresenter;
struct ParsedMerchant;
struct ParsedStateFactions;

/// A merchant's offers, and the wait for new ones. Finishing it at once costs the price of new goods.
class IMerchantPresenter : public virtual IWaitingTimePresenter {
public:
    virtual const std::vector<Ptr<IMerchantElementPresenter>>& Elements() const = 0;
    /// Whether the player has yet to earn the right to buy it.
    virtual bool IsLocked(const IMerchantElementPresenter& element) const = 0;
};

class MerchantPresenter : public WaitingTimePresenter, public IMerchantPresenter {
public:
    /// No merchant is one without goods whose time is up. Goods of an unknown kind are left out.
    MerchantPresenter(IPresenterSource& source, IViewPresenter& viewPresenter, const Ptr<ParsedMerchant>& merchant,
                      Ptr<ICostPresenter> regenerationCost);

    const std::vector<Ptr<IMerchantElementPresenter>>& Elements() const override { return _elements; }
    bool IsLocked(const IMerchantElementPresenter&) const override { return false; }

private:
    std::vector<Ptr<IMerchantElementPresenter>> _elements;
};

/// Some of a faction's goods wait for a stage of its story to be won.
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
