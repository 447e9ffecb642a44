#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/described.h"
#include "engine/ui/UIWidget.h"

namespace engine {

/// On a plain view: where the game makes it smaller, as lists do with their rows, its parts are arranged anew, line by
/// line and as large as they fit.
class PlainRow : public Component {
public:
    /// The size that its parts are arranged for.
    void SetSize(int newWidth, int newHeight) { width = newWidth, height = newHeight; }

    void OnLateFrame() override;

    FIELDS(width, height)

private:
    void Arrange(Vec2 room);

    int width = 0;
    int height = 0;
};
DESCRIBED_ONCE(PlainRow)

}  // namespace engine
