// What the main menu does about alliances as it opens.
#pragma once
#include "ui/main_menu/main_menu_step.h"

namespace Zal {

// The game asks again how the player's alliance stands, after a battle or the like.
class GuildState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override;
};

// The player leads an alliance whose name was decided while he was away: it is celebrated, or he gives it another one.
class RenameGuildState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override;
};

}  // namespace Zal
