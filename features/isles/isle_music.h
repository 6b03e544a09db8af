// What is heard on an isle: a quiet piece now and then, and the sea all the time.
#pragma once
#include "content/audio/play_level_music.h"

namespace Zal {

class IsleMusic : public PlayLevelMusicDelayedLoop {
 public:
  void ArrangeTemplate() override {
    Music = MakeMusic("Music_Isle", MusicEnd::Ends);
    Music->FadeOutTime = 3;
    PlayOnAwake = true;
    LoopDelay = 20;
  }
};

class IsleAmbience : public PlayAmbience {
 public:
  void ArrangeTemplate() override {
    Sound = MakeMusic("Sfx_Isle_Water");
    Sound->Volume = 0.5f;
  }
};

}  // namespace Zal
