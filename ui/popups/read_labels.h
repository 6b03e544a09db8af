// For tests: fails where a screen shows a field's name, since nobody gave the label a text. English texts may say the
// same as their fields, so that only tests that see keys find these, and journeys in another language:
// LANG=de_DE.UTF-8 ./test tests/journeys/raids
#pragma once
#include <cctype>
#include <gmock/gmock.h>
#include <string>
#include <vector>

#include "core/util/localize.h"
#include "engine/interface/untold_labels.h"

namespace Zal {

inline void ReadLabels(Engine::World& world) {
  if (Localize("IDS_CANCEL") == "Cancel") return;
  std::vector<std::string> labels = Engine::UntoldLabels(world);
  std::erase_if(labels, [](const std::string& label) {
    // Some words are the same in all languages: "Filter" is what IDS_FILTER says.
    std::string word = label.substr(label.rfind(": ") + 2), key;
    for (const char letter : word) key += letter == ' ' ? '_' : char(std::toupper(letter));
    return Localize("IDS_" + key) == word || Localize("IDS_TAB_" + key) == word ||
           Localize("IDS_BATTLE_TAB_" + key) == word || Localize("IDS_SETTINGS_" + key) == word;
  });
  EXPECT_THAT(labels, testing::IsEmpty()) << "nobody gave these a text";
}

}  // namespace Zal
