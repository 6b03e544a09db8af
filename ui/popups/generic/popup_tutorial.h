// A person of the game explains something to the player, letter by letter if he is to take his time.
#pragma once
#include "engine/interface/image.h"
#include "ui/popups/popup.h"
#include "ui/widgets/text_teletype.h"

namespace Zal {

// Who speaks.
enum class MovieCharacter : int32_t { None, Corvin, Nyssa };

class PopupTutorial : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupTutorial";
  static constexpr Key<std::string> TITLE = "Title", BODY = "Body";  // localisation keys
  static constexpr Key<MovieCharacter> CHARACTER = "Character";
  static constexpr Key<bool> TYPE_WRITE = "TypeWrite";  // letter by letter
  static constexpr Key<bool> WITHOUT_RAID_HINT = "TutoDesc";

  // What players are told at their first raid, and that they have been told.
  static void OpenRaidPopupTutorial();
  static void SetRaidTutoDone(bool isDone);

  void Describe(Fields& fields) override;

  // While the text is being typed, this only shows the rest of it.
  void ClosePopup() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;

 private:
  Ref<Text> _title;
  Ref<Engine::Image> _corvin;
  Ref<Engine::Image> _nyssa;
  Ref<TextTeletype> _body;
  Ref<Text> _raidTutoDescription;
  Ref<Button> _continueButton;
};

}  // namespace Zal
