// Says for a moment why something on the sheet isn't possible.
#pragma once
#include "engine/interface/canvas_group.h"
#include "engine/interface/text.h"

namespace Zal {

class SheetErrorMessage : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // With the sound of what can't be chosen.
  void Show(const std::string& key);

 private:
  void OnCreated() override { _group->Alpha = 0; }
  Engine::Routine ShowAndGo();

  Engine::Ref<Engine::Text> _text;
  Engine::Ref<Engine::CanvasGroup> _group;
  Engine::RoutineHandle _showing;
};

}  // namespace Zal
