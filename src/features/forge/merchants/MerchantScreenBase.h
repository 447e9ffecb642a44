#pragma once
#include "features/forge/merchants/MerchantView.h"
#include "features/forge/merchants/MerchantsController.h"
#include "ui/pages/PageScreen.h"
#include "ui/presenters/IViewPresenter.h"

namespace Diza {

class IDiamondConfirmationService;
class IPopupFactory;
class IPurchaseService;
class IResourceController;

/// What the four merchants' screens share: buying, and new goods by time or for a price.
class MerchantScreenBase : public PageScreen<MerchantView>, public IUIStateHandler<Ptr<PointOfInterest>> {
public:
    void OnEntry() override;
    void OnEntryWithArguments(Ptr<PointOfInterest>) override { OnEntry(); }

protected:
    MerchantScreenBase(std::string keeper, MerchantsController& merchant, IViewPresenter& viewPresenter,
                       IPopupFactory& popups, IPurchaseService& purchases, IDiamondConfirmationService& confirmation,
                       IResourceController& resources)
        : _viewPresenter(viewPresenter),
          _keeper(std::move(keeper)),
          _merchant(merchant),
          _popups(popups),
          _purchases(purchases),
          _confirmation(confirmation),
          _resources(resources) {}

    virtual Ptr<IMerchantPresenter> Present() const { return _viewPresenter.GetMerchantPresenter(_merchant); }

    IViewPresenter& _viewPresenter;

private:
    struct Offer {
        std::string id;
        float price = 0;
        bool isSoldOut = false, isLocked = false;
        bool operator==(const Offer&) const = default;
    };
    struct Stock {
        std::string merchant;  // another faction's takes over while the screen is open
        int dueTime = 0;
        int purse = 0;
        std::vector<Offer> offers;
        bool operator==(const Stock&) const = default;
    };

    Stock StockNow() const;
    void Buy(const Ptr<IMerchantElementPresenter>& offer);
    void RestockIfDue();
    void Restock(bool isPaid);
    void TrackStock(bool isPaid) const;

    std::string _keeper;
    MerchantsController& _merchant;
    IPopupFactory& _popups;
    IPurchaseService& _purchases;
    IDiamondConfirmationService& _confirmation;
    IResourceController& _resources;
    Subscription _stock;
    bool _isRestocking = false;
    /// The merchant and the time for which new goods were requested last, so that each is requested once.
    std::pair<std::string, int> _lastDue;
};

}  // namespace Diza
