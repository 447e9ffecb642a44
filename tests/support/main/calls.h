#pragma once
#include <string>
#include <vector>

/// A call within the game or its tests.
struct Call {
    std::string function;
    std::string file;  // "src/rules/logic/board/Tile.cpp"
    int line = 0;
};

/// The calls that led here or, while an error is being handled, to the place that has thrown it, innermost first. This
/// takes a second or two, and finds nothing in a build without line numbers.
std::vector<Call> FindCalls();
