#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/raids/lobby_messages.h"
#include "commands/raids/raid_matchmaking_messages.h"
#include "core/setup/definitions.h"
#include "events/battle_tab_events.h"
#include "features/raids/matchmaking/raid_matchmaking_manager.h"
#include "features/raids/matchmaking/raid_reports.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

void TakeOver(const Ptr<LobbyCreateOrJoin_Response>& answer) {
  const std::string result = answer && answer->Ok ? answer->Result : LobbyActionResult::Unknown;
  const std::string text = LobbyActionResult::ResultToLocId(result);
  if (text.empty()) return;
  RaidReports::FailSearch(result);
  if (answer) ToasterNotificationCenter::Instance().Post(text);
}
// After a success, the lobby's members are told that it has changed.
void TakeOver(const Ptr<SetRaidMatchmakingOnOff_Response>& answer) {
  if (!HasSucceeded(answer)) EventDelegate::FireMatchmakingStateChangeDone();
}
void TakeOver(const RaidMatchmakingStatus_Response& told) {
  EventDelegate::FireRaidMatchmakingStatusResponseEvent(New<RaidMatchmakingStatus_Response>(told));
}
void TakeOver(const RaidMatchmakingFound_Response& told) {
  RaidMatchmakingManager::Instance().OnLobbyFound(told.LobbyData);
}

}  // namespace

const Setup RAID_MATCHMAKING([](Engine::World& world) {
  DefineCommand<LobbyCreateOrJoin_Request>(world, &TakeOver,
                                           {.NeedsPresentData = true, .Refused = Refusal::Explained});
  DefineCommand<SetRaidMatchmakingOnOff_Request>(world, &TakeOver);
  DefinePush<RaidMatchmakingStatus_Response>(world, &TakeOver);
  DefinePush<RaidMatchmakingFound_Response>(world, &TakeOver);
  DefineManager<RaidMatchmakingManager>(world);
  DefineManager<RaidReports>(world);
});

}  // namespace Zal
