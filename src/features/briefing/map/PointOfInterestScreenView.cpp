#include "features/briefing/map/PointOfInterestScreenView.h"
#include "engine/ui/UIButton.h"

namespace Diza {

namespace {

enum class SiteOwner { Player, Enemy, Brigand, Merchant, Nobody };

const std::pair<SiteOwner, std::vector<std::string_view>> sitesByOwner[] = {
    {SiteOwner::Player,
     {"Fairies", "Alliance", "GateToPvP", "Vazurez", "SkyArch", "EastGate", "C04_TempleOfTheEternalSun",
      "C04_NorthHarbour", "FactionTavern", "Maranya"}},
    {SiteOwner::Enemy,
     {"Stronghold", "SteppeStronghold", "DesertStronghold", "Boss1", "Boss2", "Boss3", "Boss4", "Boss5",
      "C04_Boss_Necromancer", "C04_Boss_Kerozard"}},
    {SiteOwner::Brigand, {"BrigandIsland"}},
    {SiteOwner::Merchant, {"DwarfMerchant", "Harbor", "Nordvig", "voodooMerchant", "WarHarbour"}},
};

SiteOwner OwnerOf(std::string_view poiId) {
    for (const auto& [owner, sites] : sitesByOwner)
        if (std::ranges::find(sites, poiId) != sites.end()) return owner;
    return SiteOwner::Nobody;
}

}  // namespace

void PointOfInterestScreenView::Show() {
    SetIsActive(true);
    UnLock();  // Hide has locked the buttons
    OnShow();
}

void PointOfInterestScreenView::SetTitleBackground(std::string_view poiId) {
    const SiteOwner owner = OwnerOf(poiId);
    isPlayer->SetActive(owner == SiteOwner::Player);
    isEnemy->SetActive(owner == SiteOwner::Enemy);
    isBrigand->SetActive(owner == SiteOwner::Brigand);
    isMerchant->SetActive(owner == SiteOwner::Merchant);
}

void PointOfInterestScreenView::UpdateViewData(PointOfInterestViewData data) {
    SetTitleBackground(data.typeString);
    TitleLabel->SetText(data.Title);
    DescriptionLabel->SetText(data.FlavorText);
}

}  // namespace Diza
