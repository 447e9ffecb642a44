/*
 * Finds the colours and the coin icon of a faction; the first matching row of colours wins.
 */
#include "assets/settings/FactionAssetSettings.h"
#include "assets/templates/PrefabEntryList.h"

namespace Diza {

const FactionColors& FactionAssetSettings::GetFactionColorDefinitions(FactionId faction) const {
    for (const FactionColors& colors : _factionColors)
        if (colors.FactionId() == faction) return colors;
    // Like the rows, the default is a member, so a reference to it outlives this call.
    return _defaultFactionColors;
}

std::string FactionAssetSettings::GetFactionCoinIcon(FactionId faction) const {
    const auto* icon = FindRow(_factionCoinIconNames, &FactionIconSpriteNames::_factionId, faction);
    return icon ? icon->_spriteName : "";
}

}  // namespace Diza
