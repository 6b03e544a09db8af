// What players may not call themselves, or say to others.
#pragma once
#include <string_view>

namespace Backend {

// In any case, and mostly also within a longer word.
bool HasForbiddenWord(std::string_view text);

}  // namespace Backend
