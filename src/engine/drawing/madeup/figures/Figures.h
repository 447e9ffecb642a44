#pragma once
#include "base/Ptr.h"
#include "base/enums.h"
#include "base/vectors.h"
#include <map>
#include <optional>

namespace engine {

class Mesh;

enum class FigureSide { Friendly, Enemy };

/// What moves by itself. Legs and torso stand on the rider, arms on the torso, what is held on the arms, and the
/// mount's legs on the mount.
enum class FigurePart { LeftLeg, RightLeg, Torso, LeftArm, RightArm, Offhand, Weapon, Mount, FrontLegs, HindLegs };
ENUM_NAMES(FigurePart, LeftLeg, RightLeg, Torso, LeftArm, RightArm, Offhand, Weapon, Mount, FrontLegs, HindLegs)

/// How a figure attacks; the names are the table's.
enum class FigureMoves { swing, thrust, shoot, cast };
ENUM_NAMES(FigureMoves, swing, thrust, shoot, cast)

struct PlacedMesh {
    Ptr<Mesh> mesh;
    Matrix place;
};

/// A soldier in pieces, about one unit high, looking along +z.
struct Figure {
    /// Where a part stands on the one that carries it. A hand is a joint of its own: what it holds stands at zero.
    static Vec3 JointOf(FigurePart part);

    /// None for a part that this figure doesn't have.
    const Ptr<Mesh>& MeshOf(FigurePart part) const { return parts[static_cast<size_t>(part)]; }
    std::vector<PlacedMesh> AtRest() const;
    /// The same in one mesh.
    Ptr<Mesh> Whole() const;
    /// The middle of its head at rest.
    Vec3 Head() const;

    Ptr<Mesh> parts[10];
    float size = 1;
    Vec3 seat;               // of the rider
    Vec3 build = Vec3::One;  // the rider's scale
    FigureMoves moves = FigureMoves::swing;
};

/// The figures that the table of looks describes, each made once. A part of the player.
class Figures {
public:
    static Figures& Current();

    /// Without a side it takes the one of its look. A name without a row is guessed from its words.
    const Figure& Get(std::string_view name, std::optional<FigureSide> side = std::nullopt);
    /// A weapon whose look has no shape is the kind that its holder carries anyway.
    Ptr<Mesh> GetWeapon(std::string_view name, std::string_view holder);

private:
    std::map<std::pair<std::string, std::optional<FigureSide>>, Figure> _figures;
    std::map<std::pair<std::string, std::string>, Ptr<Mesh>> _weapons;
};

}  // namespace engine
