#include "ui/popups/progression/popup_raid_unlock_animation.h"

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/util/localize.h"
#include "ui/widgets/movements.h"

namespace Zal {

void PopupRaidUnlockAnimation::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_arena", _arena);
  fields("_description", _description);
  fields("_sfxRaidUnlock", _sfxRaidUnlock);
}

void PopupRaidUnlockAnimation::ArrangeTemplate() { _sfxRaidUnlock = MakeScreenSound("Sfx_Raid_Unlock"); }

void PopupRaidUnlockAnimation::OnCreated() {
  _title->SetText(Localize("IDS_RAIDS_OPEN"));
  _description->SetText(Localize("IDS_RAIDS_OPEN_DESC"));
  AudioManager::Instance().PlayAudioEventOneOff(_sfxRaidUnlock);
  Start(ShowAndGo());
}

Engine::Routine PopupRaidUnlockAnimation::ShowAndGo() {
  Start(PopIn(_arena->Owner(), 0.1f));
  co_await Engine::Seconds(4);
  ClosePopup();
}

}  // namespace Zal
