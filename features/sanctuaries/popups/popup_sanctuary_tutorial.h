// Explains sanctuaries. The first time, the text is typed, and the server remembers that the player has seen it.
#pragma once
#include "ui/popups/popup.h"
#include "ui/widgets/text_teletype.h"

namespace Zal {

class PopupSanctuaryTutorial : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupSanctuaryTutorial";
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override { _nyssaDescription->TypingSpeedByCharacterInSeconds = 0.03f; }

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void OnFirstFrame() override;
  Engine::Routine OnEnter();
  void OkButtonAction();

  Ref<Text> _title;
  Ref<TextTeletype> _nyssaDescription;
  Ref<Button> _okButton;
  bool _firstTime = false;
};

}  // namespace Zal
