/*
 * Sets up a fresh JsonWriter, lets JsonMapper write the value into it and moves the text out; the
 * settings come first because they shape each piece as it is written.
 */
#include "foundation/json/JsonSerializer.h"

#include "foundation/json/JsonMapper.h"
#include "foundation/json/JsonWriter.h"

namespace Diza {

std::string JSON::Serialize(const Kind& kind, const void* value, bool indent, int indentationAmount,
                            char indentationChar) {
    JsonWriter writer;
    writer.pretty_print = indent;
    writer.indent_value = indentationAmount;
    writer.indent_character = indentationChar;
    writer.validate = false;  // a single value may stand alone
    JsonMapper::Write(writer, kind, value);
    return writer.Take();
}

}  // namespace Diza
