/*
 * Builds flat signs that face -z, and a few round ones such as the drop and the fire. A flat sign
 * is an outline in x and y with one raised point in front, from which the facets fall to the edge.
 * Signs of several layers repeat one lambda at other sizes and places, and smaller layers must lie
 * further forward or the larger ones would swallow them.
 */
#include "engine/drawing/madeup/things/Things.h"

namespace engine {

// Signs are cut like gems, so that they fit among the models.

void Things::Heart(Shape& shape, const Color& color, const Words&) {
    // The right half repeats the left with x negated and in reverse order. A corner moved on one
    // side needs the same move on the other, or the heart turns lopsided.
    shape.Gem({{0, -0.5f},
               {-0.36f, -0.18f},
               {-0.52f, 0.12f},
               {-0.46f, 0.36f},
               {-0.26f, 0.46f},
               {-0.08f, 0.4f},
               {0, 0.28f},
               {0.08f, 0.4f},
               {0.26f, 0.46f},
               {0.46f, 0.36f},
               {0.52f, 0.12f},
               {0.36f, -0.18f}},
              {0, 0.06f, -0.3f}, color);
}

void Things::Star(Shape& shape, const Color& color, const Words&) {
    // Tips and notches take turns, five of each, so corners can only be added in pairs.
    shape.Gem({{0, 0.52f},
               {0.14f, 0.19f},
               {0.5f, 0.16f},
               {0.23f, -0.08f},
               {0.31f, -0.42f},
               {0, -0.24f},
               {-0.31f, -0.42f},
               {-0.23f, -0.08f},
               {-0.5f, 0.16f},
               {-0.14f, 0.19f}},
              {0, 0, -0.2f}, color);
}

/// The flash of a blow or an explosion.
void Things::Burst(Shape& shape, const Color&, const Words&) {
    // Depth moves the layer and size scales it, raised point included. The points come to z -0.16,
    // about -0.215 and about -0.267, so each smaller, paler layer shows in front of the one
    // before.
    const auto flash = [&](float size, float depth, const Color& color) {
        shape.AddAt({0, 0, depth}, {}, Vec3::One * size, [&] {
            shape.Gem({{0, 0.56f},
                       {0.12f, 0.26f},
                       {0.4f, 0.44f},
                       {0.3f, 0.12f},
                       {0.58f, 0.02f},
                       {0.3f, -0.12f},
                       {0.42f, -0.42f},
                       {0.12f, -0.28f},
                       {-0.02f, -0.58f},
                       {-0.14f, -0.28f},
                       {-0.42f, -0.4f},
                       {-0.3f, -0.1f},
                       {-0.58f, 0.04f},
                       {-0.3f, 0.14f},
                       {-0.4f, 0.44f},
                       {-0.12f, 0.26f}},
                      {0, 0, -0.16f}, color);
        });
    };
    flash(1, 0, Rgb(0xFF9A1F));
    flash(0.72f, -0.1f, Rgb(0xFFD84A));
    flash(0.42f, -0.2f, Rgb(0xFFFBE0));
}

void Things::Bolt(Shape& shape, const Color& color, const Words&) {
    shape.Gem({{0.12f, 0.56f},
               {-0.3f, -0.04f},
               {-0.06f, -0.04f},
               {-0.16f, -0.56f},
               {0.3f, 0.1f},
               {0.07f, 0.1f},
               {0.26f, 0.56f}},
              {0, 0.04f, -0.16f}, color);
}

void Things::Drop(Shape& shape, const Color& color, const Words&) {
    // The profile starts and ends at radius 0, which closes the drop at both ends.
    shape.Turn({{0, 0}, {0.24f, 0.06f}, {0.35f, 0.28f}, {0.26f, 0.54f}, {0, 1.06f}}, 9, color, false);
    shape.Blob({-0.13f, 0.32f, -0.28f}, {0.05f, 0.1f, 0.05f}, Lerp(color, Color::White, 0.7f));
}

void Things::Sun(Shape& shape, const Color& color, const Words&) {
    for (int i = 0; i < 10; ++i)
        shape.AddAt({}, Quat::Euler(0, 0, 36.0f * static_cast<float>(i)), [&] {
            // The rays begin at 0.36 and the disc ends at 0.32, which leaves a narrow ring of air
            // between them.
            shape.Gem({{-0.09f, 0.36f}, {0, 0.58f}, {0.09f, 0.36f}}, {0, 0.4f, -0.07f}, Shaded(color, 0.9f));
        });
    shape.Blob({}, {0.32f, 0.32f, 0.18f}, color);
}

/// The glitter of magic dust.
void Things::Sparks(Shape& shape, const Color& color, const Words&) {
    // The outline reaches 0.5 from its centre, so a spark spans exactly its size: the largest is
    // 0.95 across.
    const auto spark = [&](const Vec3& place, float size) {
        shape.AddAt(place, {}, Vec3::One * size, [&] {
            shape.Gem({{0, 0.5f},
                       {0.17f, 0.17f},
                       {0.5f, 0},
                       {0.17f, -0.17f},
                       {0, -0.5f},
                       {-0.17f, -0.17f},
                       {-0.5f, 0},
                       {-0.17f, 0.17f}},
                      {0, 0, -0.16f}, color);
        });
    };
    spark({-0.1f, -0.06f, 0}, 0.95f);
    spark({0.34f, 0.34f, 0}, 0.56f);
    spark({0.36f, -0.32f, 0}, 0.44f);
}

void Things::Fire(Shape& shape, const Color&, const Words&) {
    const Color red = Rgb(0xEE5A24), orange = Rgb(0xFF9A2E), yellow = Rgb(0xFFE27A);
    // The lean turns the flame about its foot, which stays in place. Width and height scale one
    // profile: the middle flame is widest, 0.36, at y 0.33 and ends at 1.1.
    const auto flame = [&](const Vec3& foot, float width, float height, float lean, const Color& color) {
        shape.AddAt(foot, Quat::Euler(0, 0, lean), [&] {
            shape.Turn({{0, 0}, {width, height * 0.3f}, {width * 0.6f, height * 0.62f}, {0, height}}, 7, color, false);
        });
    };
    flame({0, 0, 0.06f}, 0.36f, 1.1f, 0, red);
    flame({-0.2f, 0.02f, 0}, 0.22f, 0.74f, 14, red);
    flame({0.2f, 0.02f, 0}, 0.23f, 0.82f, -12, red);
    // The inner flames are thinner, so they have to come forward to be seen. The big red one
    // reaches z -0.3, the orange one -0.44 and the yellow one -0.48.
    flame({0, 0, -0.2f}, 0.24f, 0.74f, 3, orange);
    flame({0, 0, -0.34f}, 0.14f, 0.44f, -3, yellow);
}

}  // namespace engine
