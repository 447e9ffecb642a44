#include "engine/Player.h"
#include "engine/layout/LayoutBox.h"
#include "engine/subsystems.h"
#include "engine/ui/BackKeyTarget.h"
#include "engine/ui/PopIn.h"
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

namespace engine {
namespace {

template <class... T>
void List() {
    (Class::List(Class::Of<T>()), ...);
}

}  // namespace

void OpenUI(Player&) {
    List<UIRoot, UIPanel, PopIn, UIWidget, UILabel, UISprite, UISpriteAnimation, UITexture>();
    List<UIButton, UIToggle, UIProgressBar, UISlider, UIScrollBar, UISliderGrip, UIInput, UIPopupList, BackKeyTarget>();
    List<UIGrid, UITable, UIScrollView, UIDragScrollView, UICenterOnChild, UIWrapContent, LayoutBox>();
}

}  // namespace engine
