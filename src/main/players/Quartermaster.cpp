#include "main/players/Quartermaster.h"
#include "engine/script/SeenScreen.h"
#include "features/forge/smithy/ForgeMediator.h"
#include "features/forge/smithy/IForgeService.h"
#include "foundation/time/DizaTime.h"
#include "main/launch/SeenGame.h"
#include "main/launch/whereabouts.h"
#include "main/players/Fingers.h"
#include "main/players/mapMoves.h"
#include "model/GameModel.h"
#include "model/items/ConsumableType.h"
#include "model/items/EquipmentItemFactory.h"
#include "model/state/allStateRecords.h"
#include "ui/cards/portraits/RegimentPortraitWidget.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/items/IConsumablePresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/upgrades/IRegimentUpgradeSetPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"

namespace {

using RegimentPtr = base::Ptr<Diza::IRegimentPresenter>;

constexpr int GoldKeptForExploring = 800;
constexpr size_t RegimentsInBattle = 6;

struct Ship {
    const char *button, *currency;
    int wealth;  // the least stock of the currency at which the player buys it
};
constexpr Ship Ships[] = {{"Buy_ImperialShip", "hardCurrency", 200}, {"Buy_MerchantShip", "gold", 3000}};

Diza::IViewPresenter& Presenter() { return SeenGame::Now().presenter; }

int StockOf(const std::string& resource) {
    const auto held = PlayerState().resources.Get(resource);
    return held ? held->stock : 0;
}

template <class Condition>
RegimentPtr FirstOf(const Diza::RegimentPresenters& regiments, Condition condition) {
    const auto found = std::ranges::find_if(regiments, condition);
    return found != regiments.end() ? *found : nullptr;
}

RegimentPtr RegimentToTrain() {
    if (!HasFeature("DrillSgt")) return nullptr;
    return FirstOf(Presenter().GetUnlockedPlayerRegiments(), [](const RegimentPtr& regiment) {
        return regiment->IsClaimableUpgradeSetAvailable() || regiment->IsUpgradeImprovementAvailable();
    });
}

RegimentPtr RegimentToPromoteOrUnlock(bool onlyRecruits) {
    if (!HasFeature("Barracks")) return nullptr;
    return FirstOf(Presenter().GetAllRegiments(), [&](const RegimentPtr& regiment) {
        return regiment->IsUnlocked() ? !onlyRecruits && regiment->IsPromotionAvailableAndAffordable()
                                      : regiment->IsUnlockableAndAffordable();
    });
}

/// The first potion at hand, for the first regiment that is well below the player's level.
std::optional<std::pair<std::string, std::string>> PotionAndDrinker() {
    if (!HasFeature("Consumables")) return std::nullopt;
    const int level = PlayerState().player->vorgauntLevel;
    const RegimentPtr drinker = FirstOf(Presenter().GetUnlockedPlayerRegiments(),
                                        [&](const RegimentPtr& regiment) { return regiment->Level() < level - 1; });
    for (const auto& potion : Presenter().GetConsumables(Diza::ConsumableType::Potion))
        if (drinker && potion->Amount() > 0) return std::pair(potion->Id(), drinker->Id());
    return std::nullopt;
}

struct Piece {
    std::string regimentId;
    size_t row;  // in the forge's list
    Diza::Slot slot;
};

std::optional<Piece> PieceToForge() {
    if (!HasFeature("Forge") || StockOf("gold") < GoldKeptForExploring) return std::nullopt;
    const auto& forge = SeenGame::Now().forge;
    const Diza::RegimentPresenters regiments = Presenter().GetUnlockedPlayerRegiments();
    for (const Diza::Slot slot : Diza::EquipmentSlots)
        for (size_t row = 0; row < std::min(RegimentsInBattle, regiments.size()); ++row)
            if (forge.CanImprove(regiments[row]->Id(), slot)) return Piece{regiments[row]->Id(), row, slot};
    return std::nullopt;
}

const Ship* ShipToBuy() {
    if (!HasFeature("Shop")) return nullptr;
    const auto ship = std::ranges::find_if(Ships, [](const Ship& one) { return StockOf(one.currency) >= one.wealth; });
    return ship != std::end(Ships) ? ship : nullptr;
}

std::string SelectedRegimentId() {
    const auto selection = Presenter().SelectedRegiment();
    const RegimentPtr regiment = selection ? selection->RegimentPresenter() : nullptr;
    return regiment ? regiment->Id() : "";
}

}  // namespace

bool Quartermaster::GoToWork() {
    if (RegimentToPromoteOrUnlock(_onlyRecruits)) return _fingers.Tap("Nav_Barracks_Button");
    if (_onlyRecruits) return false;
    if (RegimentToTrain() || PotionAndDrinker()) return _fingers.Tap("Nav_DrillSgt_Button");
    if (PieceToForge()) return _fingers.Tap("Nav_Forge_Button");
    return ShipToBuy() && TapHarbour(_fingers);
}

bool Quartermaster::Work() {
    struct Chore {
        std::string_view screen;
        bool (Quartermaster::*step)();
    };
    static constexpr Chore Chores[] = {
        {"DrillSergeant", &Quartermaster::Train},
        {"DrillSergeant", &Quartermaster::GivePotions},
        {"RegimentGridBarracks", &Quartermaster::ChooseInCamp},
        {"Barracks", &Quartermaster::Promote},
        {"ForgeOverview", &Quartermaster::ChooseInForge},
        {"ForgeOverlay", &Quartermaster::Forge},
        {"Harbour", &Quartermaster::BuyShip},
    };
    const std::string screen = ScreenName();
    if (_onlyRecruits && !screen.ends_with("Barracks")) return false;
    return std::ranges::any_of(Chores,
                               [&](const Chore& chore) { return chore.screen == screen && (this->*chore.step)(); });
}

int Quartermaster::SecondsToHeal() {
    int seconds = 0;
    for (const auto& [id, regiment] : PlayerState().regiments)
        seconds = std::max<int>(seconds, regiment->availableAt - Diza::DizaTime::UtcNowUnix());
    return seconds;
}

bool Quartermaster::Train() {
    const RegimentPtr regiment = RegimentToTrain();
    if (!regiment) return false;
    if (_fingers.Tap("Confirm_Button") || SelectRegiment(regiment->Id()) || _fingers.Tap("ClaimSet")) return true;
    for (const auto& set : regiment->UpgradeSets())
        for (const auto& place : set->Upgrades())
            if (place->CanBeApplied())
                return _fingers.Tap("TrainingCard_" + set->Id() + "/TrainingCard_" + place->Upgrade()->Id());
    return false;
}

bool Quartermaster::GivePotions() {
    const auto gift = PotionAndDrinker();
    if (!gift || RegimentToTrain()) return false;
    if (_fingers.Tap("UseAnyway") || SelectRegiment(gift->second) || _fingers.Tap("ActiveButtonPotion")) return true;
    if (SelectedRegimentId() != gift->second || !_fingers.Tap("ConsumableWidget_" + gift->first)) return false;
    return _fingers.Tap("Consume_Button") && _fingers.Do("step 1.5");
}

bool Quartermaster::ChooseInCamp() {
    const RegimentPtr regiment = RegimentToPromoteOrUnlock(_onlyRecruits);
    if (!regiment) return false;
    if (_fingers.Tap("Confirm_Button_Simple")) return true;
    const auto cards = engine::SeenScreen::Named("grid_" + regiment->Id());
    return !cards.empty() && _fingers.TapOrScroll(*cards.front());
}

bool Quartermaster::Promote() {
    const RegimentPtr regiment = RegimentToPromoteOrUnlock(_onlyRecruits);
    return regiment && regiment->Id() == SelectedRegimentId() && _fingers.Tap("PromoteButton");
}

bool Quartermaster::ChooseInForge() {
    const auto piece = PieceToForge();
    if (!piece) return false;
    _regimentInForge = piece->regimentId;
    const auto pieces = engine::SeenScreen::Named("ForgeRegimentRow/" + std::string(base::NameOf(piece->slot)));
    return piece->row < pieces.size() && _fingers.TapOrScroll(*pieces[piece->row]);
}

bool Quartermaster::Forge() {
    const auto piece = PieceToForge();
    return piece && piece->regimentId == _regimentInForge && piece->slot == SeenGame::Now().smithy->GetCurrentSlot() &&
           _fingers.Tap("Upgrade_Button");
}

bool Quartermaster::BuyShip() {
    const Ship* ship = ShipToBuy();
    return ship && (_fingers.Tap("ConfirmPurchasePopup/Confirm") || _fingers.Tap(ship->button));
}

/// The strip has cards only for the regiments that it shows, so it is searched to its end, and then back.
bool Quartermaster::SelectRegiment(const std::string& id) {
    constexpr int DragsAlongStrip = 8;
    if (SelectedRegimentId() == id) return false;
    const engine::SceneObject* other = nullptr;
    for (const auto* card : engine::FindComponents<Diza::RegimentPortraitWidget>()) {
        if (!card->Regiment || !engine::SeenScreen::PointToTap(card->Object())) continue;
        other = &card->Object();
        if (card->Regiment->Id() != id) continue;
        _stripDrags = 0;
        return _fingers.Tap(card->Object());
    }
    return other && _fingers.Scroll(*other, {_stripDrags++ / DragsAlongStrip % 2 == 0 ? -1.f : 1.f, 0});
}
