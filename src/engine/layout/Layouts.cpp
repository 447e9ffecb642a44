/*
 * Builds a preview copy of a view: it turns on the sample switch of the current player, loads the
 * layout or template, copies it, strips the game's own components and hangs the rest below a
 * parent.
 */
#include "engine/layout/Layouts.h"
#include "engine/Player.h"
#include "engine/content/Assets.h"
#include "engine/layout/ViewFields.h"
#include "engine/scene/Builder.h"

#include "engine/ui/UIKit.h"

namespace engine {
namespace {

struct SampleSwitch {
    bool isOn = false;
};

}  // namespace

bool Layouts::ShowsSamples() { return Player::Current().Part<SampleSwitch>().isOn; }

SceneObject& Layouts::ShowSample(std::string_view name, SceneObject& parent) {
    // Must come before the load below, since a layout takes in its samples while it is loaded.
    Player::Current().Part<SampleSwitch>().isOn = true;
    const std::string guid = name.find('/') == name.npos ? GuidOf(name) : GuidOfPath(name);
    const Ref<SceneObject> source = Assets::Load<SceneObject>(guid);
    if (!source) throw GameError("there is no layout or template " + guid);

    Builder builder(nullptr);
    const Ptr<Template> bare = Make<Template>(builder.AddCopy(*source));
    builder.Finish();
    for (Component* component : bare->Root().GetAllInChildren<Component>(Search::All))
        if (IsOfGame(component->GetClass()) && !IsOfUIKit(component->GetClass())) component->Destroy();
    return *UIKit::AddChild(parent, &bare->Root());
}

}  // namespace engine
