#include "BattleStory.h"
#include "base/text.h"
#include "battle/ui/infotexts/BITQueue.h"
#include "battle/ui/infotexts/BITViewer.h"
#include "battle/view/board/TileView.h"
#include "battle/view/units/UnitView.h"
#include "battle/view/units/UnitViewsController.h"
#include "battle/view/units/unitStates.h"
#include "engine/script/SeenScreen.h"
#include "rules/abilities/Ability.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/events/AreaEvents.h"
#include "rules/events/AttackSkillEvents.h"
#include "rules/events/ChoreographyEvents.h"
#include "rules/events/EffectEvents.h"
#include "rules/events/IlluminatingCascadeEvent.h"
#include "rules/events/MortarEvent.h"
#include "rules/events/TreeEvents.h"
#include "rules/events/TurnEvents.h"
#include "rules/events/UnitEvents.h"
#include "rules/logic/actions/BuffActions.h"

namespace Diza {

using namespace BattleLogic;

namespace {

/// Abilities that can be thrown at a place, without their name above the caster.
constexpr AbilityTypes Thrown[] = {
    AbilityTypes::Goblinschreck,    AbilityTypes::EternalJavelin,   AbilityTypes::GraveSilence,
    AbilityTypes::PiercingDualShot, AbilityTypes::Slaughter,        AbilityTypes::SunLance,
    AbilityTypes::ThroughShot,      AbilityTypes::TreeOfCorruption, AbilityTypes::TreeOfHealing};

/// Effects that tell who was hit by what.
constexpr const char *LockHit = "HitLock", *CripplingHit = "HitCripplingShot";

/// The events inside a batch of one of these classes.
template <class... Batches>
std::vector<Ptr<IGameStateEvent>> Inside(const Ptr<IGameStateEvent>& event) {
    std::vector<Ptr<IGameStateEvent>> inside;
    const auto open = [&]<class Batch>(const Ptr<Batch>& batch) {
        if (!batch) return false;
        if constexpr (requires { batch->SequenceEvent; })
            inside = batch->SequenceEvent->Events;
        else if constexpr (requires { batch->Events->Events; })
            inside = batch->Events->Events;
        else
            inside = batch->Events;
        return true;
    };
    (open(event.As<Batches>()) || ...);
    if (const auto lightning = event.As<ChainLightingEvent>())
        for (const auto& wave : lightning->Events) inside.insert(inside.end(), wave.begin(), wave.end());
    return inside;
}

}  // namespace

BattleStory::BattleStory(ShownBattle& battle) : _battle(battle) {
    // The view takes what it has shown out of some batches, so it must hear of them later.
    GameStateEventDispatcher& events = *battle.Runner().EventDispatcher;
    events.UnSubscribe(battle.Visualizer());
    events.Subscribe(*this);
    events.Subscribe(battle.Visualizer());
}

void BattleStory::OnGameStateEvent(const Ptr<IGameStateEvent>& event) {
    ++_events;
    for (const Link<BaseUnit> unit : _battle.Runner().AllActiveUnits())
        for (const Link<IActiveAbility> ability : unit->Abilities)
            if (const auto once = ability.As<SingleUseAbility>();
                once && once->Used() && _spent.insert(once.Get()).second)
                if (std::ranges::find(Thrown, once->Type()) == std::end(Thrown))
                    Happens(unit, Subject::Abilities, once->GetLocalizedTitle() + "!");
    Write(event);
    const IGameStateEvent& latest = *event;
    NoteBoard(ReplaceAll(ReadableName(typeid(latest).name()), "BattleLogic::", ""));
}

void BattleStory::NoteBoard(const std::string& event) {
    const Tiles burning = DispelEffectAction<FireEffect>::GetTiles(_battle.Runner().CurrentState());
    for (const Link<ITile> tile : _battle.Runner().GetTiles()) {
        const Link<BaseUnit> unit = _battle.Runner().GetUnit(tile->X(), tile->Y());
        const std::array<std::string, 3> names{unit ? unit->ToString() : "",
                                               std::ranges::count(burning, tile) ? "a fire" : "",
                                               tile->Item() ? "loot" : ""};
        Contents& known = _board[tile.Get()];
        for (size_t i = 0; i < names.size(); ++i)
            if (std::exchange(known.names[i], names[i]) != names[i]) known.since[i] = event;
    }
}

void BattleStory::ExpectBoardAsItIs(bool isOver) {
    NoteBoard("now");
    const auto tileOf = [&](const engine::SceneObject& object) {
        const auto distance = [&](const auto& known) {
            const Vec3 way =
                _battle.View().Views().GetTileView(*known.first)->Position() - object.Transform().Position();
            return way.x * way.x + way.z * way.z;
        };
        return std::ranges::min_element(_board, {}, distance)->first;
    };
    std::map<const ITile*, std::array<std::vector<std::string>, 3>> seen;
    for (const NewGetHitState* model : engine::FindComponents<NewGetHitState>())
        if (!isOver || !model->HasDied())
            seen[tileOf(model->Object())][0].push_back(Split(model->Object().Path(), '/').front());
    for (const engine::SceneObject* fire : engine::SeenScreen::Named("Particle_Env_Fire_01"))
        seen[tileOf(*fire)][1].emplace_back("a fire");
    for (const engine::SceneObject* load : engine::SeenScreen::Named("Load"))
        if (load->Transform().LocalScale().x > 0) seen[tileOf(*load)][2].emplace_back("loot");

    std::map<std::string, std::string> differences;  // with the tiles where each is found
    for (const auto& [tile, known] : _board)
        for (size_t i = 0; i < (isOver ? 2 : 3); ++i) {
            const std::vector<std::string>& shown = seen[tile][i];
            const std::string& name = known.names[i];
            if (shown.size() != (name.empty() ? 0 : 1))
                differences[Format("{0} seen. By the rules, {1} there since the last {2}",
                                   {shown.empty() ? "nothing is" : Join(shown, " and ") + " can be",
                                    name.empty() ? "nothing has been" : name + " has been", known.since[i]})] +=
                    Format(" {0},{1}", {tile->X(), tile->Y()});
        }
    for (const auto& [difference, tiles] : differences) ADD_FAILURE() << "on" << tiles << ", " << difference;
}

void BattleStory::Happens(Link<BaseUnit> unit, Subject subject, std::string what) {
    Chapter& chapter = _chapters[{unit.Get(), subject}];
    chapter.happened.push_back(std::move(what));
    chapter.events.push_back(_events);
}

void BattleStory::Write(const Ptr<IGameStateEvent>& event) {
    using enum Subject;
    if (const auto blow = event.As<UnitAttackedEvent>(); blow && blow->FinalDamage() > 0)
        Happens(blow->Defender, Losses, std::to_string(blow->FinalDamage()));
    else if (const auto hurt = event.As<DamageReceivedEvent>())
        Happens(hurt->Defender, Losses, std::to_string(hurt->Damage));
    else if (const auto heal = event.As<HealEffectEvent>(); heal && heal->Hitpoints > 0)
        Happens(heal->Unit, News, (heal->Soldiers ? std::to_string(heal->Soldiers) : "<1") + " recovered");
    else if (const auto loot = event.As<CollectItemEvent>())
        Happens(loot->Unit, News, "Loot secured!");
    else if (const auto counter = event.As<CounteredEvent>(); counter && counter->Events->First<UnitAttackedEvent>())
        Happens(counter->Events->First<UnitAttackedEvent>()->Defender, Abilities, "Counter Shock!");
    else if (const auto frenzy = event.As<BloodFrenzyActivatedEvent>())
        Happens(frenzy->Unit, Abilities, "Blood Frenzy!");
    else if (const auto lock = event.As<LockEvent>())
        Happens(lock->Target, Effects, LockHit);
    else if (const auto weakness = event.As<WeaknessEvent>();
             weakness && weakness->Attack && !weakness->Attack->DefenderDied)
        Happens(weakness->Attack->Defender, Effects, CripplingHit);
    else if (const auto buff = event.As<BuffChangedEvent>();
             buff && buff->WasAdded && buff->Buff.As<MovementOverrideDebuff>() && buff->Unit->HP() > 0) {
        Happens(buff->Unit, News, "Crippled");
        Happens(buff->Unit, Effects, CripplingHit);
    } else if (const auto mortar = event.As<MortarEvent>(); mortar && mortar->WaitsForReload) {
        if (_battle.Runner().CurrentState().CurrentTurn() % 2 == 0) Happens(mortar->Attacker, News, "Reloading");
    } else if (const auto move = event.As<UnitMovedEvent>(); move && !Match(move->MoveFlags, MoveFlags::Teleport)) {
        const Link<BaseUnit> unit = move->Unit->AsUnit();
        const auto isSlow = [](const auto& modifier) { return bool(modifier.template As<MovementOverrideDebuff>()); };
        if (unit && std::ranges::any_of(unit->StatModifiers(), isSlow)) Happens(unit, News, "Slowed by its wounds");
    }

    const bool isShoved =
        event.As<PushedBackEvent>() || event.As<LanceDancedEvent>();  // no walk that wounds could slow
    for (const auto& inner :
         Inside<SequenceEvent, ForkEvent, TurnChangedEvent, AttackBatchEvent, SlamEvent, DevourEvent, ImpaleEvent,
                MonsterSlayerEvent, DeviousStrikeEvent, WeaknessEvent, ReturnToDustEvent, RainOfFireEvent, MortarEvent,
                UnitSpawnedEvent, TreePlantedEvent, TreeHealedEvent, TreeCorruptedEvent, IlluminatingCascadeEvent,
                CastSpellEvent, MultiTargetsAttackEvent, ThroughShotEvent, DesecratedPlagueEvent, VfxAttackEvent,
                SoulTradeEvent>(event))
        if (inner && !(isShoved && inner.As<UnitMovedEvent>())) Write(inner);
}

void BattleStory::Look() {
    for (UnitView* view : _battle.View().Views().UnitViews().AllUnitViews()) {
        const BaseUnit* unit = view->Unit().Get();
        const Ref<BITViewer> text = view->BITQueue().CurrentViewer;
        if (std::exchange(_lastText[unit], text) != text && text) Hear(*unit, *text);

        const Ref<engine::SceneObject> root = view->GetRootTransform();
        for (const std::string effect : {LockHit, CripplingHit}) {
            const auto count =
                root ? std::ranges::count(root->Children(), effect + "(Clone)", &engine::SceneObject::Name) : 0;
            for (auto known = std::exchange(_effects[{unit, effect}], count); known < count; ++known)
                _chapters[{unit, Subject::Effects}].told.push_back(effect);
        }
    }
}

void BattleStory::Hear(const BaseUnit& unit, const BITViewer& text) {
    std::vector<std::string>& losses = _chapters[{&unit, Subject::Losses}].told;
    Chapter& news = _chapters[{&unit, Subject::News}];
    if (const auto* damage = dynamic_cast<const BITDamageViewer*>(&text)) {
        losses.push_back(damage->DmgNumber->Text());
    } else if (const auto* critical = dynamic_cast<const BITCritDamageViewer*>(&text)) {
        losses.push_back(critical->DmgNumber->Text());
    } else if (const auto* bonus = dynamic_cast<const BITBonusDamageViewer*>(&text)) {
        // With a sign it explains the number before.
        if (std::isdigit(bonus->DmgNumber->Text().front())) losses.push_back(bonus->DmgNumber->Text());
    } else if (const auto* loot = dynamic_cast<const BITLootWagonViewer*>(&text)) {
        news.told.push_back(loot->DescriptionLabel->Text());
    } else if (const auto* mortar = dynamic_cast<const BITMortarChargingViewer*>(&text)) {
        news.told.push_back(mortar->DescriptionLabel->Text());
    } else if (const auto* plain = dynamic_cast<const BITGenericIconTextViewer*>(&text)) {
        if (plain->Text->Text().ends_with('!'))
            return _chapters[{&unit, Subject::Abilities}].told.push_back(plain->Text->Text());
        // The answers to the player's touches look like the rules that an event has made felt.
        const std::string& line = plain->Text->Text();
        const bool isAnswer = !plain->Icon || plain->Icon->SpriteName().empty() || line.starts_with("Stopped") ||
                              line.starts_with("Stuck");
        if (!isAnswer || std::ranges::find(news.happened, line) != news.happened.end()) news.told.push_back(line);
    }
}

void BattleStory::ExpectToldAsItWas() {
    const auto isTold = [&] {
        Look();
        return std::ranges::all_of(_battle.View().Views().UnitViews().AllUnitViews(),
                                   [](UnitView* view) { return view->BITQueue().IsFinished(); });
    };
    _battle.RunUntil(isTold, 120);
    Compare(false);
}

void BattleStory::ExpectToldSoFar() { Compare(true); }

void BattleStory::Chapter::Settle(bool isCutOff) {
    size_t from = 0;
    while (from < happened.size()) {
        const size_t to = std::ranges::upper_bound(events, events[from]) - events.begin();
        if (to > told.size()) break;
        std::sort(happened.begin() + from, happened.begin() + to);
        std::sort(told.begin() + from, told.begin() + to);
        from = to;
    }
    if (!isCutOff || from == happened.size()) return;
    happened.resize(from);
    told.resize(from);
}

void BattleStory::Compare(bool isCutOff) {
    for (auto& [key, chapter] : std::exchange(_chapters, {})) {
        SCOPED_TRACE("about " + key.first->ToString());
        if (key.second != Subject::Abilities) {
            // Whoever has fallen on its way isn't told why it was slow, nor is it locked.
            const bool mayWalk = !dynamic_cast<const EnvironmentUnit*>(key.first);
            chapter.Settle(isCutOff || (key.second != Subject::Losses && mayWalk && key.first->HP() < 1));
            EXPECT_EQ(chapter.told, chapter.happened);
        } else if (!isCutOff) {
            EXPECT_THAT(chapter.told, testing::IsSupersetOf(chapter.happened)) << "used abilities are named";
        }
    }
}

}  // namespace Diza
