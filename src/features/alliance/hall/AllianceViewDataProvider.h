#pragma once
#include "assets/references/AssetReference.h"
#include "features/alliance/members/AllianceMemberListItemView.h"
#include "features/alliance/members/MemberProfileViewData.h"

namespace Diza {

class GameModel;
class IAllianceService;
class IAllianceUiService;
class IDavorudadChatService;
class IResourcesManager;
struct AllianceIntroViewData;
struct AllianceMainViewData;
struct AllianceProfileViewData;
struct CreateOrEditAllianceViewData;
struct CrestSelectionViewData;
struct ParsedAllianceConfig;
struct ParsedPlayerState;
struct WelcomeToAllianceScreenViewData;

/// Turns the records of alliances into the data of their screens. Where crests or templates must be loaded, the data is
/// passed to a callback, which may be called before the method returns.
class AllianceViewDataProvider final : public base::Object {
public:
    template <class Data>
    using OnData = std::function<void(const Data&)>;
    using Alliances = std::vector<Ptr<ParsedAllianceData>>;
    using Rows = std::vector<AllianceMemberViewData>;

    AllianceViewDataProvider(IAllianceService& allianceService, IAllianceUiService& uiService,
                             IResourcesManager& resources, GameModel& gameModel, IDavorudadChatService& chatService)
        : _allianceService(allianceService),
          _uiService(uiService),
          _resources(resources),
          _gameModel(gameModel),
          _chatService(chatService) {}

    void GetMainViewData(Ptr<ParsedAllianceData> allianceData, OnData<AllianceMainViewData> onSuccess);
    void GetIntroViewData(Alliances matchingAlliances, bool moreWasFound, bool isSearchingForAlliance,
                          OnData<AllianceIntroViewData> onSuccess);
    void GetProfileViewData(Ptr<ParsedAllianceData> allianceData, AllianceProfile allianceProfileFor,
                            OnData<AllianceProfileViewData> onSuccess);
    void GetCreateAllianceViewData(const std::string& langCode, OnData<CreateOrEditAllianceViewData> onSuccess);
    void GetEditAllianceViewData(const std::string& langCode, OnData<CreateOrEditAllianceViewData> onSuccess);
    void GetCrestSelectionViewData(OnData<CrestSelectionViewData> onSuccess);
    void GetWelcomeViewData(Ptr<ParsedAllianceData> alliance, bool isNewlyCreatedAlliance,
                            OnData<WelcomeToAllianceScreenViewData> onSuccess);

    MemberProfileViewData GetMemberProfileViewData(const PlayerProfile& profile, const std::string& playerId) const;
    Rows GetAllianceMemberViewData(const std::vector<Ptr<ParsedAllianceMember>>& members) const;
    Rows GetAllianceRankData(const std::vector<Ptr<ParsedAllianceRankingData>>& ranking, bool isPvP) const;
    Rows GetAlliancApplicationsData(const std::vector<Ptr<ParsedApplications>>& applications) const;

    /// Calls the callback once all templates are loaded. They are in the order of the references.
    void LoadViews(const std::vector<PrefabAssetReference>& references, OnData<AllianceRowTemplates> onLoad);

    const ParsedAllianceConfig& Config() const;
    std::string GetRandomCrestId() const;

private:
    const ParsedPlayerState& Player() const;
    /// Adds the crest and the limits, which are needed for both founding and editing.
    void CompleteForm(CreateOrEditAllianceViewData data, OnData<CreateOrEditAllianceViewData> onSuccess);

    IAllianceService& _allianceService;
    IAllianceUiService& _uiService;
    IResourcesManager& _resources;
    GameModel& _gameModel;
    IDavorudadChatService& _chatService;
};

}  // namespace Diza
