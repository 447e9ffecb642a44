/*
 * Lists the basic UI classes with Class when the UI is opened, then calls ListTouched if the
 * program has one.
 */
#include "engine/Player.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIPopupList.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UIScrollView.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITable.h"
#include "engine/ui/UITexture.h"
#include "engine/ui/UIToggle.h"
#include "engine/view.h"

namespace engine {
namespace {

template <class... T>
void List() {
    (Class::List(Class::Of<T>()), ...);
}

} // namespace

// A weak function that nothing defines has a null address, so the program links without it and
// OpenUI can test for it.
__attribute__((weak)) void ListTouched(); // until touches and springs are there

void OpenUI(Player&) {
    List<UIRoot, UIPanel, UIWidget, UILabel, UISprite, UISpriteAnimation, UITexture>();
    if (ListTouched)
        ListTouched(); // and DressPlainTemplates()
}

} // namespace engine
