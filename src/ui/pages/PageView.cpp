#include "ui/pages/PageView.h"
#include "frame/composition/MetaGameInstaller.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

void PageView::OnBackClicked() { MetaGameInstaller::Resolve<IUIExecutor>().CloseRequest(); }

void PageView::SelectTab(const std::vector<Ref<engine::UIButton>>& tabs, size_t selected) {
    for (size_t i = 0; i < tabs.size(); ++i) tabs[i]->SetNormalSprite(i == selected ? "tab_active" : "tab");
}

}  // namespace Diza
