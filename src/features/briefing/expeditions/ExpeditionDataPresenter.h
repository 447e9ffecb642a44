#pragma once
#include "engine/container/parameters.h"
#include "model/IModelObserver.h"
#include "ui/presenters/expeditions/IExpeditionDataPresenter.h"

namespace Diza {

class ExpeditionPresenter;
class ExpeditionService;
class ExpeditionsController;
class GameModel;
class IFeatureController;
class MasterAssetSettings;
struct ParsedExpedition;
struct ParsedExpeditionConfig;
struct ParsedExpeditionData;
struct ParsedExpeditionJob;

class ExpeditionDataPresenter final : public base::Object, public IExpeditionDataPresenter, public IModelObserver {
public:
    static constexpr int AVAILABLE_SLOTS = 5;

    ExpeditionDataPresenter(ExpeditionsController& controller, GameModel& model, ExpeditionService& expeditionService,
                            IFeatureController& featureController, engine::Lazy<MasterAssetSettings> settings);

    int FinishedExpeditions() const override;
    ExpeditionState State() const override;
    Event<>& OnStateChanged() override;
    Event<>& OnExpeditionFinished() override;
    std::vector<Ptr<IExpeditionSlotPresenter>> Slots() const override { return _slots; }
    std::vector<Ptr<IExpeditionPresenter>> Expeditions() const override;
    Ptr<IExpeditionPresenter> RunningExpedition() const override;
    Ptr<IExpeditionPresenter> ClaimableExpedition() override;
    bool Unlocked() const override;
    void ResetRegimentsAndRewards() override;
    void UpdateRegimentAndRewards(int slotId, const Ptr<IRegimentPresenter>& regiment) override;
    void UnregisterHooks() override;

    std::string IconName() const override;
    int EndTime() const override;
    /// Returns null, because an expedition can't be finished early.
    Ptr<ICostPresenter> InstantFinishCost() const override { return nullptr; }
    int RemainingSeconds(double unixTime) const override;
    float ProgressPercentage(double unixTime) const override;

    void OnModelReloaded(IModel&) override { RefreshFromModel(); }
    void OnValueChanged(const std::string&, const Value&) override {}

private:
    // Each of these returns null until the model has the data.
    Ptr<ParsedExpeditionConfig> Config() const;
    Ptr<ParsedExpeditionData> Data() const;
    Ptr<ParsedExpeditionJob> Job() const;

    void RefreshFromModel();
    Ptr<ExpeditionPresenter> Present(const Ptr<ParsedExpedition>& expedition);
    void UpdateRewards(ExpeditionPresenter& expedition) const;

    ExpeditionsController& _controller;
    GameModel& _model;
    ExpeditionService& _expeditionService;
    IFeatureController& _featureController;
    engine::Lazy<MasterAssetSettings> _settings;
    std::vector<Ptr<IExpeditionSlotPresenter>> _slots;
    std::vector<Ptr<ExpeditionPresenter>> _expeditions;
    std::array<Ptr<IRegimentPresenter>, AVAILABLE_SLOTS> _regimentsInSlots;
};

}  // namespace Diza
