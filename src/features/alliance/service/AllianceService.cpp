#include "features/alliance/service/AllianceService.h"
#include "assets/settings/AllianceSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "features/alliance/service/PromisedWelcome.h"
#include "features/alliance/service/allianceMessages.h"
#include "foundation/argumentErrors.h"
#include "foundation/logging/CoreLogger.h"
#include "foundation/settings/PlayerPrefsService.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "meta/presenters/CostPresenter.h"
#include "model/GameModel.h"
#include "model/alliance/allianceSignals.h"
#include "model/config/ParsedAllianceConfig.h"
#include "model/config/ParsedConfigFile.h"
#include "model/modelSignals.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "net/INetworkPopupSender.h"
#include "ui/presenters/IViewPresenter.h"

namespace Diza {

namespace {

Ptr<IDizaMessage> AboutAlliance(std::string className, const std::string& allianceId) {
    return Make<Network::AllianceRequest>(std::move(className), Value::Map{{"allianceId", allianceId}});
}

Ptr<IDizaMessage> AboutPlayer(std::string className, const std::string& playerId) {
    return Make<Network::AllianceRequest>(std::move(className), Value::Map{{"userId", playerId}});
}

double DaysSince(DateTime moment) { return (DizaTime::UtcNow() - moment).TotalDays(); }

}  // namespace

AllianceService::AllianceService(AllianceModel& model, IViewPresenter& viewPresenter, INetworkPopupSender& sender,
                                 GameModel& gameModel, engine::SignalBus& signalBus, MasterAssetSettings& settings)
    : _model(model),
      _viewPresenter(viewPresenter),
      _sender(sender),
      _gameModel(gameModel),
      _signalBus(signalBus),
      _settings(settings) {
    _gameModel.User().RegisterObserverForKeyPath(*this, "user.player");
    _signalBus.Subscribe<GameModelModifiedSignal>(this, &AllianceService::RememberAllianceId);
    RememberAllianceId();
}

void AllianceService::Dispose() {
    _gameModel.User().UnRegisterObserver(*this);
    _signalBus.Unsubscribe<GameModelModifiedSignal>(this, &AllianceService::RememberAllianceId);
}

void AllianceService::OnValueChanged(const std::string&, const Value&) {
    const std::string previousId = std::exchange(_previousAllianceId, PlayersAllianceId());
    if (_model.OwnAlliance && _model.OwnAlliance->id != PlayersAllianceId()) ForgetOwnAlliance();
    if (previousId.empty() || previousId == PlayersAllianceId()) return;
    if (!IsInAlliance()) return _signalBus.Fire(AllianceLeftSignal{});
    Fetch(Make<Network::GetChangedAlliance>(PlayersAllianceId()), AllianceProfile::Self);  // changed on another device
}

void AllianceService::ForgetOwnAlliance() {
    _model.OwnAlliance = nullptr;
    _model.MyMemberData = nullptr;
    _model.Applications.clear();
}

std::string AllianceService::PlayersAllianceId() const {
    const Ptr<ParsedUserState> state = _gameModel.User().State();
    return state ? state->player->allianceId : std::string();
}

const ParsedAllianceConfig& AllianceService::Config() const { return *_gameModel.Config().ConfigFile()->alliances; }

const AllianceSettings& AllianceService::AllianceSettings() const { return *_settings.AllianceSettings; }

int AllianceService::MaxAllowedMembers() const { return Config().maxMemberCount; }

bool AllianceService::HasOpenApplication(const std::string& playerId) const {
    return std::ranges::any_of(_model.Applications, [&](const auto& open) { return open->userId == playerId; });
}

bool AllianceService::IsMemberOfOwnAlliance(const std::string& playerId) const {
    return static_cast<bool>(GetAllianceMemberData(playerId, _model.OwnAlliance));
}

bool AllianceService::CanAcceptNewMembers() const {
    return _model.OwnAlliance && _model.OwnAlliance->MemberCount() < MaxAllowedMembers();
}

AllianceRole AllianceService::MyRole() const {
    if (!_model.MyMemberData) return AllianceRole::NotInAnAlliance;
    if (_model.MyMemberData->role == ParsedAllianceRole::leader) return AllianceRole::Leader;
    if (_model.MyMemberData->role == ParsedAllianceRole::member) return AllianceRole::Member;
    throw InvalidOperationException("Unknown alliance role!");
}

bool AllianceService::IsRaidOver() const {
    const Ptr<ParsedAllianceRaidData> raid = _model.OwnAlliance ? _model.OwnAlliance->allianceRaid : nullptr;
    return raid && raid->raidEnd + DizaTime::TimeVarianceDelay < DizaTime::UtcNowUnix();
}

Ptr<ParsedAllianceMember> AllianceService::GetAllianceMemberData(const std::string& playerId,
                                                                 const Ptr<ParsedAllianceData>& allianceData) const {
    if (!allianceData) return nullptr;
    for (const auto& member : allianceData->members)
        if (member->userId == playerId) return member;
    return nullptr;
}

template <class Reply, class OnReply>
void AllianceService::Send(Ptr<IDizaMessage> request, OnReply onReply) {
    _sender.SendWithExtendedResponse<Reply>(std::move(request),
                                            Guard(this, [onReply](const Ptr<Reply>& reply) { onReply(*reply); }));
}

template <class Reply, class OnSuccess>
void AllianceService::Ask(Ptr<IDizaMessage> request, OnSuccess onSuccess) {
    Send<Reply>(std::move(request), [this, onSuccess, wasMember = IsInAlliance()](const Reply& reply) {
        if (!reply.ContainsAllianceError()) return onSuccess(reply);
        if (wasMember && !IsInAlliance()) return;  // that is why it was refused, and he sees the other alliances now
        _signalBus.Fire(AllianceErrorSignal{reply.ErrorType()});
    });
}

void AllianceService::UpdateOwnAlliance(const Ptr<ParsedAllianceData>& allianceData) {
    if (!allianceData) return;
    if (allianceData->iconId.empty()) {
        allianceData->iconId = DefaultAllianceCrestId;
        CoreLogger::ErrorFormat(LoggerDavorudad::Davorudad_Alliance, nullptr,
                                "Alliance '{0}' (ID: {1}) has empty crest! Setting it to default crest '{2}'",
                                {allianceData->name, allianceData->id, DefaultAllianceCrestId});
    }
    if (!IsInAlliance() || PlayersAllianceId() != allianceData->id) return;
    _model.OwnAlliance = allianceData;
    _model.MyMemberData = GetAllianceMemberData(_gameModel.User().PlayerState()->uuid, allianceData);
    Followers::NoteChange();
}

void AllianceService::UpdateApplications(const std::vector<Ptr<ParsedApplications>>& applications) {
    _model.Applications = applications;
    Followers::NoteChange();
    _signalBus.Fire(AllianceApplicationsReceivedSignal{applications});
}

void AllianceService::FetchAlliance(const std::string& allianceId, AllianceProfile allianceProfileFor) {
    Fetch(AboutAlliance("GetAlliance", allianceId), allianceProfileFor);
}

void AllianceService::RefreshOwnAlliance() {
    if (const auto own = OwnAlliance()) Fetch(Make<Network::GetChangedAlliance>(own->id), AllianceProfile::Self);
}

void AllianceService::Fetch(Ptr<IDizaMessage> request, AllianceProfile allianceProfileFor) {
    Ask<ResponseWithAlliance>(std::move(request), [=, this](const auto& reply) {
        const bool isOwn = reply.alliance && reply.alliance->id == PlayersAllianceId();
        if (allianceProfileFor == AllianceProfile::Self && !isOwn) return;  // he has left it meanwhile
        UpdateOwnAlliance(reply.alliance);
        _signalBus.Fire(AllianceFetchedSignal{reply.alliance, allianceProfileFor});
    });
}

void AllianceService::FetchMatchingAlliances(bool firstTime) {
    const auto request = Make<Network::AllianceRequest>("GetMatchingAlliances");
    Send<ResponseWithMultipleAlliances>(request, [=, this](const auto& reply) {
        if (firstTime) return _signalBus.Fire(MatchingAlliancesFetchedSignal{reply.alliances});
        _signalBus.Fire(MatchingAllianceUpdatedSignal{reply.alliances});
    });
}

void AllianceService::SearchForAlliance(const std::string& allianceName) {
    const auto request =
        Make<Network::AllianceRequest>("GetAlliancesByNamePrefix", Value::Map{{"namePrefix", allianceName}});
    Send<ResponseWithMultipleAlliancesForSearch>(request, [this](const auto& reply) {
        if (reply.ContainsAllianceError())
            return _signalBus.Fire(SearchForAllianceFailSignal{reply.errorType, reply.errorDetails});
        _signalBus.Fire(SearchForAlliancesSuccessSignal{reply.alliances, reply.moreWasFound});
    });
}

void AllianceService::FetchAllianceRanking(AllianceRankingType rankType) {
    if (_model.AllianceRanking) return _signalBus.Fire(AllianceRankingReceivedSignal{_model.AllianceRanking, rankType});
    Ask<ResponseWithAllianceRanking>(
        Make<Network::AllianceRequest>("GetAllianceRanking"), [=, this](const auto& reply) {
            _model.AllianceRanking =
                Make<AllianceRankings>(AllianceRankings{reply.ranking, reply.pvpRanking, reply.pvpSeasonRanking});
            FetchAllianceRanking(rankType);
        });
}

void AllianceService::CreateAlliance(const Ptr<CreateOrEditAlliancePayload>& payload, bool hasConfirmedSubstitution) {
    const auto price = Make<CostPresenter>(Config().creationCost);
    if (!hasConfirmedSubstitution && !_viewPresenter.CanAfford(price, false))
        return _signalBus.Fire(AllianceInsufficientGoldSignal{price, payload});
    SendProfile("CreateAlliance", payload, true);
}

void AllianceService::EditAlliance(const Ptr<CreateOrEditAlliancePayload>& payload) {
    SendProfile("EditAlliance", payload, false);
}

void AllianceService::SendProfile(std::string className, const Ptr<CreateOrEditAlliancePayload>& payload,
                                  bool isFounding) {
    if (isFounding) PromisedWelcome::Note();
    const auto request = Make<Network::AllianceRequest>(std::move(className), payload);
    Send<ResponseWithAlliance>(request, [=, this](const auto& reply) {
        if (reply.ContainsAllianceError())
            return _signalBus.Fire(AllianceCreationFailSignal{reply.errorType, reply.errorDetails});
        UpdateOwnAlliance(reply.alliance);
        if (isFounding) return _signalBus.Fire(AllianceJoinSuccessSignal{true, reply.alliance});
        _signalBus.Fire(AllianceEditSuccessSignal{reply.alliance});
    });
}

void AllianceService::Apply(const std::string& allianceId) {
    Ask<ApplicationResponse>(AboutAlliance("ApplyToAlliance", allianceId), [this](const auto& reply) {
        PlayerPrefsService::SetInt(AppliedAtKey, DizaTime::UtcNowUnix());
        PlayerPrefsService::Flush();
        _signalBus.Fire(ApplyToAllianceSuccessSignal{{reply.freeSlots, reply.expiresInHours}});
    });
}

void AllianceService::Join(const std::string& allianceId) {
    PromisedWelcome::Note();
    Ask<ResponseWithAlliance>(AboutAlliance("JoinAlliance", allianceId), [this](const auto& reply) {
        UpdateOwnAlliance(reply.alliance);
        _signalBus.Fire(AllianceJoinSuccessSignal{false, reply.alliance});
    });
}

void AllianceService::LeaveAlliance(const std::string& allianceId) {
    Ask<ResponseWithPossibleAllianceError>(Make<Network::LeaveAlliance>(allianceId),
                                           [this](const auto&) { ForgetOwnAlliance(); });
}

void AllianceService::FetchPendingApplications(const std::string& allianceId) {
    Ask<FetchPendingApplicationsResponse>(AboutAlliance("GetAllianceApplications", allianceId),
                                          [this](const auto& reply) { UpdateApplications(reply.applications); });
}

void AllianceService::Accept(const std::string& playerId) {
    const auto request = AboutPlayer("AcceptAllianceApplication", playerId);
    Send<FetchPendingApplicationsResponse>(request, [this](const auto& reply) {
        if (reply.ContainsAllianceError()) _signalBus.Fire(AllianceErrorSignal{reply.ErrorType()});
        UpdateOwnAlliance(reply.alliance);
        UpdateApplications(reply.applications);
    });
}

void AllianceService::Decline(const std::string& playerId) {
    Ask<DeclineApplicationResponse>(AboutPlayer("DeclineAllianceApplication", playerId), [this](const auto& reply) {
        UpdateOwnAlliance(reply.alliance);
        UpdateApplications(reply.applications);
    });
}

void AllianceService::Kick(const std::string& playerId) { ChangeMembers(AboutPlayer("KickAllianceMember", playerId)); }

void AllianceService::TransferLeadership(const std::string& playerId) {
    ChangeMembers(AboutPlayer("TransferLeadership", playerId));
}

void AllianceService::Impeach(const std::string& allianceId) {
    ChangeMembers(AboutAlliance("BeginImpeachment", allianceId));
}

void AllianceService::ChangeMembers(Ptr<IDizaMessage> request) {
    Ask<ResponseWithAlliance>(std::move(request), [this](const auto& reply) {
        UpdateOwnAlliance(reply.alliance);
        _signalBus.Fire(MemberListChangeSignal{reply.alliance});
    });
}

bool AllianceService::ImpeachmentRequirementsAreMet() const {
    const auto me = _model.MyMemberData ? GetAllianceMemberData(_model.MyMemberData->userId, OwnAlliance()) : nullptr;
    if (!me || DaysSince(DizaTime::ConvertFromUnixTimestamp(me->joinedAt)) <= GetImpeachmentMinPlayerJoinedAtDays())
        return false;
    for (const auto& member : _model.OwnAlliance->members)
        if (member->role == ParsedAllianceRole::leader)
            return DaysSince(DizaTime::UtcFromIso8601String(member->lastActivity)) >
                   GetImpeachmentMinLeaderInactivityDays();
    return false;
}

int AllianceService::GetImpeachmentMinLeaderInactivityDays() const {
    return DizaTime::ConvertFormattedTimeStringToDays(Config().impeachmentMinLeaderInactivity);
}

int AllianceService::GetImpeachmentMinPlayerJoinedAtDays() const {
    return DizaTime::ConvertFormattedTimeStringToDays(Config().impeachmentMinMemberJoinedAt);
}

}  // namespace Diza
