/*
 * Registers the popups of creature growth and its sections of the character sheet with the world.
 * One lambda does it all, handed to a Setup constant that is built with the program's other
 * globals. A new popup or section of this folder needs its include and its line here.
 */
#include "core/setup/setup.h"

#include "creatures/growth/boost_menu.h"
#include "creatures/growth/boost_popups.h"
#include "creatures/growth/charactersheet_stat_distribution.h"
#include "creatures/growth/popup_ability_swap.h"
#include "creatures/growth/popup_creature_stat_distribution.h"
#include "creatures/growth/popup_growth_ability.h"
#include "creatures/growth/popup_growth_info.h"
#include "creatures/growth/popup_milestone_track.h"
#include "creatures/growth/popup_prestige_track.h"
#include "creatures/growth/popup_reset_token_info.h"
#include "creatures/growth/stat_questions.h"
#include "creatures/growth/track_section.h"
#include "ui/popups/popup_templates.h"

namespace Zal {
namespace {

// Nothing refers to this constant by name, and it is local to this file; it exists for what its
// constructor does with the lambda.
const Setup CREATURE_GROWTH([](Engine::World& world) {
  DefinePopup<PopupCreatureStatDistribution>(world);
  DefinePopup<PopupLeaveStatIncrease>(world);
  DefinePopup<PopupResetAllStatConfirm>(world);
  DefinePopup<PopupAutoAssignAssignedPointsConfirm>(world);
  DefinePopup<PopupAutoAssignLockedConfirm>(world);
  DefinePopup<PopupToggleAutoAssignConfirm>(world);
  // One class serves two popups, told apart by the id given here, so each id needs its own line.
  DefinePopup<PopupGrowthInfo>(world, PopupGrowthInfo::OMEGA_ID);
  DefinePopup<PopupGrowthInfo>(world, PopupGrowthInfo::PRESTIGE_ID);
  DefinePopup<PopupGrowthAbility>(world);
  DefinePopup<PopupAbilitySwap>(world);
  DefinePopup<PopupMilestoneTrack>(world);
  DefinePopup<PopupPrestigeTrack>(world);
  DefinePopup<AepInfosController>(world);
  DefinePopup<AepRefundController>(world);
  DefinePopup<PopupAEPResetTokenInfo>(world);
  // The same class again under a second id, for tokens that found no room.
  DefinePopup<PopupAEPResetTokenInfo>(world, PopupAEPResetTokenInfo::POPUP_ID_COLLECT_FAILURE);
  DefineSheetSection<CharacterSheetAep>(world, SheetPlace::Boosts);
  DefineSheetSection<CharactersheetStatDistribution>(world, SheetPlace::OmegaEnhancement);
  DefineSheetSection<CharacterSheetMilestone>(world, SheetPlace::OmegaEnhancement);
  DefineSheetSection<CharacterSheetPrestige>(world, SheetPlace::Prestige);
});

}  // namespace
}  // namespace Zal
