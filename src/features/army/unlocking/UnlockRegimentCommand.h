#pragma once
#include "meta/commands/ICommand.h"
#include "meta/presenters/observers.h"

namespace Diza {

class IViewPresenter;
class ShopController;

/// Buys a locked regiment with its shards.
class UnlockRegimentCommand final : public Object, public ICommand, public ITransactionObserver {
public:
    UnlockRegimentCommand(Ptr<IRegimentPresenter> regiment, IViewPresenter& viewPresenter,
                          ShopController& shopController)
        : _regiment(std::move(regiment)), _viewPresenter(viewPresenter), _shopController(shopController) {}

    /// Returns false when the regiment is not locked or can't be bought.
    bool Execute() override;
    /// The callback receives false at once, or true after the purchase. It isn't called when the purchase fails.
    void ExecuteAsync(std::function<void(bool)> callback);

    void HandleOnTransactionSucceeded(const Ptr<IShopItemPresenter>& shopItem, const Ptr<RewardToken>& token) override;

private:
    Ptr<IRegimentPresenter> _regiment;
    IViewPresenter& _viewPresenter;
    ShopController& _shopController;
    std::function<void(bool)> _callback;
    std::string _shopItemId;
};

}  // namespace Diza
