// What the advertiser shows the player over the game: a card that counts down, and can be left early, or one with a small
// task. Nothing else can be touched meanwhile.
#pragma once
#include <optional>
#include <vector>

#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "engine/scene/component.h"
#include "ui/shell/input_block.h"
#include "ui/shell/open_panel.h"

namespace Zal {

class AdvertisementCard : public Engine::Component {
 public:
  static constexpr double SECONDS = 10;

  // From now on, the player decides by himself how long he stays.
  static void AddTo(Engine::World& world);

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnCreated() override;
  void OnFrame() override;
  void ShowCurrent();
  void ShowTimeLeft();
  bool IsTask() const;
  bool IsPaid() const;
  size_t ChooseAdvertisement();

  Engine::Ref<Engine::SceneObject> _panel;
  Engine::Ref<Engine::Text> _title, _text, _countdown;
  std::vector<Engine::Ref<Engine::Button>> _answerButtons;  // of a task
  Engine::Ref<Engine::Button> _claimButton, _cancelButton;
  double _end = 0;
  int64_t _shownSeconds = -1;
  size_t _shownCount = 0;
  std::optional<FreeInput> _free;
  OpenPanel _open;
};

}  // namespace Zal
