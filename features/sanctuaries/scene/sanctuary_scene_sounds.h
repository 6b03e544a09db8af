// What the player hears in a sanctuary besides its creatures: its air and its waterfall, which step back while the view
// changes, and somebody who arrives.
#pragma once
#include "content/audio/audio_event.h"
#include "engine/scene/component.h"

namespace Zal {

class SanctuarySceneSounds : public Engine::Component {
 private:
  void OnCreated() override;
  void OnDestroyed() override;
  void OnCameraSwitch();

  struct Loop {
    Engine::Ptr<SimpleAudioEvent> Sound;
    int32_t Id = 0;
  };
  std::vector<Loop> _loops;
  bool _isInEnclosure = true;  // and doesn't look after one creature
};

}  // namespace Zal
