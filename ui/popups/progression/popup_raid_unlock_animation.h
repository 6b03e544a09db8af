// Announces that the player can take part in raids, and goes by itself, or as soon as he taps.
#pragma once
#include "content/audio/audio_event.h"
#include "engine/interface/image.h"
#include "engine/interface/pointer_event.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupRaidUnlockAnimation : public Popup, public Engine::ClickHandler {
 public:
  static constexpr std::string_view POPUP_ID = "PopupRaidUnlocked";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  void OnPointerClick(const Engine::PointerEvent&) override { ClosePopup(); }

 protected:
  void OnCreated() override;

 private:
  Engine::Routine ShowAndGo();

  Ref<Text> _title;
  Ref<Engine::Image> _arena;
  Ref<Text> _description;
  Engine::Ptr<AudioEvent> _sfxRaidUnlock;
};

}  // namespace Zal
