/*
 * Combines alliance records, configuration, player state and service settings into plain data for
 * the alliance screens. Methods that need crests or row templates first load them through the UI
 * service or LoadViews, and then fill the data inside the callback. The const methods that build
 * rows or a member profile need no loading and return at once. Nothing is cached between calls:
 * each result is a snapshot, so a screen must ask again after a change. Values read inside a
 * callback are those at the end of loading, not at the time of the request.
 */
#include "features/alliance/hall/AllianceViewDataProvider.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/AllianceSettings.h"
#include "base/Random.h"
#include "features/alliance/crests/CrestSelectionView.h"
#include "features/alliance/crests/IAllianceUiService.h"
#include "features/alliance/screens/AllianceIntroView.h"
#include "features/alliance/screens/AllianceMainView.h"
#include "features/alliance/screens/AllianceProfilePopupView.h"
#include "features/alliance/screens/CreateOrEditAllianceView.h"
#include "features/alliance/screens/WelcomeToAllianceScreen.h"
#include "features/alliance/service/AllianceService.h"
#include "features/chat/service/IDavorudadChatService.h"
#include "foundation/time/DizaTime.h"
#include "model/GameModel.h"
#include "model/config/ParsedAllianceConfig.h"
#include "model/config/ParsedConfigFile.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

// Follows the whole chain at each call, so it needs a loaded config file. The result refers into
// that file's data, which is why code that finishes later copies what it needs or calls this
// again.
const ParsedAllianceConfig& AllianceViewDataProvider::Config() const {
    return *_gameModel.Config().ConfigFile()->alliances;
}

// Needs a loaded user state. It is read anew at each call, so a callback sees the player's current
// alliance id.
const ParsedPlayerState& AllianceViewDataProvider::Player() const { return *_gameModel.User().State()->player; }

std::string AllianceViewDataProvider::GetRandomCrestId() const {
    const std::vector<std::string>& crests = Config().unlockedCrestIcons;
    // An empty list has no valid index, so the default crest stands in and the caller still gets
    // an id that it can load.
    if (crests.empty()) return AllianceService::DefaultAllianceCrestId;
    // The size is passed as the upper bound, which must be exclusive for the index to be valid:
    // with 3 crests, the indices are 0 to 2.
    return crests[Random::Range(0, static_cast<int>(crests.size()))];
}

void AllianceViewDataProvider::LoadViews(const std::vector<PrefabAssetReference>& references,
                                         OnData<AllianceRowTemplates> onLoad) {
    // With no references no load would start, so nothing would ever call onLoad. The empty result
    // is therefore delivered here, before the method returns.
    if (references.empty()) return onLoad({});
    // One empty slot per reference. The vector is shared by the load callbacks and lives until the
    // last of them is gone, long after this method may have returned.
    const auto views = std::make_shared<AllianceRowTemplates>(references.size());
    for (size_t place = 0; place < references.size(); ++place) {
        // Each callback keeps its own place, so the order of arrival doesn't matter. If three
        // views arrive as 2, 0, 1, the first two calls still find an empty slot, and the third
        // passes on all of them in the order of the references. A null view leaves its slot empty,
        // and then onLoad is not called.
        const auto arrived = [=](Ref<AllianceMemberListItemView> view) {
            (*views)[place] = view;
            if (std::ranges::all_of(*views, [](const auto& one) { return bool(one); })) onLoad(*views);
        };
        _resources.LoadAsync<AllianceMemberListItemView>(references[place], Guard(this, arrived));
    }
}

void AllianceViewDataProvider::GetMainViewData(Ptr<ParsedAllianceData> allianceData,
                                               OnData<AllianceMainViewData> onSuccess) {
    const AllianceSettings& settings = _allianceService.AllianceSettings();
    // A copy, because the application and ranking templates are appended to it. One combined list
    // needs only one wait, but the rows must be split again by position afterwards.
    std::vector<PrefabAssetReference> references = settings.MemberListItemItemViews;
    // Marks where the member templates end. With 3 member, 1 application and 2 ranking templates
    // this is 3: rows 0 to 2 are for members, row 3 is for applications, and rows 4 and 5 are for
    // rankings. Changing the order of the appends below means changing the slices too.
    const auto memberRows = std::ssize(references);
    references.push_back(settings.ApplicationMemberListItemItemView);
    std::ranges::copy(settings.AllianceRankListItemViews, std::back_inserter(references));

    // The record and the references are captured by value, as both are needed after this method
    // returns. The templates are requested only once the crest is there.
    _uiService.LoadSingleCrest(allianceData->iconId, [=, this](const CrestStorage& crests) {
        LoadViews(references, [=, this](const AllianceRowTemplates& rows) {
            // The id comes from the player's state but the name, members and raid come from the
            // record, so the two agree only if the record is that of the player's own alliance.
            onSuccess({.AllianceId = Player().allianceId,
                       .AllianceName = allianceData->name,
                       .AmIAllianceLeader = _allianceService.MyRole() == AllianceRole::Leader,
                       .CurrentMembers = allianceData->MemberCount(),
                       .MaxAllowedMembers = Config().maxMemberCount,
                       .AllianceRaidData = allianceData->allianceRaid,
                       .CrestPrefab = crests.GetPrefab(allianceData->iconId),
                       .MemberListItemPrefabs = {rows.begin(), rows.begin() + memberRows},
                       .AllianceRankListItemPrefabs = {rows.begin() + memberRows + 1, rows.end()},
                       .ApplicationsMemberListItemPrefabs = rows[memberRows]});
        });
    });
}

void AllianceViewDataProvider::GetIntroViewData(Alliances matchingAlliances, bool moreWasFound,
                                                bool isSearchingForAlliance, OnData<AllianceIntroViewData> onSuccess) {
    // The list is captured by value and walked in its given order, so the entries on the screen
    // keep the order of the search result. Crests are loaded for the whole list first, since each
    // entry takes its own from the shared storage.
    _uiService.LoadMultipleCrests(matchingAlliances, [=, this](const CrestStorage& crests) {
        AllianceIntroViewData data{.MoreWasFound = moreWasFound, .IsSearchingForAlliance = isSearchingForAlliance};
        for (const auto& alliance : matchingAlliances) data.MatchingAlliances.emplace_back(*alliance, Config(), crests);
        onSuccess(data);
    });
}

void AllianceViewDataProvider::GetProfileViewData(Ptr<ParsedAllianceData> allianceData,
                                                  AllianceProfile allianceProfileFor,
                                                  OnData<AllianceProfileViewData> onSuccess) {
    // Runs last, when both the crest and the templates are there. It is a named function so that
    // the two loads below can be chained without nesting all of this in them.
    const auto fill = [=, this](const CrestStorage& crests, const AllianceRowTemplates& rows) {
        const auto orderOf = [this](CustomVfxLayerReceiver receiver) {
            return _allianceService.AllianceSettings().GetCustomRenderOrder(CustomVfxViewClass::AllianceProfile,
                                                                            receiver);
        };
        AllianceProfileViewData data(*allianceData, Config(), crests);
        data.AllianceProfileFor = allianceProfileFor;
        // Both conditions are needed. A profile opened as Self is no longer the player's own if
        // the player's alliance id has changed by the time loading ends.
        data.IsOwnAlliance = allianceProfileFor == AllianceProfile::Self && Player().allianceId == allianceData->id;
        // Only the own alliance gets the online lookup. Rows of other alliances are built from the
        // same members, but their IsOnline keeps its default.
        data.AllianceMembers = data.IsOwnAlliance
                                   ? GetAllianceMemberViewData(allianceData->members)
                                   : AllianceMemberViewData::ByArmyPower(allianceData->members, Player().name);
        data.MemberListItemPrefabs = rows;
        data.CrestVfxSortOrder = orderOf(CustomVfxLayerReceiver::Crest);
        data.ListItemVfxSortOrder = orderOf(CustomVfxLayerReceiver::ListItem);
        onSuccess(data);
    };
    _uiService.LoadSingleCrest(allianceData->iconId, [=, this](const CrestStorage& crests) {
        // Binding the crests as the first argument leaves a function of the rows alone, which is
        // the form of callback that LoadViews takes.
        LoadViews(_allianceService.AllianceSettings().MemberListItemItemViews, std::bind_front(fill, crests));
    });
}

void AllianceViewDataProvider::GetCreateAllianceViewData(const std::string& langCode,
                                                         OnData<CreateOrEditAllianceViewData> onSuccess) {
    // The crest is drawn at each call, so reopening the form may suggest another one. AllianceId,
    // Status and IsInEditMode are left at their defaults, which marks the form as one for a new
    // alliance.
    CompleteForm({.ViewTitle = Localized("alliance_creation_screen_title_new"),
                  .CrestId = GetRandomCrestId(),
                  .Cost = Config().creationCost,
                  .CurrentLangCode = langCode,
                  .Name = Localized("alliance_creation_screen_default_name"),
                  .Tag = Localized("alliance_creation_screen_default_tag"),
                  .Description = Localized("alliance_creation_screen_default_description")},
                 std::move(onSuccess));
}

void AllianceViewDataProvider::GetEditAllianceViewData(const std::string& langCode,
                                                       OnData<CreateOrEditAllianceViewData> onSuccess) {
    // The player must be in an alliance here, since the form starts from its current values. The
    // price is the edit cost, not the creation cost.
    const Ptr<ParsedAllianceData> own = _allianceService.OwnAlliance();
    CompleteForm({.ViewTitle = Localized("alliance_creation_screen_title_edit"),
                  .CrestId = own->iconId,
                  .Cost = Config().editCost,
                  .CurrentLangCode = langCode,
                  .Name = own->name,
                  .Tag = own->tag,
                  .Description = own->description,
                  .AllianceId = own->id,
                  .Status = own->status,
                  .IsInEditMode = true},
                 std::move(onSuccess));
}

// Takes the form by value because it is completed here and must then last until the crest has
// loaded. CrestId must already be set, as it decides which crest is loaded.
void AllianceViewDataProvider::CompleteForm(CreateOrEditAllianceViewData data,
                                            OnData<CreateOrEditAllianceViewData> onSuccess) {
    data.AllowedTextLengths = {{ParsedAllianceInputFieldType::name, Config().allianceNameLength},
                               {ParsedAllianceInputFieldType::tag, Config().allianceTagLength},
                               {ParsedAllianceInputFieldType::description, Config().allianceDescriptionLength}};
    data.CrestVfxSortOrder = _allianceService.AllianceSettings().GetCustomRenderOrder(
        CustomVfxViewClass::CreateAlliance, CustomVfxLayerReceiver::Crest);
    // The lambda owns a copy of the form, and mutable lets it write the crests into that copy
    // before passing it on.
    _uiService.LoadSingleCrest(data.CrestId, [data, onSuccess](const CrestStorage& crests) mutable {
        data.CrestStorage = crests;
        onSuccess(data);
    });
}

void AllianceViewDataProvider::GetCrestSelectionViewData(OnData<CrestSelectionViewData> onSuccess) {
    const int order = _allianceService.AllianceSettings().GetCustomRenderOrder(CustomVfxViewClass::CrestSelection,
                                                                               CustomVfxLayerReceiver::Crest);
    // Copied rather than referenced, because the ids are used again when loading ends. The same
    // list thus serves for both the request and the result, even if the configuration is replaced
    // in between.
    const std::vector<std::string> crestIds = Config().unlockedCrestIcons;
    _uiService.LoadMultipleCrests(crestIds, [=](const CrestStorage& crests) { onSuccess({crests, crestIds, order}); });
}

void AllianceViewDataProvider::GetWelcomeViewData(Ptr<ParsedAllianceData> alliance, bool isNewlyCreatedAlliance,
                                                  OnData<WelcomeToAllianceScreenViewData> onSuccess) {
    _uiService.LoadSingleCrest(alliance->iconId, [=](const CrestStorage& crests) {
        // The fields are filled by position, so this order must follow their declaration. Swapping
        // name and tag could compile unnoticed.
        onSuccess({alliance->name, alliance->tag, isNewlyCreatedAlliance, crests.GetPrefab(alliance->iconId)});
    });
}

MemberProfileViewData AllianceViewDataProvider::GetMemberProfileViewData(const PlayerProfile& profile,
                                                                         const std::string& playerId) const {
    const IAllianceService& service = _allianceService;
    MemberProfileViewData data;
    // The local player's id comes first and the id of the profile being viewed comes fourth. The
    // three answers about application, membership and free room stand side by side, so a wrong
    // order among them would be easy to miss.
    data.ParseData(_gameModel.User().PlayerState()->uuid, profile, service.MyRole(), playerId,
                   service.HasOpenApplication(playerId), service.IsMemberOfOwnAlliance(playerId),
                   service.CanAcceptNewMembers(), service.OwnAlliance());
    return data;
}

AllianceViewDataProvider::Rows
AllianceViewDataProvider::GetAllianceMemberViewData(const std::vector<Ptr<ParsedAllianceMember>>& members) const {
    // Presence is looked up by name, not by id. The connection is tested first, so the chat
    // service isn't asked about players before it is initialized, and until then every member
    // counts as offline.
    Rows rows = AllianceMemberViewData::ByArmyPower(members, Player().name);
    for (AllianceMemberViewData& row : rows)
        row.IsOnline = _chatService.IsConnectionInitialized() && _chatService.IsPlayerOnline(row.Name);
    return rows;
}

AllianceViewDataProvider::Rows
AllianceViewDataProvider::GetAllianceRankData(const std::vector<Ptr<ParsedAllianceRankingData>>& ranking,
                                              bool isPvP) const {
    // Null for a player without an alliance. The test in the loop then marks no row as the
    // player's own, and the ranking can still be shown.
    const Ptr<ParsedAllianceData> own = _allianceService.OwnAlliance();
    Rows rows;
    // Order and rank are taken over as received. The points go into ArmyPower for both kinds of
    // ranking, and only DisplayMode tells them apart: 1200 points are trophies if isPvP is set,
    // and army power otherwise.
    for (const auto& entry : ranking)
        rows.push_back(
            {.Name = entry->name,
             .DisplayMode = isPvP ? AllianceMemberDisplayMode::Trophies : AllianceMemberDisplayMode::ArmyPower,
             .ArmyPower = entry->points,
             .Id = entry->allianceId,
             .Tag = entry->tag,
             .Rank = entry->rank,
             .AmILocalPlayer = own && own->id == entry->allianceId});
    return rows;
}

AllianceViewDataProvider::Rows
AllianceViewDataProvider::GetAlliancApplicationsData(const std::vector<Ptr<ParsedApplications>>& applications) const {
    Rows rows;
    // An application that expires exactly now is already dropped. Rank is the number of rows kept
    // so far plus one, so it has no gaps: if the second of four has expired, the others get 1, 2
    // and 3.
    for (const auto& application : applications)
        if (application->expiresAt > DizaTime::UtcNowUnix())
            rows.push_back({.Name = application->name,
                            .ArmyPower = application->armyScore,
                            .Id = application->userId,
                            .Rank = static_cast<int>(rows.size()) + 1,
                            .ExpiresAt = application->expiresAt});
    return rows;
}

}  // namespace Diza
