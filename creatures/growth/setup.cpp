#include "core/setup/setup.h"

#include "creatures/growth/charactersheet_stat_distribution.h"
#include "creatures/growth/popup_creature_stat_distribution.h"
#include "creatures/growth/popup_growth_info.h"
#include "creatures/growth/stat_questions.h"
#include "ui/popups/popup_templates.h"

namespace Zal {
namespace {

const Setup CREATURE_GROWTH([](Engine::World& world) {
  DefinePopup<PopupCreatureStatDistribution>(world);
  DefinePopup<PopupLeaveStatIncrease>(world);
  DefinePopup<PopupResetAllStatConfirm>(world);
  DefinePopup<PopupAutoAssignAssignedPointsConfirm>(world);
  DefinePopup<PopupAutoAssignLockedConfirm>(world);
  DefinePopup<PopupToggleAutoAssignConfirm>(world);
  DefinePopup<PopupGrowthInfo>(world, PopupGrowthInfo::OMEGA_ID);
  DefinePopup<PopupGrowthInfo>(world, PopupGrowthInfo::PRESTIGE_ID);
  DefineSheetSection<CharactersheetStatDistribution>(world, SheetPlace::OmegaEnhancement);
});

}  // namespace
}  // namespace Zal
