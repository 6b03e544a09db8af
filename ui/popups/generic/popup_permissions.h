// Asks whether the game may use something of the device. Who opens it subscribes to OnAnswerEvent in the
// callback of PopupManager::Show; the buttons do nothing before.
#pragma once
#include "ui/popups/popup.h"

namespace Zal {

class PopupPermissions : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupPermissions";
  // Texts, shown as they are.
  static constexpr Key<std::string> TitleId = "Title", BodyId = "Body", OkId = "Ok", CancelId = "Cancel";

  // True for yes.
  Engine::Event<bool> OnAnswerEvent;

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void Ok() { Answer(true); }
  void Cancel() { Answer(false); }
  void Answer(bool isYes);

  Ref<Text> _title;
  Ref<Text> _body;
  Ref<Button> _okButton;
  Ref<Button> _cancelButton;
};

}  // namespace Zal
