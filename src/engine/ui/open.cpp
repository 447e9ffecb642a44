#include "engine/Player.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITexture.h"
#include "engine/view.h"

namespace engine {
namespace {

template <class... T>
void List() {
    (Class::List(Class::Of<T>()), ...);
}

} // namespace

void OpenUI(Player&) {
    List<UIRoot, UIPanel, UIWidget, UILabel, UISprite, UISpriteAnimation, UITexture>();
}

} // namespace engine
