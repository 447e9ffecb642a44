#include "features/forge/smithy/ForgeView.h"
#include "features/forge/equipment/EquipmentViewDataMapper.h"
#include "features/forge/smithy/ForgeAssetSettings.h"
#include "features/forge/smithy/ForgeRewardPopup.h"
#include "frame/Follow.h"
#include "frame/naming/Localization.h"
#include "frame/tutorial/ITutorialService.h"
#include "meta/contracts/IBoosterService.h"
#include "meta/economy/resourceTypes.h"
#include "meta/presenters/CostPresenter.h"
#include "meta/purchases/IPurchaseService.h"
#include "model/items/EquipmentItemFactory.h"
#include "model/items/IEquipmentRarityService.h"
#include "model/items/IEquipmentService.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/pages/PageScreen.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/utils/optionalParts.h"
#include "ui/widgets/tabs.h"

namespace Diza {
namespace {

std::string MaterialName(const std::string& id) { return Localized(NamingConventions::Localization::SupplyTitle(id)); }

std::vector<std::string> AllMaterials() {
    std::vector<std::string> ids = ForgeMaterialSettings::UpgradeMaterials();
    for (std::string& id : ForgeMaterialSettings::ReforgeMaterials()) ids.push_back(std::move(id));
    return ids;
}

/// Returns the material of the same type whose rarity is `steps` higher, or an empty id if there is none.
std::string NeighbourMaterial(const std::string& id, int steps) {
    for (const auto& ids : {ForgeMaterialSettings::UpgradeMaterials(), ForgeMaterialSettings::ReforgeMaterials()})
        for (int i = 0; i < std::ssize(ids); ++i)
            if (ids[i] == id && i + steps >= 0 && i + steps < std::ssize(ids)) return ids[i + steps];
    return {};
}

}  // namespace

void ForgeView::Open(const Ptr<IRegimentPresenter>& regiment, Slot slot) {
    _regimentId = regiment->Id();
    _regimentName->SetText(Localized(regiment->Name()));
    for (const Slot each : EquipmentSlots)
        _pieces.at(static_cast<size_t>(each))->OnSelected = [this, each] { SelectSlot(each); };
    _upgradeButton->Button->clicks.Replace(this, &ForgeView::OnUpgradeClicked);
    _picker->OnChanged = [this] { ShowTrade(); };
    _rewards = _signals->Subscribe<ShowForgeRewardSignal>(this, &ForgeView::ShowReward);

    _slot = slot == Slot::Undefined ? Slot::Weapon : slot;
    _state = ForgeViewState::Upgrade;
    Follow(this, &ForgeView::Shown, &ForgeView::Refresh);
}

ForgeView::Facts ForgeView::Shown() const {
    Facts facts{.pieces = _mapper->MapAll(_regimentId)};
    for (const std::string& id : AllMaterials()) facts.stocks.push_back(_forge->GetStock(id));
    facts.goldFactor = _boosters->GetBoosterFactor(IBoosterService::ForgeGoldCostBooster, 1);
    return facts;
}

Ptr<IForgeService::Equipment> ForgeView::CurrentEquipment() const {
    return _equipment->GetCurrentEquipment(_regimentId, _slot);
}

void ForgeView::SelectSlot(Slot slot) {
    _slot = slot;
    SetState(ForgeViewState::Upgrade);
}

void ForgeView::SetState(ForgeViewState state) {
    _state = state;
    // Preselect the trade that makes the material that the piece needs.
    const std::string needed = _forge->GetOptimalMaterialIdForImprovement(*CurrentEquipment());
    const int steps = state == ForgeViewState::Combine ? -1 : 1;
    _traded = TradeableFor(needed, steps);
    if (_traded.empty()) _traded = NeighbourMaterial(needed, steps);
    if (_traded.empty()) _traded = needed;
    Refresh();
    _tutorials->TryStartingTutorial(TutorialEntryPoint::Any);
}

void ForgeView::Refresh() {
    const bool isUpgrade = _state == ForgeViewState::Upgrade;
    const bool isFinished = _forge->GetMaterialCost(CurrentEquipment()->level) == 0;
    ShowChosen(_tabs, static_cast<size_t>(_state) - 1, TabLook);
    SetActiveOf(_upgradePage, isUpgrade && !isFinished);
    SetActiveOf(_finishedLabel, isUpgrade && isFinished);
    SetActiveOf(_tradePage, !isUpgrade);
    ShowPiece();
    if (!isUpgrade)
        ShowStorage();
    else if (!isFinished)
        ShowUpgrade();
}

void ForgeView::ShowPiece() {
    for (const Slot slot : EquipmentSlots)
        _pieces.at(static_cast<size_t>(slot))->SetDataContext(_mapper->MapCurrent(_regimentId, slot));

    const EquipmentViewData& piece = _pieces.at(static_cast<size_t>(_slot))->DataContext();
    _icon->SetSpriteName(piece.IconName);
    _name->SetText(piece.Name);
    _level->SetText(Localized("forge_level", piece.Level));
    _description->SetText(piece.Description);
    ResizeCells(_statRows, piece.Stats.size(), *_statList);
    for (size_t i = 0; i < _statRows.size(); ++i) _statRows[i]->Show(piece.Stats[i]);
}

int ForgeView::MaterialsToUse() const {
    const auto piece = CurrentEquipment();
    return std::min(_forge->GetMaterialCost(piece->level) - piece->upgradeProgress,
                    _forge->GetStock(_forge->GetOptimalMaterialIdForImprovement(*piece)));
}

void ForgeView::ShowUpgrade() {
    const auto piece = CurrentEquipment();
    const std::string materialId = _forge->GetOptimalMaterialIdForImprovement(*piece);
    const bool isReforge = _forge->NextImprovementIsRarityUpgrade(*piece);
    const int needed = _forge->GetMaterialCost(piece->level), missing = needed - piece->upgradeProgress,
              used = MaterialsToUse();

    _heading->SetText(Localized(isReforge ? "forge_next_rarity" : "forge_next_level", piece->level + 1));
    _material->Show(materialId, _forge->GetStock(materialId));
    _material->OnSelected = [this] { OnCombineTab(); };
    _materialName->SetText(MaterialName(materialId));
    _hint->SetText(used == missing ? Localized("forge_enough", missing) : Localized("forge_lacking", missing - used));
    _progress->SetValue(static_cast<float>(piece->upgradeProgress) / static_cast<float>(needed));
    _progressLabel->SetText(Localized("forge_progress", piece->upgradeProgress, needed));
    SetActiveOf(_boosterLabel, _boosters->HasActiveForgeGoldBooster());
    if (_boosters->HasActiveForgeGoldBooster())
        _boosterLabel->SetText(Localized(
            "forge_gold_booster_tooltip",
            base::RoundToInt((1 - _boosters->GetBoosterFactor(IBoosterService::ForgeGoldCostBooster, 1)) * 100)));
    _upgradeButton->Label->SetText(Localized(used > 0 && used < missing ? "forge_work_in"
                                             : isReforge                ? "forge_reforge"
                                                                        : "forge_upgrade",
                                             used));
    _upgradeButton->Toggle(used > 0 || CanCombineMaterials() || !TradeableFor(materialId, 1).empty());
    _upgradeButton->SetCostPresenter(
        Make<CostPresenter>(ResourceTypes::Gold, _forge->GetGoldCost(piece->level, used > 0 ? used : missing)), false);
}

void ForgeView::OnUpgradeClicked() {
    if (_isWaiting) return;
    const auto piece = CurrentEquipment();
    const int used = MaterialsToUse();
    if (used == 0)  // the missing material can be traded for
        return SetState(CanCombineMaterials() ? ForgeViewState::Combine : ForgeViewState::Separate);
    // A booster that makes forging cheaper may end while the player is asked to pay with diamonds.
    const auto gold = Make<CostPresenter>(
        ResourceTypes::Gold, [forge = _forge, level = piece->level, used] { return forge->GetGoldCost(level, used); });
    _purchases->PurchaseWithCost(
        gold, Guard(this, [this, used] { _forge->Improve(_regimentId, _slot, used, AwaitReply()); }));
}

bool ForgeView::CanCombineMaterials() const {
    return !TradeableFor(_forge->GetOptimalMaterialIdForImprovement(*CurrentEquipment()), -1).empty();
}

std::string ForgeView::TradeableFor(const std::string& neededId, int steps) const {
    const std::string id = NeighbourMaterial(neededId, steps);
    if (id.empty() || _forge->GetStock(id) >= _forge->GetTrade(id, neededId).Takes) return id;
    return TradeableFor(id, steps);
}

std::string ForgeView::ProductOf(const std::string& materialId) const {
    return NeighbourMaterial(materialId, _state == ForgeViewState::Combine ? 1 : -1);
}

void ForgeView::ShowStorage() {
    const std::vector<std::string> ids = AllMaterials();
    for (size_t i = 0; i < ids.size(); ++i) {
        _storage.at(i)->Show(ids[i], _forge->GetStock(ids[i]), ids[i] == _traded);
        _storage.at(i)->OnSelected = [this, id = ids[i]] {
            _traded = id;
            ShowStorage();
        };
    }
    const std::string product = ProductOf(_traded);
    _picker->Reset(1, product.empty() ? 0 : _forge->GetStock(_traded) / _forge->GetTrade(_traded, product).Takes);
    ShowTrade();
}

void ForgeView::ShowTrade() {
    const std::string product = ProductOf(_traded);
    _tradeButton->SetClickable(_picker->Amount() > 0);
    SetActiveOf(_becomes, !product.empty());
    SetActiveOf(_given, !product.empty());
    if (product.empty()) {
        _taken->Show(_traded, _forge->GetStock(_traded));
        return _tradeLabel->SetText(
            Localized(_state == ForgeViewState::Combine ? "forge_nothing_finer" : "forge_nothing_plainer"));
    }
    const MaterialTrade trade = _forge->GetTrade(_traded, product);
    const int times = std::max(1, _picker->Amount());
    _taken->Show(trade.FromId, trade.Takes * times);
    _given->Show(trade.ToId, trade.Gives * times);
    _tradeLabel->SetText(
        Localized("forge_trade_rate", trade.Takes, MaterialName(trade.FromId), trade.Gives, MaterialName(trade.ToId)));
}

void ForgeView::OnTradeClicked() {
    if (!_isWaiting && _picker->Amount() > 0)
        _forge->Trade(_forge->GetTrade(_traded, ProductOf(_traded)), _picker->Amount(), AwaitReply());
}

void ForgeView::ShowReward(const ShowForgeRewardSignal& signal) {
    ForgeRewardPopup::Open(signal.RegimentId, signal.Slot);
}

Callback ForgeView::AwaitReply() {
    _isWaiting = true;
    return Guard(this, [this] { _isWaiting = false; });
}

}  // namespace Diza
