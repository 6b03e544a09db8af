// What the painter knows of a text's material: the colour of the edge around its letters, which bright ones get.
#pragma once
#include <string_view>

namespace Engine {

inline constexpr std::string_view LETTER_EDGE = "_OutlineColor";

}  // namespace Engine
