/*
 * Builds emblems, from weather and animals to graves and flowers, by adding solids to the given
 * shape. Flat emblems such as Moon and Lily use Gem, which takes an outline and a peak that lies
 * towards the viewer at negative z. BrokenHeart, Moon, Lily and Snowflake are centred on the
 * origin, while others, such as Coffin and Tombstone, stand on y = 0; a caller that mixes them has
 * to allow for that. Repeated parts are placed by turning one piece about z in equal steps.
 */
#include "engine/drawing/madeup/things/Things.h"

namespace engine {

using Palette::Bone, Palette::DarkWood, Palette::Gold, Palette::Ink, Palette::Iron, Palette::Plaster, Palette::Steel,
    Palette::Stone;

// Signs of abilities and of what befalls a regiment.

void Things::Whirlwind(Shape& shape, const Color& color, const Words&) {
    float y = 0.04f;
    // Five rings widen from a radius of 0.1 to 0.5 as they rise. Each is 0.15 high in a step of
    // 0.2, which leaves a gap of 0.05, and the alternating shift, tilt and shade make the stack
    // seem to spin.
    for (int i = 0; i < 5; ++i) {
        const float radius = 0.1f + 0.1f * static_cast<float>(i), shift = i % 2 ? 0.05f : -0.04f;
        shape.AddAt({shift, y, 0}, Quat::Euler(-14, 0, i % 2 ? 9 : -7), [&] {
            shape.Turn({{radius * 0.7f, 0}, {radius, 0.08f}, {radius, 0.15f}, {radius * 0.6f, 0.15f}}, 12,
                       i % 2 ? color : Shaded(color, 0.82f), false);
        });
        y += 0.2f;
    }
}

/// A dark cloud with lightning.
void Things::Storm(Shape& shape, const Color& color, const Words& words) {
    shape.AddAt({0, 0.6f, 0}, {}, [&] {
        const Color cloud = Rgb(0xB9C6DA);
        shape.Blob({0, 0.2f, 0}, {0.32f, 0.28f, 0.24f}, cloud);
        shape.Blob({-0.32f, 0.1f, 0}, {0.25f, 0.19f, 0.2f}, cloud);
        shape.Blob({0.32f, 0.12f, 0}, {0.27f, 0.21f, 0.2f}, cloud);
    });
    // The given colour is for the lightning alone. At z = -0.26 the bolt lies in front of the
    // cloud, which reaches to -0.24.
    shape.AddAt({0.02f, 0.3f, -0.26f}, {}, Vec3::One * 0.7f, [&] { Bolt(shape, color, words); });
}

void Things::Chain(Shape& shape, const Color& color, const Words&) {
    // The links step by 0.3 in both x and y, about 0.42 along the diagonal, while a link is 0.48
    // long, so that neighbours reach into each other. The middle one is turned out of the plane to
    // pass through the other two.
    for (int i = 0; i < 3; ++i)
        shape.AddAt({0.3f - 0.3f * static_cast<float>(i), 0.22f + 0.3f * static_cast<float>(i), 0},
                    Quat::Euler(i == 1 ? 60 : 0, 0, 45), [&] {
                        const Color metal = i == 1 ? Shaded(color, 0.75f) : color;
                        // The last point repeats the first, which closes the link.
                        shape.Bar({{-0.11f, -0.14f, 0},
                                   {-0.11f, 0.14f, 0},
                                   {0, 0.24f, 0},
                                   {0.11f, 0.14f, 0},
                                   {0.11f, -0.14f, 0},
                                   {0, -0.24f, 0},
                                   {-0.11f, -0.14f, 0}},
                                  0.05f, metal);
                    });
}

void Things::Paw(Shape& shape, const Color& color, const Words&) {
    shape.Blob({0, 0.32f, 0}, {0.3f, 0.25f, 0.12f}, color);
    // Two inner toes sit high and two outer ones lower, which gives the arch of a paw print.
    for (const float x : BothSides) {
        shape.Blob({x * 0.13f, 0.78f, 0}, {0.1f, 0.15f, 0.09f}, color);
        shape.Blob({x * 0.38f, 0.6f, 0}, {0.1f, 0.14f, 0.09f}, color);
    }
}

void Things::Rhino(Shape& shape, const Color&, const Words&) {
    const Color hide = Rgb(0xA3AFC0);
    shape.Blob({0.26f, 0.5f, 0}, {0.34f, 0.36f, 0.28f}, hide);
    shape.Limb({0.16f, 0.5f, 0}, {-0.4f, 0.3f, 0}, 0.26f, 0.16f, hide, 8);
    shape.Limb({-0.38f, 0.38f, 0}, {-0.56f, 0.84f, 0}, 0.1f, 0, Bone);
    shape.Limb({-0.16f, 0.5f, 0}, {-0.2f, 0.74f, 0}, 0.07f, 0, Bone);
    // The head is a profile that looks towards negative x, so ears, eyes and nostrils are paired
    // in z.
    for (const float z : BothSides) {
        shape.Limb({0.16f, 0.74f, z * 0.14f}, {0.18f, 1, z * 0.2f}, 0.08f, 0.03f, hide, 5);
        shape.Blob({-0.04f, 0.53f, z * 0.2f}, {0.045f, 0.045f, 0.03f}, Ink);
        shape.Blob({-0.46f, 0.32f, z * 0.1f}, {0.03f, 0.03f, 0.03f}, Ink);
    }
}

/// The face of a raging demon.
void Things::Demon(Shape& shape, const Color& color, const Words&) {
    shape.AddAt({0, 0.5f, 0}, Quat::Euler(0, 20, 0), [&] {
        shape.Blob({0, 0, 0}, {0.38f, 0.4f, 0.3f}, color);
        shape.Blob({0, -0.22f, -0.14f}, {0.28f, 0.16f, 0.2f}, Shaded(color, 0.85f));
        shape.Box({0, -0.2f, -0.32f}, {0.34f, 0.1f, 0.06f}, Ink);
        for (const float x : BothSides) {
            shape.Limb({x * 0.22f, 0.26f, 0}, {x * 0.46f, 0.46f, 0}, 0.1f, 0.075f, Bone);
            // Begins slightly inside the end of the lower piece, at 0.44 against 0.46, so that the
            // horn bends without a gap.
            shape.Limb({x * 0.45f, 0.44f, 0}, {x * 0.4f, 0.72f, 0}, 0.075f, 0, Bone);
            // The fangs start at the lower edge of the mouth and taper upwards, in front of its
            // dark box.
            shape.Limb({x * 0.11f, -0.26f, -0.34f}, {x * 0.13f, -0.08f, -0.38f}, 0.04f, 0, Color::White, 5);
            shape.Blob({x * 0.16f, 0.06f, -0.26f}, {0.08f, 0.06f, 0.05f}, Rgb(0xFFE36B));
            shape.Limb({x * 0.04f, 0.1f, -0.33f}, {x * 0.28f, 0.22f, -0.22f}, 0.05f, 0.04f, Ink, 4);
        }
    });
}

/// Something that spreads.
void Things::Germ(Shape& shape, const Color& color, const Words&) {
    shape.Blob({0, 0.5f, 0}, Vec3::One * 0.32f, color);
    // Nine spikes, 40 degrees apart, make a full turn. They all lie in the plane of the picture,
    // so that they show around the outline. Each starts at 0.26, inside the body's radius of 0.32,
    // to stay attached.
    for (int i = 0; i < 9; ++i)
        shape.AddAt({0, 0.5f, 0}, Quat::Euler(0, 0, 40.0f * static_cast<float>(i)), [&] {
            shape.Limb({0, 0.26f, 0}, {0, 0.44f, 0}, 0.05f, 0.04f, Shaded(color, 0.8f), 5);
            shape.Blob({0, 0.47f, 0}, Vec3::One * 0.068f, color);
        });
    // The centres of the two spots lie just below the surface of the body, so that only shallow
    // caps show.
    shape.Blob({-0.1f, 0.58f, -0.27f}, {0.09f, 0.08f, 0.06f}, Shaded(color, 0.6f));
    shape.Blob({0.12f, 0.42f, -0.28f}, {0.06f, 0.06f, 0.05f}, Shaded(color, 0.6f));
}

void Things::WiltedRose(Shape& shape, const Color& color, const Words&) {
    const Color stem = Rgb(0x5E9142);
    // The stem rises, bends over at the top and comes down on the other side, so that the bloom
    // hangs from its end.
    shape.Bar({{0.2f, 0, 0}, {0.24f, 0.5f, 0}, {0.12f, 0.84f, 0}, {-0.12f, 0.86f, 0}, {-0.26f, 0.7f, 0}}, 0.045f, stem);
    shape.Blob({-0.3f, 0.5f, 0}, {0.2f, 0.23f, 0.19f}, color);
    shape.Blob({-0.3f, 0.42f, -0.08f}, {0.13f, 0.2f, 0.15f}, Shaded(color, 0.75f));
    shape.Blob({-0.27f, 0.68f, 0}, {0.13f, 0.06f, 0.12f}, stem);
    shape.Slab({{0.24f, 0.36f}, {0.42f, 0.5f}, {0.56f, 0.32f}, {0.4f, 0.28f}}, 0.05f, stem);
    // A fallen petal on the ground.
    shape.Blob({-0.14f, 0.06f, -0.06f}, {0.11f, 0.05f, 0.08f}, color);
}

void Things::BrokenHeart(Shape& shape, const Color& color, const Words&) {
    // The halves are drawn as if whole, then moved 0.08 apart and tilted in opposite directions,
    // so that the crack opens.
    shape.AddAt({-0.08f, 0, 0}, Quat::Euler(0, 0, 7), [&] {
        shape.Gem({{0, -0.5f},
                   {-0.36f, -0.18f},
                   {-0.52f, 0.12f},
                   {-0.46f, 0.36f},
                   {-0.26f, 0.46f},
                   {-0.08f, 0.4f},
                   {0, 0.28f},
                   {-0.1f, 0.12f},
                   {0.02f, -0.02f},
                   {-0.1f, -0.2f}},
                  {-0.22f, 0.08f, -0.26f}, color);
    });
    shape.AddAt({0.08f, 0, 0}, Quat::Euler(0, 0, -7), [&] {
        // The zigzag from (0, -0.5) to (0, 0.28) repeats the inner edge of the left half, with its
        // three inner corners moved by 0.02 in x. A change to one edge needs the same change in
        // the other, or the halves no longer look as if they fit.
        shape.Gem({{0, -0.5f},
                   {-0.08f, -0.2f},
                   {0.04f, -0.02f},
                   {-0.08f, 0.12f},
                   {0, 0.28f},
                   {0.08f, 0.4f},
                   {0.26f, 0.46f},
                   {0.46f, 0.36f},
                   {0.52f, 0.12f},
                   {0.36f, -0.18f}},
                  {0.24f, 0.08f, -0.26f}, color);
    });
}

void Things::Mushroom(Shape& shape, const Color& color, const Words&) {
    shape.Turn({{0.2f, 0}, {0.15f, 0.3f}, {0.17f, 0.5f}}, 8, Plaster, false);
    // The profile starts and ends on the axis, so that the cap is closed below as well. The stem
    // reaches 0.5, past the underside at about 0.45, and so joins without a gap.
    shape.Turn({{0, 0.46f}, {0.5f, 0.44f}, {0.46f, 0.66f}, {0.26f, 0.88f}, {0, 0.94f}}, 10, color, false);
    for (const Vec3& spot : {Vec3(-0.2f, 0.74f, -0.32f), Vec3(0.16f, 0.64f, -0.42f), Vec3(-0.42f, 0.58f, -0.14f),
                             Vec3(0.1f, 0.88f, -0.14f)})
        shape.Blob(spot, Vec3::One * 0.085f, Color::White);
}

void Things::Gear(Shape& shape, const Color& color, const Words&) {
    shape.AddAt({0, 0.5f, 0}, {}, [&] {
        shape.Disc({}, 0.36f, 0.16f, color);
        // Eight teeth at steps of 45 degrees. Each covers 0.3 to 0.5 from the centre and thus
        // overlaps the wheel, whose radius is 0.36.
        for (int i = 0; i < 8; ++i)
            shape.AddAt({}, Quat::Euler(0, 0, 45.0f * static_cast<float>(i)), [&] {
                shape.Box({0, 0.4f, 0}, {0.17f, 0.2f, 0.16f}, color);
            });
        // The inner discs have the depth of the wheel but are moved forward, so that their faces
        // come out at -0.11 and -0.13 in front of -0.08. The hub only looks like a hole because it
        // is dark.
        shape.Disc({0, 0, -0.03f}, 0.24f, 0.16f, Shaded(color, 0.75f));
        shape.Disc({0, 0, -0.05f}, 0.12f, 0.16f, Ink, 10);
    });
}

void Things::Ram(Shape& shape, const Color&, const Words&) {
    const Color wool = Rgb(0xF4EEDF), face = Rgb(0xC9A27C);
    shape.AddAt({0, 0.5f, 0}, Quat::Euler(0, 20, 0), [&] {
        shape.Blob({0, 0.16f, 0.02f}, {0.3f, 0.26f, 0.24f}, wool);
        shape.Limb({0, 0.1f, -0.12f}, {0, -0.34f, -0.3f}, 0.2f, 0.11f, face, 8);
        shape.Blob({0, -0.34f, -0.32f}, {0.09f, 0.06f, 0.07f}, Ink);
        for (const float x : BothSides) {
            // The horn goes out, down and back in towards the cheek, while z falls from 0 to
            // -0.16, so that the curl comes forward past the wool.
            shape.Bar({{x * 0.18f, 0.3f, 0},
                       {x * 0.42f, 0.3f, 0},
                       {x * 0.54f, 0.06f, -0.04f},
                       {x * 0.44f, -0.18f, -0.1f},
                       {x * 0.28f, -0.14f, -0.16f}},
                      0.095f, Rgb(0xB88A52));
            shape.Blob({x * 0.14f, 0.04f, -0.27f}, {0.045f, 0.05f, 0.04f}, Ink);
        }
    });
}

void Things::Coffin(Shape& shape, const Color&, const Words&) {
    const auto lid = [&](float size, float depth, const Color& wood) {
        // The outline is centred on y = 0 and only then raised by 0.55, so that a smaller size
        // shrinks it towards the middle and leaves an even border. The scale of 1 in z keeps the
        // thickness, so the shift in depth alone decides which board is in front.
        shape.AddAt({0, 0.55f, depth}, {}, {size, size, 1}, [&] {
            shape.Slab(
                {{-0.2f, -0.55f}, {-0.36f, 0.22f}, {-0.2f, 0.55f}, {0.2f, 0.55f}, {0.36f, 0.22f}, {0.2f, -0.55f}}, 0.2f,
                wood);
        });
    };
    lid(1, 0, DarkWood);
    lid(0.84f, -0.03f, Rgb(0x8A5A34));
    shape.Box({0, 0.6f, -0.14f}, {0.08f, 0.56f, 0.04f}, Gold);
    shape.Box({0, 0.7f, -0.14f}, {0.32f, 0.08f, 0.04f}, Gold);
}

void Things::Tombstone(Shape& shape, const Color&, const Words&) {
    shape.Box({0, 0.05f, 0}, {0.9f, 0.1f, 0.4f}, Rgb(0x6C9A45));
    // The foot at 0.08 is sunk into the grass, whose top is at 0.1.
    shape.Slab({{0, 0.08f},
                {-0.32f, 0.08f},
                {-0.32f, 0.72f},
                {-0.2f, 0.94f},
                {0, 1.02f},
                {0.2f, 0.94f},
                {0.32f, 0.72f},
                {0.32f, 0.08f}},
               0.2f, Stone);
    // The cross spans z from -0.125 to -0.095 and the face of the stone is at -0.1, so that it is
    // set into the stone and still stands out.
    shape.Box({0, 0.62f, -0.11f}, {0.07f, 0.4f, 0.03f}, Iron);
    shape.Box({0, 0.7f, -0.11f}, {0.26f, 0.07f, 0.03f}, Iron);
}

void Things::Dove(Shape& shape, const Color& color, const Words&) {
    shape.Limb({0.34f, 0.3f, 0}, {-0.24f, 0.52f, 0}, 0.11f, 0.17f, color, 8);
    shape.Blob({-0.34f, 0.62f, 0}, {0.15f, 0.14f, 0.13f}, color);
    shape.Limb({-0.46f, 0.62f, 0}, {-0.62f, 0.58f, 0}, 0.05f, 0, Gold, 4);
    shape.Slab({{0.26f, 0.36f}, {0.66f, 0.34f}, {0.6f, 0.16f}, {0.26f, 0.26f}}, 0.05f, Shaded(color, 0.9f));
    // The wing is a single gem on the near side, with its peak well in front of the body.
    shape.Gem({{-0.18f, 0.5f}, {0.02f, 1.06f}, {0.24f, 1}, {0.34f, 0.78f}, {0.22f, 0.46f}}, {0.06f, 0.64f, -0.3f},
              color);
    shape.Blob({-0.38f, 0.65f, -0.11f}, Vec3::One * 0.03f, Ink);
}

void Things::Moon(Shape& shape, const Color& color, const Words&) {
    // The outline follows the outer curve down to the lower horn and returns along the inner one.
    // The peak has to stay within the crescent: at y = 0 that spans about -0.43 to -0.1, and -0.26
    // is near its middle. A peak in the hollow would draw facets across the gap.
    shape.Gem({{0.16f, 0.5f},
               {-0.18f, 0.42f},
               {-0.42f, 0.16f},
               {-0.44f, -0.16f},
               {-0.22f, -0.42f},
               {0.12f, -0.5f},
               {0.36f, -0.42f},
               {0.02f, -0.26f},
               {-0.1f, 0},
               {0, 0.28f}},
              {-0.26f, 0, -0.16f}, color);
}

/// A falling star, and the embers of the forge.
void Things::Comet(Shape& shape, const Color&, const Words&) {
    // Head and tail are laid out upright, with the tail along y, and tilted together to give the
    // slanted path.
    shape.AddAt({-0.2f, 0.24f, 0}, Quat::Euler(0, 0, -45), [&] {
        shape.Limb({0, 0, 0}, {0, 1.04f, 0.04f}, 0.25f, 0, Rgb(0xF0642B), 7);
        for (const float x : BothSides)
            shape.Limb({x * 0.1f, 0, 0}, {x * 0.18f, 0.72f, 0.02f}, 0.16f, 0, Rgb(0xFF9A2E), 6);
        // The hot core lies further forward than the flames, and the brighter spot further still,
        // so that the colours go from red at the tail to near white at the front.
        shape.Blob({0, -0.02f, -0.06f}, {0.24f, 0.24f, 0.24f}, Rgb(0xFFD75A));
        shape.Blob({-0.04f, 0, -0.24f}, {0.1f, 0.1f, 0.07f}, Rgb(0xFFF6D0));
    });
}

void Things::Lily(Shape& shape, const Color& color, const Words&) {
    shape.Gem({{0, 0.56f}, {0.16f, 0.2f}, {0.06f, -0.14f}, {-0.06f, -0.14f}, {-0.16f, 0.2f}}, {0, 0.14f, -0.16f},
              color);
    for (const float x : BothSides) {
        // Mirroring x also mirrors the peak; if only the outline changed sides, the facets would
        // stretch across the flower.
        shape.Gem({{x * 0.08f, -0.12f},
                   {x * 0.16f, 0.12f},
                   {x * 0.32f, 0.28f},
                   {x * 0.5f, 0.16f},
                   {x * 0.46f, -0.04f},
                   {x * 0.36f, 0.04f},
                   {x * 0.26f, -0.06f}},
                  {x * 0.28f, 0.08f, -0.12f}, color);
        shape.Gem({{x * 0.08f, -0.22f}, {x * 0.3f, -0.46f}, {x * 0.04f, -0.4f}}, {x * 0.1f, -0.34f, -0.08f}, color);
    }
    shape.Gem({{0, -0.2f}, {0.09f, -0.36f}, {0, -0.58f}, {-0.09f, -0.36f}}, {0, -0.36f, -0.1f}, color);
    // The band hides the joint: it covers y from -0.21 to -0.13, while the middle petal ends at
    // -0.14 and the lower one begins at -0.2.
    shape.Box({0, -0.17f, -0.06f}, {0.36f, 0.08f, 0.14f}, Shaded(color, 1.15f));
}

void Things::Frog(Shape& shape, const Color& color, const Words&) {
    shape.AddAt({0, 0.4f, 0}, Quat::Euler(0, 20, 0), [&] {
        shape.Blob({0, 0, 0}, {0.46f, 0.32f, 0.34f}, color);
        shape.Blob({0, -0.12f, -0.1f}, {0.4f, 0.2f, 0.28f}, Lerp(color, Color::White, 0.5f));
        shape.Box({0, -0.03f, -0.36f}, {0.46f, 0.035f, 0.05f}, Ink);
        for (const float x : BothSides) {
            // Each eye is three layers that reach further forward in turn, to z = -0.21, -0.23 and
            // -0.26. A layer moved back by a few hundredths would sink into the one behind it.
            shape.Blob({x * 0.24f, 0.3f, -0.06f}, Vec3::One * 0.15f, color);
            shape.Blob({x * 0.24f, 0.33f, -0.17f}, {0.1f, 0.1f, 0.06f}, Color::White);
            shape.Blob({x * 0.23f, 0.33f, -0.23f}, {0.05f, 0.055f, 0.03f}, Ink);
        }
    });
}

/// A magnifying glass.
void Things::Lens(Shape& shape, const Color&, const Words&) {
    shape.AddAt({0, 0.5f, 0}, Quat::Euler(0, 0, 45), [&] {
        // The handle starts at -0.16, exactly at the lower edge of the rim: 0.2 - 0.36. A rim of
        // another size has to move it.
        shape.Limb({0, -0.16f, 0}, {0, -0.62f, 0}, 0.06f, 0.075f, DarkWood);
        shape.Disc({0, 0.2f, 0}, 0.36f, 0.1f, Steel);
        // The glass is as thick as the rim but moved forward by 0.02, so that it covers the middle
        // and leaves a steel ring 0.08 wide.
        shape.Disc({0, 0.2f, -0.02f}, 0.28f, 0.1f, Rgb(0xA9E0F7));
        shape.Blob({-0.1f, 0.28f, -0.07f}, {0.05f, 0.08f, 0.02f}, Color::White);
    });
}

void Things::Snowflake(Shape& shape, const Color& color, const Words&) {
    // Six arms, 60 degrees apart, start at the origin. The twigs are added inside the same turn,
    // so that each arm carries its own pair.
    for (int i = 0; i < 6; ++i)
        shape.AddAt({}, Quat::Euler(0, 0, 60.0f * static_cast<float>(i)), [&] {
            shape.Limb({0, 0, 0}, {0, 0.54f, 0}, 0.05f, 0.035f, color);
            for (const float x : BothSides) shape.Limb({0, 0.28f, 0}, {x * 0.15f, 0.42f, 0}, 0.038f, 0.03f, color);
        });
}

}  // namespace engine
