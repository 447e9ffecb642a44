#pragma once
#include "engine/scene/Class.h"

namespace engine {

class Player;

/// What the player sees and touches joins the frame: each piece lists its component classes, tells how its assets are
/// made, and attaches its work to the steps of a frame. Called once for each player, before any content is read.
void OpenView(Player& player);

/// Content finds these component classes by their names.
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
