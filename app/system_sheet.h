// The system's sheet over the game: puts the questions of Engine::SystemQuestions to the player. Nothing else can be
// touched until he has answered, and the back button refuses. What he allows the game to use is remembered.
#pragma once
#include <optional>
#include <vector>

#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "engine/scene/component.h"
#include "ui/shell/input_block.h"
#include "ui/shell/open_panel.h"

namespace Zal {

class SystemSheet : public Engine::Component {
 public:
  // From now on, the player answers by himself, in every scene.
  static void AddTo(Engine::World& world);

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnCreated() override;
  void ShowCurrent();

  Engine::Ref<Engine::SceneObject> _panel;
  Engine::Ref<Engine::Text> _title, _text;
  std::vector<Engine::Ref<Engine::Button>> _answerButtons;
  std::optional<FreeInput> _free;
  OpenPanel _open;
};

}  // namespace Zal
