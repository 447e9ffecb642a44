#include "ShownBattle.h"
#include "battle/ui/amounts/UnitViewStackSize.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/hud/PlayerOwnedBattleHud.h"
#include "battle/ui/infotexts/BITSystem.h"
#include "battle/ui/infotexts/BITViewer.h"
#include "battle/ui/portraits/portraitWrappers.h"
#include "battle/ui/states/BattleUIStateMachine.h"
#include "battle/view/board/TileView.h"
#include "battle/view/units/UnitView.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/script/ScreenLook.h"
#include "engine/script/SeenScreen.h"
#include "engine/ui/UIRoot.h"
#include "main/players/BattleHands.h"
#include "rules/abilities/Ability.h"
#include "rules/abilities/passives/CounterShockAbility.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/events/AttackEvents.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/actions/BuffActions.h"
#include "rules/logic/board/TileHelpers.h"
#include "visuals/particles/ParticleFXUnitController.h"

namespace Diza {
namespace {

using namespace BattleLogic;

std::set<BuffTypes> MarksOn(const BuffDisplay& shown) {
    std::set<BuffTypes> marks;
    for (const auto& [type, icon] : {std::pair(BuffTypes::Village, shown.VillageIcon),
                                     {BuffTypes::Fire, shown.FireIcon},
                                     {BuffTypes::Forest, shown.ForestIcon},
                                     {BuffTypes::Tower, shown.TowerIcon},
                                     {BuffTypes::Crippled, shown.CrippledIcon},
                                     {BuffTypes::ProtectedFlanks, shown.ProtectedFlanksIcon},
                                     {BuffTypes::Lock, shown.LockIcon},
                                     {BuffTypes::MagicalAura, shown.MagicalAura},
                                     {BuffTypes::BloodFrenzy, shown.BloodFrenzy},
                                     {BuffTypes::Impale, shown.Impale},
                                     {BuffTypes::OrcGadgeteer, shown.OrcGadgeteer}})
        if (icon->IsActive()) marks.insert(type);
    return marks;
}

/// A player and a computer player whose regiments share all abilities. The parameter is the seed.
class MiddleOfBattle : public testing::TestWithParam<int>, IGameStateEventListener {
protected:
    MiddleOfBattle() {
        battle.Runner().Subscribe(*this);
        battle.game.Play("tolerate No regiment with id");  // the player doesn't own those of this battle
    }

    void NoteTexts() {
        for (const auto* text : engine::FindComponents<BITGenericIconTextViewer>()) told.insert(text->Text->Text());
        for (const auto* text : engine::FindComponents<BITDamageViewer>()) told.insert(text->DmgNumber->Text());
    }

    std::set<const IActiveAbility*> SpentAbilities() const {
        std::set<const IActiveAbility*> spent;
        for (const Link<BaseUnit> unit : battle.Runner().AllActiveUnits())
            for (const Link<IActiveAbility> ability : unit->Abilities)
                if (const auto once = ability.As<SingleUseAbility>(); once && once->Used()) spent.insert(ability.Get());
        return spent;
    }

    void OnGameStateEvent(const Ptr<IGameStateEvent>& event) override {
        ++events;
        const auto blow = event.As<UnitAttackedEvent>();
        if (blow && !blow->Critical() && blow->FinalDamage() > 0) damage.push_back(std::to_string(blow->FinalDamage()));
    }

    /// Since the last call, the damage of each plain attack must have been told, and each ability that was used must
    /// have been named, except those that are thrown at a place.
    void ExpectAnnouncements() {
        using enum AbilityTypes;
        constexpr AbilityTypes Thrown[] = {EternalJavelin, GraveSilence, PiercingDualShot, Slaughter,
                                           SunLance,       ThroughShot,  TreeOfCorruption, TreeOfHealing};
        const auto known = std::exchange(spent, SpentAbilities());
        for (const IActiveAbility* ability : spent)
            if (!known.contains(ability) && std::ranges::find(Thrown, ability->Type()) == std::end(Thrown))
                EXPECT_THAT(told, testing::Contains(ability->GetLocalizedTitle() + "!"));
        for (const std::string& number : std::exchange(damage, {})) EXPECT_THAT(told, testing::Contains(number));
        told.clear();
    }

    /// Whatever spells have done to a regiment's figures, they stand on its tile and look as at first.
    void ExpectUsualFigures(const UnitView& view) {
        std::string look;
        for (const auto* mesh : view.GetTransform()->GetAllInChildren<engine::SkinnedMeshRenderer>())
            look += mesh->Name() + (mesh->IsEnabled() ? " of " + mesh->SharedMaterial()->Name() : " hidden") + '\n';
        EXPECT_EQ(look, figures.emplace(&view, look).first->second);
        const Vec3 place = battle.View().Views().GetTileView(*view.Unit()->CurrentTile())->Position();
        EXPECT_LT(Distance(view.GetTransform()->Transform().Position(), place), 0.05f);
    }

    static void ExpectNumberAbove(const UnitView& view, bool hasActed) {
        const auto& number = *view.GetRootTransform()->GetInChildren<UnitViewStackSize>(engine::Search::All);
        EXPECT_EQ(number.SizeLabel->Text(), std::to_string(view.Unit()->DamageSystem().UnitsLeft()));
        EXPECT_FALSE(number.HealthBar->Object().IsActive()) << "it is only shown after a blow";
        EXPECT_EQ(number.SizeLabel->Color() != Color::White, hasActed) << "the number is dim";
    }

    /// The regiments of the waiting side glow as long as they can counter an attack.
    static void ExpectGlow(const UnitView& view, bool isWaiting) {
        const auto counter = view.Unit()->FindAbility<CounterShockAbility>();
        const auto* effects = view.GetController<ParticleFXUnitController>();
        const auto isGlow = [](const auto* effect) { return effect->Name() == "Particle_CounterShockGlow"; };
        EXPECT_EQ(effects && std::ranges::any_of(effects->Object().Children(), isGlow),
                  isWaiting && counter && !counter->Used());
    }

    void ExpectPortrait(const RegimentCoreGamePortraitWidget& portrait, BaseUnit& unit, bool hasActed) {
        const auto& card = *portrait.Object().GetInChildren<RegimentPortraitWidget>();
        EXPECT_EQ(card.amountLabel->Text(), std::to_string(unit.DamageSystem().UnitsLeft())) << "on its portrait";
        EXPECT_EQ(card.DisabledSprite->Object().IsActive(), hasActed) << "its portrait is dark";
        const std::vector<BuffTypes> marks = battle.Runner().GetVisualInfoForUnit(unit)->Buffs();
        EXPECT_EQ(MarksOn(*portrait.BuffDisplay), std::set(marks.begin(), marks.end()));
    }

    /// Compares all regiments and fires with the rules, in the player's turn.
    void ExpectWhatIs() {
        for (const int side : {0, 1}) {
            const PlayerOwnedBattleHud& hud = *battle.View().Hud().PlayerOwnedBattleHuds[side];
            size_t portraits = 0;
            for (const Link<TileObject>& object : battle.Runner().GetPlayer(side).GetUnits()) {
                BaseUnit& unit = *object->AsUnit();
                SCOPED_TRACE(unit.ToString());
                const UnitView* view = battle.View().Views().GetUnitView(unit);
                ASSERT_TRUE(view);
                const bool hasActed = side == 0 && unit.TurnFinished();
                ExpectUsualFigures(*view);
                ExpectGlow(*view, side == 1);
                ExpectNumberAbove(*view, hasActed);
                const auto* portrait = hud.GetPortrait(view);
                EXPECT_EQ(!portrait, battle.Runner().GetVisualInfoForUnit(unit)->IsSpawnedFromAbility());
                if (!portrait) continue;
                ExpectPortrait(*portrait, unit, hasActed);
                ++portraits;
            }
            EXPECT_EQ(hud.UnitPortraitGrid->Object().Children().size(), portraits) << "those of the fallen are gone";
            EXPECT_EQ(hud.TurnMarker->IsActive(), side == 0);
        }
        EXPECT_EQ(engine::SeenScreen::Named("Particle_Env_Fire_01").size(),
                  DispelEffectAction<FireEffect>::GetTiles(battle.Runner().CurrentState()).size());
    }

    Tiles Marked(std::initializer_list<TileViewOverlay> marks) const {
        Tiles tiles = battle.Runner().GetTiles();
        std::erase_if(tiles, [&](const auto& tile) {
            const TileView& view = *battle.View().Views().GetTileView(*tile);
            return std::ranges::none_of(marks, [&](auto mark) { return view.ShowsOverlay(mark); });
        });
        return tiles;
    }

    /// Compares the marked tiles with what the chosen regiment can do by the rules.
    void ExpectWhatCanBeDone() {
        using enum TileViewOverlay;
        const AbilityBar& bar = *battle.View().Hud().PlayerOwnedBattleHuds[0]->AbilityBar;
        Tiles moves, targets;
        for (const Link<TileObject>& object : battle.Runner().GetPlayer(0).GetUnits()) {
            BaseUnit& unit = *object->AsUnit();
            const UnitView* view = battle.View().Views().GetUnitView(unit);
            if (!view) continue;
            for (const auto* plate : view->GetRootTransform()->GetAllInChildren<engine::Renderer>())
                if (plate->Name().starts_with("Selected")) EXPECT_EQ(plate->IsEnabled(), view->IsSelected());
            if (!view->IsSelected() || unit.TurnFinished()) continue;
            const auto ability = view->GetCurrentAbility().As<IActiveAbility>();
            const bool isArea = ability.As<IMultiTileAbility>() || ability.As<IMultiUnitTargetAbility>();
            const Link<ITile> from = view->PendingMovementTile() ? view->PendingMovementTile() : unit.CurrentTile();
            if (!unit.HasMoved() && !isArea) moves = unit.ReachableTiles(battle.Runner().GetBoard());
            std::erase(moves, from);
            for (const auto* icon : bar.Object().GetAllInChildren<AbilityIcon>()) {
                const auto once = icon->Ability().As<SingleUseAbility>();
                EXPECT_EQ(icon->Border->Object().IsActive(), icon->Ability() == ability) << icon->Icon->SpriteName();
                EXPECT_EQ(icon->Disabled->Object().IsActive(), once && once->Used()) << icon->Icon->SpriteName();
            }
            for (const auto& target : ability->ValidCastTiles(*from, battle.Runner().GetBoard()))
                targets.push_back(target.As<TileObject>() ? target.As<TileObject>()->CurrentTile()
                                                          : target.As<ITile>());
        }
        for (const engine::SceneObject* sign : engine::SeenScreen::Named("Decimate_Active"))
            EXPECT_THAT(sign->Path(), testing::Not(testing::HasSubstr("Player0_"))) << "it isn't about a foe";
        EXPECT_THAT(Marked({Moveable, ExtendedMovement}), testing::UnorderedElementsAreArray(moves));
        EXPECT_THAT(Marked({InteractableConfirm, Control, CastFriendly}),
                    testing::UnorderedElementsAreArray(TileHelpers::Distinct(targets)));
    }

    /// The screen and the board with nothing selected, once all that ends by itself has gone.
    engine::ScreenLook LookAtRest() {
        battle.game.Play("tap 2 192");  // beside the board
        for (int frame = 0; frame < 25; ++frame) {
            engine::Player::Current().Step(0.2);
            NoteTexts();
        }
        BITSystem::DestroyAllQueues();
        engine::ScreenLook look;
        for (int glance = 0; glance < 3; ++glance) {
            battle.Run(0.4);
            std::vector<engine::ScreenLook::Thing> things;
            for (const engine::Renderer* renderer : engine::FindComponents<engine::Renderer>()) {
                const std::string place = engine::ScreenLook::PlaceOf(renderer->Object());
                const bool isWeather = place.starts_with("Particle_Air");
                if (renderer->IsEnabled() && !isWeather && !renderer->Object().GetInParents<engine::UIRoot>())
                    things.push_back(
                        {place, renderer->SharedMaterial() ? renderer->SharedMaterial()->Name() : "a thing"});
            }
            look.Add(true, std::move(things));
        }
        return look;
    }

    ShownBattle battle{GetParam(), [](IBattleDefinition& battle) { battle.Players[0].Type = PlayerTypes::Human; }};
    int events = 0;
    std::vector<std::string> damage;
    std::map<const UnitView*, std::string> figures;
    std::set<const IActiveAbility*> spent;
    std::set<std::string> told;  // the texts that have floated above the regiments
    Subscription watching = battle.game.Script().stepped.Listen([this] { NoteTexts(); });
};

/// Random touches that change nothing by the rules must leave no trace on the screen.
TEST_P(MiddleOfBattle, ShowsWhatIsAndForgetsWhatWasLookedAt) {
    constexpr int Rounds = 60, Touches = 5;
    BattleHands hands(battle.game.Script());
    std::mt19937 random(static_cast<unsigned>(GetParam()));
    for (int round = 0; round < Rounds && hands.AwaitTurn(); ++round) {
        SCOPED_TRACE(Format("round {0}", {round}));
        hands.Fight(1);
        if (!hands.AwaitTurn()) break;
        const engine::ScreenLook before = LookAtRest();
        ExpectWhatIs();
        ExpectAnnouncements();

        const int eventsBefore = events;
        for (int touch = 0; touch < Touches && events == eventsBefore; ++touch) {
            hands.Fumble(random);
            if (!hands.AwaitTurn()) return;
            ExpectWhatCanBeDone();
        }
        hands.UncoverBoard();
        if (events != eventsBefore) continue;
        for (const auto& difference : before.DifferencesTo(LookAtRest()))
            ADD_FAILURE() << difference.place << ": " << difference.here << " has become " << difference.there;
    }
}

/// BATTLES="5 200" plays 200 battles, beginning with seed 5.
auto Seeds() {
    int from = 1, count = 4;
    if (const char* wanted = std::getenv("BATTLES")) std::sscanf(wanted, "%d %d", &from, &count);
    return testing::Range(from, from + count);
}

INSTANTIATE_TEST_SUITE_P(, MiddleOfBattle, Seeds());

}  // namespace
}  // namespace Diza
