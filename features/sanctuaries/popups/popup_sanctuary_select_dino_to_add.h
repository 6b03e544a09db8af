// The player chooses which of his creatures to leave in the sanctuary. Those that can't stay there now are dark, and say why.
// His choice comes by EventDelegate::SanctuaryDinoToAddSelectEvent.
#pragma once
#include "creatures/picker/choose_creature_popup.h"

namespace Zal {

class PopupSanctuarySelectDinoToAdd : public ChooseCreaturePopup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupSanctuarySelectDinoToAdd";
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  // For a creature that can live there at all (CaringRules): the key of the sentence that says why not now; empty for none.
  static std::string CreatureUnselectableErrorText(const Creature& creature);
  // What the player reads where no creature is yet: that he can leave one, or what he must do before.
  static std::string Invitation();

 protected:
  void OnEnabled() override;

 private:
  void OnFirstFrame() override;
  void ShowDescription();
  void OnPicked(const Engine::Ptr<Creature>& creature);
  void OnRequestClicked();

  Ref<Text> _selectionText;
  Ref<Button> _addButton;
};

}  // namespace Zal
