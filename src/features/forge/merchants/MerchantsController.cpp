#include "features/forge/merchants/MerchantsController.h"
#include "frame/crash/ICrashlyticsService.h"
#include "frame/lookups.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFactions.h"
#include "model/config/ParsedConfigFile.h"
#include "model/state/ParsedStateFactions.h"
#include "model/state/ParsedTransientState.h"
#include "model/state/ParsedUserState.h"
#include "model/state/offerRecords.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/shopRequests.h"

namespace Diza {

Ptr<ParsedMerchant> MerchantsController::GetMerchant() const {
    return _gameModel.User().State()->merchants.Get(MerchantType());
}

Ptr<ParsedCost> MerchantsController::GetRegenerationCost() const {
    const auto& transient = _gameModel.User().State()->transientState;
    if (const auto merchant = transient ? transient->merchants.Get(MerchantType()) : nullptr)
        return merchant->regenerationCost;
    _crashlytics->RecordException("MerchantsController MerchantConfig missing", MerchantType());
    return nullptr;
}

void MerchantsController::BuyMerchantItem(const std::string& itemId) {
    _sender->SendWithDiff(Make<Network::BuyMerchantItem>(IdentityPreferences::UserId(), itemId, MerchantType()),
                          _gameModel);
}

bool MerchantsController::Offers(const std::string& itemId) const {
    const auto merchant = GetMerchant();
    const auto item = merchant ? FirstWith(merchant->items, &ParsedMerchantItem::id, itemId) : nullptr;
    return item && !item->used;
}

void MerchantsController::ReloadMerchant(bool isPaid, std::function<void()> onReloaded) {
    _sender->SendWithDiff(
        Make<Network::ReloadMerchant>(isPaid ? "paid" : "timer", MerchantType(), IdentityPreferences::UserId()),
        _gameModel, std::move(onReloaded));
}

std::string FactionMerchantController::MerchantType() const {
    const int active = _gameModel.User().State()->factions->activeFactionIndex;
    return ToLower(NameOf(_gameModel.Config().ConfigFile()->factions->factionSequence.at(active))) + "Merchant";
}

}  // namespace Diza
