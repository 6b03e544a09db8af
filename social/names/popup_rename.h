// The player types the name that he wants, and reads what the server says to it. Who opens the game after a name was
// refused reads that here, and can choose another one.
//
// The tutorial has him look at the one that he has got, which he may keep, and then choose a picture: OpenInTutorial.
#pragma once
#include "engine/interface/input_field.h"
#include "social/gamer_id_provider.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupRename : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupGamerIdRename";

  static void Open();
  // Which tells by name how far he is.
  using Reporter = std::function<void(const std::string& step)>;
  static void OpenInTutorial(Reporter report);
  // The one that he has waited for is his now.
  static void OpenForLateName();

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  // Asks for a name.
  void ShowInput(const std::string& title, const std::string& error = "");
  void TellRefusal();
  void LetTryAgain();
  // Nothing more is to be typed.
  void ShowEnd(const std::string& title, const std::string& text);
  void ShowError(const std::string& key);
  void SuggestName();
  std::string WithoutSuggestion(const std::string& text);
  void Continue();
  void OnTyped(const std::string& typed);
  void Confirm();
  Engine::Routine Send(std::string name);
  void Show(NameOutcome outcome);

  bool _isInTutorial = false;
  bool _tellsRefusal = false;
  Reporter _report;        // none elsewhere
  std::string _suggested;  // as long as he hasn't typed anything
  Ref<Text> _title, _description;
  Ref<Engine::InputField> _playerInput;
  Ref<Text> _errorMessage;
  Ref<Button> _confirmButton, _continueButton, _closeButton;
};

}  // namespace Zal
