// The first that a player hears of the game, before there is a map.
#pragma once
#include "content/audio/play_level_music.h"

namespace Zal {

class TitleMusic : public PlayLevelMusic {
 public:
  void ArrangeTemplate() override {
    Music = MakeMusic("Music_Title");
    PlayOnAwake = true;
  }
};

}  // namespace Zal
