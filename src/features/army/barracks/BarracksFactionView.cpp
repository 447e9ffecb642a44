#include "features/army/barracks/BarracksFactionView.h"
#include "assets/settings/FactionAssetSettings.h"
#include "assets/settings/MasterAssetSettings.h"

namespace Diza {

void BarracksFactionView::SetFaction(FactionId factionId) {
    const std::string emblem(NameOf(factionId));
    _factionIcon->SetSpriteName(emblem);
    _factionShadow->SetSpriteName(emblem);
    _factionBackground->SetColor(_settings->FactionAssetSettings->GetFactionColor(factionId));
}

}  // namespace Diza
