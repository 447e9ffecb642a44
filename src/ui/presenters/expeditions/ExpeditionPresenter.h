#pragma once
#include "base/Ref.h"
#include "ui/presenters/expeditions/IExpeditionDataPresenter.h"

namespace Diza {

struct ParsedExpedition;
struct ParsedExpeditionConfig;
struct ParsedRegimentSlot;

class ExpeditionPresenter final : public base::Object, public IExpeditionPresenter {
public:
    ExpeditionPresenter(Ptr<ParsedExpedition> config, IExpeditionDataPresenter& expeditionsData,
                        RewardPreviewPresenters rewardPreviews, Ptr<ParsedExpeditionConfig> expeditionBaseConfig)
        : _config(std::move(config)),
          _expeditionsData(expeditionsData),
          _rewardPreviews(std::move(rewardPreviews)),
          _expeditionBaseConfig(std::move(expeditionBaseConfig)) {}

    std::string Id() const override;
    int Duration() const override;
    std::string RewardTableId() const override;
    int Xp() const override { return _xp; }
    void SetXp(int xp) override { _xp = xp; }
    int XpGainPerRegiment(int level) const override;
    int GoldPerRegiment() const override;
    ExpeditionState State() const override;
    RewardPreviewPresenters RewardPreviews() const override { return _rewardPreviews; }
    /// Replaces all previews of gold with one of this amount, at the front.
    void SetGoldPreview(int gold);

private:
    int GetBaseXpGain(int level) const;

    Ptr<ParsedExpedition> _config;
    Ref<IExpeditionDataPresenter> _expeditionsData;
    RewardPreviewPresenters _rewardPreviews;
    Ptr<ParsedExpeditionConfig> _expeditionBaseConfig;
    int _xp = 0;
};

class ExpeditionSlotPresenter final : public base::Object, public IExpeditionSlotPresenter {
public:
    ExpeditionSlotPresenter(Ptr<ParsedRegimentSlot> slot, bool locked, IExpeditionDataPresenter& expeditions,
                            int configIndex)
        : _slot(std::move(slot)), _locked(locked), _expeditions(expeditions), _configIndex(configIndex) {}

    int ConfigIndex() const override { return _configIndex; }
    void SetConfigIndex(int index) override { _configIndex = index; }
    std::string Id() const override;
    ExpeditonSlotState State() const override {
        return _locked ? ExpeditonSlotState::Locked : ExpeditonSlotState::Unlocked;
    }
    Ptr<ICostPresenter> Cost() const override;
    int GoalExpeditions() const override;
    int NeededExpeditions() const override { return GoalExpeditions() - _expeditions->FinishedExpeditions(); }
    bool CanUnlock() const override { return NeededExpeditions() <= 0; }

private:
    Ptr<ParsedRegimentSlot> _slot;
    bool _locked;
    Ref<IExpeditionDataPresenter> _expeditions;
    int _configIndex;
};

}  // namespace Diza
