#include "engine/core/name_words.h"

#include <algorithm>

#include "engine/core/contains.h"

namespace Engine {

namespace {

bool IsUpper(char letter) { return letter >= 'A' && letter <= 'Z'; }
char ToLower(char letter) { return IsUpper(letter) ? char(letter - 'A' + 'a') : letter; }

}  // namespace

std::string ReadableName(std::string_view name) {
  std::string words;
  for (size_t i = 0; i < name.size(); i++) {
    const char letter = name[i];
    if (letter == '_') {
      if (!words.empty()) words += ' ';
      continue;
    }
    const bool startsWord =
        IsUpper(letter) && i > 0 && !IsUpper(name[i - 1]) && name[i - 1] != '_' && name[i - 1] != ' ';
    if (startsWord) words += ' ';
    words += words.empty() ? letter : ToLower(letter);
  }
  if (!words.empty() && words[0] >= 'a' && words[0] <= 'z') words[0] = char(words[0] - 'a' + 'A');
  return words;
}

std::string LabelFor(std::string_view name) {
  std::string label = ReadableName(name);
  for (const std::string_view kind :
       {" button", " btn", " text", " label", " txt", " field", " tab", " toggle", " dropdown", " slider"}) {
    if (label.ends_with(kind)) label.erase(label.size() - kind.size());
  }
  return label;
}

bool HasWord(std::string_view name, std::initializer_list<std::string_view> words) {
  std::string all = ReadableName(name);
  std::transform(all.begin(), all.end(), all.begin(), ToLower);
  std::string_view rest = all;
  while (!rest.empty()) {
    const size_t end = std::min(rest.find(' '), rest.size());
    if (Contains(words, rest.substr(0, end))) return true;
    rest.remove_prefix(std::min(end + 1, rest.size()));
  }
  return false;
}

}  // namespace Engine
