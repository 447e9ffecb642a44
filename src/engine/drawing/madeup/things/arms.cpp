/*
 * Builds weapons and other war gear from simple solids, which each function adds to the shape it
 * is given; nothing is returned or kept between calls. Many things are laid out upright along y,
 * and AddAt then tilts and shifts the whole group, so proportions can change without touching the
 * pose. The viewer looks from negative z, so a detail on the front has to reach further into
 * negative z than the part behind it. Swords and Dagger share RidgedSword and differ only in size
 * and placing.
 */
#include "engine/drawing/madeup/things/Things.h"

namespace engine {

using Palette::DarkWood, Palette::Gold, Palette::Ink, Palette::Leather, Palette::Steel, Palette::Wood;

namespace {

const Color BladeEdge = Rgb(0xEEF4FB);

/// A blade that points upwards from y = 0, with a handle below. The blade is ridged, so that its halves differ.
void RidgedSword(Shape& shape, float length, float width) {
    // The shoulders lie two widths below the tip: a length of 1 and a width of 0.11 put them at 1
    // - 0.22 = 0.78. The length must therefore exceed twice the width, or the shoulders sink below
    // the guard.
    shape.Slab({{0, 0}, {-width, 0}, {-width, length - width * 2}, {0, length}}, 0.05f, BladeEdge);
    shape.Slab({{0, 0}, {0, length}, {width, length - width * 2}, {width, 0}}, 0.05f, Steel);
    shape.Box({0, -0.02f, 0}, {width * 3.6f, 0.08f, 0.11f}, Gold);
    shape.Limb({0, -0.04f, 0}, {0, -0.24f, 0}, 0.045f, 0.045f, Leather);
    shape.Blob({0, -0.27f, 0}, Vec3::One * 0.075f, Gold);
}

}  // namespace

void Things::Swords(Shape& shape, const Color&, const Words&) {
    // The side flips both the offset and the tilt, so that the swords mirror each other. The shift
    // in z keeps one blade in front of the other where they cross.
    for (const float side : BothSides)
        shape.AddAt({side * 0.24f, 0.22f, side * 0.05f}, Quat::Euler(0, 0, side * 42),
                    [&] { RidgedSword(shape, 1, 0.11f); });
}

void Things::Dagger(Shape& shape, const Color&, const Words&) {
    shape.AddAt({0.2f, 0.2f, 0}, Quat::Euler(0, 0, 42), [&] { RidgedSword(shape, 0.74f, 0.13f); });
}

/// A bent bow with an arrow on its string.
void Things::Bow(Shape& shape, const Color& color, const Words&) {
    shape.AddAt({0.16f, 0.5f, 0}, Quat::Euler(0, 0, 42), [&] {
        // The bow follows a parabola: step 0 gives (0, 0.26) and step 3 gives (0.51, 0.26 - 0.288
        // = -0.028), so the ends bend back towards the string.
        const auto at = [](int step) {
            const float i = static_cast<float>(step);
            return Vec3(0.17f * i, 0.26f - 0.032f * i * i, 0);
        };
        // Seven points make six pieces, as each piece runs to the next point. Those from -1 and 0
        // meet in the middle and form the grip.
        for (int i = -3; i < 3; ++i)
            shape.Limb(at(i), at(i + 1), 0.075f, 0.075f, i == -1 || i == 0 ? Leather : Rgb(0xD08A45));
        for (const int end : {-3, 3}) shape.Limb(at(end), {0, -0.28f, 0}, 0.02f, 0.02f, Rgb(0xFFF4DA), 4);
        shape.Limb({0, -0.34f, 0}, {0, 0.46f, 0}, 0.028f, 0.028f, Rgb(0xE7C48B));
        shape.Slab({{-0.1f, 0.4f}, {0, 0.66f}, {0.1f, 0.4f}}, 0.06f, BladeEdge);
        for (const float x : BothSides)
            shape.Slab({{0, -0.2f}, {x * 0.1f, -0.28f}, {x * 0.1f, -0.46f}, {0, -0.38f}}, 0.04f, color);
    });
}

void Things::Axe(Shape& shape, const Color&, const Words&) {
    shape.AddAt({0.16f, 0.1f, 0}, Quat::Euler(0, 0, 26), [&] {
        shape.Limb({0, -0.05f, 0}, {0, 1.04f, 0}, 0.055f, 0.05f, Wood);
        shape.Limb({0, -0.05f, 0}, {0, 0.16f, 0}, 0.065f, 0.065f, Leather);
        shape.Slab({{0.1f, 0.7f},
                    {0.1f, 0.92f},
                    {-0.12f, 0.94f},
                    {-0.38f, 1.1f},
                    {-0.46f, 0.8f},
                    {-0.36f, 0.48f},
                    {-0.12f, 0.68f}},
                   0.12f, Steel);
        // Thicker than the blade, 0.14 against 0.12, so that the bright edge stands out from both
        // faces.
        shape.Slab({{-0.37f, 1.12f}, {-0.5f, 0.8f}, {-0.35f, 0.46f}, {-0.38f, 0.8f}}, 0.14f, BladeEdge);
    });
}

void Things::Trident(Shape& shape, const Color&, const Words&) {
    const Color light = Rgb(0xFFCF5A);
    shape.Limb({0, 0, 0}, {0, 0.66f, 0}, 0.06f, 0.06f, Gold);
    for (const float x : BothSides) {
        shape.Bar({{0, 0.5f, 0}, {x * 0.26f, 0.56f, 0}, {x * 0.34f, 0.72f, 0}, {x * 0.34f, 0.9f, 0}}, 0.065f, Gold);
        // The centre is mirrored but the offsets of 0.12 are not, so the corners run from left to
        // right on either side: -0.46, -0.34, -0.22 on the left one.
        shape.Slab({{x * 0.34f - 0.12f, 0.86f}, {x * 0.34f, 1.16f}, {x * 0.34f + 0.12f, 0.86f}}, 0.1f, light);
    }
    shape.Limb({0, 0.6f, 0}, {0, 1, 0}, 0.065f, 0.065f, Gold);
    shape.Slab({{-0.13f, 0.96f}, {0, 1.3f}, {0.13f, 0.96f}}, 0.1f, light);
}

void Things::Hammer(Shape& shape, const Color&, const Words&) {
    shape.AddAt({0.26f, 0.08f, 0}, Quat::Euler(0, 0, 38), [&] {
        shape.Limb({0, -0.04f, 0}, {0, 0.9f, 0}, 0.06f, 0.06f, Wood);
        shape.Limb({0, -0.04f, 0}, {0, 0.18f, 0}, 0.07f, 0.07f, Leather);
        shape.Box({0, 0.86f, 0}, {0.62f, 0.32f, 0.32f}, Steel);
        shape.Box({0, 0.86f, 0}, {0.16f, 0.36f, 0.36f}, Gold);
    });
}

void Things::Pickaxe(Shape& shape, const Color&, const Words&) {
    shape.AddAt({0.24f, 0.06f, 0}, Quat::Euler(0, 0, 36), [&] {
        shape.Limb({0, -0.04f, 0}, {0, 1.06f, 0}, 0.055f, 0.055f, Wood);
        shape.Box({0, 0.94f, 0}, {0.2f, 0.18f, 0.18f}, Gold);
        for (const float x : BothSides) {
            shape.Limb({x * 0.08f, 0.94f, 0}, {x * 0.34f, 0.9f, 0}, 0.085f, 0.075f, Steel);
            // Starts at 0.33, just inside the arm that ends at 0.34, so that no gap opens at the
            // bend.
            shape.Limb({x * 0.33f, 0.9f, 0}, {x * 0.58f, 0.72f, 0}, 0.075f, 0, BladeEdge);
        }
    });
}

/// A mage's staff with a crystal ball in the given colour.
void Things::Staff(Shape& shape, const Color& color, const Words&) {
    shape.AddAt({0.3f, 0.02f, 0}, Quat::Euler(0, 0, 34), [&] {
        shape.Limb({0, -0.04f, 0}, {0, 0.86f, 0}, 0.05f, 0.06f, Wood);
        shape.Ball({0, 1.06f, 0}, 0.17f, color, 12);
        shape.Blob({-0.06f, 1.12f, -0.13f}, Vec3::One * 0.04f, Lerp(color, Color::White, 0.7f));
        for (const float x : BothSides)
            shape.Bar({{0, 0.82f, 0}, {x * 0.2f, 0.92f, 0}, {x * 0.23f, 1.14f, 0}}, 0.045f, Gold);
    });
}

/// A raised fist in an iron glove.
void Things::Gauntlet(Shape& shape, const Color&, const Words&) {
    shape.Turn({{0.3f, 0}, {0.2f, 0.36f}, {0.23f, 0.46f}}, 9, Steel, false);
    shape.Turn({{0.33f, 0}, {0.31f, 0.09f}}, 9, Gold, false);
    shape.Box({0, 0.68f, 0.02f}, {0.5f, 0.46f, 0.36f}, Shaded(Steel, 0.9f));
    for (int i = 0; i < 4; ++i) {
        const float x = -0.19f + 0.127f * static_cast<float>(i);
        shape.Blob({x, 0.86f, -0.08f}, {0.072f, 0.11f, 0.14f}, Steel);
        shape.Box({x, 0.68f, -0.2f}, {0.105f, 0.26f, 0.1f}, BladeEdge);
    }
    shape.Limb({-0.27f, 0.52f, -0.12f}, {0.04f, 0.58f, -0.29f}, 0.085f, 0.07f, Steel);
}

void Things::Shield(Shape& shape, const Color& color, const Words&) {
    const auto plate = [&](float thickness, const Color& face) {
        shape.Slab({{0, 0},
                    {-0.32f, 0.26f},
                    {-0.44f, 0.62f},
                    {-0.42f, 0.98f},
                    {0, 1.06f},
                    {0.42f, 0.98f},
                    {0.44f, 0.62f},
                    {0.32f, 0.26f}},
                   thickness, face);
    };
    plate(0.12f, Steel);
    // Scaling works from the tip at y = 0, so the smaller plate is raised by 0.1 to leave an even
    // rim: its top comes to 0.1 + 1.06 * 0.82 = 0.97, against 1.06. The depth keeps its scale of
    // 1, and the shift in z brings the face out of the steel.
    shape.AddAt({0, 0.1f, -0.03f}, {}, {0.82f, 0.82f, 1}, [&] { plate(0.12f, color); });
    shape.Slab({{0, 0.34f}, {-0.15f, 0.6f}, {0, 0.86f}, {0.15f, 0.6f}}, 0.26f, Gold);
}

/// A bomb with a burning fuse.
void Things::Bomb(Shape& shape, const Color&, const Words&) {
    const Color iron = Rgb(0x434B5C);
    shape.Ball({0, 0.4f, 0}, 0.42f, iron, 14);
    shape.Blob({-0.2f, 0.58f, -0.28f}, {0.08f, 0.08f, 0.05f}, Rgb(0xC3CCD8));
    shape.AddAt({0.2f, 0.72f, 0}, Quat::Euler(0, 0, -30), [&] {
        shape.Limb({0, -0.04f, 0}, {0, 0.12f, 0}, 0.13f, 0.13f, Shaded(iron, 1.3f), 8);
        shape.Limb({0, 0.1f, 0}, {-0.05f, 0.3f, 0}, 0.03f, 0.03f, Rgb(0xE7C48B));
        shape.Turn({{0, 0.24f}, {0.11f, 0.36f}, {0, 0.56f}}, 6, Rgb(0xFF8A2B), false);
        shape.Blob({-0.04f, 0.36f, -0.08f}, Vec3::One * 0.06f, Rgb(0xFFE27A));
    });
}

/// A target with an arrow in its centre.
void Things::Target(Shape& shape, const Color&, const Words&) {
    float radius = 0.5f, front = 0;
    // The rings share one back but shrink and step forward, with radii of 0.5, 0.37, 0.24 and
    // 0.11. Without the step of 0.015 their front faces would lie in one plane and hide each
    // other.
    for (const Color& ring : {Rgb(0xE5483B), Rgb(0xFFF4DA), Rgb(0xE5483B), Rgb(0xFFF4DA)}) {
        shape.Limb({0, 0.5f, 0.08f}, {0, 0.5f, front}, radius, radius, ring, 18);
        radius -= 0.13f, front -= 0.015f;
    }
    shape.Limb({0, 0.5f, 0}, {0.34f, 0.84f, -0.5f}, 0.03f, 0.03f, Wood);
    // Two crossed feathers. The inner turn spins each about its own y axis, then FromTo lays that
    // axis along the shaft; the vector is the shaft's end minus its start, so all three must
    // change together.
    for (const float angle : {0.0f, 90.0f})
        shape.AddAt(
            {0.34f, 0.84f, -0.5f}, Quat::FromTo(Vec3::Up, Vec3(0.34f, 0.34f, -0.5f)) * Quat::Euler(0, angle, 0), [&] {
                shape.Slab({{-0.1f, -0.04f}, {-0.1f, 0.12f}, {0.1f, 0.12f}, {0.1f, -0.04f}}, 0.03f, Rgb(0x3F8FE8));
            });
}

}  // namespace engine
