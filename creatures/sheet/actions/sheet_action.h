// What the actions of the sheet have in common: one button, which stays pressable to say what is missing, and a flow
// during which the player can do nothing else.
#pragma once
#include "analytics/hub/tracking_words.h"
#include "commands/creatures/creature.h"
#include "commands/framework/command_results.h"
#include "creatures/sheet/actions/sheet_error_message.h"
#include "engine/interface/button.h"
#include "engine/interface/image.h"

namespace Zal {

class SheetAction : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  // Shows the action, as things are now, or hides it.
  void EnableSection(bool isShown);
  virtual void Refresh() = 0;
  void SetErrorMessage(SheetErrorMessage& message) { _errorMessage = message; }
  // Everything, until the action bar hears that the flow is over.
  static void LockSheet();

 protected:
  // Follows the button, and whether the sheet's buttons may be used.
  void Follow(Engine::Button& button);
  virtual void OnPressed() = 0;

  void SetLook(const std::string& label, bool isReady);
  // In coins; with a discount, the full price follows, and how much less it is.
  static std::string PriceText(int64_t price, int64_t fullPrice, int32_t percentage, int32_t currency);
  // None of the sheet's actions can be pressed until ReleaseButtons. Release them before anything is shown that could go
  // wrong.
  void TakeButtons();
  static void ReleaseButtons();
  void ShowError(const std::string& key) { _errorMessage->Show(key); }
  // What the player lacks of so much can be bought. False when he lacks nothing.
  static bool OfferMore(int32_t resourceType, int64_t needed, const char* action);

 private:
  Engine::Ref<Engine::Button> _button;
  Engine::Ref<SheetErrorMessage> _errorMessage;
};

}  // namespace Zal
