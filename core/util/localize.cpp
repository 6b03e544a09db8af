/*
 * Looks up a key's text and, where values are given, formats it with them; without a manager the
 * key itself is what gets formatted.
 */
#include "core/util/localize.h"

#include "base/localisation/localization_manager.h"
#include "base/values/text.h"

namespace Zal {

std::string Localize(std::string_view key) {
  const auto manager = Orvex::LocalizationManager::GetInstance();
  return manager ? manager->GetLocalizedValue(key) : std::string(key);
}

std::string Localize(std::string_view key, const std::vector<Orvex::FormatArgument>& values) {
  const std::string text = Localize(key);
  // Skips the formatting, so braces in a text without values stay as they are.
  if (values.empty()) return text;
  try {
    return Orvex::Format(text, values);
  } catch (const Engine::FormatError& error) {
    return std::string("Error: ") + error.what();
  }
}

}  // namespace Zal
