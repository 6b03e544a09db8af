// The game's name in letters of its own. Screens show it as a named picture, which is made when it is first painted:
//
//   image->Sprite = Engine::New<Engine::Sprite>(GameName::NAME);
#pragma once
#include "engine/rendering/sprite.h"

namespace Zal {

class GameName {
 public:
  static constexpr const char* NAME = "game_name";
  const Engine::Ptr<Engine::Sprite>& Picture();

  // Of the picture, in pixels.
  static constexpr int WIDTH = 900, HEIGHT = 330;

 private:
  Engine::Ptr<Engine::Sprite> _picture;
};

}  // namespace Zal
