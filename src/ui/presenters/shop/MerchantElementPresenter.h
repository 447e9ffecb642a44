#pragma once
#include "meta/presenters/ICostPresenter.h"
#include "ui/presenters/items/IConsumablePresenter.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/shop/IMerchantElementPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"

namespace Diza {

struct ParsedMerchantItem;

/// What all offers share. There is a subclass for each kind of goods, which provides their names.
class MerchantElementPresenter : public base::Object, public IMerchantElementPresenter {
public:
    std::string Id() const override;
    bool IsSoldOut() const override;
    /// Diamonds may always pay for a missing amount.
    Ptr<ICostPresenter> GetCostPresenter() const override;
    bool HasDiscount() const override { return DiscountAmount() > 0; }
    double DiscountAmount() const override;
    Ptr<::Diza::Reward> Reward() const override;
    Ptr<ParsedUnlockCondition> UnlockCondition() const override;

protected:
    explicit MerchantElementPresenter(Ptr<ParsedMerchantItem> item) : _offer(std::move(item)) {}

private:
    Ptr<ParsedMerchantItem> _offer;
};

class MerchantElementItemPresenter final : public MerchantElementPresenter {
public:
    MerchantElementItemPresenter(Ptr<IItemPresenter> item, Ptr<ParsedMerchantItem> offer)
        : MerchantElementPresenter(std::move(offer)), _item(std::move(item)) {}

    const Ptr<IItemPresenter>& Item() const { return _item; }
    std::string Title() const override { return _item->LocalizedName(); }
    std::string Description() const override { return _item->LocalizedDescription(); }

private:
    Ptr<IItemPresenter> _item;
};

class MerchantElementUpgradePresenter final : public MerchantElementPresenter {
public:
    MerchantElementUpgradePresenter(Ptr<IUpgradePresenter> upgrade, Ptr<ParsedMerchantItem> offer)
        : MerchantElementPresenter(std::move(offer)), _upgrade(std::move(upgrade)) {}

    const Ptr<IUpgradePresenter>& Upgrade() const { return _upgrade; }
    std::string Title() const override { return _upgrade->Name(); }
    std::string Description() const override { return _upgrade->Description(); }

private:
    Ptr<IUpgradePresenter> _upgrade;
};

class MerchantElementResourcePresenter final : public MerchantElementPresenter {
public:
    MerchantElementResourcePresenter(Ptr<IResourcePresenter> resource, Ptr<ParsedMerchantItem> offer)
        : MerchantElementPresenter(std::move(offer)), _resource(std::move(resource)) {}

    const Ptr<IResourcePresenter>& Resource() const { return _resource; }
    std::string Title() const override { return _resource->TypeName(); }
    std::string Description() const override { return _resource->Description(); }

private:
    Ptr<IResourcePresenter> _resource;
};

class MerchantElementConsumablePresenter final : public MerchantElementPresenter {
public:
    MerchantElementConsumablePresenter(Ptr<IConsumablePresenter> consumable, Ptr<ParsedMerchantItem> offer)
        : MerchantElementPresenter(std::move(offer)), _consumable(std::move(consumable)) {}

    const Ptr<IConsumablePresenter>& Consumable() const { return _consumable; }
    void SetConsumable(Ptr<IConsumablePresenter> consumable) { _consumable = std::move(consumable); }
    std::string Title() const override { return _consumable->LocalizedName(); }
    std::string Description() const override { return _consumable->LocalizedDetailedDescription(); }

private:
    Ptr<IConsumablePresenter> _consumable;
};

}  // namespace Diza
