// Names that the player types, his own and those of others: what no name has goes from the field at once, and he reads why.
// Main thread only.
#pragma once
#include "engine/interface/input_field.h"
#include "engine/interface/text.h"

namespace Zal {

struct MendedName {
  std::string Text;
  const char* Complaint = "";  // a text's key, or empty
};
// Without its "#" and digits.
MendedName MendName(const std::string& typed);

// Whom he means with a whole name. The message says what is wrong, or else the hint. Answers whether it can be somebody else.
bool ReadGamerId(Engine::InputField& input, Engine::Text& message, const char* hint);

}  // namespace Zal
