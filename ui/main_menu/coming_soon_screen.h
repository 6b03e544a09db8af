// A page of the main menu that no feature has brought yet: says so in one friendly sentence. The screen to
// copy for a new one; where its parts stand is said in assets/layouts/ComingSoonScreen.txt.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

class ComingSoonScreen : public Engine::Component {
 public:
  // Gives a page this screen unless there is a scene of its name.
  static void DefineWhereMissing(Engine::World& world, const std::string& page);

  // The key of what players call a page.
  static std::string TitleOf(const std::string& page);

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override { _canvas->Canvas().SetSortingLayer("Menu"); }

 private:
  void OnEnabled() override;

  std::string _page;
  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::Image> _background;
  Engine::Ref<Engine::Text> _title;
  Engine::Ref<Engine::Image> _picture;
  Engine::Ref<Engine::Text> _message;
};

}  // namespace Zal
