#include "meta/purchases/ShopItem.h"
#include "foundation/time/DizaTime.h"
#include "frame/lookups.h"
#include "model/config/ParsedCost.h"
#include "model/config/economyRecords.h"
#include "model/state/ShopModel.h"

namespace Diza {

const std::string& ShopItem::Id() const { return _config->id; }

const std::string& ShopItem::Type() const { return _config->type; }

const std::string& ShopItem::ArtPackage() const { return _config->artPackage; }

const std::vector<std::string>& ShopItem::SpotsOnWorldMap() const { return _config->showOnWorldMap; }

void ShopItem::SetAvailabilities(const std::vector<Ptr<ParsedShopItemAvailability>>& windows) {
    _availabilities.clear();
    for (const auto& parsed : windows) {
        const auto window = Make<ShopItemAvailability>();
        window->ValidFrom = std::max(0, parsed->from);
        window->ValidUntil = parsed->until < 0 ? INT32_MAX : parsed->until;
        for (const auto& cost : parsed->cost) window->Costs[cost->resource] += cost->amount;
        window->Substitutable = AnyOf(parsed->cost, &ParsedCost::substitutable);
        _availabilities.push_back(window);
    }
}

Ptr<ShopItemAvailability> ShopItem::GetCurrentAvailability() const {
    const int now = DizaTime::UtcNowUnix();
    for (const auto& window : _availabilities)
        if (window->ValidFrom <= now && now < window->ValidUntil) return window;
    return nullptr;
}

bool ShopItem::HasNextAvailability() const {
    const auto current = GetCurrentAvailability();
    return current && AnyOf(_availabilities, [&](const ShopItemAvailability& window) {
               return window.ValidFrom >= current->ValidUntil;
           });
}

}  // namespace Diza
