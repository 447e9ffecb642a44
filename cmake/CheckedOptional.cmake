# Servers leave values out, and `*value` on an absent std::optional is undefined behaviour. So every build uses a copy of
# <optional> whose * and -> throw like value() does; the engine then catches and reports that like any other error.
execute_process(COMMAND ${CMAKE_CXX_COMPILER} -std=c++20 -x c++ -M -include optional /dev/null OUTPUT_VARIABLE included)
string(REGEX MATCH "[^ \n]*/optional[ \n]" original "${included}")
string(STRIP "${original}" original)
file(READ ${original} text)

string(REGEX REPLACE "(operator(\\*|->)\\(\\)[ const&]*) noexcept([ \t\n]*{ return [a-z:_(]*)this->_M_get\\(\\)"
                     "\\1\\3this->value()" checked "${text}")
if(checked STREQUAL text)
    message(FATAL_ERROR "${original} has another form than cmake/CheckedOptional.cmake expects")
endif()
file(CONFIGURE OUTPUT checked/optional CONTENT "@checked@" @ONLY)
string(APPEND CMAKE_CXX_FLAGS " -isystem checked")  # relative, so that all build folders share the compiler cache
