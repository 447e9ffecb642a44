#include "ui/widgets/DizaUIWidget.h"
#include "assets/templates/UiUtils.h"

namespace Diza {

void DizaUIWidget::Dispose() {
    if (!IsDestroyed()) UiUtils::Destroy(&Object());
}

}  // namespace Diza
