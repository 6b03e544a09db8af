// What each kind of text is set in. All texts of a style share one font and one material, which change with the
// language, so that no text has to follow that by itself.
//
// The texts of templates get their styles by what they are for: titles, buttons, numbers and so on. One that is to
// have another style gets it while its template is arranged:
//
//   GetWorld().Get<FontStyles>().Apply(*_story, FontStyles::STORY);
#pragma once
#include <map>
#include <string>

#include "engine/core/listeners.h"
#include "engine/interface/text.h"

namespace Zal {

class FontStyles {
 public:
  // By the names of their records.
  static constexpr const char* TITLE = "font_title";
  static constexpr const char* BUTTON = "font_button";
  static constexpr const char* NUMBER = "font_number";
  static constexpr const char* TEXT = "font_text";
  static constexpr const char* STORY = "font_story";

  explicit FontStyles(Engine::World& world);

  void Apply(Engine::Text& text, const std::string& style);
  // Asks the font manager anew for all of them.
  void Refresh();

 private:
  struct Shared {
    Engine::Ptr<Engine::Font> Font;
    Engine::Ptr<Engine::Material> Material;
  };
  void StyleTemplate(Engine::SceneObject& root);
  static void Fill(const std::string& style, const Shared& shared);

  Engine::World& _world;
  std::map<std::string, Shared> _styles;
  Engine::Listeners _listeners;
};

}  // namespace Zal
