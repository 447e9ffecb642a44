/*
 * Builds animals, some as heads and some as whole bodies, by adding overlapping solids to the
 * given shape. Lion, Wolf and Boar are laid out facing negative z, where the viewer is, and then
 * turned a little by TowardsViewer; Horse is a profile that looks towards negative x, so its pairs
 * are mirrored in z instead of x. Scorpion and Beetle tilt the whole shape before they add the
 * first part. BeastEyes works in whatever place is current, so a head that is turned has to call
 * it inside its AddAt.
 */
#include "engine/drawing/madeup/things/Things.h"

namespace engine {

using Palette::Bone, Palette::Gold, Palette::Ink;

namespace {

/// Pictures show models a little from the side. Heads face the viewer, as on a coat of arms.
const Quat TowardsViewer = Quat::Euler(0, 20, 0);

// Takes the place of the right eye and mirrors its x for the left one. The pupil sits 0.035 nearer
// to the viewer and reaches 0.065 forward, against 0.05 for the iris; with a smaller shift it
// would vanish inside the iris.
void BeastEyes(Shape& shape, const Vec3& right, const Color& color) {
    for (const float x : BothSides) {
        shape.Blob({x * right.x, right.y, right.z}, {0.065f, 0.05f, 0.05f}, color);
        shape.Blob({x * right.x, right.y, right.z - 0.035f}, {0.03f, 0.045f, 0.03f}, Ink);
    }
}

}  // namespace

void Things::Lion(Shape& shape, const Color&, const Words&) {
    const Color fur = Rgb(0xFFCB6B), mane = Rgb(0xD97A28);
    shape.AddAt({0, 0.5f, 0}, TowardsViewer, [&] {
        // Nine tufts, 40 degrees apart, close the full circle of 360. Number and angle have to
        // change together. The ring lies behind the face, at z = 0.08, so that only its outer part
        // shows.
        for (int i = 0; i < 9; ++i)
            shape.AddAt({0, 0, 0.08f}, Quat::Euler(0, 0, 40.0f * static_cast<float>(i)), [&] {
                shape.Blob({0, 0.34f, 0}, {0.2f, 0.22f, 0.18f}, i % 2 ? mane : Shaded(mane, 0.88f));
            });
        shape.Blob({0, 0.02f, -0.1f}, {0.33f, 0.32f, 0.25f}, fur);
        shape.Blob({0, -0.15f, -0.3f}, {0.2f, 0.13f, 0.14f}, Rgb(0xFFF0CF));
        shape.Box({0, 0.05f, -0.32f}, {0.12f, 0.24f, 0.1f}, Shaded(fur, 1.1f));
        shape.Blob({0, -0.06f, -0.43f}, {0.1f, 0.065f, 0.05f}, Ink);
        for (const float x : BothSides) {
            shape.Blob({x * 0.27f, 0.3f, -0.1f}, {0.11f, 0.11f, 0.08f}, fur);
            shape.Blob({x * 0.16f, 0.07f, -0.32f}, {0.055f, 0.055f, 0.05f}, Ink);
            // The inner end is lower than the outer one, 0.12 against 0.18, which gives the brows
            // their frown.
            shape.Limb({x * 0.07f, 0.12f, -0.36f}, {x * 0.24f, 0.18f, -0.3f}, 0.035f, 0.025f, mane, 4);
        }
    });
}

void Things::Wolf(Shape& shape, const Color&, const Words&) {
    const Color fur = Rgb(0xAEB8CA), pale = Rgb(0xF4F7FB);
    shape.AddAt({0, 0.45f, 0}, TowardsViewer, [&] {
        shape.Blob({0, 0.02f, 0}, {0.34f, 0.32f, 0.28f}, fur);
        for (const float x : BothSides) {
            shape.Limb({x * 0.2f, 0.2f, 0}, {x * 0.29f, 0.62f, 0.02f}, 0.14f, 0, fur, 4);
            shape.Limb({x * 0.2f, 0.2f, -0.06f}, {x * 0.27f, 0.5f, -0.05f}, 0.08f, 0, Rgb(0x4A4F60), 4);
            // Two tufts on each cheek. The height also sets the reach: y = 0 ends at x = 0.52, and
            // y = -0.14 ends at 0.52 - 0.14 = 0.38, so that the face narrows towards the chin.
            for (const float y : {0.0f, -0.14f})
                shape.Limb({x * 0.2f, y, 0}, {x * (0.52f + y), y - 0.14f, 0}, 0.14f, 0, y == 0 ? fur : pale, 5);
        }
        shape.Blob({0, -0.14f, -0.16f}, {0.22f, 0.15f, 0.17f}, pale);
        shape.Limb({0, -0.03f, -0.18f}, {0, -0.12f, -0.54f}, 0.15f, 0.08f, Shaded(fur, 1.15f));
        shape.Blob({0, -0.09f, -0.55f}, {0.075f, 0.06f, 0.05f}, Ink);
        BeastEyes(shape, {0.15f, 0.08f, -0.25f}, Rgb(0xFFD23B));
    });
}

void Things::Boar(Shape& shape, const Color&, const Words&) {
    const Color fur = Rgb(0x8A5B42), snout = Rgb(0xE0A090);
    shape.AddAt({0, 0.45f, 0}, TowardsViewer, [&] {
        shape.Blob({0, 0, 0}, {0.38f, 0.36f, 0.3f}, fur);
        for (const float z : {-0.14f, 0.0f, 0.14f}) shape.Limb({0, 0.26f, z}, {0, 0.56f, z + 0.06f}, 0.1f, 0, Ink, 4);
        shape.Limb({0, -0.06f, -0.18f}, {0, -0.1f, -0.44f}, 0.2f, 0.16f, Shaded(fur, 1.2f), 8);
        shape.Limb({0, -0.1f, -0.43f}, {0, -0.1f, -0.5f}, 0.17f, 0.16f, snout, 8);
        for (const float x : BothSides) {
            shape.Blob({x * 0.065f, -0.1f, -0.5f}, {0.032f, 0.05f, 0.03f}, Shaded(snout, 0.45f));
            shape.Limb({x * 0.24f, 0.2f, 0}, {x * 0.46f, 0.44f, -0.02f}, 0.12f, 0, fur, 4);
            // Each tusk is two pieces that overlap near x = 0.31: one leads out of the mouth, and
            // the next turns upwards and tapers to a point.
            shape.Limb({x * 0.15f, -0.22f, -0.34f}, {x * 0.31f, -0.16f, -0.44f}, 0.055f, 0.045f, Bone);
            shape.Limb({x * 0.31f, -0.17f, -0.44f}, {x * 0.33f, 0.1f, -0.44f}, 0.045f, 0, Bone);
        }
        BeastEyes(shape, {0.2f, 0.1f, -0.23f}, Rgb(0xFFD23B));
    });
}

void Things::Horse(Shape& shape, const Color&, const Words&) {
    const Color fur = Rgb(0xEDB877), mane = Rgb(0xFFF1D6);
    shape.Limb({0.34f, 0, 0}, {0.08f, 0.7f, 0}, 0.27f, 0.16f, fur, 8);
    shape.Limb({0.1f, 0.74f, 0}, {-0.36f, 0.42f, 0}, 0.18f, 0.11f, fur, 8);
    shape.Blob({-0.37f, 0.42f, 0}, {0.13f, 0.12f, 0.11f}, Rgb(0xD9B08A));
    // Ears, eyes and nostrils are set on both sides of the head, although a profile shows mainly
    // the near one, so that the model holds up when it is turned.
    for (const float z : BothSides) {
        shape.Limb({0.1f, 0.84f, z * 0.08f}, {0.12f, 1.08f, z * 0.13f}, 0.06f, 0, fur, 4);
        shape.Blob({-0.06f, 0.7f, z * 0.14f}, {0.04f, 0.045f, 0.03f}, Ink);
        shape.Blob({-0.45f, 0.44f, z * 0.06f}, Vec3::One * 0.025f, Ink);
    }
    constexpr Vec3 Crest[] = {{0, 0.94f, 0}, {0.2f, 0.84f, 0}, {0.34f, 0.62f, 0}, {0.45f, 0.38f, 0}, {0.56f, 0.14f, 0}};
    // These places follow the back of the neck from the brow down, close enough for the blobs to
    // merge into one mane.
    for (const Vec3& place : Crest) shape.Blob(place, {0.13f, 0.15f, 0.09f}, mane);
    shape.Limb({-0.18f, 0.44f, 0.16f}, {-0.18f, 0.44f, -0.16f}, 0.035f, 0.035f, Gold);
}

void Things::Eagle(Shape& shape, const Color&, const Words&) {
    const Color white = Rgb(0xF7F4EA), feathers = Rgb(0x6D4630);
    // Two rings of feathers around the neck. The white ring starts higher and ends higher, at 0.18
    // against -0.02, so that the dark tips stay visible below it.
    shape.Around(9, [&] { shape.Limb({0, 0.34f, 0.1f}, {0, -0.02f, 0.38f}, 0.17f, 0, feathers, 4); });
    shape.Around(9, [&] { shape.Limb({0, 0.46f, 0.12f}, {0, 0.18f, 0.33f}, 0.13f, 0, white, 4); });
    shape.Blob({0, 0.66f, 0}, {0.29f, 0.29f, 0.3f}, white);
    shape.Limb({0, 0.62f, -0.2f}, {0, 0.6f, -0.46f}, 0.15f, 0.1f, Gold);
    // Begins inside the end of the upper beak, at z = -0.44 against -0.46, and bends down to a
    // point, which makes the hook.
    shape.Limb({0, 0.63f, -0.44f}, {0, 0.38f, -0.54f}, 0.1f, 0, Gold);
    for (const float x : BothSides)
        shape.Limb({x * 0.08f, 0.74f, -0.29f}, {x * 0.24f, 0.84f, -0.14f}, 0.045f, 0.03f, feathers, 4);
    BeastEyes(shape, {0.17f, 0.7f, -0.21f}, Rgb(0xFFD23B));
}

/// Raised, so that it is seen from above.
void Things::Scorpion(Shape& shape, const Color& color, const Words&) {
    const Color dark = Shaded(color, 0.75f);
    // Set before any part is added, so that body, tail, legs and eyes tilt together and can be
    // laid out as if the animal stood level on y = 0.
    shape.SetPlace({}, Quat::Euler(-38, 0, 0));
    shape.Blob({0, 0.2f, 0}, {0.24f, 0.15f, 0.32f}, color);
    constexpr Vec3 Tail[] = {
        {0, 0.22f, 0.28f}, {0, 0.48f, 0.46f}, {0, 0.78f, 0.4f}, {0, 0.96f, 0.16f}, {0, 0.94f, -0.08f}};
    // Five points give four pieces; the test on i + 1 keeps Tail[i + 1] within the array. Each
    // piece starts wider, at 0.115, than the one before it ends, at 0.095, so that the joints show
    // as rings.
    for (size_t i = 0; i + 1 < std::size(Tail); ++i)
        shape.Limb(Tail[i], Tail[i + 1], 0.115f, 0.095f, i % 2 ? color : dark);
    shape.Blob({0, 0.92f, -0.12f}, {0.12f, 0.11f, 0.12f}, color);
    shape.Limb({0, 0.9f, -0.18f}, {0, 0.66f, -0.3f}, 0.07f, 0, Gold);
    for (const float x : BothSides) {
        for (const float z : {-0.08f, 0.08f, 0.24f}) {
            shape.Limb({x * 0.16f, 0.2f, z}, {x * 0.4f, 0.3f, z}, 0.045f, 0.04f, dark, 5);
            shape.Limb({x * 0.4f, 0.3f, z}, {x * 0.5f, 0, z}, 0.04f, 0.015f, dark, 5);
        }
        shape.Limb({x * 0.14f, 0.2f, -0.24f}, {x * 0.4f, 0.24f, -0.42f}, 0.06f, 0.07f, dark);
        shape.Blob({x * 0.42f, 0.26f, -0.5f}, {0.14f, 0.1f, 0.15f}, color);
        // The two fingers of a claw draw together: for x = 1 they start at 0.35 and 0.49 and end
        // at 0.375 and 0.425, which leaves the pincer slightly open.
        for (const float side : BothSides)
            shape.Limb({x * 0.42f + side * 0.07f, 0.26f, -0.58f}, {x * 0.4f + side * 0.025f, 0.25f, -0.8f}, 0.07f, 0,
                       color, 5);
    }
    BeastEyes(shape, {0.08f, 0.28f, -0.28f}, Rgb(0xFFE27A));
}

/// Raised like the scorpion.
void Things::Beetle(Shape& shape, const Color& color, const Words&) {
    const Color dark = Shaded(color, 0.6f);
    shape.SetPlace({}, Quat::Euler(-48, 0, 0));
    for (const float x : BothSides) {
        shape.Blob({x * 0.13f, 0.14f, 0.12f}, {0.24f, 0.17f, 0.42f}, x < 0 ? color : Shaded(color, 0.88f));
        for (const float z : {-0.2f, 0.08f, 0.34f}) {
            shape.Limb({x * 0.26f, 0.08f, z}, {x * 0.5f, 0.1f, z + 0.02f}, 0.045f, 0.04f, dark, 5);
            shape.Limb({x * 0.5f, 0.1f, z + 0.02f}, {x * 0.58f, 0, z + 0.18f}, 0.04f, 0.01f, dark, 5);
        }
        shape.Limb({x * 0.07f, 0.12f, -0.5f}, {x * 0.18f, 0.16f, -0.7f}, 0.04f, 0.01f, dark, 5);
    }
    // Covers the seam between the wing cases. Halfway along, the two blobs meet at a height of
    // about 0.28, so a line at that height is half sunk into the groove.
    shape.Limb({0, 0.28f, -0.24f}, {0, 0.28f, 0.46f}, 0.025f, 0.02f, Gold, 4);
    shape.Blob({0, 0.14f, -0.3f}, {0.27f, 0.15f, 0.13f}, Gold);
    shape.Blob({0, 0.12f, -0.46f}, {0.16f, 0.11f, 0.11f}, dark);
}

void Things::Dragon(Shape& shape, const Color& color, const Words&) {
    const Color pale = Rgb(0xF5CF8C);
    shape.AddAt({0, 0.5f, 0}, {}, [&] {
        shape.Blob({0, 0, 0}, {0.3f, 0.28f, 0.3f}, color);
        shape.Limb({0, 0.02f, -0.16f}, {0, -0.06f, -0.58f}, 0.2f, 0.13f, Shaded(color, 1.15f));
        shape.Limb({0, -0.15f, -0.1f}, {0, -0.23f, -0.52f}, 0.16f, 0.1f, pale);
        for (const float x : BothSides) {
            shape.Blob({x * 0.07f, 0.03f, -0.6f}, {0.04f, 0.035f, 0.04f}, Ink);
            shape.Limb({x * 0.09f, -0.12f, -0.54f}, {x * 0.1f, -0.24f, -0.57f}, 0.03f, 0, Color::White, 4);
            shape.Limb({x * 0.17f, 0.18f, 0.04f}, {x * 0.36f, 0.4f, 0.16f}, 0.09f, 0.065f, pale);
            // Starts a little below the end of the lower piece, at 0.39 against 0.4, to close the
            // bend of the horn.
            shape.Limb({x * 0.36f, 0.39f, 0.16f}, {x * 0.34f, 0.68f, 0.1f}, 0.065f, 0, pale);
            for (const float y : {0.02f, -0.16f})
                shape.Limb({x * 0.2f, y, 0.06f}, {x * 0.52f, y + 0.04f, 0.16f}, 0.11f, 0, Shaded(color, 0.75f), 4);
        }
        for (const float z : {-0.1f, 0.08f})
            shape.Limb({0, 0.22f, z}, {0, 0.46f, z + 0.1f}, 0.08f, 0, Shaded(color, 0.75f), 4);
        BeastEyes(shape, {0.17f, 0.12f, -0.24f}, Rgb(0xFFE27A));
    });
}

}  // namespace engine
