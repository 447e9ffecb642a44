/*
 * Builds small models of animals, buildings and scenery by adding simple solids to the shape the
 * caller hands in. Heights count up from the ground at y 0, doors and faces look towards -z, and
 * the sheep, the camel and the whale head towards -x. Parts that repeat or tilt are lambdas, run
 * by AddAt or Around in a frame of their own. These lambdas hold locals by reference, so they must
 * run before the builder returns. Solids mostly overlap a little where they meet, which hides the
 * seams.
 */
#include "engine/drawing/madeup/things/Things.h"

namespace engine {

using Palette::Bone, Palette::DarkWood, Palette::Gold, Palette::Ink, Palette::Plaster, Palette::Wood;

void Things::Sheep(Shape& shape, const Color&, const Words&) {
    const Color wool = Rgb(0xF4EEDF), face = Rgb(0x4A4048);
    // The wool closes at about y 0.295 above the front legs, so leg tops at 0.3 only just reach
    // into it. With lower tops or a higher body a gap would open.
    for (const float x : {-0.2f, 0.2f})
        for (const float z : {-0.12f, 0.12f}) shape.Limb({x, 0.3f, z}, {x, 0.1f, z}, 0.06f, 0.05f, face);
    shape.Blob({0.02f, 0.46f, 0}, {0.38f, 0.25f, 0.25f}, wool);
    shape.Blob({-0.18f, 0.55f, -0.04f}, {0.2f, 0.18f, 0.2f}, Shaded(wool, 1.04f));
    shape.Blob({0.12f, 0.6f, 0}, {0.2f, 0.15f, 0.19f}, wool);
    shape.Blob({0.38f, 0.5f, 0}, {0.09f, 0.1f, 0.09f}, wool);
    // Muzzle, tuft, ears and eyes share one frame turned by 25 degrees, so the head can be moved
    // or turned without touching their numbers.
    shape.AddAt({-0.42f, 0.58f, -0.06f}, Quat::Euler(0, -25, 0), [&] {
        shape.Limb({0.04f, 0.05f, 0}, {-0.2f, -0.07f, 0}, 0.115f, 0.07f, face, 8);
        shape.Blob({0.03f, 0.12f, 0}, {0.12f, 0.09f, 0.12f}, wool);
        for (const float z : BothSides) {
            shape.Limb({0, 0.06f, z * 0.1f}, {0.02f, 0, z * 0.23f}, 0.045f, 0.02f, face, 4);
            shape.Blob({-0.09f, 0.035f, z * 0.09f}, Vec3::One * 0.022f, Plaster);
        }
    });
}

/// A sheaf of wheat, and a smaller one beside it.
void Things::Sheaves(Shape& shape, const Color&, const Words&) {
    const Color straw = Rgb(0xE0AE48), ear = Rgb(0xF6CF69);
    // Modelled around the origin, so that the same code serves for the upright sheaf and for the
    // copy that leans by 7 degrees at 0.72 of the size.
    const auto sheaf = [&] {
        shape.Turn({{0.26f, 0}, {0.13f, 0.42f}, {0.22f, 0.74f}, {0, 0.82f}}, 9, straw, false);
        // The band has to stay outside the straw. At y 0.36 the straw has narrowed from 0.26 to
        // about 0.149, and the band is 0.155 wide there.
        shape.Turn({{0.155f, 0.36f}, {0.16f, 0.47f}}, 9, Rgb(0xA5512F), false);
        shape.Limb({0, 0.7f, 0}, {0, 1.08f, 0}, 0.08f, 0, ear);
        shape.Around(7, [&] {
            shape.Limb({0, 0.6f, 0.14f}, {0, 0.8f, 0.25f}, 0.03f, 0.085f, ear);
            // Starts at the very point and width where the stalk ends, 0.085 at y 0.8, so that
            // stalk and ear join without a step.
            shape.Limb({0, 0.8f, 0.25f}, {0, 1.06f, 0.35f}, 0.085f, 0, ear);
        });
    };
    sheaf();
    shape.AddAt({0.5f, 0, -0.12f}, Quat::Euler(0, 25, -7), Vec3::One * 0.72f, sheaf);
}

/// Two tents and a fire. The colour is that of the stripes.
void Things::Camp(Shape& shape, const Color& color, const Words&) {
    const auto tent = [&] {
        shape.Roof({0, 0.42f, 0}, {0.92f, 0.84f, 1}, Plaster);
        // The stripes are a little wider and higher than the canvas, 0.95 by 0.86 against 0.92 by
        // 0.84, and so lie on top of it. At equal sizes the two surfaces would coincide and
        // flicker.
        for (const float z : {-0.5f, 0.02f}) shape.Roof({0, 0.43f, z + 0.09f}, {0.95f, 0.86f, 0.17f}, color);
        // The canvas ends at z -0.5, so the dark opening stands 0.015 in front of it.
        shape.Triangle({-0.17f, 0, -0.515f}, {0, 0.62f, -0.515f}, {0.17f, 0, -0.515f}, Ink);
        shape.Limb({0, 0.8f, -0.47f}, {0, 1.08f, -0.47f}, 0.025f, 0.02f, DarkWood);
        // The pennant has no thickness. The same three corners are given in both orders, so that
        // one face looks to either side.
        shape.Triangle({0, 1.06f, -0.47f}, {-0.26f, 0.98f, -0.47f}, {0, 0.9f, -0.47f}, color);
        shape.Triangle({0, 1.06f, -0.47f}, {0, 0.9f, -0.47f}, {-0.26f, 0.98f, -0.47f}, color);
    };
    tent();
    shape.AddAt({0.72f, 0, 0.34f}, Quat::Euler(0, -24, 0), Vec3::One * 0.72f, tent);
    shape.AddAt({0.62f, 0, -0.52f}, {}, [&] {
        // Each log runs from z 0.17 past the middle to -0.1, so the three turned copies cross in
        // the centre.
        shape.Around(3, [&] { shape.Limb({0, 0.04f, 0.17f}, {0, 0.07f, -0.1f}, 0.045f, 0.04f, Wood); });
        shape.Limb({0, 0.06f, 0}, {0.02f, 0.38f, 0}, 0.12f, 0, Rgb(0xF0772B));
        shape.Limb({-0.02f, 0.08f, -0.07f}, {0, 0.27f, -0.06f}, 0.07f, 0, Rgb(0xFFD75A));
    });
}

void Things::Volcano(Shape& shape, const Color&, const Words&) {
    const Color rock = Rgb(0x6B5A5C), lava = Rgb(0xFF7A2A), smoke = Rgb(0xA79FA6);
    shape.Turn({{0.95f, 0}, {0.55f, 0.55f}, {0.34f, 1}}, 9, rock, false);
    // Begins at the rock's last point, radius 0.34 at y 1, so the rim has no gap, then dips to
    // 0.93 for a shallow crater.
    shape.Turn({{0.34f, 1}, {0.22f, 0.93f}, {0, 0.93f}}, 9, lava, false);
    shape.Limb({-0.1f, 0.98f, -0.29f}, {-0.2f, 0.55f, -0.46f}, 0.07f, 0.09f, lava);
    // Carries on the stream above it: it starts 0.02 higher than that one ends and with the same
    // radius of 0.09, which hides the bend.
    shape.Limb({-0.2f, 0.57f, -0.46f}, {-0.14f, 0.16f, -0.78f}, 0.09f, 0.05f, lava);
    shape.Limb({-0.3f, 0.98f, 0.02f}, {-0.5f, 0.5f, 0.04f}, 0.06f, 0.04f, lava);
    shape.Limb({0.12f, 0.98f, -0.28f}, {0.24f, 0.6f, -0.42f}, 0.05f, 0.03f, Rgb(0xFFC24A));
    // The three puffs grow from 0.17 to 0.27 in width and drift towards +x as they rise, as if in
    // a wind.
    shape.Blob({0.02f, 1.16f, 0}, {0.17f, 0.14f, 0.17f}, smoke);
    shape.Blob({0.14f, 1.36f, 0.04f}, {0.23f, 0.17f, 0.21f}, Shaded(smoke, 1.1f));
    shape.Blob({0.36f, 1.55f, 0.06f}, {0.27f, 0.17f, 0.22f}, Shaded(smoke, 1.2f));
}

/// The skull and the ribs of a large beast, half buried.
void Things::Bones(Shape& shape, const Color&, const Words&) {
    for (int i = 0; i < 3; ++i) {
        // The ribs shrink towards the tail: x is 0.02, 0.29 and 0.56, with sizes 1, 0.83 and 0.66.
        // Size scales height and spread but not thickness.
        const float x = 0.02f + 0.27f * static_cast<float>(i), size = 1 - 0.17f * static_cast<float>(i);
        for (const float z : BothSides) {
            shape.Limb({x, 0, z * 0.3f * size}, {x, 0.42f * size, z * 0.38f * size}, 0.06f, 0.06f, Bone);
            // Starts slightly below the top of the lower half, 0.4 against 0.42, so that the joint
            // stays closed at each size. The tips stop short of the middle and leave the cage
            // open.
            shape.Limb({x, 0.4f * size, z * 0.38f * size}, {x - 0.05f, 0.72f * size, z * 0.12f * size}, 0.06f, 0.015f,
                       Bone);
        }
    }
    shape.AddAt({-0.4f, 0.24f, -0.2f}, Quat::Euler(0, -28, 0), [&] {
        shape.Blob({}, {0.2f, 0.2f, 0.19f}, Bone);
        shape.Limb({-0.08f, -0.04f, 0}, {-0.36f, -0.13f, 0}, 0.14f, 0.09f, Bone);
        for (const float z : BothSides) {
            shape.Blob({-0.15f, 0.06f, z * 0.1f}, {0.06f, 0.065f, 0.05f}, Ink);
            shape.Limb({0.04f, 0.12f, z * 0.13f}, {0.1f, 0.3f, z * 0.3f}, 0.06f, 0.045f, Shaded(Bone, 0.8f));
            shape.Limb({0.1f, 0.29f, z * 0.29f}, {-0.04f, 0.46f, z * 0.34f}, 0.045f, 0, Shaded(Bone, 0.8f));
        }
    });
}

void Things::Cloud(Shape& shape, const Color&, const Words&) {
    const Color white = Rgb(0xFBFCFF);
    // A ball has one radius, so the flattening comes from the place: the scale makes the 0.34 ball
    // about 0.27 high and 0.24 deep. It acts on the centres as well.
    shape.SetPlace({}, {}, {1, 0.8f, 0.7f});
    shape.Ball({0, 0.32f, 0}, 0.34f, white, 16);
    shape.Ball({-0.36f, 0.18f, 0}, 0.24f, white, 14);
    shape.Ball({0.36f, 0.2f, 0}, 0.27f, white, 14);
    shape.Ball({0.64f, 0.1f, 0}, 0.16f, white, 12);
    shape.Ball({-0.6f, 0.08f, 0}, 0.14f, white, 12);
    // Puts the default place back. Without this, whatever is added to the same shape next would be
    // squashed too.
    shape.SetPlace({});
}

void Things::Camel(Shape& shape, const Color&, const Words&) {
    const Color fur = Rgb(0xD9A25C), dark = Shaded(fur, 0.82f);
    for (const float x : {-0.26f, 0.24f})
        for (const float z : {-0.1f, 0.1f}) shape.Limb({x, 0.5f, z}, {x, 0, z}, 0.065f, 0.05f, dark);
    shape.Blob({0, 0.58f, 0}, {0.42f, 0.2f, 0.2f}, fur);
    for (const float x : {-0.17f, 0.19f}) shape.Blob({x, 0.76f, 0}, {0.15f, 0.18f, 0.13f}, fur);
    // The blanket lies between the humps, from x -0.085 to 0.105. Its half depth of 0.21 is just
    // more than the body's 0.2, so it shows on the flanks.
    shape.Box({0.01f, 0.66f, 0}, {0.19f, 0.24f, 0.42f}, Rgb(0xC23B32));
    shape.Bar({{-0.34f, 0.58f, 0}, {-0.54f, 0.56f, 0}, {-0.62f, 0.9f, 0}}, 0.09f, fur);
    shape.Limb({-0.58f, 0.96f, 0}, {-0.86f, 0.88f, 0}, 0.11f, 0.075f, fur, 8);
    for (const float z : BothSides) {
        shape.Limb({-0.56f, 1, z * 0.06f}, {-0.52f, 1.12f, z * 0.1f}, 0.035f, 0.015f, dark, 4);
        shape.Blob({-0.68f, 0.97f, z * 0.085f}, Vec3::One * 0.025f, Ink);
    }
    shape.Limb({0.4f, 0.62f, 0}, {0.52f, 0.34f, 0}, 0.03f, 0.02f, dark, 4);
}

/// A ship seen from the side, with sails in the given colour.
void Things::Boat(Shape& shape, const Color& color, const Words&) {
    const Color pale = Lerp(color, Color::White, 0.25f);
    shape.Slab({{-0.56f, 0.28f}, {0.46f, 0.24f}, {0.34f, 0}, {-0.3f, 0}}, 0.3f, DarkWood);
    // The planking is 0.36 thick and the hull below it 0.3, so it juts out by 0.03 on either side.
    shape.Slab({{-0.68f, 0.38f}, {0.5f, 0.34f}, {0.46f, 0.22f}, {-0.56f, 0.24f}}, 0.36f, Rgb(0xB06F3C));
    shape.Limb({0.06f, 0.3f, 0}, {0.06f, 1.22f, 0}, 0.03f, 0.022f, DarkWood);
    // The pair of sails is set once on either side of the mast's plane at z 0. Their upright
    // edges, x 0.1 and 0.02, keep 0.04 away from the mast at 0.06.
    for (const float z : {-0.03f, 0.03f}) {
        shape.AddAt({0, 0, z}, {}, [&] {
            shape.Gem({{0.1f, 0.42f}, {0.1f, 1.14f}, {0.52f, 0.44f}}, {0.2f, 0.62f, -0.09f}, color);
            shape.Gem({{0.02f, 0.42f}, {0.02f, 1.04f}, {-0.48f, 0.46f}}, {-0.12f, 0.6f, -0.09f}, pale);
        });
    }
    shape.Triangle({0.06f, 1.24f, 0}, {0.06f, 1.14f, 0}, {-0.16f, 1.19f, 0}, Gold);
}

/// A small island with a palm.
void Things::Isle(Shape& shape, const Color&, const Words&) {
    const Color leaf = Rgb(0x4FA64B);
    shape.Turn({{0.62f, 0}, {0.58f, 0.05f}}, 12, Rgb(0x6CC4E8), false);
    // The beach starts at y 0.04, just under the water's edge at 0.05 and with the same radius, so
    // no slit shows between them.
    shape.Turn({{0.58f, 0.04f}, {0.4f, 0.14f}, {0, 0.2f}}, 10, Rgb(0xF0D590), false);
    shape.Bar({{0.12f, 0.14f, 0}, {0.06f, 0.48f, 0}, {-0.06f, 0.8f, 0}}, 0.055f, Wood);
    // Around turns its copies about the upright axis of the current frame. The frame is therefore
    // moved to the top of the bent trunk first, or the leaves would circle the middle of the
    // island.
    shape.AddAt({-0.06f, 0.82f, 0}, {}, [&] {
        shape.Around(6, [&] {
            shape.Limb({0, 0, 0.02f}, {0, 0.1f, 0.26f}, 0.05f, 0.1f, leaf, 4);
            shape.Limb({0, 0.1f, 0.25f}, {0, -0.12f, 0.52f}, 0.1f, 0, Shaded(leaf, 0.85f), 4);
        });
        for (const float x : BothSides) shape.Blob({x * 0.07f, -0.06f, -0.07f}, Vec3::One * 0.065f, DarkWood);
    });
}

void Things::Whale(Shape& shape, const Color&, const Words&) {
    const Color skin = Rgb(0x3F7FB8);
    shape.Blob({-0.1f, 0.26f, 0}, {0.46f, 0.28f, 0.28f}, skin);
    // Belly and back both reach down to y -0.02, but the belly is shifted by -0.04 in z and so
    // shows on the near side.
    shape.Blob({-0.16f, 0.16f, -0.04f}, {0.4f, 0.18f, 0.26f}, Rgb(0xDCEBF5));
    shape.Bar({{0.2f, 0.3f, 0}, {0.5f, 0.36f, 0}, {0.58f, 0.58f, 0}}, 0.09f, skin);
    for (const float z : BothSides) {
        shape.Limb({0.58f, 0.56f, 0}, {0.62f, 0.74f, z * 0.28f}, 0.08f, 0.02f, skin, 4);
        shape.Blob({-0.34f, 0.32f, z * 0.23f}, Vec3::One * 0.035f, Ink);
    }
    // Both jets rise from one point at x -0.14 and bend apart, to x -0.34 and 0.06.
    for (const float x : BothSides)
        shape.Bar({{-0.14f, 0.5f, 0}, {-0.14f + x * 0.07f, 0.74f, 0}, {-0.14f + x * 0.2f, 0.7f, 0}}, 0.035f,
                  Rgb(0xA9E0F7));
}

void Things::Kraken(Shape& shape, const Color&, const Words&) {
    const Color skin = Rgb(0xD0483F);
    shape.Blob({0, 0.66f, 0}, {0.32f, 0.38f, 0.3f}, skin);
    shape.Around(8, [&] {
        shape.Limb({0, 0.42f, 0.14f}, {0, 0.1f, 0.4f}, 0.1f, 0.08f, skin);
        // The outer half climbs again from y 0.1 to 0.26 and swerves by 0.08 in x, so the eight
        // arms curl the same way round.
        shape.Limb({0, 0.1f, 0.38f}, {0.08f, 0.26f, 0.62f}, 0.08f, 0.02f, Shaded(skin, 1.2f));
    });
    for (const float x : BothSides) {
        shape.Blob({x * 0.14f, 0.56f, -0.25f}, {0.075f, 0.085f, 0.06f}, Plaster);
        // The pupil reaches z -0.34 and the white only -0.31. Moved back by 0.03 it would sink
        // into the eye.
        shape.Blob({x * 0.14f, 0.55f, -0.3f}, Vec3::One * 0.04f, Ink);
    }
}

void Things::Temple(Shape& shape, const Color& color, const Words&) {
    shape.Box({0, 0.06f, 0}, {1.2f, 0.12f, 0.9f}, Shaded(color, 0.85f));
    shape.Box({0, 0.4f, 0.14f}, {0.86f, 0.6f, 0.5f}, Shaded(color, 0.6f));
    // The columns run from y 0.1 to 0.72. The base ends at 0.12 and the slab above begins at 0.69,
    // so both ends are buried; a change of height must move slab and roof along.
    for (const float x : {-0.46f, -0.16f, 0.16f, 0.46f})
        shape.Limb({x, 0.1f, -0.32f}, {x, 0.72f, -0.32f}, 0.08f, 0.07f, color, 8);
    shape.Box({0, 0.75f, 0}, {1.16f, 0.12f, 0.86f}, Shaded(color, 0.9f));
    shape.Roof({0, 0.96f, 0}, {1.2f, 0.32f, 0.9f}, color);
}

void Things::Obelisk(Shape& shape, const Color& color, const Words&) {
    shape.Box({0, 0.07f, 0}, {0.5f, 0.14f, 0.5f}, Shaded(color, 0.8f));
    // Four sides make a square whose corners lie on the axes. The turn by 45 degrees brings its
    // flat sides to the front, in line with the base.
    shape.AddAt({}, Quat::Euler(0, 45, 0), [&] {
        shape.Turn({{0.25f, 0.14f}, {0.17f, 0.94f}}, 4, color, false);
        shape.Turn({{0.17f, 0.94f}, {0, 1.14f}}, 4, Gold, false);
    });
    // The front slopes from about z -0.163 at y 0.34 to -0.137 at y 0.7. The signs reach -0.18 and
    // so stand out at all three heights.
    for (const float y : {0.34f, 0.52f, 0.7f}) shape.Box({0, y, -0.15f}, {0.1f, 0.07f, 0.06f}, Rgb(0x2F7F86));
}

/// A palace of the desert, with a dome in the given colour.
void Things::Palace(Shape& shape, const Color& color, const Words&) {
    const Color wall = Rgb(0xF3E3BF);
    shape.Box({0, 0.24f, 0}, {0.84f, 0.48f, 0.6f}, wall);
    // The wall ends at z -0.3. Door and windows span -0.295 to -0.325, sunk in by a hair and
    // otherwise proud of it.
    shape.Box({0, 0.17f, -0.31f}, {0.2f, 0.34f, 0.03f}, DarkWood);
    for (const float x : BothSides) shape.Box({x * 0.27f, 0.26f, -0.31f}, {0.1f, 0.18f, 0.03f}, DarkWood);
    shape.Turn({{0.26f, 0.48f}, {0.33f, 0.62f}, {0.27f, 0.8f}, {0.08f, 0.94f}, {0, 1.08f}}, 12, color, false);
    for (const float x : BothSides) {
        shape.Limb({x * 0.55f, 0, -0.12f}, {x * 0.55f, 0.78f, -0.12f}, 0.1f, 0.085f, Shaded(wall, 0.95f), 8);
        // The cap starts 0.02 below the tower's top and is wider, 0.12 against 0.085, so it closes
        // the tower like a lid.
        shape.AddAt({x * 0.55f, 0.76f, -0.12f}, {}, [&] {
            shape.Turn({{0.12f, 0}, {0.12f, 0.05f}, {0.1f, 0.14f}, {0, 0.3f}}, 8, Gold, false);
        });
    }
}

}  // namespace engine
