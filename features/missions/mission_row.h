// A mission: what it asks, how far the player is, what it brings, and a way to have another one instead.
#pragma once
#include "commands/missions/mission_v2_save.h"
#include "features/rewards/lists/collectable_reward.h"
#include "ui/widgets/timer.h"

namespace Zal {

class MissionRow : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Of a period or, without one, of a live event; as MissionV2Save names them.
  void Show(const std::string& periodGuid, const std::string& missionId);
  // Turns up like a card that has just been drawn.
  void TurnUp();

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void ShowReward(const MissionV2Data& data);
  void ShowProgress(const MissionV2Data& data, const MissionV2Progress& progress);
  bool CanReroll(const MissionV2Progress& progress) const;

  Engine::Ref<Engine::Text> _typeText, _descriptionText;
  Engine::Ref<Engine::Image> _progressBar;
  Engine::Ref<Engine::Text> _progressText;
  Engine::Ref<Timer> _timer;
  Engine::Ref<Engine::Button> _replaceButton;
  Engine::Ref<CollectableReward> _reward;
  std::string _periodGuid, _missionId;
  Engine::Listeners _listeners;
};

}  // namespace Zal
