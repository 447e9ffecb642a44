#pragma once
#include "foundation/enumerations.h"

namespace Diza {

/// The places for equipment that screens show.
enum class Slot { Weapon, Armor, Banner, Undefined };
ENUM_NAMES(Slot, Weapon, Armor, Banner, Undefined)

inline Slot ToSlot(ItemSlot slot) { return slot <= ItemSlot::Banner ? static_cast<Slot>(slot) : Slot::Undefined; }
inline ItemSlot ToItemSlot(Slot slot) { return slot <= Slot::Banner ? static_cast<ItemSlot>(slot) : ItemSlot::None; }

class ISlotPresenter {
public:
    virtual ~ISlotPresenter() = default;
    virtual ::Diza::Slot Slot() const = 0;
};

class SlotPresenter final : public ISlotPresenter {
public:
    explicit SlotPresenter(::Diza::Slot slot) : _slot(slot) {}
    ::Diza::Slot Slot() const override { return _slot; }

private:
    ::Diza::Slot _slot;
};

}  // namespace Diza
