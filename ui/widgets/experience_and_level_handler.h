// The player's level, and how far he is to the next one. The top bar has it. What it shows follows his status;
// while experience flies to it, ExperienceGiverAnimController (ui/popups/progression/) decides.
#pragma once
#include "engine/interface/image.h"
#include "ui/widgets/player_level_counter.h"

namespace Zal {

class ExperienceAndLevelHandler : public Engine::Component {
 public:
  // What EventDelegate::SetLevelAnimatorState may ask for.
  static constexpr const char *IN_STATE = "In", *LOOP_STATE = "Loop", *OUT_STATE = "Out",
                              *LEVEL_UP_STATE = "LevelUp";
  static constexpr float LEVEL_UP_TIME = 0.8f;  // in seconds

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void UpdatePlayerLevelAndExperienceFiller();
  void SetPlayerLevelUI(int32_t level) { _level->SetLevel(level); }
  // Full when nothing is needed.
  void ShowExperience(double points, double needed) {
    _fill->SetFillAmount(needed > 0 ? static_cast<float>(points / needed) : 1);
  }

 private:
  void OnEnabled() override;
  void SetLevelAnimatorState(const std::string& state);

  Engine::Ref<Engine::Image> _fill;
  Engine::Ref<Engine::Image> _hexagon;
  Engine::Ref<PlayerLevelCounter> _level;
  // It will fly here, and the old values stay until then.
  bool _isExperienceComing = false;
};

}  // namespace Zal
