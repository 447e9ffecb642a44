#pragma once

namespace Diza {

/// For a page or popup that closes before the next one opens, perhaps only after the server's answer. Until then, or
/// until he is told that the connection is slow, the player sees its last picture, or the map would flash up.
void KeepPictureUntilAnswered();

}  // namespace Diza
