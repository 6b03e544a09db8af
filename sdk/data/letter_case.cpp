#include "sdk/data/letter_case.h"

#include <algorithm>

#include "base/values/text.h"
#include "engine/core/contains.h"

namespace Kestova {

namespace {

bool IsDigit(char letter) { return letter >= '0' && letter <= '9'; }
bool IsLower(char letter) { return letter >= 'a' && letter <= 'z'; }
bool IsUpper(char letter) { return letter >= 'A' && letter <= 'Z'; }
bool IsSeparator(char letter) { return Engine::Contains(" \t\r\n_-", letter); }

std::string Capitalised(const std::string& word) {
  return word.empty() ? word : Orvex::ToUpper(word.substr(0, 1)) + Orvex::ToLower(word.substr(1));
}

}  // namespace

std::vector<std::string> WordBreaks(std::string_view text) {
  text = Orvex::Trim(text);
  std::vector<std::string> words;
  bool isApart = true, hasCapitalsWithin = false;
  char last = 0;
  for (const char letter : text) {
    if (!words.empty() && IsSeparator(letter)) {
      isApart = true;
      continue;
    }
    const bool isAfterSmall = last && !IsUpper(last) && !IsDigit(last) && IsUpper(letter);
    hasCapitalsWithin |= isAfterSmall;
    if (isApart || IsDigit(last) != IsDigit(letter) || isAfterSmall || (hasCapitalsWithin && IsUpper(letter)))
      words.emplace_back();
    words.back() += letter;
    last = letter;
    isApart = false;
  }
  return words;
}

std::string ToCase(std::string_view text, StringCase letters) {
  std::vector<std::string> words = WordBreaks(text);
  const bool isSnake = letters == StringCase::LowerSnakeCase || letters == StringCase::UpperSnakeCase;
  for (std::string& word : words) {
    if (!isSnake) {
      word = Capitalised(word);
    } else {
      word = letters == StringCase::UpperSnakeCase ? Orvex::ToUpper(word) : Orvex::ToLower(word);
    }
  }
  if (letters == StringCase::LowerCamelCase && !words.empty()) words.front() = Orvex::ToLower(words.front());
  return Orvex::Join(words, isSnake || letters == StringCase::CamelSnakeCase ? "_" : "");
}

std::optional<StringCase> StringCaseOf(std::string_view text) {
  const auto isKnown = [](char letter) { return letter == '_' || IsLower(letter) || IsUpper(letter); };
  if (!std::ranges::all_of(text, isKnown)) return std::nullopt;
  const bool hasSmall = std::ranges::any_of(text, IsLower), hasCapital = std::ranges::any_of(text, IsUpper);
  const bool isJoined = Engine::Contains(text, "_");
  if (!hasSmall && !hasCapital) return std::nullopt;
  if (!hasCapital) return isJoined ? std::optional(StringCase::LowerSnakeCase) : std::nullopt;
  if (!hasSmall) return isJoined ? std::optional(StringCase::UpperSnakeCase) : std::nullopt;
  if (!isJoined) return IsLower(text.front()) ? StringCase::LowerCamelCase : StringCase::UpperCamelCase;
  const std::vector<std::string> words = Orvex::Split(text, '_');
  const bool areCapitalised =
      std::ranges::all_of(words, [](const std::string& word) { return word == Capitalised(word); });
  return areCapitalised ? std::optional(StringCase::CamelSnakeCase) : std::nullopt;
}

}  // namespace Kestova
