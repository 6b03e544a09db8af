#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/map/raid_save.h"
#include "events/lobby_events.h"
#include "features/raids/information/popup_raid_calendar.h"
#include "features/raids/information/popup_raid_info.h"
#include "session/player/game_answers.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

namespace {

void TakeOver(const GetRaid_Response& response) {
  PlayerSave::Instance().Set(response.Save.value_or(RaidSave()));
}

void TakeOver(const EditRaidSave_Response& response) {
  if (response.Save) PlayerSave::Instance().Set(*response.Save);
}

}  // namespace

const Setup RAID_INFORMATION([](Engine::World& world) {
  DefineCommand<GetRaid_Request>(world, &TakeOver, {.WaitsForAnswer = true, .Refused = Refusal::Unasked});
  DefineCommand<EditRaidSave_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  RaiseWithAnswers<GetRaid_Request>(world, &EventDelegate::FireRaidLoaded);
  RaiseWithAnswers<EditRaidSave_Request>(world, &EventDelegate::FireRaidLoaded);
  FetchAtStartUp<GetRaid_Request>(world, StartUpSave::MayFail);
  Answer<&RunningGame::RaidWins>(
      [](const std::string& raidId) { return PlayerSave::Instance().Get<RaidSave>().GetWinCount(raidId); });
  DefinePopup<PopupRaidInfo>(world);
  DefineScreenPopup<PopupRaidCalendar>(world);
});

}  // namespace Zal
