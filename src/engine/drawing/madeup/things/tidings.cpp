/*
 * Builds signs and small scenes that face -z, many of them in layers. What lies in front is
 * settled by z and thickness and not by the order of the calls: a slab is centred on z 0, so a
 * thicker one comes out further. Many builders lift their frame by about half the height of the
 * model, so that it can be drawn around its own middle and still stand on y 0.
 */
#include "engine/drawing/madeup/things/Things.h"

namespace engine {

using Palette::DarkWood, Palette::Gold, Palette::Ink, Palette::Steel;

// Signs of warnings, of rest and of the world outside the game.

/// A triangle with an exclamation mark.
void Things::Warning(Shape& shape, const Color& color, const Words&) {
    const auto plate = [&](float size, float depth, const Color& face) {
        // Only x and y are scaled, so both plates stay 0.16 thick. The smaller one, moved by
        // -0.03, then stands out evenly and leaves the darker one as a rim.
        shape.AddAt({0, 0.42f, depth}, {}, {size, size, 1}, [&] {
            shape.Slab(
                {{-0.48f, -0.42f}, {-0.58f, -0.32f}, {-0.08f, 0.56f}, {0.08f, 0.56f}, {0.58f, -0.32f}, {0.48f, -0.42f}},
                0.16f, face);
        });
    };
    plate(1, 0, Shaded(color, 0.7f));
    plate(0.84f, -0.03f, color);
    // Outside the plate's frame, so heights count from the ground. The mark reaches z -0.13 and
    // the bright plate -0.11, which keeps it visible.
    shape.Slab({{-0.05f, 0.32f}, {-0.08f, 0.7f}, {0.08f, 0.7f}, {0.05f, 0.32f}}, 0.26f, Ink);
    shape.Disc({0, 0.19f, -0.1f}, 0.07f, 0.08f, Ink, 10);
}

/// Something to play with, for accounts of the platform.
void Things::Gamepad(Shape& shape, const Color& color, const Words&) {
    // The grips hang down to about -0.45 in this frame, so the lift of 0.5 keeps them above the
    // ground.
    shape.AddAt({0, 0.5f, 0}, {}, [&] {
        shape.Box({0, 0.06f, 0}, {0.76f, 0.38f, 0.2f}, color);
        for (const float x : BothSides) {
            shape.Disc({x * 0.36f, 0.04f, 0}, 0.24f, 0.22f, color);
            shape.Limb({x * 0.42f, 0, 0}, {x * 0.52f, -0.34f, 0}, 0.17f, 0.11f, Shaded(color, 0.85f), 10);
        }
        shape.Box({-0.32f, 0.06f, -0.13f}, {0.24f, 0.08f, 0.06f}, Ink);
        shape.Box({-0.32f, 0.06f, -0.13f}, {0.08f, 0.24f, 0.06f}, Ink);
        // The four buttons sit 0.11 from a common middle at x 0.32, y 0.06, level with the cross
        // on the other side.
        shape.Disc({0.32f, 0.17f, -0.13f}, 0.055f, 0.06f, Gold, 10);
        shape.Disc({0.32f, -0.05f, -0.13f}, 0.055f, 0.06f, Rgb(0x6FC04A), 10);
        shape.Disc({0.21f, 0.06f, -0.13f}, 0.055f, 0.06f, Rgb(0x4FA3F0), 10);
        shape.Disc({0.43f, 0.06f, -0.13f}, 0.055f, 0.06f, Rgb(0xE5483B), 10);
    });
}

/// A printed sheet with a headline and a picture.
void Things::Newspaper(Shape& shape, const Color&, const Words&) {
    const Color paper = Rgb(0xF7EFDC), print = Rgb(0x6B6355);
    shape.AddAt({0, 0.5f, 0}, Quat::Euler(0, 0, -7), [&] {
        shape.Box({0.07f, -0.05f, 0.05f}, {0.84f, 1, 0.04f}, Shaded(paper, 0.75f));
        shape.Box({0, 0, 0}, {0.84f, 1, 0.05f}, paper);
        // The sheet's front is at z -0.025. Print and picture reach -0.04, and the hill below, 0.1
        // thick, reaches -0.05 and so covers the picture.
        shape.Box({0, 0.36f, -0.03f}, {0.68f, 0.13f, 0.02f}, Ink);
        shape.Box({-0.18f, 0.08f, -0.03f}, {0.32f, 0.3f, 0.02f}, Rgb(0x5FA8DC));
        shape.Slab({{-0.33f, -0.06f}, {-0.22f, 0.12f}, {-0.03f, -0.06f}}, 0.1f, Rgb(0x6FB04C));
        // The short lines stop beside the picture, from x 0.04 to 0.34; the long ones below run
        // the full width of the headline.
        for (const float y : {0.2f, 0.1f, 0.0f}) shape.Box({0.19f, y, -0.03f}, {0.3f, 0.045f, 0.02f}, print);
        for (const float y : {-0.17f, -0.27f, -0.37f}) shape.Box({0, y, -0.03f}, {0.68f, 0.045f, 0.02f}, print);
    });
}

/// A landscape in a golden frame.
void Things::Painting(Shape& shape, const Color&, const Words&) {
    shape.AddAt({0, 0.5f, 0}, {}, [&] {
        shape.Box({}, {1.12f, 0.9f, 0.12f}, Gold);
        // The three boxes are equally thick, and each smaller one is moved forward. Their fronts
        // at z -0.06, -0.08 and -0.09 leave the larger ones visible as a frame.
        shape.Box({0, 0, -0.02f}, {0.98f, 0.76f, 0.12f}, Shaded(Gold, 0.65f));
        shape.Box({0, 0, -0.03f}, {0.88f, 0.66f, 0.12f}, Rgb(0x8FD0F5));
        shape.Disc({0.24f, 0.16f, -0.08f}, 0.09f, 0.04f, Rgb(0xFFE27A), 12);
        // The landscape is stacked by thickness: the sun reaches z -0.1, the mountain -0.11 and
        // the meadow -0.13, so the meadow hides the mountain's foot.
        shape.Slab({{-0.44f, -0.33f}, {-0.12f, 0.18f}, {0.2f, -0.33f}}, 0.22f, Rgb(0x7E93A8));
        shape.Slab({{-0.44f, -0.33f}, {-0.44f, -0.14f}, {0.1f, -0.04f}, {0.44f, -0.18f}, {0.44f, -0.33f}}, 0.26f,
                   Rgb(0x6FB04C));
    });
}

/// The clapper of a film.
void Things::Clapper(Shape& shape, const Color&, const Words&) {
    const Color slate = Rgb(0x3B4A63);
    // The bar starts near x 0 instead of being centred, so that a turn of its frame swings it
    // about that end like a hinge.
    const auto bar = [&] {
        shape.Box({0.5f, 0.08f, 0}, {1.04f, 0.17f, 0.12f}, Ink);
        for (int i = 0; i < 4; ++i) {
            // The stripes start from 0.1, 0.36, 0.62 and 0.88. The last one ends at 1.01, just
            // inside the bar's end at 1.02; a fifth would stick out.
            const float x = 0.1f + 0.26f * static_cast<float>(i);
            shape.Slab({{x - 0.06f, 0}, {x + 0.02f, 0.16f}, {x + 0.13f, 0.16f}, {x + 0.05f, 0}}, 0.15f, Color::White);
        }
    };
    shape.Box({0, 0.3f, 0}, {1.04f, 0.6f, 0.1f}, slate);
    shape.AddAt({-0.5f, 0.6f, 0}, {}, bar);
    shape.AddAt({-0.5f, 0.78f, 0}, Quat::Euler(0, 0, 16), bar);
    shape.Slab({{-0.12f, 0.12f}, {-0.12f, 0.48f}, {0.2f, 0.3f}}, 0.16f, Gold);
}

/// Three letters Z, for whoever has nothing to do.
void Things::Snore(Shape& shape, const Color& color, const Words&) {
    const auto letter = [&](const Vec3& place, float size, const Color& face) {
        shape.AddAt(place, Quat::Euler(0, 0, -8), Vec3::One * size, [&] {
            shape.Box({0, 0.42f, 0}, {0.72f, 0.18f, 0.16f}, face);
            shape.Box({0, -0.42f, 0}, {0.72f, 0.18f, 0.16f}, face);
            // The diagonal ends at y 0.36 and -0.36, inside the two bars, whose inner edges are at
            // 0.33 and -0.33.
            shape.Slab({{-0.36f, -0.36f}, {0.1f, 0.36f}, {0.36f, 0.36f}, {-0.1f, -0.36f}}, 0.16f, face);
        });
    };
    // Size falls and white grows with height, 0.68, 0.46, 0.3 and 0, 0.25, 0.5, so the letters
    // seem to float away.
    letter({-0.26f, 0.34f, 0}, 0.68f, color);
    letter({0.2f, 0.74f, 0}, 0.46f, Lerp(color, Color::White, 0.25f));
    letter({0.5f, 1.02f, 0}, 0.3f, Lerp(color, Color::White, 0.5f));
}

/// Water where something has fallen into it.
void Things::Splash(Shape& shape, const Color& color, const Words&) {
    const Color foam = Lerp(color, Color::White, 0.75f);
    shape.Turn({{0.56f, 0}, {0.5f, 0.07f}, {0.3f, 0.05f}, {0, 0.05f}}, 14, foam, false);
    shape.Around(7, [&] {
        shape.Limb({0, 0.02f, 0.26f}, {0, 0.52f, 0.44f}, 0.13f, 0.02f, color);
        // The drop hangs a little above and beyond the tip of its jet, as if just torn off. It
        // turns with the jet, since both are in one lambda.
        shape.Blob({0, 0.62f, 0.5f}, {0.06f, 0.08f, 0.06f}, foam);
    });
    shape.Limb({0, 0, 0}, {0, 0.8f, 0}, 0.17f, 0.03f, Lerp(color, Color::White, 0.35f), 8);
    shape.Blob({0, 0.95f, 0}, {0.09f, 0.12f, 0.09f}, foam);
}

/// A horn that must not be heard.
void Things::Hush(Shape& shape, const Color& color, const Words& words) {
    // The horn is built by its own method with the same colour and words, so changes to it carry
    // over. The bar must stay in front of it.
    Horn(shape, color, words);
    // Turned by 45 degrees, the bar of 1.3 runs from about y 0.04 to 0.96.
    shape.AddAt({0, 0.5f, -0.42f}, Quat::Euler(0, 0, 45), [&] { shape.Box({}, {0.13f, 1.3f, 0.06f}, Rgb(0xE5382F)); });
}

void Things::Ghost(Shape& shape, const Color& color, const Words&) {
    shape.Turn({{0.42f, 0.08f}, {0.36f, 0.5f}, {0.32f, 0.76f}, {0.18f, 0.96f}, {0, 1.02f}}, 10, color, false);
    // Five tapering rags hang from inside the robe down to y -0.08, below its edge at 0.08, and
    // make the hem ragged.
    shape.Around(5, [&] { shape.Limb({0, 0.14f, 0.3f}, {0, -0.08f, 0.34f}, 0.14f, 0.02f, color); });
    for (const float x : BothSides) {
        shape.Blob({x * 0.13f, 0.66f, -0.31f}, {0.06f, 0.09f, 0.05f}, Ink);
        shape.Limb({x * 0.3f, 0.44f, -0.1f}, {x * 0.52f, 0.54f, -0.2f}, 0.1f, 0.05f, color);
    }
    shape.Blob({0, 0.46f, -0.36f}, {0.07f, 0.09f, 0.05f}, Ink);
}

/// An open hand that holds back or reaches out.
void Things::Hand(Shape& shape, const Color& color, const Words&) {
    // One height for each finger, read by index in the loop below, so the length and the loop's
    // count must agree.
    constexpr float Tips[] = {0.9f, 1.04f, 1.06f, 0.94f};
    shape.Limb({0, -0.06f, 0}, {0, 0.16f, 0}, 0.18f, 0.2f, Gold, 8);
    shape.Blob({0, 0.38f, 0}, {0.29f, 0.28f, 0.12f}, color);
    for (int i = 0; i < 4; ++i) {
        const float x = 0.22f - 0.145f * static_cast<float>(i);
        // Multiplying x by 1.4 spreads the fingers: the first goes from 0.22 to 0.308, while those
        // near the middle stay almost straight.
        shape.Limb({x, 0.48f, 0}, {x * 1.4f, Tips[i], 0}, 0.075f, 0.06f, color);
    }
    shape.Limb({0.2f, 0.3f, 0}, {0.5f, 0.58f, -0.04f}, 0.085f, 0.06f, color);
}

void Things::Leaf(Shape& shape, const Color& color, const Words&) {
    shape.AddAt({0, 0.5f, 0}, Quat::Euler(0, 0, -32), [&] {
        shape.Gem({{0, -0.36f}, {-0.26f, -0.1f}, {-0.24f, 0.2f}, {0, 0.6f}, {0.24f, 0.2f}, {0.26f, -0.1f}},
                  {0.05f, 0.04f, -0.12f}, color);
        // The vein ends at the blade's raised point but 0.01 further forward, z -0.13 against
        // -0.12, so it lies on the surface. Its lower end sticks out as the stalk.
        shape.Bar({{0, -0.6f, 0}, {0, -0.3f, -0.03f}, {0.05f, 0.04f, -0.13f}}, 0.03f, Shaded(color, 0.6f));
    });
}

void Things::Butterfly(Shape& shape, const Color& color, const Words&) {
    for (const float x : BothSides) {
        // Mirroring x also reverses the direction in which the outline runs, so Gem is handed both
        // directions here. The inner corner at 0.04 lies within the body.
        shape.Gem({{x * 0.04f, 0.46f}, {x * 0.16f, 0.86f}, {x * 0.46f, 1}, {x * 0.6f, 0.78f}, {x * 0.46f, 0.5f}},
                  {x * 0.34f, 0.72f, -0.1f}, color);
        shape.Gem({{x * 0.04f, 0.48f}, {x * 0.42f, 0.46f}, {x * 0.46f, 0.2f}, {x * 0.24f, 0.06f}},
                  {x * 0.28f, 0.32f, -0.08f}, Shaded(color, 0.8f));
        shape.Limb({0, 0.7f, -0.04f}, {x * 0.14f, 0.96f, -0.06f}, 0.02f, 0.015f, DarkWood, 4);
    }
    shape.Limb({0, 0.16f, -0.03f}, {0, 0.74f, -0.03f}, 0.05f, 0.07f, DarkWood);
}

}  // namespace engine
