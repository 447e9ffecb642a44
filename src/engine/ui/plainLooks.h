#pragma once

namespace engine {

/// From now on plain templates look like the rest of the game, and nothing in them overlaps.
void DressPlainTemplates();

}  // namespace engine
