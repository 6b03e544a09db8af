// The game's texts as they are written: a file for each area, in a folder for each language, as in
// assets/Localization/English/store.json. Players get all of a language in one file.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "base/json/json_value.h"
#include "engine/files/folder.h"

namespace Orvex {

class AuthoredTexts {
 public:
  // The folder is assets/, wherever it lies.
  explicit AuthoredTexts(const Engine::Folder& assets) : _assets(assets) {}

  std::vector<std::string> Languages() const;
  // All texts by their keys; none for an unknown language.
  JsonValue::Object Read(const std::string& language) const;
  // The keys that more than one area has. Players get the first text.
  std::vector<std::string> FindDoubledKeys(const std::string& language) const;

 private:
  JsonValue::Object Read(const std::string& language, std::vector<std::string>& doubled) const;

  Engine::Folder _assets;
};

}  // namespace Orvex
