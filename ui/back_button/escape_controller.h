// The device's back button closes or leaves one thing: the first one of a list that can be closed or left
// now. The list stands in default_escape_behaviors.cpp, in the order in which things lie over one another; its
// last entry offers to quit the game. A feature that opens something adds a line there.
#pragma once
#include <functional>
#include <vector>

#include "core/singleton/component_singleton.h"

namespace Zal {

struct EscapeBehavior {
  std::function<bool()> IsAvailable;
  std::function<void()> Execute;
};
using EscapeBehaviors = std::vector<EscapeBehavior>;

class EscapeController : public ComponentSingleton<EscapeController> {
 public:
  static constexpr const char* QUITTING_SCENE = "Quitting";

  // Instead of the usual ones, as in the tutorial.
  void SetBehaviors(EscapeBehaviors behaviors) { _escapeBehaviors = std::move(behaviors); }
  void SetDefaultEscapeBehaviors();
  // The whole list while the player is led: nothing but what he was led to can be left.
  void SetTutorialEscapeBehaviors();

  // The popups that stay open, by their ids.
  std::vector<std::string> DoNotClosePopups;

 private:
  void OnCreated() override;
  void OnShutDown() override { _listeners.Clear(); }

  void OnBackPressed();
  void ExitGame();
  void Quit();
  Engine::Routine QuitFromEmptyScene();

  EscapeBehaviors _escapeBehaviors;
  Engine::Listeners _listeners;
};

}  // namespace Zal
