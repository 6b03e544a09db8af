#include "creatures/picker/choose_creature_popup.h"

#include "ui/widgets/card_parts.h"

namespace Zal {

void ChooseCreaturePopup::Describe(Fields& fields) {
  fields("_background", _background);
  fields("_title", _title);
  fields("_description", _description);
  fields("_picker", _picker);
  fields("_closeButton", _closeButton);
  fields("_sortingMenu", _sortingMenu);
  fields("_filterMenu", _filterMenu);
}

void ChooseCreaturePopup::Arrange(const Engine::Component& line, const Button& chooseButton) {
  constexpr float MARGIN = 44, GAP = 16, BUTTON = 84, HEAD = 30, DESCRIPTION = 96, FOOT = 110, LINE = 50;
  PlaceFromTop(*_title, MARGIN + BUTTON, HEAD, {1080 - 2 * MARGIN - 2 * BUTTON, BUTTON});
  PlaceFromTop(*_closeButton, 1080 - MARGIN - BUTTON, HEAD, {BUTTON, BUTTON});
  PlaceFromTop(*_description, MARGIN, HEAD + BUTTON + GAP, {992, DESCRIPTION});
  _description->Alignment = Engine::TextAlignment::Centre;
  _description->FontSize = 34;
  _picker->MakeSections(1);
  _picker->SetMenus(*_sortingMenu, *_filterMenu);
  FillBelow(*_picker, HEAD + BUTTON + DESCRIPTION + 2 * GAP);
  Engine::RectOf(*_picker).SetOffsetMin({0, FOOT + LINE + 3 * GAP});
  PlacePart(line, {MARGIN, FOOT + 2 * GAP, 992, LINE});
  PlacePart(chooseButton, {270, GAP, 540, FOOT});
}

}  // namespace Zal
