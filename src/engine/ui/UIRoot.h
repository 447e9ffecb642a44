#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace engine {

class UIPanel;

/// Scales the UI below it to 768 units in height, or to more on narrow screens, so that 1024 units fit in width. The
/// whole UI is 2 world units high. The root panel is on the same object.
class UIRoot : public Component {
public:
    static constexpr int MinimumHeight = 768;
    static constexpr int MinimumWidth = 1024;

    /// Returns the first active root, or null.
    static UIRoot* First();

    /// The UI's height in its own units.
    int Height() const;
    int Width() const;
    /// UI units per pixel of the screen.
    float PixelSizeAdjustment() const;
    UIPanel& Panel() const;

    /// Adapts the scale to the screen's current size. Each frame does so.
    void UpdateScale();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS()

private:
    float _pixelSize = 0;  // the pixel size that the labels were last rendered for
};
DESCRIBED_ONCE(UIRoot)

}  // namespace engine
