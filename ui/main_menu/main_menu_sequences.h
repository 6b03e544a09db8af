// Which steps run when the main menu opens, by the names of their classes. A new step gets its place here.
#pragma once
#include <string>
#include <vector>

#include "events/game_state.h"

namespace Zal {

struct MainMenuSequences {
  using Names = std::vector<std::string>;

  // The first time after the game has started.
  static Names ColdStart();
  // The same when the game was opened through a link: neither news nor gifts delay the way there.
  static Names InAppEventStart();
  // Whenever the player comes back from another part of the game.
  static Names Transition(GameState from, bool isRaid);
  // When he opens a link while he plays.
  static Names Link();
  // While the tutorial leads the player.
  static Names Tutorial();

  // Whether any sequence has a step of this name.
  static bool Contain(const std::string& step);
};

}  // namespace Zal
