#pragma once
#include "base/Ptr.h"
#include "ui/kit/BindableField.h"
#include "ui/kit/viewContracts.h"

// The data that the screens of the wheel and the urns share.

namespace Diza {

class ITooltipManager;
class ParticleSettings;
class Reward;

/// One reward on the wheel, on the map or in a popup.
struct WheelRewardViewData final : IViewDataContext {
    Ptr<::Diza::Reward> Reward;
    BindableField<bool> Claimed;
    Ptr<ITooltipManager> TooltipManager;
    const ::Diza::ParticleSettings* ParticleSettings = nullptr;  // from the settings; null for no sparks

    /// Compares the id and the amount.
    bool Shows(const ::Diza::Reward& reward) const;
    void Dispose() override { Claimed.UnBindAll(); }
};

using WheelRewards = std::vector<Ptr<WheelRewardViewData>>;

struct WheelProgressDataContext final : IViewDataContext {
    int Step = 0;  // the step at the time when this was created
    BindableField<int> CurrentStep;
    int MaxSteps = 0;
    BindableField<int> Level;  // from 0
    int ProgressCost = 0;
    BindableField<int> CurrentProgressCurrency;
    std::vector<WheelRewards> Rewards;  // upcoming rewards, in groups
    Ptr<ITooltipManager> TooltipManager;

    void Dispose() override {
        CurrentProgressCurrency.UnBindAll();
        Level.UnBindAll();
        CurrentStep.UnBindAll();
    }
};

/// One move on the map. When it passes the end of the map, the new step continues beyond the map's length.
struct WheelMapProgressViewData {
    int OldStep = 0;
    int NewStep = 0;
    int MaxSteps = 0;
};

struct RewardPopupViewData final : IViewDataContext {
    RewardPopupViewData(WheelRewards rewards, bool showDescription)
        : Rewards(std::move(rewards)), ShowDescription(showDescription) {}

    WheelRewards Rewards;
    bool ShowDescription;
    bool ShowProgressBar = false;  // for a regiment's shards
    float ProgressValue = 0;
    std::string ProgressText;

    void Dispose() override {}
};

struct CurrencyPopupItemViewData final : IViewDataContext {
    std::string Id;        // the id of the shop's product
    int Amount = 0;        // the price
    int RewardAmount = 0;  // the amount of event currency

    void Dispose() override {}
};

struct CurrencyPopupViewData final : IViewDataContext {
    std::vector<Ptr<CurrencyPopupItemViewData>> Items;

    void Dispose() override {}
};

}  // namespace Diza
