#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/roster/change_creature_skin.h"
#include "commands/roster/generic_dna.h"
#include "core/setup/definitions.h"
#include "creatures/sheet/bookmarks.h"
#include "creatures/sheet/character_sheet_screen.h"
#include "creatures/sheet/character_sheet_state.h"
#include "creatures/sheet/fusion_section.h"
#include "creatures/sheet/hybrid_creation.h"
#include "creatures/sheet/lab/character_sheet_scene_controller.h"
#include "creatures/sheet/logo_section.h"
#include "creatures/sheet/model/character_sheet_util.h"
#include "creatures/sheet/parts/popup_stat_bar_graph_info.h"
#include "creatures/sheet/parts/sheet_stats.h"
#include "creatures/sheet/sheet_abilities.h"
#include "creatures/sheet/skin_section.h"
#include "creatures/sheet/where_to_find.h"
#include "events/creature_sheet_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/popup_templates.h"

namespace Zal {
namespace {

void TakeOver(const Ptr<ChangeCreatureSkin_Response>& response) {
  if (!HasSucceeded(response)) return EventDelegate::TellFailure();
  const Ptr<Creature> creature = PlayerSave::Instance().GetCreature(response->CreatureId);
  if (!creature) return;
  creature->SkinId = response->SkinId;
  EventDelegate::FireSkinChange(creature->Data, response->SkinId);
}

const Setup CREATURE_SHEET([](Engine::World& world) {
  DefineCommand<ChangeCreatureSkin_Request>(world, &TakeOver);
  DefineCommand<HybridCreationAddCreature_Request>(world);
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
  DefineSheetSection<CreatureLogoController>(world, SheetPlace::About);
});

}  // namespace
}  // namespace Zal
