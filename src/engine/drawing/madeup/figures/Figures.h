#pragma once
#include "base/Ptr.h"
#include "base/enums.h"
#include "base/vectors.h"
#include <map>
#include <optional>

namespace engine {

class Mesh;

enum class FigureSide { Friendly, Enemy };

/// The parts that move separately. Legs and torso are attached to the rider, arms to the torso, held things to the
/// arms, and the mount's legs to the mount.
enum class FigurePart { LeftLeg, RightLeg, Torso, LeftArm, RightArm, Offhand, Weapon, Mount, FrontLegs, HindLegs };
ENUM_NAMES(FigurePart, LeftLeg, RightLeg, Torso, LeftArm, RightArm, Offhand, Weapon, Mount, FrontLegs, HindLegs)

/// How a figure attacks. The names are those in the table of looks.
enum class FigureMoves { swing, thrust, shoot, cast };
ENUM_NAMES(FigureMoves, swing, thrust, shoot, cast)

struct PlacedMesh {
    Ptr<Mesh> mesh;
    Matrix place;
};

/// A soldier made of separate parts, about one unit high, looking along +z.
struct Figure {
    /// Returns the joint of a part, relative to the part that carries it. Held things return zero: they are attached to
    /// a hand.
    static Vec3 JointOf(FigurePart part);

    /// Returns null if the figure doesn't have this part.
    const Ptr<Mesh>& MeshOf(FigurePart part) const { return parts[static_cast<size_t>(part)]; }
    std::vector<PlacedMesh> AtRest() const;
    /// All parts in one mesh.
    Ptr<Mesh> Whole() const;
    /// The centre of the head at rest.
    Vec3 Head() const;

    Ptr<Mesh> parts[10];
    float size = 1;
    Vec3 seat;               // the rider's position on the mount
    Vec3 build = Vec3::One;  // scale of the rider
    FigureMoves moves = FigureMoves::swing;
};

/// The figures described in the table of looks. Each is made once. A part of the player.
class Figures {
public:
    static Figures& Current();

    /// Without a side, the one in the figure's look counts. For a name without a row, the look is guessed from its
    /// words.
    const Figure& Get(std::string_view name, std::optional<FigureSide> side = std::nullopt);
    /// Returns a weapon made from its name. If its look has no shape, it is the kind of weapon that `holder` carries.
    Ptr<Mesh> GetWeapon(std::string_view name, std::string_view holder);

private:
    std::map<std::pair<std::string, std::optional<FigureSide>>, Figure> _figures;
    std::map<std::pair<std::string, std::string>, Ptr<Mesh>> _weapons;
};

}  // namespace engine
