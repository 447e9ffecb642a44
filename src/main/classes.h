#pragma once
#include "engine/scene/Class.h"
#include "foundation/json/JsonParser.h"

/// Makes the classes of the game known to content and servers by name: components, settings, behaviours of animation
/// states, and the records whose class JSON names. The build finds them in the headers (tools/list-classes). One whose
/// fields refer to a class of another part of the game includes its header, or stands with DESCRIBED_ONCE.
void ListClasses();

template <class T>
void ListClass() {
    if constexpr (std::is_base_of_v<engine::Object, T>) engine::Class::List(engine::Class::Of<T>());
    if constexpr (Diza::IsPolymorphicType<T>()) Diza::JsonParser::PolymorphicTypeMapper().AddPolymorphicType<T>();
}
