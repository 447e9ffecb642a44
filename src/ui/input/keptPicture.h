#pragma once

namespace Diza {

/// For a page or popup that closes before the next one opens, perhaps only after the server's answer. Until then the
/// player sees its last picture, or the map would flash up.
void KeepPictureUntilAnswered();

}  // namespace Diza
