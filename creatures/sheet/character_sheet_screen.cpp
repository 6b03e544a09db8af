#include "creatures/sheet/character_sheet_screen.h"

#include "core/util/localize.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/automatic_layout.h"
#include "events/game_state_events.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

using Engine::RectOf;

void CharacterSheetScreen::Describe(Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_model", _model, Engine::OnSameObject{});
  fields("_column", _column);
  fields("_header", _header);
  fields("_titleGround", _titleGround);
  fields("_title", _title);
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
  constexpr float CORNERS = 60;  // are round, and beyond the screen's edges
  MakeSurface(*_titleGround, Engine::Hex(0x24405F));
  _titleGround->IsRaycastTarget = true;  // what is below it isn't meant
  RectOf(*_titleGround).SetAnchors({0, top}, {1, top});
  RectOf(*_titleGround).SetOffsetMin({-CORNERS, -SheetColumn::TITLE_HEIGHT});
  RectOf(*_titleGround).SetOffsetMax({CORNERS, CORNERS});
  StyleLabel(*_title, 56, Engine::TextAlignment::Centre);
  RectOf(*_title).SetAnchors({0.5f, top}, {0.5f, top});
  RectOf(*_title).SetSizeDelta({760, 80});
  RectOf(*_title).SetAnchoredPosition({0, -76});
}

void CharacterSheetScreen::OnEnabled() {
  _listeners.Add(_backButton->Clicked, &EventDelegate::FireOpenRecipeCreatureCharacterSheet);
  _listeners.Add(EventDelegate::CharacterSheetLoadingEndedEvent, [this] {
    if (_model->CreatureStaticData) _title->SetText(Localize(_model->CreatureStaticData->LocalizedKeyName));
  });
}

// It comes while the name in the header goes.
void CharacterSheetScreen::OnLateFrame() {
  constexpr float FROM = 40, WAY = 80;
  const float share = Engine::Clamp01((_column->Scrolled() - FROM) / WAY);
  const auto show = [share](Engine::Graphic& part) {
    part.Owner().SetActive(share > 0);
    part.SetAlpha(share);
  };
  show(*_titleGround);
  show(*_title);
}

}  // namespace Zal
