#pragma once

namespace Diza {

// Options for how a card is shown, so that one layout can be used in every screen.

/// Can be combined as flags.
enum class RegimentImprovementType { None = 0, Item = 1, Upgrade = 2, Promotion = 4 };

constexpr RegimentImprovementType operator|(RegimentImprovementType a, RegimentImprovementType b) {
    return static_cast<RegimentImprovementType>(static_cast<int>(a) | static_cast<int>(b));
}

struct RegimentDisplayOptions {
    bool ProgressBar = false;
    bool DisableCollider = false;
    bool KeepImprovementHidden = false;
    bool HideRecovering = false;  // also shows the full stack, unless ShowCurrentStacksize is set
    bool ShowShardProgress = false;
    RegimentImprovementType ImprovementType = RegimentImprovementType::None;  // what switches on the marker
    bool HideQuest = false;
    bool Purchasable = false;
    bool ShowCurrentStacksize = false;
    bool ShowRaidTimer = false;
    bool StandsStill = false;  // the screen tells when the soldiers change, as in battle

    bool Marks(RegimentImprovementType type) const {
        return static_cast<int>(ImprovementType) & static_cast<int>(type);
    }
};

/// How an item that the player hasn't looked at yet is marked.
enum class NewItemEffect { ShineLoop, ShineOnceAndDontSaveAsSeen, NoEffect };
using NewCardEffect = NewItemEffect;

struct ItemDisplayOptions {
    bool ReactToFusion = false;
    bool DisableCollider = false;
    bool KeepImprovementHidden = false;
    NewItemEffect NewItem = NewItemEffect::ShineLoop;
    bool ShowCounter = false;
};

struct ItemEquipWidgetDisplayOptions {
    bool HideSelectionFrame = false;
};

struct TrainingCardDisplayOptions {
    bool DisableCollider = false;
    bool KeepImprovementHidden = false;
    bool ShowCounter = false;
    bool IsSlot = false;
    NewCardEffect NewCard = NewCardEffect::ShineLoop;
};

enum class ConsumableAmountDisplayOptions { PlainAmount, FancyAmount };

struct ConsumableDisplayOptions {
    bool DisableCollider = false;
    ConsumableAmountDisplayOptions AmountDisplayOption = ConsumableAmountDisplayOptions::PlainAmount;
};

}  // namespace Diza
