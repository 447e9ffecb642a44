#pragma once
#include "engine/ui/UIProgressBar.h"
#include "features/forge/equipment/EquipmentView.h"
#include "features/forge/smithy/IForgeService.h"
#include "features/forge/smithy/forgeWidgets.h"
#include "ui/pages/AmountPicker.h"
#include "ui/pages/PageView.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class EquipmentViewDataMapper;
class IBoosterService;
class IEquipmentService;
class IForgeService;
class IPurchaseService;
class IRegimentPresenter;
class ITutorialService;
struct ShowForgeRewardSignal;

enum class ForgeViewState { None, Upgrade, Combine, Separate };
ENUM_NAMES(ForgeViewState, None, Upgrade, Combine, Separate)

/// One piece of equipment on the left; its next level or the trading of materials on the right.
class ForgeView final : public PageView {
public:
    void Open(const Ptr<IRegimentPresenter>& regiment, Slot slot);

    ForgeViewState State() const { return _state; }
    Slot CurrentSlot() const { return _slot; }
    Ptr<IForgeService::Equipment> CurrentEquipment() const;

    void OnUpgradeTab() { SetState(ForgeViewState::Upgrade); }
    void OnCombineTab() { SetState(ForgeViewState::Combine); }
    void OnSeparateTab() { SetState(ForgeViewState::Separate); }
    void OnTradeClicked();

    FIELDS_OF(PageView, _regimentName, _pieces, _icon, _name, _level, _description, _statList, _tabs, _upgradePage,
              _tradePage, _finishedLabel, _heading, _material, _materialName, _hint, _progress, _progressLabel,
              _boosterLabel, _upgradeButton, _storage, _taken, _becomes, _given, _tradeLabel, _picker, _tradeButton)
    ACTIONS(OnBackClicked, OnUpgradeTab, OnCombineTab, OnSeparateTab, OnTradeClicked)

private:
    struct Facts {
        std::vector<EquipmentViewData> pieces;
        std::vector<int> stocks;  // of all materials
        float goldFactor = 1;

        bool operator==(const Facts&) const = default;
    };

    Facts Shown() const;
    void SelectSlot(Slot slot);
    void SetState(ForgeViewState state);
    void Refresh();
    void ShowPiece();
    void ShowUpgrade();
    void ShowStorage();
    void ShowTrade();

    /// Returns the number of materials that the level still needs, or all that the player has if those are fewer.
    int MaterialsToUse() const;
    /// Whether plainer materials can be combined to the one that the piece needs.
    bool CanCombineMaterials() const;
    /// Returns the nearest plainer (-1) or finer (1) material of which the player has enough to trade it towards the
    /// needed one, or an empty id if there is none.
    std::string TradeableFor(const std::string& neededId, int steps) const;
    /// Returns the material that the open tab makes of this one, or an empty id if there is none.
    std::string ProductOf(const std::string& materialId) const;
    void OnUpgradeClicked();
    void ShowReward(const ShowForgeRewardSignal& signal);
    /// Blocks further taps until the returned callback is called.
    Callback AwaitReply();

    engine::Service<IBoosterService> _boosters{this};
    engine::Service<IEquipmentService> _equipment{this};
    engine::Service<IForgeService> _forge{this};
    engine::Service<EquipmentViewDataMapper> _mapper{this};
    engine::Service<IPurchaseService> _purchases{this};
    engine::Service<engine::SignalBus> _signals{this};
    engine::Service<ITutorialService> _tutorials{this};
    Ref<engine::UILabel> _regimentName, _name, _level, _description, _finishedLabel, _heading, _materialName, _hint,
        _progressLabel, _boosterLabel, _tradeLabel;
    std::vector<Ref<EquipmentView>> _pieces;
    Ref<engine::UISprite> _icon, _becomes;
    Ref<engine::SceneObject> _statList, _upgradePage, _tradePage;
    std::vector<Ref<engine::UIButton>> _tabs;
    Ref<ForgeMaterialCell> _material, _taken, _given;
    std::vector<Ref<ForgeMaterialCell>> _storage;  // upgrade materials, followed by reforge materials
    Ref<engine::UIProgressBar> _progress;
    Ref<ButtonWithCostWidget> _upgradeButton;
    Ref<AmountPicker> _picker;
    Ref<engine::UIButton> _tradeButton;

    std::vector<Ref<ForgeStatRow>> _statRows;
    std::string _regimentId;
    Slot _slot = Slot::Weapon;
    ForgeViewState _state = ForgeViewState::None;
    std::string _traded;  // the material that is given away
    bool _isWaiting = false;
    Subscription _rewards;
};

}  // namespace Diza
