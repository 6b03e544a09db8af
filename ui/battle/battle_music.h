// What is heard behind a battle. The music begins with the first turn, and ends with the result: arenas and bosses have
// their own.
#pragma once
#include "content/audio/play_level_music.h"

namespace Zal {

class BattleMusic : public PlayLevelMusic {
 public:
  void Play() override;
};

class BattleAmbience : public PlayAmbience {
 public:
  void ArrangeTemplate() override { Sound = MakeMusic("Sfx_Battle_Ambience"); }
};

}  // namespace Zal
