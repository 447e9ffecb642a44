#pragma once
#include "foundation/settings/SettingsBase.h"

namespace Diza {

struct SaleOfferConfig {
    std::string Id;  // the uiSalesType of a product
    std::string ProjectScreenTextureName;

    FIELDS(Id, ProjectScreenTextureName)
};

class ShopSettings final : public SettingsBase {
public:
    /// Returns null for an unknown id.
    const SaleOfferConfig* GetSaleOfferConfigBy(std::string_view id) const {
        const auto found = std::ranges::find(_saleOffers, id, &SaleOfferConfig::Id);
        return found == _saleOffers.end() ? nullptr : &*found;
    }

    FIELDS(_saleOffers)

private:
    std::vector<SaleOfferConfig> _saleOffers;
};

}  // namespace Diza
