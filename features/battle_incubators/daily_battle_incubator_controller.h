// The incubator of the day on the page of battles. It fills with points, which some modes bring for the creatures that the
// player has defeated: those of his last battle arrive one after the other. He opens a full one with a tap, and waits for the
// next one; before, a tap tells what is in it. That of members has a crown.
#pragma once
#include "commands/battle_incubators/daily_battle_incubator.h"
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "engine/scene/routine.h"
#include "fx/interface/data_icons.h"
#include "ui/widgets/previews/resource_preview_loader.h"
#include "ui/widgets/timer.h"

namespace Zal {

class DailyBattleIncubatorController : public Engine::Component {
 public:
  static constexpr float WIDTH = 992, HEIGHT = 150;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // EventDelegate::DailyBattleIncubatorPointDone tells when they have.
  bool ArePointsArriving() const { return _arrival.IsRunning(); }

 private:
  using State = DailyBattleIncubator::State;

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

  void PlaceProgress(bool isAboveBanner);
  void InitDailyIncubator();
  void ShowCooldown(const DailyBattleIncubator& incubator);
  void SetProgress(const DailyBattleIncubator& incubator);
  // Not while the player looks at something else.
  static bool CanPointsArrive();
  Engine::Routine LetPointsArrive();
  void ClickIncubatorButton();

  Engine::Ref<Engine::GradientImage> _plate;
  Engine::Ref<Engine::Image> _memberBadge;
  Engine::Ref<DataIconInstantiation> _points;  // on their way
  Engine::Ref<Engine::Button> _button;
  Engine::Ref<RewardPreviewLoader> _picture;
  Engine::Ref<Engine::Text> _titleText;
  Engine::Ref<Engine::Text> _vipBanner;  // what members get, to those who are none
  Engine::Ref<Engine::Image> _progressBar;
  Engine::Ref<Engine::Text> _progressText;
  Engine::Ref<Timer> _cooldownTimer;
  Engine::RoutineHandle _arrival;
};

}  // namespace Zal
