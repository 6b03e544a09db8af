// How wide the characters of the interface's font are.
#pragma once

namespace Engine {

// In fractions of the font size.
float CharacterWidth(char32_t character, bool isBold);

}  // namespace Engine
