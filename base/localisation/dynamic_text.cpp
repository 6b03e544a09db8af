#include "base/localisation/dynamic_text.h"

#include <cctype>

#include "base/localisation/localization_manager.h"
#include "engine/scene/scene_object.h"

namespace Orvex {

namespace {

// Keys and names are plain: an ellipsis or a no-break space ends them.
bool IsWordLetter(char letter) { return std::isalnum(static_cast<uint8_t>(letter)) || letter == '_'; }

}  // namespace

std::string ReplaceWords(std::string_view text, std::string_view prefix, std::string_view suffix,
                         const std::function<std::string(const std::string&)>& replacement) {
  std::string result;
  while (!text.empty()) {
    const size_t start = text.find(prefix);
    if (start == text.npos) break;
    size_t end = start + prefix.size();
    while (end < text.size() && IsWordLetter(text[end])) end++;
    const std::string word(text.substr(start + prefix.size(), end - start - prefix.size()));
    const bool isMatch = !word.empty() && text.substr(end).starts_with(suffix);
    result += text.substr(0, start);
    result += isMatch ? replacement(word) : std::string(prefix);
    text.remove_prefix(isMatch ? end + suffix.size() : start + prefix.size());
  }
  return result.append(text);
}

void DynamicText::Describe(Engine::Fields& fields) { fields("Text", Text); }

void DynamicText::UpdateText() {
  const Engine::Ref<LocalizationManager> manager = LocalizationManager::GetInstance();
  const Engine::Ref<ILocalizable> widget = FindSibling<ILocalizable>();
  if (Text.empty() || !manager || !widget) return;
  const std::string localised =
      ReplaceWords(Text, "loc:", "", [&](const std::string& key) { return manager->GetLocalizedValue(key); });
  widget->UpdateText(
      ReplaceWords(localised, "${", "}", [&](const std::string& name) { return GetVariableValue(name); }));
}

std::string DynamicText::GetVariableValue(const std::string& key) const {
  const auto value = _variableData.find(key);
  return value == _variableData.end() ? "[" + key + "]" : value->second;
}

std::vector<std::string> DynamicText::GetVariablesFromString(std::string_view text) {
  std::vector<std::string> names;
  ReplaceWords(text, "${", "}", [&](const std::string& name) {
    names.push_back(name);
    return std::string();
  });
  return names;
}

}  // namespace Orvex
