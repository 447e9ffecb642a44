#pragma once
#include "base/Color.h"
#include "engine/scene/Component.h"

namespace Diza {

/// A point of the line that the connection above it draws, in the order of the scene tree.
class LineDotConnector final : public engine::Component {
public:
    FIELDS(_gizmoColor)

private:
    Color _gizmoColor = Color::Red;  // for authors
};

}  // namespace Diza
