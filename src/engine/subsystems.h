#pragma once
#include "engine/scene/Class.h"

namespace engine {

class Player;

/// Sets up the scenes of the content, drawing, sound, input and the UI. Each subsystem lists its component classes,
/// registers how its assets are made, and attaches its work to the steps of a frame. Called once for each Player,
/// before any content is read.
void OpenView(Player& player);

/// Registers component classes, so that content can name them.
template <class... T>
void ListClasses() {
    (Class::List(Class::Of<T>()), ...);
}

void OpenDrawing(Player& player);
void OpenAnimation(Player& player);
void OpenUI(Player& player);
void OpenInput(Player& player);
void OpenSound(Player& player);

}  // namespace engine
