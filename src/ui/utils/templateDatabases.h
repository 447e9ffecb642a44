#pragma once
#include "engine/content/SettingsAsset.h"
#include "engine/scene/Component.h"

namespace Diza {

enum class PanelType {
    None,
    LevelUp,
    CoreGameHUD,
    EndBattle,
    DamageNumbers,
    Popup,
    NotificationsItem,
    NotificationsGrid,
    Barracks,
    RewardChest,
    ArmySetupHUD,
    ItemFusion,
    UnitInformation,
    Invasion,
    RankingItem,
    RankingsList,
    Shop,
    QuestFinished,
    NewBarracks,
    BarracksPopup,
    TutorialCharacter,
    Exception,
    BarracksBetterItem,
    BarracksUpgradeRegiment,
    BarracksUpgradeItems,
    BarracksDisenchantItems,
    StackSize,
    ActionEstimation,
    Tooltip,
    SwipeableMenu,
    Promotion,
};
ENUM_NAMES(PanelType, None, LevelUp, CoreGameHUD, EndBattle, DamageNumbers, Popup, NotificationsItem, NotificationsGrid,
           Barracks, RewardChest, ArmySetupHUD, ItemFusion, UnitInformation, Invasion, RankingItem, RankingsList, Shop,
           QuestFinished, NewBarracks, BarracksPopup, TutorialCharacter, Exception, BarracksBetterItem,
           BarracksUpgradeRegiment, BarracksUpgradeItems, BarracksDisenchantItems, StackSize, ActionEstimation, Tooltip,
           SwipeableMenu, Promotion)

enum class TooltipType { Regiment, Ability, Item, RegimentInGame, Feature };
ENUM_NAMES(TooltipType, Regiment, Ability, Item, RegimentInGame, Feature)

struct PanelData {
    PanelType type = PanelType::None;
    Ref<engine::SceneObject> source;

    FIELDS((type, "_PanelType"), (source, "_PanelTemplate"))
};

struct TooltipData {
    TooltipType type = TooltipType::Regiment;
    Ref<engine::SceneObject> source;

    FIELDS((type, "_TooltipType"), (source, "_TooltipTemplate"))
};

/// A set of templates with one for each kind.
template <class Entry>
class TemplateDatabase : public engine::SettingsAsset {
public:
    using Type = decltype(Entry::type);

    const std::vector<Entry>& Database() const { return _database; }
    /// Returns null for an unknown kind.
    const Entry* GetItem(Type kind) const {
        const auto found = std::ranges::find(_database, kind, &Entry::type);
        return found == _database.end() ? nullptr : &*found;
    }
    bool HaveItem(Type kind) const { return GetItem(kind) != nullptr; }
    void AddItem(Type kind, Ref<engine::SceneObject> source) {
        if (source && !HaveItem(kind)) _database.push_back({kind, source});
    }
    void RemoveItem(Type kind) {
        if (const Entry* entry = GetItem(kind)) _database.erase(_database.begin() + (entry - _database.data()));
    }

    FIELDS(_database)

private:
    std::vector<Entry> _database;
};

class PanelsDatabase final : public TemplateDatabase<PanelData> {};
class TooltipsDatabase final : public TemplateDatabase<TooltipData> {};

/// Names a kind of panel.
class UIOpenPanel final : public engine::Component {
public:
    PanelType Panel() const { return panel; }

    FIELDS(panel)

private:
    PanelType panel = PanelType::None;
};

}  // namespace Diza
