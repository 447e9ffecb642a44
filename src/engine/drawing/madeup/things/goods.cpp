/*
 * Builds treasure and vessels, mostly from profiles given to Turn as pairs of radius and height,
 * which are swept around the y axis. Trims, bands and highlights are separate parts that stick out
 * slightly from the body, as equal surfaces would compete for the same place. Diamond, Ingot and
 * the points of Crown are made of single faces instead, whose corners run clockwise when seen from
 * outside. Ingots repeats Ingot, and Medal places a Star on its discs.
 */
#include "engine/drawing/madeup/things/Things.h"

namespace engine {

using Palette::Bone, Palette::DarkWood, Palette::Gold, Palette::Ink;

/// An open sack of gold coins, some of which lie beside it.
void Things::Sack(Shape& shape, const Color&, const Words&) {
    const Color cloth = Rgb(0xB98550);
    shape.Turn({{0.34f, 0}, {0.48f, 0.14f}, {0.48f, 0.36f}, {0.34f, 0.6f}}, 10, cloth, false);
    shape.Turn({{0.34f, 0.58f}, {0.43f, 0.62f}, {0.43f, 0.7f}, {0.33f, 0.72f}}, 10, Shaded(cloth, 1.2f), false);
    shape.Turn({{0.365f, 0.52f}, {0.365f, 0.58f}}, 10, Rgb(0x8A3B2C), false);
    shape.Turn({{0.35f, 0.68f}, {0.22f, 0.84f}, {0, 0.9f}}, 9, Shaded(Gold, 0.9f), false);
    const auto coin = [&](const Vec3& place, const Quat& turn) {
        // The inner disc is smaller but thicker, 0.07 against 0.05, so that it stands out by 0.01
        // on both faces and leaves a rim, whichever way the coin is turned.
        shape.AddAt(place, turn, [&] {
            shape.Disc({}, 0.13f, 0.05f, Gold, 12);
            shape.Disc({}, 0.085f, 0.07f, Rgb(0xFFDC7A), 12);
        });
    };
    coin({-0.17f, 0.84f, -0.16f}, Quat::Euler(25, 20, 0));
    coin({0.1f, 0.88f, -0.13f}, Quat::Euler(30, -15, 0));
    coin({-0.02f, 0.96f, 0.02f}, Quat::Euler(15, 5, 0));
    coin({0.25f, 0.8f, 0}, Quat::Euler(40, -50, 0));
    coin({0.5f, 0.13f, -0.3f}, Quat::Euler(18, -12, 0));
    // A turn of 80 degrees lays this coin and the next almost flat on the ground.
    coin({0.34f, 0.05f, -0.5f}, Quat::Euler(80, 0, 0));
    coin({-0.3f, 0.05f, -0.5f}, Quat::Euler(80, 0, 0));
}

void Things::Gift(Shape& shape, const Color& color, const Words&) {
    shape.Box({0, 0.29f, 0}, {0.82f, 0.58f, 0.7f}, color);
    shape.Box({0, 0.62f, 0}, {0.92f, 0.17f, 0.8f}, Shaded(color, 1.15f));
    // The ribbons are slightly larger than the lid they cross: 0.83 against 0.8 in depth here,
    // 0.95 against 0.92 in width below, and a top at 0.36 + 0.355 = 0.715 against 0.705. A larger
    // lid needs larger ribbons, or they disappear into it.
    shape.Box({0, 0.36f, 0}, {0.17f, 0.71f, 0.83f}, Gold);
    shape.Box({0, 0.36f, 0}, {0.95f, 0.71f, 0.17f}, Gold);
    for (const float x : BothSides) {
        shape.AddAt({x * 0.2f, 0.83f, 0}, Quat::Euler(0, 0, x * 24), [&] {
            shape.Blob({}, {0.2f, 0.11f, 0.09f}, Gold);
            shape.Blob({x * 0.04f, 0, -0.06f}, {0.09f, 0.05f, 0.05f}, Shaded(Gold, 0.65f));
        });
    }
    shape.Blob({0, 0.78f, 0}, {0.09f, 0.09f, 0.1f}, Shaded(Gold, 1.1f));
}

void Things::Trophy(Shape& shape, const Color& color, const Words&) {
    shape.Turn({{0.28f, 0}, {0.28f, 0.12f}, {0.2f, 0.14f}, {0, 0.14f}}, 8, DarkWood, false);
    shape.Turn({{0.16f, 0.14f}, {0.06f, 0.24f}, {0.06f, 0.36f}, {0.24f, 0.46f}, {0.36f, 0.7f}, {0.38f, 1}}, 12, color,
               false);
    // The profile climbs over the lip and then turns inwards and down to the axis at 0.86, so that
    // the cup looks hollow although it is closed below the rim.
    shape.Turn({{0.38f, 0.94f}, {0.42f, 0.96f}, {0.42f, 1.02f}, {0.35f, 1.02f}, {0.3f, 0.88f}, {0, 0.86f}}, 12,
               Shaded(color, 1.15f), false);
    for (const float x : BothSides)
        shape.Bar({{x * 0.36f, 0.9f, 0},
                   {x * 0.56f, 0.88f, 0},
                   {x * 0.56f, 0.7f, 0},
                   {x * 0.42f, 0.56f, 0},
                   {x * 0.28f, 0.52f, 0}},
                  0.045f, color);
    shape.AddAt({0, 0.72f, -0.36f}, Quat::Euler(-12, 0, 0), [&] {
        // Five narrow triangles, 72 degrees apart, overlap at the centre and form the star.
        for (int i = 0; i < 5; ++i)
            shape.AddAt({}, Quat::Euler(0, 0, 72.0f * static_cast<float>(i)), [&] {
                shape.Slab({{-0.05f, 0}, {0, 0.15f}, {0.05f, 0}}, 0.06f, Rgb(0xFFF3C4));
            });
    });
}

void Things::Crown(Shape& shape, const Color& color, const Words&) {
    shape.Turn({{0.46f, 0}, {0.46f, 0.16f}}, 16, Shaded(color, 0.9f), false);
    shape.Turn({{0.45f, 0.02f}, {0.3f, 0.36f}, {0, 0.42f}}, 10, Rgb(0xB2333B), false);
    shape.Around(8, [&] {
        // One point of the crown. Half its width of 0.19 at a distance of 0.44 spans about 23.4
        // degrees, just over the 22.5 that an eighth of the circle needs, so that neighbours
        // overlap without a gap.
        shape.Triangle({-0.19f, 0.14f, 0.44f}, {0.19f, 0.14f, 0.44f}, {0, 0.56f, 0.52f}, color);
        // The same corners in reverse order give the inner side, in a darker shade, for the points
        // seen across the crown.
        shape.Triangle({0.19f, 0.14f, 0.44f}, {-0.19f, 0.14f, 0.44f}, {0, 0.56f, 0.52f}, Shaded(color, 0.7f));
        shape.Blob({0, 0.58f, 0.52f}, Vec3::One * 0.065f, Shaded(color, 1.2f));
        shape.Blob({0, 0.08f, 0.46f}, {0.06f, 0.055f, 0.04f}, Rgb(0x3F8FE8));
    });
}

void Things::Diamond(Shape& shape, const Color& color, const Words&) {
    const Color pale = Lerp(color, Color::White, 0.45f), white = Lerp(color, Color::White, 0.85f);
    // From left to right; each facet has a brightness of its own, so that it sparkles at any size.
    constexpr Vec2 Top[] = {{-0.3f, 1}, {-0.1f, 1}, {0.1f, 1}, {0.3f, 1}};
    constexpr Vec2 Rim[] = {{-0.54f, 0.68f}, {-0.2f, 0.64f}, {0.2f, 0.64f}, {0.54f, 0.68f}};
    const auto facet = [&](Vec2 a, Vec2 b, Vec2 c, const Color& face) {
        shape.Triangle(Vec3(a, 0), Vec3(b, 0), Vec3(c, 0), face);
    };
    const Color low[] = {color, pale, Shaded(color, 0.75f)}, high[] = {white, pale, white};
    // Each step fills one column: a triangle from the bottom tip up to the rim, then the quad
    // between rim and top, cut along the line from Rim[i] to Top[i + 1]. Four points make three
    // columns, so i + 1 stays in range.
    for (int i = 0; i < 3; ++i) {
        facet({0, 0}, Rim[i], Rim[i + 1], low[i]);
        facet(Rim[i], Top[i], Top[i + 1], high[i]);
        facet(Rim[i], Top[i + 1], Rim[i + 1], i == 1 ? white : color);
    }
}

void Things::Urn(Shape& shape, const Color& color, const Words&) {
    shape.Turn({{0.2f, 0}, {0.2f, 0.06f}, {0.4f, 0.42f}, {0.38f, 0.62f}}, 12, color, false);
    shape.Turn({{0.385f, 0.6f}, {0.34f, 0.7f}}, 12, Rgb(0x2F7F86), false);
    shape.Turn({{0.34f, 0.7f}, {0.16f, 0.82f}, {0.16f, 0.92f}, {0.25f, 0.96f}, {0.25f, 1.02f}, {0, 1.02f}}, 12, color,
               false);
    // Follows the slope of the wall just outside it: at a height of 0.36 the wall has a radius of
    // about 0.367 and the band 0.375.
    shape.Turn({{0.325f, 0.27f}, {0.375f, 0.36f}}, 12, Gold, false);
    for (const float x : BothSides)
        shape.Bar({{x * 0.17f, 0.88f, 0}, {x * 0.4f, 0.88f, 0}, {x * 0.46f, 0.72f, 0}, {x * 0.36f, 0.62f, 0}}, 0.045f,
                  Shaded(color, 0.8f));
}

/// A crystal ball on a golden stand.
void Things::Orb(Shape& shape, const Color& color, const Words&) {
    shape.Turn({{0.34f, 0}, {0.3f, 0.08f}, {0.2f, 0.16f}, {0.26f, 0.28f}}, 10, Gold, false);
    shape.Ball({0, 0.6f, 0}, 0.4f, color, 14);
    shape.Blob({-0.2f, 0.76f, -0.27f}, {0.09f, 0.09f, 0.06f}, Lerp(color, Color::White, 0.75f));
    shape.Around(4, [&] { shape.Limb({0, 0.2f, 0.24f}, {0, 0.42f, 0.39f}, 0.06f, 0.02f, Gold); });
}

void Things::Skull(Shape& shape, const Color&, const Words&) {
    shape.Blob({0, 0.6f, 0}, {0.42f, 0.4f, 0.42f}, Bone);
    shape.Box({0, 0.22f, -0.14f}, {0.4f, 0.28f, 0.34f}, Bone);
    for (const float x : BothSides) {
        shape.Blob({x * 0.16f, 0.51f, -0.32f}, {0.105f, 0.12f, 0.075f}, Ink);
        shape.Blob({x * 0.3f, 0.36f, -0.18f}, {0.11f, 0.09f, 0.16f}, Shaded(Bone, 0.92f));
    }
    // The slab runs through the whole head; its depth of 0.8 brings the nose out at the front.
    shape.Slab({{-0.05f, 0.3f}, {0, 0.42f}, {0.05f, 0.3f}}, 0.8f, Ink);
    for (const float x : {-0.1f, 0.0f, 0.1f}) shape.Box({x, 0.14f, -0.31f}, {0.025f, 0.13f, 0.02f}, Ink);
}

void Things::Ingot(Shape& shape, const Color& color, const Words&) {
    constexpr float Long = 0.5f, Wide = 0.3f, Slope = 0.09f, High = 0.36f;
    // Here x and z are signs, -1 or 1, that choose a corner. The top is drawn in by Slope on both
    // axes: the corner (1, 1) is (0.5, 0, 0.3) at the bottom and (0.41, 0.36, 0.21) at the top.
    const auto corner = [&](float x, float z, bool isTop) {
        return Vec3(x * (Long - (isTop ? Slope : 0)), isTop ? High : 0, z * (Wide - (isTop ? Slope : 0)));
    };
    for (const float end : BothSides) {
        // With end = 1 this is the long wall at negative z and the next one the short wall at
        // negative x; with -1 the signs turn both to the opposite walls and keep the corners
        // clockwise.
        shape.Face(corner(-end, -end, false), corner(-end, -end, true), corner(end, -end, true),
                   corner(end, -end, false), Shaded(color, 0.85f));
        shape.Face(corner(-end, end, false), corner(-end, end, true), corner(-end, -end, true),
                   corner(-end, -end, false), color);
    }
    shape.Face(corner(-1, -1, true), corner(-1, 1, true), corner(1, 1, true), corner(1, -1, true),
               Lerp(color, Color::White, 0.4f));
}

void Things::Ingots(Shape& shape, const Color& color, const Words& words) {
    // The third ingot rests on the other two, so its height of 0.36 must equal High in Ingot.
    for (const Vec3& place : {Vec3(-0.52f, 0, 0), Vec3(0.52f, 0, 0), Vec3(0, 0.36f, 0)})
        shape.AddAt(place, Quat::Euler(0, 12, 0), [&] { Ingot(shape, color, words); });
}

/// A star on a ribbon. The colour is that of the ribbon.
void Things::Medal(Shape& shape, const Color& color, const Words&) {
    for (const float x : BothSides)
        shape.Slab({{0, 0.5f}, {x * 0.3f, 1.1f}, {x * 0.08f, 1.1f}, {0, 0.94f}}, 0.05f,
                   x < 0 ? color : Shaded(color, 0.8f));
    shape.Disc({0, 0.4f, -0.04f}, 0.4f, 0.1f, Gold, 18);
    // Each layer lies a little nearer to the viewer: this disc comes out 0.03 in front of the
    // larger one, and the star sits at its face.
    shape.Disc({0, 0.4f, -0.07f}, 0.31f, 0.1f, Shaded(Gold, 0.75f), 18);
    shape.AddAt({0, 0.4f, -0.12f}, {}, Vec3::One * 0.6f, [&] { Star(shape, Rgb(0xFFE79A), Words("")); });
}

}  // namespace engine
