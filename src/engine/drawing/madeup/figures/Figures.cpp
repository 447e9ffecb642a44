/*
 * Turns a name into a figure made of separate meshes, one for each body part. LookOfFigure finds
 * or guesses the traits, Outfit settles the colours, and MakeFigure has each part drawn around its
 * own joint. AtRest then puts the parts together, and Whole merges them into one mesh. Figures
 * keeps what it has made, by name and side for figures and by name and holder for weapons.
 */
#include "engine/drawing/madeup/figures/Figures.h"
#include "engine/Player.h"
#include "engine/drawing/madeup/Words.h"
#include "engine/drawing/madeup/figures/Outfit.h"
#include "engine/drawing/madeup/pictures.h"
#include "engine/ui/Style.h"

namespace engine {
namespace {

constexpr Vec3 Saddle{0, 0.36f, -0.03f};

// Factors for the width, height and depth of the body. A look whose build isn't listed here keeps
// the figure's initial one.
constexpr std::pair<std::string_view, Vec3> Builds[] = {
    {"slim", {0.9f, 1, 0.9f}},
    {"brute", {1.26f, 1.06f, 1.22f}},
    {"stout", {1.2f, 0.82f, 1.16f}},
    {"small", {0.88f, 0.74f, 0.88f}},
    {"none", {0, 0, 0}},  // only the mount is drawn
};

struct GuessedFigure {
    std::initializer_list<std::string_view> words;
    const char* like;
};
constexpr GuessedFigure GuessedFigures[] = {
    {{"mage", "wizard", "priest", "shaman", "witch", "druid"}, "class_05"},
    {{"archer", "hunter", "ranger", "scout", "bow"}, "class_02"},
    {{"rider", "cavalry", "horse", "knight", "lancer"}, "class_04"},
    {{"spear", "pike", "halberd"}, "class_06"},
};

Look LookOfFigure(std::string_view name) {
    if (std::optional<Look> known = Looks::Current().Find(LookKind::Model, name)) return *known;
    const Words words(name);
    const char* like = "class_01";
    // The loop doesn't stop at a match, so the last fitting row wins: "archer_knight" first gets
    // "class_02" and then "class_04".
    for (const GuessedFigure& row : GuessedFigures)
        if (words.Has(row.words)) like = row.like;
    // If the table lacks even this row, the look is empty and the figure gets the default colours
    // of Outfit.
    Look look = Looks::Current().Find(LookKind::Model, like).value_or(Look());
    if (words.Has({"red", "enemy"})) look.Set("side", "enemy");
    return look;
}

/// Returns null if nothing was drawn.
template <class Draw>
Ptr<Mesh> MeshFrom(std::string_view name, const Draw& draw) {
    Shape shape;
    draw(shape);
    const Ptr<Mesh> mesh = shape.Finish(std::string(name));
    return mesh->vertices.empty() ? nullptr : mesh;
}

Figure MakeFigure(const Outfit& outfit) {
    Figure figure;
    // Leaves null in the slot of a part for which nothing was drawn, so users of the parts have to
    // check for it.
    const auto add = [&](FigurePart part, auto draw, auto... more) {
        figure.parts[static_cast<size_t>(part)] =
            MeshFrom(NameOf(part), [&](Shape& shape) { draw(shape, outfit, more...); });
    };
    figure.size = outfit.look.Number("size", 1);
    for (const auto& [name, scale] : Builds)
        if (outfit.look.Text("build") == name) figure.build = scale;
    if (outfit.look.Has("moves") && !Parse(outfit.look.Text("moves"), figure.moves))
        throw GameError("no figure moves by " + std::string(outfit.look.Text("moves")));

    // The mount has to come first, because its presence decides which legs are drawn and how the
    // rider is scaled and seated.
    add(FigurePart::Mount, DrawMount);
    if (figure.MeshOf(FigurePart::Mount)) {
        add(FigurePart::FrontLegs, DrawMountLegs);
        add(FigurePart::HindLegs, DrawMountLegs);
        figure.build *= 0.9f;
        // Raises short riders so that every torso begins at the same height. "small" has a height
        // of 0.74 * 0.9 = 0.666, which adds 0.07 to the seat: 0.43 + 0.3 * 0.666 is 0.63, the same
        // as 0.36 + 0.3 * 0.9 for a build of height 1.
        figure.seat = Saddle + Vec3(0, 0.3f * (0.9f - figure.build.y), 0);
    } else {
        add(FigurePart::LeftLeg, DrawLeg);
        add(FigurePart::RightLeg, DrawLeg);
    }
    // The build "none" is still zero after the scaling above, so this ends with the mount and its
    // legs.
    if (figure.build == Vec3::Zero) return figure;
    add(FigurePart::Torso, DrawTorso);
    add(FigurePart::LeftArm, DrawArm, -1.0f);
    add(FigurePart::RightArm, DrawArm, 1.0f);
    add(FigurePart::Offhand, DrawHeld, "offhand");
    add(FigurePart::Weapon, DrawHeld, "weapon");
    return figure;
}

/// Returns the position of a part at rest, relative to the rider or the mount.
Vec3 RestingPlace(FigurePart part) {
    const Vec3 joint = Figure::JointOf(part);
    switch (part) {
    case FigurePart::LeftArm:
    case FigurePart::RightArm:
        // Joints are relative to the part that carries them, so the position adds up along the
        // chain from the hand to the arm to the torso.
        return RestingPlace(FigurePart::Torso) + joint;
    case FigurePart::Offhand:
        return RestingPlace(FigurePart::LeftArm) + Scale(RightHandOnArm, {-1, 1, 1});
    case FigurePart::Weapon:
        return RestingPlace(FigurePart::RightArm) + RightHandOnArm;
    default:
        return joint;
    }
}

}  // namespace

Outfit::Outfit(Look traits, std::optional<FigureSide> side) : look(std::move(traits)) {
    // A side given by the caller overrides the one in the look. Without either, the figure is
    // friendly.
    const bool isEnemy = side ? side == FigureSide::Enemy : look.Text("side") == "enemy";
    livery = Looks::Current().FindColor(isEnemy ? "enemy" : "friendly").value_or(isEnemy ? Style::Red : Style::Blue);
    skin = look.Color("skin", Rgb(0xF0BE96));
    hair = look.Color("hair", Rgb(0x6B4226));
    cloth = look.Color("cloth", Rgb(0x7A5638));
    metal = look.Color("metal", Rgb(0xC3CCD8));
    trim = look.Color("trim", Style::Gold);
    coat = look.Color("coat", Rgb(0x8A5A38));
    glow = look.Color("color", Rgb(0x8FE3FF));
}

// A trait that is missing or "none" draws nothing, but an unknown name throws, so that a typing
// mistake in the table doesn't just leave a piece out.
void DrawPiece(std::span<const FigurePiece> pieces, std::string_view trait, Shape& shape, const Outfit& outfit) {
    const std::string_view name = outfit.look.Text(trait);
    if (name.empty() || name == "none") return;
    const auto piece = std::ranges::find(pieces, name, &FigurePiece::name);
    if (piece == pieces.end()) throw GameError("figures have no " + std::string(trait) + " " + std::string(name));
    piece->draw(shape, outfit);
}

Vec3 Figure::JointOf(FigurePart part) {
    // Indexed by FigurePart, so the entries must keep the order of that enum.
    constexpr Vec3 Joints[] = {
        {-0.085f, 0.3f, 0}, {0.085f, 0.3f, 0},  {0, 0.3f, 0}, {-0.19f, 0.3f, 0}, {0.19f, 0.3f, 0}, {}, {}, {},
        {0, 0.36f, 0.21f},  {0, 0.36f, -0.23f},
    };
    return Joints[static_cast<size_t>(part)];
}

std::vector<PlacedMesh> Figure::AtRest() const {
    std::vector<PlacedMesh> placed;
    for (size_t i = 0; i < std::size(parts); ++i) {
        const auto part = static_cast<FigurePart>(i);
        // Parts before Mount in the enum belong to the rider: they take the build and sit on the
        // seat. The mount and its legs take only the size.
        const bool rides = part < FigurePart::Mount;
        const Vec3 scale = (rides ? build : Vec3::One) * size;
        if (parts[i])
            placed.push_back(
                {parts[i], Matrix::TRS((rides ? seat * size : Vec3()) + Scale(RestingPlace(part), scale), {}, scale)});
    }
    return placed;
}

Ptr<Mesh> Figure::Whole() const {
    Shape shape;
    for (const auto& [mesh, place] : AtRest()) shape.Append(*mesh, place);
    return shape.Finish("Figure");
}

// Follows the same formula as AtRest for the torso, so the two have to change together.
Vec3 Figure::Head() const { return (seat + Scale(JointOf(FigurePart::Torso) + HeadOnTorso, build)) * size; }

Figures& Figures::Current() { return Player::Current().Part<Figures>(); }

const Figure& Figures::Get(std::string_view name, std::optional<FigureSide> side) {
    // A figure asked for without a side is kept apart from those with one, since its look decides
    // the side.
    const std::pair key(std::string(LastPart(name)), side);
    const auto known = _figures.find(key);
    if (known != _figures.end()) return known->second;
    return _figures.emplace(key, MakeFigure(Outfit(LookOfFigure(key.first), side))).first->second;
}

Ptr<Mesh> Figures::GetWeapon(std::string_view name, std::string_view holder) {
    // A reference to the slot in the map, which is null at first and is filled by the assignment
    // below.
    Ptr<Mesh>& mesh = _weapons[{std::string(name), std::string(holder)}];
    if (mesh) return mesh;
    Look look = LookOfFigure(holder);
    // The weapon's traits replace those of the holder. What they don't mention, such as the side
    // or the metal, stays as the holder has it, which is why the holder is part of the key.
    look.Add(Looks::Current().Find(LookKind::Model, "weapon_" + std::string(name)).value_or(Look()));
    return mesh = MeshFrom(name, [&](Shape& shape) { DrawHeld(shape, Outfit(look, std::nullopt), "weapon"); });
}

}  // namespace engine
