// Announces that the player can take part in raids, and closes itself when he doesn't.
#pragma once
#include "content/audio/audio_event.h"
#include "engine/interface/image.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupRaidUnlockAnimation : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupRaidUnlocked";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnCreated() override;

 private:
  Engine::Routine ShowAndGo();

  Ref<Text> _title;
  Ref<Engine::Image> _arena;
  Ref<Text> _description;
  Ref<Button> _okButton;
  Engine::Ptr<AudioEvent> _sfxRaidUnlock;
};

}  // namespace Zal
