#include "map/popups/pve_focus_popup_sound_manager.h"

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "events/challenge_events.h"

namespace Zal {

void PvEFocusPopupSoundManager::OnEnabled() {
  _listeners.Add(EventDelegate::PlayPvESound, [](PvEFocusPopupSound sound) {
    constexpr const char* SOUNDS[] = {"Sfx_Tower_Unavailable", "Sfx_Tower_Intro", "Sfx_Tower_Tap",
                                      "Sfx_Tower_Boost"};
    AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound(SOUNDS[static_cast<size_t>(sound)]));
  });
}

}  // namespace Zal
