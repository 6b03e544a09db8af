// A popup in which the player chooses one of his creatures: what for stands above them, a button that he then taps below.
// Derived popups have that button and a line over it, which they name themselves.
#pragma once
#include "creatures/picker/creature_picker.h"
#include "ui/popups/popup.h"

namespace Zal {

class ChooseCreaturePopup : public Popup {
 public:
  void Describe(Fields& fields) override;

 protected:
  // In ArrangeTemplate.
  void Arrange(const Engine::Component& line, const Button& chooseButton);

  Ref<Engine::Image> _background;
  Ref<Text> _title, _description;
  Ref<CreaturePicker> _picker;
  Ref<Button> _closeButton;
  Ref<PopupSortingRosterController> _sortingMenu;
  Ref<FilterMenu> _filterMenu;

  Engine::Ptr<Creature> _selected;
};

}  // namespace Zal
