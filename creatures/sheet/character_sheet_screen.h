// The interface of the creature's sheet, over its laboratory: the creature's head, the sections, and the action bar.
#pragma once
#include "creatures/sheet/actions/character_sheet_action_controller.h"
#include "creatures/sheet/character_sheet_creature_data.h"
#include "creatures/sheet/rarity_banner.h"
#include "creatures/sheet/sheet_column.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

class CharacterSheetScreen : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnLateFrame() override;

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<CharacterSheetModel> _model;
  Engine::Ref<SheetColumn> _column;
  Engine::Ref<CharacterSheetCreatureData> _header;
  // Behind the back button, as soon as the creature's own name has scrolled away: sections pass below them.
  Engine::Ref<Engine::GradientImage> _titleGround;
  Engine::Ref<Engine::Text> _title;
  Engine::Ref<CharacterSheetActionController> _actionBar;
  Engine::Ref<RarityBanner> _rarityBanner;
  Engine::Ref<Engine::Button> _backButton;
};

}  // namespace Zal
