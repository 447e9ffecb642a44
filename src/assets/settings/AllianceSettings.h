/*
 * Holds the prefab references for the alliance views, together with two lookup tables: crests by
 * id, and drawing orders by the pair of view and receiver. The fields are public, and the lookups
 * read the tables afresh on each call, so no index has to be rebuilt after a change.
 */
#pragma once
#include "assets/references/AssetReference.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

enum class CustomVfxViewClass { AllianceProfile, CrestSelection, CreateAlliance };
// A new enumerator must be added here as well, because the exception of GetCustomRenderOrder takes
// its names from NameOf.
ENUM_NAMES(CustomVfxViewClass, AllianceProfile, CrestSelection, CreateAlliance)

enum class CustomVfxLayerReceiver { Crest, ListItem };
ENUM_NAMES(CustomVfxLayerReceiver, Crest, ListItem)

struct CrestPrefabLink {
    std::string CrestId;
    PrefabAssetReference CrestPrefab;
    FIELDS(CrestId, CrestPrefab)
};

/// The order in which a view draws the effects of a crest or a list item.
struct CustomVfxLayerDefinition {
    // A row that sets none of its fields thus counts as order 0 for the crest in the alliance
    // profile.
    CustomVfxViewClass Enforcer = CustomVfxViewClass::AllianceProfile;
    CustomVfxLayerReceiver Receiver = CustomVfxLayerReceiver::Crest;
    int LayerOrder = 0;
    FIELDS(Enforcer, Receiver, LayerOrder)
};

/// The views and crests of alliances.
class AllianceSettings final : public SettingsBase {
public:
    std::vector<std::string> GetAllKnownAllianceCrestIds() const;
    /// Returns an empty reference for an unknown crest.
    PrefabAssetReference GetCrestPrefabLink(std::string_view crestId) const;
    /// Throws if there is no matching definition.
    int GetCustomRenderOrder(CustomVfxViewClass viewClass, CustomVfxLayerReceiver receiver) const;

    PrefabAssetReference IntroScreen;
    PrefabAssetReference AllianceMainScreen;
    PrefabAssetReference AllianceProfilePopup;
    PrefabAssetReference MemberProfileView;
    PrefabAssetReference CreateOrModifyAlliance;
    PrefabAssetReference AllianceRaidView;
    PrefabAssetReference WelcomeToAlliancePrefab;
    PrefabAssetReference LoadingPrefab;
    PrefabAssetReference AllianceCrestSelectionPrefab;
    std::vector<PrefabAssetReference> MemberListItemItemViews;
    std::vector<PrefabAssetReference> AllianceRankListItemViews;
    PrefabAssetReference ApplicationMemberListItemItemView;
    std::vector<CrestPrefabLink> Crests;
    // Each combination in use needs a row. With a row for CreateAlliance and Crest alone, asking
    // for CreateAlliance and ListItem throws.
    std::vector<CustomVfxLayerDefinition> CustomVfxClasses;

    FIELDS(IntroScreen, AllianceMainScreen, AllianceProfilePopup, MemberProfileView, CreateOrModifyAlliance,
           AllianceRaidView, WelcomeToAlliancePrefab, LoadingPrefab, AllianceCrestSelectionPrefab,
           MemberListItemItemViews, AllianceRankListItemViews, ApplicationMemberListItemItemView, Crests,
           CustomVfxClasses)
};

}  // namespace Diza
