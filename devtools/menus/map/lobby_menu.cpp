#include "devtools/menus/map/lobby_menu.h"

#include <algorithm>

#include "base/values/numbers.h"
#include "commands/raids/lobby_cheats.h"
#include "commands/social/notification_provider.h"
#include "commands/social/raid_messages.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/raid_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/map/radar_setting.h"
#include "devtools/framework/cheat.h"
#include "devtools/framework/record_options.h"
#include "devtools/menus/map/raid_menu.h"
#include "engine/scene/world.h"
#include "events/debug_menu_events.h"
#include "features/raids/invites/raid_invite_manager.h"
#include "features/raids/lobby/lobby_controller.h"
#include "features/raids/lobby/lobby_manager.h"
#include "map/world/location_manager.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"

namespace Zal {

namespace {

struct LobbyMenuState {
  std::string LastRaid;                // for which a lobby was opened here
  std::vector<std::string> Creatures;  // whom the others bring, by their free places
};

// In which the player is; or none.
Ptr<LobbyData> CurrentLobby() {
  const auto open = Engine::World::Current().Find<LobbyController>();
  return open ? open->Lobby() : nullptr;
}

void Open(const std::string& raid) {
  LobbyManager::Instance().CreateLobby(
      {.RaidDataId = raid, .Place = LocationManager::Instance().CurrentPlayerLatLng()});
  EventDelegate::FireCloseDebugMenu();
}

// As if somebody had sent it. There is no lobby behind it.
void ReceiveInvitation(const std::string& lastRaid) {
  const std::vector<DebugOption> raids = RaidOptions();
  if (raids.empty()) return;
  Engine::Random& random = Engine::World::Current().Random;
  const Ptr<LobbyData> lobby = CurrentLobby();
  const int32_t inviter = random.Range(0, 3);
  const int64_t now = NetworkTimer::GetServerTime();
  const auto invite = New<RaidInvite>();
  invite->LoopUUID = "dummy_" + std::to_string(now);
  invite->RaidDataId = lobby              ? lobby->LobbyRaidDataId
                       : lastRaid.empty() ? raids[size_t(random.Range(0, int32_t(raids.size())))].Key
                                          : lastRaid;
  const OrvLatLng here = LocationManager::Instance().CurrentPlayerLatLng();
  invite->LobbyLat = std::to_string(here.Lat);
  invite->LobbyLng = std::to_string(here.Lng);
  invite->InviterAccountId = inviter;
  invite->InviterGamerName = "FakePlayer_" + std::to_string(inviter + 1);
  invite->InviterGamerIcon = inviter;
  invite->InviteExpirationDate = now + DataManager::Instance().Data.RadarSettings->LobbyDurationInMS;
  NotificationProvider::Instance().Received<RaidInvite>().Raise(invite);
}

// --- In a lobby

std::vector<DebugOption> OwnCreatures() {
  std::vector<DebugOption> options;
  for (const auto& creature : PlayerSave::Instance().OwnedCreatures()) {
    if (creature->Data) options.push_back({creature->Data->DevName, creature->CreatureDataId});
  }
  std::ranges::sort(options, {}, &DebugOption::Text);
  return options;
}

void Fill(const LobbyData& lobby, const std::vector<std::string>& creatures) {
  CheatLobbyFill_Request request;
  request.LobbyLoopUuid = lobby.LobbyLoopUUID;
  request.LobbyCreatureID = creatures;
  SendCheat(request).Forget();
  EventDelegate::FireCloseDebugMenu();
}

void Invite(const Ptr<LobbyData>& lobby, const std::string& typed) {
  if (const auto account = Orvex::ParseInteger(typed))
    RaidInviteManager::Instance().InviteAccounts(*lobby, {*account});
}

void Leave(const LobbyData& lobby) {
  LobbyManager::Instance().QuitOrKickFromLobby(lobby.LobbyLoopUUID, RunningGame::Current().AccountId(),
                                               [](bool) {
                                                 LobbyManager::Instance().CloseLobbyPopup();
                                                 EventDelegate::FireCloseDebugMenu();
                                               });
}

void ListLobby(DebugMenu& menu, const Ptr<LobbyData>& lobby, LobbyMenuState& state) {
  const auto raid = lobby->GetRaidData();
  const std::vector<DebugOption> own = OwnCreatures();
  if (!raid || own.empty()) return;
  menu.Heading("Lobby");
  const int64_t free = raid->HumanPlayerCount - std::ssize(lobby->LobbyPlayers);
  state.Creatures.resize(size_t(std::max<int64_t>(free, 0)), own.front().Key);
  for (size_t i = 0; i < state.Creatures.size(); i++) {
    std::string& chosen = state.Creatures[i];
    menu.Choice("Player " + std::to_string(lobby->LobbyPlayers.size() + i + 1), NameOfOption(own, chosen),
                &OwnCreatures, [&state, i](const std::string& species) {
                  if (i < state.Creatures.size()) state.Creatures[i] = species;
                });
  }
  menu.Buttons({{"Fill lobby", [lobby, &state] { Fill(*lobby, state.Creatures); }},
                {"Leave lobby", [lobby] { Leave(*lobby); }}});
  menu.Input("Invite account", "", [lobby](const std::string& typed) { Invite(lobby, typed); });
}

}  // namespace

void ShowLobbyMenu(DebugMenu& menu) {
  LobbyMenuState& state = menu.Keep<LobbyMenuState>();
  menu.Choice("Open a lobby for", "", &RaidOptions, [&state](const std::string& raid) {
    state.LastRaid = raid;
    Open(raid);
  });
  menu.Button("Receive an invitation", [&state] { ReceiveInvitation(state.LastRaid); });
  if (const Ptr<LobbyData> lobby = CurrentLobby()) ListLobby(menu, lobby, state);
}

}  // namespace Zal
