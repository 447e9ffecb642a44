#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UIGrid.h"
#include "features/alliance/crests/CrestStorage.h"

namespace Diza {

struct CrestSelectionViewData {
    ::Diza::CrestStorage CrestStorage;
    std::vector<std::string> AvailableCrest;
    int CrestVfxSortOrder = 0;
};

/// The popup for choosing a crest. Its grid is built only once.
class CrestSelectionView final : public engine::Component {
public:
    Event<const std::string&> OnCrestSelected;

    void Initialize(const CrestSelectionViewData& viewData);
    void ShowLoadingSpinner() { loadingSpinner->SetActive(true); }
    void HideLoadingSpinner() { loadingSpinner->SetActive(false); }
    void Show() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }

    void OnSelectTapped();

    FIELDS(grid, selectButton, loadingSpinner, selectionMark)
    ACTIONS(OnSelectTapped, Hide)

private:
    void AddCrest(const std::string& crestId, const CrestSelectionViewData& viewData);
    void Select(const std::string& crestId, const engine::SceneObject& crest);

    Ref<engine::UIGrid> grid;
    Ref<engine::UIButton> selectButton;
    Ref<engine::SceneObject> loadingSpinner;
    Ref<engine::SceneObject> selectionMark;  // the mark behind the selected crest
    bool _isInitialized = false;
    std::string _selectedCrestId;
};

/// Adds an effect to a button that is related to crests.
class AllianceCrestSelectViewButton final : public engine::Component {
public:
    void OnCreated() override;

    FIELDS(vfx)

private:
    Ref<engine::SceneObject> vfx;  // a template
};

}  // namespace Diza
