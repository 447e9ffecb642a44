#include "ui/widgets/DizaUIWidget.h"
#include "ui/utils/UiUtils.h"

namespace Diza {

void DizaUIWidget::Dispose() {
    if (!IsDestroyed()) UiUtils::Destroy(&Object());
}

}  // namespace Diza
