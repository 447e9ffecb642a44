#pragma once
#include "engine/drawing/madeup/Shape.h"
#include "engine/drawing/madeup/Words.h"

namespace engine {

/// Things, places and beasts that are drawn on maps and in pictures. Each is about 1 high, with its front at -z.
struct Things {
    using Draw = void(Shape& shape, const Color& color, const Words& words);

    /// Returns null if no thing has this shape.
    static Draw* Find(std::string_view shape);

    static Draw Sheep, Camel, Sheaves, Camp, Volcano, Bones, Cloud, Boat, Isle, Whale, Kraken, Temple, Palace, Obelisk;
    static Draw Sack, Gift, Trophy, Crown, Diamond, Urn, Orb, Skull, Ingot, Ingots, Medal;
    static Draw Scroll, Chart, Compass, Spyglass, Anvil, Anchor, Flask, Backpack, Ticket, Horn, Bandage, Door, Padlock,
        Scales, Hourglass, Handshake, Boot, Amulet, Standard, Wheel, Tag, Bubble, Bell, Tune, Globe;
    static Draw Mug, Mugs, Roast, Bread, Candle;
    static Draw Heart, Star, Burst, Bolt, Drop, Sun, Sparks, Fire;
    static Draw Whirlwind, Storm, Chain, Paw, Rhino, Demon, Germ, WiltedRose, BrokenHeart, Mushroom, Gear, Ram, Coffin,
        Tombstone, Dove, Moon, Comet, Lily, Frog, Lens, Snowflake;
    static Draw Warning, Gamepad, Newspaper, Painting, Clapper, Snore, Splash, Hush, Ghost, Hand, Leaf, Butterfly;
    static Draw Swords, Dagger, Bow, Axe, Trident, Hammer, Pickaxe, Staff, Gauntlet, Shield, Bomb, Target;
    static Draw Lion, Wolf, Boar, Horse, Eagle, Scorpion, Beetle, Dragon;
};

}  // namespace engine
