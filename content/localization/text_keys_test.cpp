/*
 * Compares the keys written in the source code with the texts in the assets. FindKeys collects the
 * keys of one file by a pattern, and the two tests differ in where they look: the first takes all
 * the code and every text of a language, the second only the code that runs before the login and
 * the texts that ship with the client. Paths are relative, so the tests have to run in the root of
 * the sources.
 */
#include <filesystem>
#include <gmock/gmock.h>
#include <map>
#include <regex>
#include <set>

#include "base/json/json_value.h"
#include "base/localisation/authored_texts.h"
#include "base/values/text.h"
#include "content/localization/localization_config.h"
#include "engine/files/directories.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

using Keys = std::map<std::string, std::string>;  // each with a file that names it

void FindKeys(const std::string& path, Keys& keys) {
  // Those that end with an underscore are the beginning of keys that the code completes.
  static const std::regex KEY("\"(IDS_[A-Z0-9_]*[A-Z0-9] *)\"");
  std::istringstream lines(Engine::Folder(".").Read(path));
  for (std::string line; std::getline(lines, line);) {
    // Cuts off a comment; without one, find gives npos and the minimum keeps the whole line. A
    // "//" within a string cuts as well, so a key behind it on the same line goes unseen.
    line.resize(std::min(line.find("//"), line.size()));
    for (std::sregex_iterator key(line.begin(), line.end(), KEY), end; key != end; ++key) {
      // Group 1 is the key without its quotes, but with any spaces at its end, so that such a slip
      // shows up as a key without a text. The first file that names a key is kept.
      keys.emplace((*key)[1], path);
    }
  }
}

Keys FindKeysInCode() {
  static const std::set<std::string> OTHERS = {"assets", "benchmarks", "build", "docs", "tests", "tools"};
  Keys keys;
  for (const auto& room : std::filesystem::directory_iterator(".")) {
    const std::string name = room.path().filename();
    if (!room.is_directory() || name.starts_with('.') || OTHERS.contains(name)) continue;
    for (const std::string& path : Engine::Folder(".").List(name)) {
      const bool isCode = path.ends_with(".h") || path.ends_with(".cpp");
      // Tests are left out, as they may name keys that have no text on purpose.
      if (isCode && !path.ends_with("_test.cpp")) FindKeys(path, keys);
    }
  }
  return keys;
}

Orvex::JsonValue::Object ReadShipped(const Engine::Folder& assets, const std::string& language) {
  const std::string path = Orvex::Format("{0}/{1}_{2}.json", LocalizationConfig::SYSTEM_FOLDER,
                                         LocalizationConfig::SYSTEM_PREFIX, language);
  return *Orvex::JsonValue::Parse(assets.Read(path)).As<Orvex::JsonValue::Object>();
}

// Those of the game and those that ship with the client.
std::map<std::string, std::set<std::string>> ReadTextsByLanguage(const Engine::Folder& assets) {
  std::map<std::string, std::set<std::string>> languages;
  const Orvex::AuthoredTexts authored(assets);
  for (const std::string& language : authored.Languages()) {
    // One set for both sources: a key needs its text in just one of them.
    std::set<std::string>& keys = languages[language];
    for (const auto& [key, _] : authored.Read(language)) keys.insert(key);
    for (const auto& [key, _] : ReadShipped(assets, language)) keys.insert(key);
  }
  return languages;
}

TEST(TextKeysTest, EachKeyInTheCodeHasATextInEveryLanguage) {
  Engine::World world;
  const Keys keys = FindKeysInCode();
  // If the folder or the pattern were wrong, there would be no keys, and the loops below would
  // pass without checking anything.
  EXPECT_GT(keys.size(), 100u);
  for (const auto& [language, texts] : ReadTextsByLanguage(world.Get<Engine::Directories>().Package)) {
    // Looks at the keys of the texts themselves, where a stray space would make a text impossible
    // to find.
    for (const std::string& key : texts)
      EXPECT_THAT(key, testing::Not(testing::HasSubstr(" ")))
          << language << ": nobody finds \"" << key << "\".";
    for (const auto& [key, path] : keys) {
      EXPECT_TRUE(texts.contains(key)) << path << " asks for " << key << ", which " << language << " lacks.";
    }
  }
}

// All others are downloaded once the player has logged in.
TEST(TextKeysTest, WhatIsReadBeforeTheLoginShipsWithTheClient) {
  Engine::World world;
  // Code outside of session/login that also shows texts before the login. It is listed by hand, so
  // a new file of this kind is checked only once it is added here.
  std::vector<std::string> files = {
      "session/time/time_util.cpp",          "platform/consent/legal_panel.cpp",
      "platform/consent/popup_legal.cpp",    "platform/consent/popup_age_gate.cpp",
      "ui/popups/generic/popup_info.cpp",    "ui/popups/generic/popup_not_enough_space.cpp",
      "ui/popups/generic/popup_basic.cpp",   "ui/popups/generic/popup_ok_cancel.cpp",
      "ui/popups/generic/popup_web_link.cpp"};
  for (const std::string& path : Engine::Folder(".").List("session/login"))
    if (!path.ends_with("_test.cpp")) files.push_back(path);
  Keys keys;
  for (const std::string& file : files) FindKeys(file, keys);
  const Engine::Folder& assets = world.Get<Engine::Directories>().Package;
  const Orvex::AuthoredTexts authored(assets);
  for (const std::string& language : authored.Languages()) {
    const auto shipped = ReadShipped(assets, language), all = authored.Read(language);
    // Only the shipped texts count here; a key found just in the authored ones fails.
    for (const auto& [key, path] : keys)
      EXPECT_TRUE(shipped.Contains(key)) << path << " asks for " << key << " in " << language;
    // A key may be in both sources, but then with the same text, or it would change before the
    // player's eyes after the download. Keys that only ship are passed over.
    for (const auto& [key, text] : shipped)
      if (const auto* const later = all.Find(key)) EXPECT_EQ(later->ToText(), text.ToText()) << key;
  }
}

}  // namespace
}  // namespace Zal
