#pragma once
#include "engine/layout/LayoutNode.h"

/// Applies the keys of a layout's line to the components of its object.
namespace engine {

class LayoutBox;
class UILabel;
class UILayout;
class UISprite;

/// Reads [x, y], or one number for both.
Vec2 ReadPair(JsonNode node);

void DressBox(LayoutBox& box, const LayoutNode& node);
void DressLabel(UILabel& label, const LayoutNode& node, bool isOnLight);
void DressSprite(UISprite& sprite, const LayoutNode& node);
void DressCells(UILayout& cells, LayoutBox& box, const LayoutNode& node);

}  // namespace engine
