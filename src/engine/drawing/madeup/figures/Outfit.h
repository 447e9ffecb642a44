#pragma once
#include "engine/drawing/madeup/Looks.h"
#include "engine/drawing/madeup/Shape.h"
#include "engine/drawing/madeup/figures/Figures.h"

namespace engine {

/// The look of a figure with all its colours.
struct Outfit {
    Outfit(Look look, std::optional<FigureSide> side);

    Look look;
    Color livery;  // colour of its side
    Color skin;
    Color hair;
    Color cloth;
    Color metal;
    Color trim;
    Color coat;  // of the mount
    Color glow;  // of magic things
};

/// One possible value of a trait, such as "kettle" for the trait "head".
struct FigurePiece {
    std::string_view name;
    void (*draw)(Shape& shape, const Outfit& outfit);
};

/// Draws the piece that the outfit has for the trait. Draws nothing if there is none or it is "none"; throws for an
/// unknown name.
void DrawPiece(std::span<const FigurePiece> pieces, std::string_view trait, Shape& shape, const Outfit& outfit);

// Each function draws a part around its joint.

inline constexpr Vec3 HeadOnTorso{0, 0.5f, 0.01f};
inline constexpr Vec3 RightHandOnArm{0.075f, -0.16f, 0.15f};

void DrawHead(Shape& shape, const Outfit& outfit);
void DrawTorso(Shape& shape, const Outfit& outfit);
/// `side`: -1 is left, 1 is right.
void DrawArm(Shape& shape, const Outfit& outfit, float side);
void DrawLeg(Shape& shape, const Outfit& outfit);
/// `trait`: "weapon" or "offhand".
void DrawHeld(Shape& shape, const Outfit& outfit, std::string_view trait);
void DrawMount(Shape& shape, const Outfit& outfit);
void DrawMountLegs(Shape& shape, const Outfit& outfit);

}  // namespace engine
