#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "creatures/sheet/bookmarks.h"
#include "creatures/sheet/character_sheet_screen.h"
#include "creatures/sheet/character_sheet_state.h"
#include "creatures/sheet/fusion_section.h"
#include "creatures/sheet/hybrid_creation.h"
#include "creatures/sheet/lab/character_sheet_scene_controller.h"
#include "creatures/sheet/model/character_sheet_util.h"
#include "creatures/sheet/parts/popup_stat_bar_graph_info.h"
#include "creatures/sheet/parts/sheet_stats.h"
#include "creatures/sheet/sheet_abilities.h"
#include "creatures/sheet/skin_section.h"
#include "creatures/sheet/where_to_find.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/popup_templates.h"

namespace Zal {
namespace {

const Setup CREATURE_SHEET([](Engine::World& world) {
  DefineGameState<CharacterSheet_State>(world, GameState::CharacterSheet);
  DefinePopup<PopupInfo>(world, PopupStatBarGraphInfo::POPUP_ID);
  DefinePopup<PopupHybridCreation>(world);
  DefineManager<HybridCreationManager>(world);
  DefineManager<CreatureBookmarkController>(world);
  DefineScene<CharacterSheetScreen>(world, CharacterSheetUtil::UI_SCENE);
  for (const char* kind : {"CharacterSheet", "Fusion"}) {
    for (const char* size : {"Small", "Medium", "Large"}) {
      DefineScene<CharacterSheetSceneController>(world, std::string(kind) + size);
    }
  }
  DefineSheetSection<CharacterSheetStats>(world, SheetPlace::Stats);
  DefineSheetSection<CharacterSheetAbility<ActiveDescriptionPanelController>>(world, SheetPlace::Abilities);
  DefineSheetSection<CharacterSheetAbility<PassiveDescriptionPanelController>>(world, SheetPlace::Abilities);
  DefineSheetSection<SheetResistances>(world, SheetPlace::Resistances);
  DefineSheetSection<CharacterSheetSkinController>(world, SheetPlace::Skins);
  DefineSheetSection<CharacterSheetFusionSection>(world, SheetPlace::Fusion);
  DefineSheetSection<WhereToFindDino>(world, SheetPlace::About);
});

}  // namespace
}  // namespace Zal
