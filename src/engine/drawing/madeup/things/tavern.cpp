/*
 * Builds food, drink and light for a tavern from turned profiles, blobs and limbs, standing on or
 * near y 0 with the finer details towards -z. The pair of mugs calls the single mug twice in
 * turned frames, so a change to the one shows in both.
 */
#include "engine/drawing/madeup/things/Things.h"

namespace engine {

using Palette::Bone, Palette::DarkWood, Palette::Gold, Palette::Ink, Palette::Steel, Palette::Wood;

void Things::Mug(Shape& shape, const Color&, const Words&) {
    shape.Turn({{0.36f, 0}, {0.34f, 0.72f}}, 10, Wood, false);
    // The hoops have to be wider than the wood, 0.375 against at most 0.36, or they would vanish
    // in it.
    for (const float y : {0.1f, 0.54f}) shape.Turn({{0.375f, y}, {0.37f, y + 0.09f}}, 10, Steel, false);
    // Both ends of the handle lie just inside the wall: at y 0.6 the wood is about 0.343 wide and
    // the handle starts at 0.33.
    shape.Bar({{0.33f, 0.6f, 0}, {0.62f, 0.58f, 0}, {0.62f, 0.2f, 0}, {0.34f, 0.16f, 0}}, 0.06f, DarkWood);
    const Color foam = Rgb(0xFFF8E4);
    shape.Blob({0, 0.76f, 0}, {0.36f, 0.15f, 0.36f}, foam);
    shape.Blob({-0.16f, 0.86f, -0.08f}, {0.17f, 0.13f, 0.16f}, foam);
    shape.Blob({0.12f, 0.88f, 0.02f}, {0.19f, 0.14f, 0.18f}, foam);
    shape.Limb({-0.12f, 0.74f, -0.33f}, {-0.12f, 0.54f, -0.36f}, 0.08f, 0.04f, foam);
}

void Things::Mugs(Shape& shape, const Color& color, const Words& words) {
    // The half turn sends this handle towards -x while the other points to +x, so the handles do
    // not collide.
    shape.AddAt({-0.3f, 0, 0.16f}, Quat::Euler(0, 180, -9), [&] { Mug(shape, color, words); });
    shape.AddAt({0.3f, 0, -0.2f}, Quat::Euler(0, 0, -9), [&] { Mug(shape, color, words); });
}

/// A ham on its bone.
void Things::Roast(Shape& shape, const Color&, const Words&) {
    const Color crust = Rgb(0xB3602C);
    shape.AddAt({0, 0.4f, 0}, Quat::Euler(0, 0, -32), [&] {
        // The lowest part of the bone, from y 0.2 to 0.36, is hidden in the meat.
        shape.Limb({0, 0.2f, 0}, {0, 0.78f, 0}, 0.06f, 0.055f, Bone);
        for (const float x : BothSides) shape.Blob({x * 0.055f, 0.8f, 0}, Vec3::One * 0.08f, Bone);
        shape.Turn({{0, -0.42f}, {0.3f, -0.34f}, {0.4f, -0.1f}, {0.32f, 0.16f}, {0.1f, 0.36f}, {0, 0.36f}}, 9, crust,
                   false);
        shape.Blob({-0.14f, -0.04f, -0.27f}, {0.12f, 0.2f, 0.09f}, Rgb(0xE39A4C));
    });
}

void Things::Bread(Shape& shape, const Color&, const Words&) {
    const Color crust = Rgb(0xC98238);
    shape.Blob({0, 0.24f, 0}, {0.56f, 0.27f, 0.3f}, crust);
    for (const float x : {-0.26f, 0.0f, 0.26f})
        shape.Limb({x - 0.06f, 0.36f, -0.27f}, {x + 0.06f, 0.49f, 0.08f}, 0.06f, 0.05f, Rgb(0xF6DDA4));
}

void Things::Candle(Shape& shape, const Color&, const Words&) {
    shape.Turn({{0.3f, 0}, {0.34f, 0.08f}, {0, 0.06f}}, 10, Gold, false);
    shape.Limb({0, 0.06f, 0}, {0, 0.72f, 0}, 0.15f, 0.14f, Rgb(0xFFF3D2), 9);
    shape.Limb({-0.1f, 0.7f, -0.1f}, {-0.11f, 0.44f, -0.12f}, 0.05f, 0.03f, Rgb(0xFFF3D2));
    // The wick ends at y 0.8, inside the flame that starts at 0.76.
    shape.Limb({0, 0.7f, 0}, {0, 0.8f, 0}, 0.02f, 0.02f, Ink, 4);
    shape.Turn({{0, 0.76f}, {0.1f, 0.88f}, {0, 1.14f}}, 7, Rgb(0xFF9A2E), false);
    shape.Blob({0, 0.87f, -0.08f}, {0.04f, 0.07f, 0.04f}, Rgb(0xFFF0A0));
}

}  // namespace engine
