#pragma once
#include "engine/ui/UIGrid.h"
#include "engine/ui/UIScrollView.h"
#include "features/projectlist/projectTiles.h"

namespace Diza {

/// The column of project tiles. A tile stays for as long as its project does.
class ProjectListView final : public BaseViewOf<Ptr<ProjectListViewData>> {
public:
    void Hide() { Object().SetActive(false); }

    FIELDS_OF(BaseView, _grid, _scrollView)

private:
    void OnDataContextUpdate(const Ptr<ProjectListViewData>& data) override;
    /// Returns null for a kind without a template.
    Ref<BaseProjectListItemView> CreateItem(const Ptr<BaseProjectListItem>& item) const;
    void Rearrange();

    Ref<engine::UIGrid> _grid;
    Ref<engine::UIScrollView> _scrollView;
    std::vector<Ref<BaseProjectListItemView>> _items;
};

}  // namespace Diza
