#include "features/army/barracks/BarracksFactionView.h"
#include "assets/settings/FactionAssetSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "frame/composition/MainGameInstaller.h"

namespace Diza {

void BarracksFactionView::SetFaction(FactionId factionId) {
    const std::string emblem(NameOf(factionId));
    _factionIcon->SetSpriteName(emblem);
    _factionShadow->SetSpriteName(emblem);
    _factionBackground->SetColor(
        MainGameInstaller::Resolve<MasterAssetSettings>().FactionAssetSettings->GetFactionColor(factionId));
}

}  // namespace Diza
