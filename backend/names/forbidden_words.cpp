/*
 * Searches a text for forbidden words in two ways: most count anywhere, even inside another word,
 * while the short beginnings count just where no letter from a to z stands before them.
 */
#include "backend/names/forbidden_words.h"

#include <algorithm>

#include "base/values/text.h"

namespace Backend {

namespace {

// Not in the middle of another word, as in Matsushita or Scunthorpe.
bool HasWordFrom(std::string_view text, std::string_view beginning) {
  const std::string small = Orvex::ToLower(std::string(text));
  // In "Matsushita" the match at 5 follows a "u", so the search goes on from 6 and finds nothing.
  // A digit or a sign before the match doesn't protect it.
  for (size_t at = small.find(beginning); at != small.npos; at = small.find(beginning, at + 1))
    if (at == 0 || small[at - 1] < 'a' || small[at - 1] > 'z') return true;
  return false;
}

}  // namespace

bool HasForbiddenWord(std::string_view text) {
  static constexpr std::string_view WORDS[] = {"bastard",  "bollocks", "bullshit", "dickhead",
                                               "fuck",     "idiot",    "moron",    "arschloch",
                                               "scheisse", "scheiße",  "wichser"};
  static constexpr std::string_view BEGINNINGS[] = {"shit", "cunt"};
  if (std::ranges::any_of(BEGINNINGS, [&](std::string_view word) { return HasWordFrom(text, word); }))
    return true;
  return std::ranges::any_of(WORDS,
                             [&](std::string_view word) { return Orvex::ContainsIgnoringCase(text, word); });
}

}  // namespace Backend
