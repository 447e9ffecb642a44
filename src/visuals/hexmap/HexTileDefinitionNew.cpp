#include "visuals/hexmap/HexTileDefinitionNew.h"

namespace Diza {
namespace {

using Definition = DefinitionBase;

constexpr Definition::NameList Definition::*InheritedLists[] = {&Definition::Attach,        &Definition::MiddleAttach,
                                                                &Definition::MiddleVersion, &Definition::Overlays,
                                                                &Definition::Props,         &Definition::WorldMerge};
constexpr std::tuple ComparedValues{&Definition::Mesh,
                                    &Definition::MergeAttach,
                                    &Definition::UseHeightModForOffsetPlayCol,
                                    &Definition::Walkable,
                                    &Definition::Water,
                                    &Definition::Collision,
                                    &Definition::OffsetPlayCollision,
                                    &Definition::WorldMergeHeightOffset};

}  // namespace

int DefinitionBase::Compare(const DefinitionBase& a, const DefinitionBase& b) {
    int differences = std::apply([&](auto... value) { return ((a.*value != b.*value) + ...); }, ComparedValues);
    for (const auto list : InheritedLists) differences += a.*list != b.*list;
    return differences + (a.Inherit != b.Inherit);
}

void DefinitionBase::NullPropertyIfSame(DefinitionBase& a, const DefinitionBase& reference) {
    std::apply([&](auto... value) { (NullIfSame(a.*value, reference.*value), ...); }, ComparedValues);
    NullIfSame(a.ConnectionBitmask, reference.ConnectionBitmask);
    NullIfSame(a.Type, reference.Type);
    for (const auto list : InheritedLists) NullListIfSameOrEmpty(a.*list, reference.*list);
}

void DefinitionBase::NullListIfSameOrEmpty(NameList& a, const NameList& reference) {
    if (a && (!reference || a->empty() || a == reference)) a.reset();
}

}  // namespace Diza
