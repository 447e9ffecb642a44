#include "ui/pages/PageView.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

void PageView::OnBackClicked() { _screens->CloseRequest(); }

}  // namespace Diza
