#pragma once
#include "engine/scene/Class.h"

/// Put DESCRIBED_ONCE(UISprite) below a class in its header and DESCRIBE(UISprite) in its .cpp. Then only that file
/// compiles the description of its fields and actions, and the header can forward-declare the classes that the fields
/// refer to. Use both in namespace engine or outside of all namespaces: DESCRIBED_ONCE(Diza::ShopView).
#define DESCRIBED_ONCE(Type) extern template engine::Class engine::Class::Describe<Type>();
#define DESCRIBE(Type) template engine::Class engine::Class::Describe<Type>();
