#pragma once

#include "foundation/Pair.h"
#include "ui/kit/viewContracts.h"

namespace engine {
class UIButton;
class UIScrollView;
class UITable;
}  // namespace engine

namespace Diza {

class DewHarborSettings;
struct ParsedDropChancesRewards;

/// One thing that a ship may bring.
struct ShipDropChanceRewards {
    std::string RewardLocaKey;  // the localised name, not a key
    int MinAmount = 0;
    int MaxAmount = 0;
    float Probability = 0;
    std::vector<std::string> PossibleRegimentsLocaKeys;
};

struct DewHarborShipRewardInfoPopupViewData final : IViewData {
    DewHarborShipRewardInfoPopupViewData(const std::vector<Ptr<ParsedDropChancesRewards>>& rewards,
                                         const std::string& category, const DewHarborSettings& harbour);

    std::vector<ShipDropChanceRewards> Rewards;
    Ref<engine::SceneObject> RewardItem;  // the template of a row
    std::string PopupTitle;
};

struct DewHarborShipRewardCellViewData {
    static DewHarborShipRewardCellViewData Of(const ShipDropChanceRewards& reward);

    std::string RewardName, AmountRange, DropChance;
};

/// One row of a ship's drop chances.
class DewHarborShipRewardCell final : public engine::Component, public IView<DewHarborShipRewardCellViewData> {
public:
    void Initialize(DewHarborShipRewardCellViewData viewData) override;
    engine::Transform& Transform() const override { return Component::Transform(); }

    Ref<engine::UILabel> RewardsNameAndRangeLabel, RewardsDropChanceLabel;

    FIELDS(RewardsNameAndRangeLabel, RewardsDropChanceLabel)
};

/// Lists what a ship may bring, and how likely.
class DewHarborShipsRewardInfoPopupView final : public engine::Component,
                                                public IView<DewHarborShipRewardInfoPopupViewData> {
public:
    void Initialize(DewHarborShipRewardInfoPopupViewData viewData) override;
    engine::Transform& Transform() const override { return Component::Transform(); }
    void OnCloseButton();

    void OnCreated() override;

    FIELDS(_closeButton, _scrollView, _table, _titleLabel)

private:
    Ref<engine::UIButton> _closeButton;
    Ref<engine::UIScrollView> _scrollView;
    Ref<engine::UITable> _table;
    Ref<engine::UILabel> _titleLabel;
};

}  // namespace Diza
