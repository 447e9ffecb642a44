/*
 * Picks the function that draws a thing by the name of its shape. Find holds a constant table of
 * names and pointers to the static methods of Things, and searches it for an exact match. It calls
 * none of them: the caller gets the pointer and passes shape, color and words itself.
 */
#include "engine/drawing/madeup/things/Things.h"

namespace engine {

Things::Draw* Things::Find(std::string_view shape) {
    // A name may differ from its function: "wheat" leads to Sheaves and "explosion" to Burst. A
    // thing can be found here once it has a row; being declared in Things isn't enough, as with
    // Wheel or Moon.
    static constexpr std::pair<std::string_view, Draw*> Shapes[] = {
        {"mugs", Mugs},         {"sheep", Sheep},
        {"camel", Camel},       {"wheat", Sheaves},
        {"camp", Camp},         {"volcano", Volcano},
        {"bones", Bones},       {"cloud", Cloud},
        {"boat", Boat},         {"isle", Isle},
        {"whale", Whale},       {"kraken", Kraken},
        {"temple", Temple},     {"obelisk", Obelisk},
        {"sack", Sack},         {"gift", Gift},
        {"trophy", Trophy},     {"crown", Crown},
        {"diamond", Diamond},   {"urn", Urn},
        {"orb", Orb},           {"skull", Skull},
        {"ingots", Ingots},     {"medal", Medal},
        {"scroll", Scroll},     {"chart", Chart},
        {"compass", Compass},   {"spyglass", Spyglass},
        {"anvil", Anvil},       {"anchor", Anchor},
        {"flask", Flask},       {"backpack", Backpack},
        {"ticket", Ticket},     {"horn", Horn},
        {"bandage", Bandage},   {"door", Door},
        {"padlock", Padlock},   {"hourglass", Hourglass},
        {"boot", Boot},         {"amulet", Amulet},
        {"standard", Standard}, {"staff", Staff},
        {"gauntlet", Gauntlet}, {"handshake", Handshake},
        {"scales", Scales},     {"mug", Mug},
        {"roast", Roast},       {"bread", Bread},
        {"candle", Candle},     {"heart", Heart},
        {"star", Star},         {"explosion", Burst},
        {"lightning", Bolt},    {"drop", Drop},
        {"sun", Sun},           {"sparks", Sparks},
        {"fire", Fire},         {"swords", Swords},
        {"dagger", Dagger},     {"bow", Bow},
        {"axe", Axe},           {"trident", Trident},
        {"hammer", Hammer},     {"pickaxe", Pickaxe},
        {"shield", Shield},     {"bomb", Bomb},
        {"target", Target},     {"lion", Lion},
        {"horse", Horse},       {"beetle", Beetle},
        {"wolf", Wolf},         {"boar", Boar},
        {"eagle", Eagle},       {"scorpion", Scorpion},
        {"dragon", Dragon},
    };
    // Compares whole names, so "mug" and "mugs" are two rows and an empty name matches none.
    const auto found = std::ranges::find(Shapes, shape, [](const auto& row) { return row.first; });
    return found == std::end(Shapes) ? nullptr : found->second;
}

}  // namespace engine
