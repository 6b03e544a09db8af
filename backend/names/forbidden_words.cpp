#include "backend/names/forbidden_words.h"

#include <algorithm>

#include "base/values/text.h"

namespace Backend {

bool HasForbiddenWord(std::string_view text) {
  static constexpr std::string_view WORDS[] = {"bastard",  "bollocks", "bullshit", "dickhead",
                                               "fuck",     "idiot",    "moron",    "arschloch",
                                               "scheisse", "scheiße",  "wichser"};
  return std::ranges::any_of(WORDS,
                             [&](std::string_view word) { return Orvex::ContainsIgnoringCase(text, word); });
}

}  // namespace Backend
