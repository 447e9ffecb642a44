#pragma once

#include "engine/ui/UIWidget.h"
#include "foundation/Pair.h"
#include "frame/Callback.h"
#include "ui/table/IUITableViewCell.h"
#include "ui/widgets/DizaUIWidget.h"

namespace engine {
class AudioClip;
class UIButton;
class UISprite;
}  // namespace engine

namespace Diza {

class IPVSELevelPresenter;
class IPVSEPresenter;
class UIPlaySound;
class UIScrollTableView;

using IslandLevelAction = std::function<void(Ptr<IPVSELevelPresenter>)>;

/// One level of the island: its number, and its best medal or its lock.
class BrigandIslandCell final : public DizaUIWidget, public IUITableViewCell {
public:
    static constexpr const char* ClassReuseIdentifier = "BrigandIslandCell";
    static constexpr int LOCK_INDEX = 4;

    /// `isLock` says that the whole island is closed.
    void Show(const Ptr<IPVSELevelPresenter>& levelInfo, bool isLock, IslandLevelAction onSelect);
    void Select(bool selected);
    void ShowSelected(bool selected);
    const std::string& Id() const { return _id; }

    std::string ReuseIdentifier() const override { return ClassReuseIdentifier; }
    engine::UIWidget* Widget() const override { return Get<engine::UIWidget>(); }

    Ref<engine::UILabel> LevelIndex;
    Ref<engine::UIButton> Button;
    Ref<engine::SceneObject> Selected;
    std::vector<Ref<engine::SceneObject>> Medals;  // none, bronze, silver, gold, locked
    Ref<UIPlaySound> PlaySound;
    Ref<engine::AudioClip> LockSound, UnLockedSound;

    FIELDS_OF(DizaUIWidget, LevelIndex, Button, Selected, Medals, PlaySound, LockSound, UnLockedSound)

private:
    std::string _id;
    Callback _onSelect;
};

/// Creates the cells for the list of levels, and highlights the selected one.
class BrigandIslandLevelsCellDataSource final : public AUITableViewCellSource {
public:
    void Init(Ptr<IPVSEPresenter> presenter, UIScrollTableView& scrollView, bool isLock, IslandLevelAction onSelect);
    /// Returns -1 when nothing is selected.
    int SelectedIndex() const { return _selectedIndex; }
    void SetSelectedIndex(int index);

    int GetNumCells() override;
    float GetHeightForCellAtIndex(int index) override;
    IUITableViewCell* GetCellAtIndex(UIScrollTableView& scrollView, int index) override;

    Ref<BrigandIslandCell> CellTemplate;

    FIELDS_OF(AUITableViewCellSource, CellTemplate)

private:
    void Mark(int index, bool selected);

    Ptr<IPVSEPresenter> _pvsePresenter;
    Ref<UIScrollTableView> _scrollView;
    IslandLevelAction _onSelect;
    int _selectedIndex = -1;
    bool _isLock = false;
};

/// The island's levels in a row.
class BrigandIslandLevelsWidget final : public engine::Component {
public:
    void Init(Ptr<IPVSEPresenter> presenter, bool isLock, IslandLevelAction onSelect);
    /// A null level clears the selection.
    void SelectLevel(const Ptr<IPVSELevelPresenter>& level, bool animated);

    Ref<BrigandIslandLevelsCellDataSource> CellDataSource;
    Ref<UIScrollTableView> ScrollView;

    FIELDS(CellDataSource, ScrollView)
};

/// Shows which medals of a level are won, and what the others require.
class BrigandIslandInfoWidget final : public engine::Component {
public:
    static constexpr const char* COMPLETED_LOCALE = "BrigandIsland_Open_MedalCompleted";

    void UpdateWidget(const IPVSELevelPresenter& level);

    Color UncompletedColor, CompleteColor;
    Ref<engine::UISprite> Bronze_Medal, Silver_Medal, Gold_Medal;
    Ref<engine::UILabel> Bronze_Text, Silver_Text, Gold_Text;

    FIELDS(UncompletedColor, CompleteColor, Bronze_Medal, Silver_Medal, Gold_Medal, Bronze_Text, Silver_Text, Gold_Text)
};

}  // namespace Diza
