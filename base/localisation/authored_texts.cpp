#include "base/localisation/authored_texts.h"

#include <set>

#include "base/json/json_fault.h"

namespace Orvex {
namespace {

constexpr std::string_view FOLDER = "Localization/";
// What the client ships with has names of its own (LocalizationConfig).
constexpr std::string_view SHIPPED = "System";

}  // namespace

std::vector<std::string> AuthoredTexts::Languages() const {
  std::set<std::string> languages;
  for (const std::string& path : _assets.List(FOLDER)) {
    const size_t end = path.find('/', FOLDER.size());
    if (end != path.npos) languages.insert(path.substr(FOLDER.size(), end - FOLDER.size()));
  }
  languages.erase(std::string(SHIPPED));
  return {languages.begin(), languages.end()};
}

JsonValue::Object AuthoredTexts::Read(const std::string& language) const {
  std::vector<std::string> doubled;
  return Read(language, doubled);
}

std::vector<std::string> AuthoredTexts::FindDoubledKeys(const std::string& language) const {
  std::vector<std::string> doubled;
  Read(language, doubled);
  return doubled;
}

JsonValue::Object AuthoredTexts::Read(const std::string& language, std::vector<std::string>& doubled) const {
  JsonValue::Object texts;
  for (const std::string& known : Languages()) {
    if (known != language) continue;
    for (const std::string& path : ListJsonFiles(_assets, std::string(FOLDER) + known)) {
      const JsonValue area = ReadJsonFile(_assets, path);
      const auto* const members = area.As<JsonValue::Object>();
      if (!members) throw Engine::FormatError(_assets.PathOf(path) + " isn't a list of texts.");
      for (const auto& [key, text] : *members) {
        if (!texts.Add(key, text)) doubled.push_back(key);
      }
    }
  }
  return texts;
}

}  // namespace Orvex
