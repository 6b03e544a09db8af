#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "ui/popups/popup_templates.h"
#include "ui/tournaments/popup_edit_team.h"
#include "ui/tournaments/popup_event_reward_list.h"
#include "ui/tournaments/popup_season_reward_cap.h"
#include "ui/tournaments/popup_tournament_detail.h"
#include "ui/tournaments/popup_tournament_list.h"
#include "ui/tournaments/popup_tournament_rules_details.h"
#include "ui/tournaments/tournament_list_button_controller.h"

namespace Zal {

const Setup TOURNAMENT_SCREENS([](Engine::World& world) {
  DefinePopup<PopupTournamentListController>(world);
  DefinePopup<PopupTournamentDetail>(world);
  DefinePopup<PopupTournamentRulesDetails>(world);
  DefinePopup<PopupEventRewardList>(world);
  DefinePopup<PopupSeasonRewardCap>(world);
  DefineScreenPopup<PopupEditTeam>(world);
  DefineManager<WayToTournaments>(world);
});

}  // namespace Zal
