#pragma once
#include "engine/container/SignalBus.h"
#include "engine/container/lifecycle.h"
#include "meta/contracts/IAllianceService.h"
#include "model/IModelObserver.h"

namespace Diza {

class GameModel;
class IDizaMessage;
class INetworkPopupSender;
class IViewPresenter;
class MasterAssetSettings;
struct ParsedAllianceConfig;

class AllianceService final : public base::Object,
                              public IAllianceService,
                              public IModelObserver,
                              public engine::IDisposable {
public:
    static constexpr const char* DefaultAllianceCrestId = "T_Common_004";

    AllianceService(AllianceModel& model, IViewPresenter& viewPresenter, INetworkPopupSender& sender,
                    GameModel& gameModel, engine::SignalBus& signalBus, MasterAssetSettings& settings);
    void Dispose() override;

    bool IsInAlliance() const override { return !PlayersAllianceId().empty(); }
    bool HasOpenApplication(const std::string& playerId) const override;
    bool IsMemberOfOwnAlliance(const std::string& playerId) const override;
    bool CanAcceptNewMembers() const override;
    int MaxAllowedMembers() const override;
    Ptr<ParsedAllianceData> OwnAlliance() const override { return _model.OwnAlliance; }
    AllianceRole MyRole() const override;
    bool IsRaidOver() const override;
    const ::Diza::AllianceSettings& AllianceSettings() const override;
    Ptr<ParsedAllianceMember> GetAllianceMemberData(const std::string& playerId,
                                                    const Ptr<ParsedAllianceData>& allianceData) const override;

    void FetchAlliance(const std::string& allianceId, AllianceProfile allianceProfileFor) override;
    void RefreshOwnAlliance() override;
    void FetchMatchingAlliances(bool firstTime) override;
    void SearchForAlliance(const std::string& allianceName) override;
    void FetchAllianceRanking(AllianceRankingType rankType) override;
    void RemoveAllianceRanking() override { _model.AllianceRanking = nullptr; }

    void CreateAlliance(const Ptr<CreateOrEditAlliancePayload>& payload, bool hasConfirmedSubstitution) override;
    void Apply(const std::string& allianceId) override;
    void Join(const std::string& allianceId) override;
    void LeaveAlliance(const std::string& allianceId) override;

    void EditAlliance(const Ptr<CreateOrEditAlliancePayload>& payload) override;
    void FetchPendingApplications(const std::string& allianceId) override;
    void Accept(const std::string& playerId) override;
    void Decline(const std::string& playerId) override;
    void Kick(const std::string& playerId) override;
    void TransferLeadership(const std::string& playerId) override;

    void Impeach(const std::string& allianceId) override;
    bool ImpeachmentRequirementsAreMet() const override;
    int GetImpeachmentMinLeaderInactivityDays() const override;
    int GetImpeachmentMinPlayerJoinedAtDays() const override;

    void OnModelReloaded(IModel&) override {}
    void OnValueChanged(const std::string& keyPath, const Value& value) override;

private:
    std::string PlayersAllianceId() const;
    const ParsedAllianceConfig& Config() const;
    void RememberAllianceId() { _previousAllianceId = PlayersAllianceId(); }

    template <class Reply, class OnReply>
    void Send(Ptr<IDizaMessage> request, OnReply onReply);
    /// Fires an AllianceErrorSignal if the server refuses the request.
    template <class Reply, class OnSuccess>
    void Ask(Ptr<IDizaMessage> request, OnSuccess onSuccess);
    void Fetch(Ptr<IDizaMessage> request, AllianceProfile allianceProfileFor);
    void SendProfile(std::string className, const Ptr<CreateOrEditAlliancePayload>& payload, bool isFounding);
    void ChangeMembers(Ptr<IDizaMessage> request);

    /// Stores the alliance if it is the player's.
    void UpdateOwnAlliance(const Ptr<ParsedAllianceData>& allianceData);
    void ForgetOwnAlliance();
    void UpdateApplications(const std::vector<Ptr<ParsedApplications>>& applications);

    AllianceModel& _model;
    IViewPresenter& _viewPresenter;
    INetworkPopupSender& _sender;
    GameModel& _gameModel;
    engine::SignalBus& _signalBus;
    MasterAssetSettings& _settings;
    std::string _previousAllianceId;
};

}  // namespace Diza
