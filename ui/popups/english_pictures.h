// Pictures of tests say what players read: the English texts that ship with the game stand in them where the
// test sees keys.
#pragma once
#include <cstdlib>
#include <string>
#include <utility>
#include <vector>

#include "base/localisation/authored_texts.h"
#include "base/localisation/localization_collection.h"
#include "engine/core/contains.h"
#include "engine/files/folder.h"
#include "engine/interface/text.h"
#include "engine/painter/painter.h"
#include "engine/scene/world.h"

namespace Zal {

class EnglishPictures {
 public:
  // Leaves a picture of the whole screen in the folder that PICTURES names in the environment, if it does.
  static void Save(Engine::World& world, const std::string& name) {
    const char* folder = std::getenv("PICTURES");
    if (!folder) return;
    std::vector<std::pair<Engine::Ref<Engine::Text>, std::string>> before;
    for (const auto& text : world.FindAll<Engine::Text>()) {
      const std::string& shown = text->GetText();
      if (!Engine::Contains(shown, "IDS_")) continue;
      before.emplace_back(text, shown);
      text->SetText(InEnglish(shown));
    }
    SavePng(Engine::Painter::Paint(world), std::string(folder) + "/" + name + ".png");
    for (const auto& [text, shown] : before) text->SetText(shown);
  }

 private:
  static std::string InEnglish(std::string text) {
    for (size_t start = 0; (start = text.find("IDS_", start)) != text.npos; start++) {
      size_t end = text.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_", start);
      if (end == text.npos) end = text.size();
      const std::string* const english = Find(text.substr(start, end - start));
      if (!english) continue;
      // A key whose text is missing stands in square brackets.
      const bool isInBrackets = start > 0 && text[start - 1] == '[' && end < text.size() && text[end] == ']';
      if (isInBrackets) start--, end++;
      text.replace(start, end - start, *english);
    }
    return text;
  }

  static const std::string* Find(const std::string& key) {
    static const std::vector<Orvex::Localization> tables = [] {
      const Engine::Folder assets("assets");
      const Orvex::JsonValue texts(Orvex::AuthoredTexts(assets).Read("English"));
      return std::vector{
          Orvex::Localization::Parse(texts.ToJson()),
          Orvex::Localization::Parse(
              assets.Read("Localization/System/Localization_TAMRIK_2_System_English.json")),
      };
    }();
    for (const Orvex::Localization& table : tables) {
      if (const std::string* const text = table.Find(key)) return text;
    }
    return nullptr;
  }
};

}  // namespace Zal
