#include "lists/classes/screens.h"
#include "lists/classes/popups.h"
#include "ui/popups/PopupOpeners.h"
#include "ui/popups/popupRequests.h"
#include "ui/screens/UIStateHandlerFactory.h"

namespace Diza {

/// Registers the screens and popups of the features with the UI.
void ListScreensAndPopups() {
#define ROW(Class) factory.AddHandlerClass<Class>(#Class);
    UIStateHandlerFactory::listed = [](UIStateHandlerFactory& factory) {
#include "lists/classes/screens.inc"
    };
#undef ROW

#define ROW(Class) openers.Add<Class>();
    PopupOpeners::listed = [](PopupOpeners& openers) {
#include "lists/classes/popups.inc"
    };
#undef ROW
}

}  // namespace Diza
