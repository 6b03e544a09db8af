// The finger of a scenario: touches the game where a player would, as soon as he could.
#pragma once
#include <string>

#include "engine/scene/component.h"

namespace Zal {

struct Finger {
  // Ends once it has tapped. Throws when the part goes away before.
  static Engine::Routine Tap(Engine::Ref<Engine::Component> target);
  // The button or the like of this name, on a screen or below it.
  static Engine::Routine TapPart(Engine::Ref<Engine::Component> screen, std::string name);
  // The same on the open popup, or else the object, of this name.
  static Engine::Routine TapOn(std::string screen, std::string name);

  // Taps on what somebody explains, if anybody does, so that he goes on. Until he is done, nothing else can be touched.
  static void Listen();

  // Why it can't tap yet, for whoever loses patience; empty when it can.
  std::string Obstacle;
};

}  // namespace Zal
