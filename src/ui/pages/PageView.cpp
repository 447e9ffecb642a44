#include "ui/pages/PageView.h"
#include "frame/composition/MetaGameInstaller.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

void PageView::OnBackClicked() { MetaGameInstaller::Resolve<IUIExecutor>().CloseRequest(); }

}  // namespace Diza
