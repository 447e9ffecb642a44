#pragma once
#include "tutorial/batches/TutorialScript.h"

namespace Diza::TutorialScripts {

using Chapter = std::vector<TutorialScript>;

/// From the landing to the drill sergeant.
Chapter FirstBattles();
/// From the second battle to the first counter-attack.
Chapter EarlyStory();
/// A lesson for each ability, in the first battle that has it.
Chapter Abilities();
/// The army camp, the player's level, what appears on the map, and kinds of ground.
Chapter ArmyAndGround();
/// Introductions to features that the player uses for the first time.
Chapter Features();
/// Lessons at the smith.
Chapter Forge();
/// T'rut, Gozura, Two-Skull and Drrakha, and the places that lead to them.
Chapter Bosses();
/// Alliances, Brigand Island, and the coins of factions and of war.
Chapter AlliesAndBrigands();
/// Nordvig and the tavern, in either order, and then the campaigns.
Chapter Factions();
/// The dialogues when a province is discovered or a shire is liberated.
Chapter Provinces();
/// From Port al Shamal to the two cults.
Chapter Necromancer();
/// Dazerud's wheel and Zerud's urns.
Chapter TimedEvents();
/// The road to the oasis.
Chapter Maranya();
/// Dust, and news for advanced players.
Chapter LateGame();
/// The war against the Scarab Lord.
Chapter Kerozard();

constexpr Chapter (*Chapters[])() = {FirstBattles, EarlyStory,  Abilities,         ArmyAndGround, Features,
                                     Forge,        Bosses,      AlliesAndBrigands, Factions,      Provinces,
                                     Necromancer,  TimedEvents, Maranya,           LateGame,      Kerozard};

}  // namespace Diza::TutorialScripts
