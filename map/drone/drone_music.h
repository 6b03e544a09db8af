// The music of a game with the drone: from its beginning to its result.
#pragma once
#include "content/audio/play_level_music.h"

namespace Zal {

class DroneMusic : public PlayLevelMusic {
 public:
  void ArrangeTemplate() override {
    Music = MakeMusic("Music_Drone");
    PlayOnAwake = true;
  }
};

}  // namespace Zal
