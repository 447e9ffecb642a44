#include "ui/screens/BaseUI.h"

namespace Diza {

engine::Routine BaseUI::OnPreEntry() { co_return; }

engine::Routine BaseUI::OnPreExit() { co_return; }

}  // namespace Diza
