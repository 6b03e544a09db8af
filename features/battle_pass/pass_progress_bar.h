// How far the player is on his way to the next step of the battle pass. It moves on by itself when he gets further.
#pragma once
#include "commands/battle_pass/battle_pass_save.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/scene/component.h"
#include "engine/scene/routine.h"

namespace Zal {

class PassProgressBar : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // What it says, such as "50/100 points to step 3".
  static std::string TextFor(const BattlePassEvent& season, const BattlePassSave& save);

  static constexpr float FILL_TIME = 1.5f;
  // Where he was before. From there it fills with the next Refresh, while its number counts up.
  void ShowFormer(const BattlePassSave& former);
  void Refresh();

 private:
  void OnEnabled() override;
  void ShowFill(float steps);

  Engine::Ref<Engine::Image> _progressBar;
  Engine::Ref<Engine::Text> _progressText;
  float _shown = -1;  // steps, with the part of the next one
  bool _countsUp = false;
};

}  // namespace Zal
