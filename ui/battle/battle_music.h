// The music of battles: begins with the first turn, and ends with the result.
#pragma once
#include "content/audio/play_level_music.h"

namespace Zal {

class BattleMusic : public PlayLevelMusic {
 public:
  void ArrangeTemplate() override { Music = MakeMusic("Music_Battle"); }
};

}  // namespace Zal
