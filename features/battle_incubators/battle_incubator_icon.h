// A place for an incubator from a battle: what lies in it, how far it is, and what the player can do about that when he
// taps it. The row (battle_incubator_controller.h) does it.
#pragma once
#include "commands/battle_incubators/battle_incubator.h"
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

class BattleIncubatorIcon : public Engine::Component {
 public:
  using State = BattleIncubator::State;
  static constexpr float WIDTH = 236, HEIGHT = 250;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // None for a free place. The slot is its number in the row.
  void Show(int32_t slot, const Ptr<BattleIncubator>& incubator);
  int64_t IncubatorId() const { return _incubator ? _incubator->IncubatorId : -1; }
  // One whose time is over is ready, also before the server says so.
  State GetIconType() const;

 private:
  void OnEnabled() override;
  void OnFrame() override;

  bool CanStart() const;
  void ShowState();
  void ShowTimeLeft();
  void Tap();

  Engine::Ref<Engine::GradientImage> _plate;
  Engine::Ref<Engine::Button> _button;
  Engine::Ref<RewardPreviewLoader> _picture;
  Engine::Ref<Engine::Image> _emptyNest;
  Engine::Ref<Engine::Text> _arenaText;        // where it was won, while it waits
  Engine::Ref<Engine::Button> _speedUpButton;  // by an advertisement, while it takes long
  Engine::Ref<Engine::Text> _stateText;
  Engine::Ref<Engine::Text> _costText;  // to open it now, or that it can be started
  Engine::Ref<Engine::Image> _progressBar;
  Engine::Ref<Engine::Image> _newDot;

  int32_t _slot = 0;
  Ptr<BattleIncubator> _incubator;
  State _shown = State::Empty;
  bool _couldStart = false;
  int64_t _shownSeconds = -1;
};

}  // namespace Zal
