#pragma once
#include "engine/content/Assets.h"

namespace engine {

class Builder;

/// What a part of a plain template stands for.
enum class PlainPart { View, Label, Picture, Button, Bar, Grid, List, Object };

/// Gives a part its looks, once all below it has its own: a size, a place, a text made of its name.
using PlainLooks = std::function<void(Builder& builder, SceneObject& part, PlainPart kind)>;
void SetPlainLooks(PlainLooks looks);

/// A template made from the FIELDS and ACTIONS of a component class, so that every view can be opened and operated from
/// the day its class exists: a child for each field that refers to something, and a button for each action.
Ptr<Template> MakePlainTemplate(std::string_view className);

}  // namespace engine
