#include "creatures/sheet/character_sheet_screen.h"

#include "engine/interface/automatic_layout.h"
#include "events/game_state_events.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

using Engine::RectOf;

void CharacterSheetScreen::Describe(Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_model", _model, Engine::OnSameObject{});
  fields("_column", _column);
  fields("_header", _header);
  fields("_actionBar", _actionBar);
  fields("_rarityBanner", _rarityBanner);
  fields("_backButton", _backButton);
}

void CharacterSheetScreen::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("Menu");
  _column->SetHead({&_header->Owner()});
  RectOf(*_column).SetAnchors({0, Engine::BOTTOM_BAR_SHARE}, {1, 1 - Engine::TOP_BAR_SHARE});
  RectOf(*_column).SetOffsetMin({0, 0});
  RectOf(*_column).SetOffsetMax({0, 0});
  RectOf(*_actionBar).SetAnchors({0, Engine::BOTTOM_BAR_SHARE}, {1, Engine::BOTTOM_BAR_SHARE});
  RectOf(*_actionBar).SetOffsetMin({0, 0});
  RectOf(*_actionBar).SetOffsetMax({0, CharacterSheetActionController::HEIGHT});
  const float top = 1 - Engine::TOP_BAR_SHARE;
  RectOf(*_backButton).SetAnchors({0, top}, {0, top});
  RectOf(*_backButton).SetSizeDelta({96, 96});
  RectOf(*_backButton).SetAnchoredPosition({84, -76});
}

void CharacterSheetScreen::OnEnabled() {
  _listeners.Add(_backButton->Clicked, &EventDelegate::FireOpenRecipeCreatureCharacterSheet);
}

}  // namespace Zal
