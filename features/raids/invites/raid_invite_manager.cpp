#include "features/raids/invites/raid_invite_manager.h"

#include "base/values/units_of_time.h"
#include "commands/account/get_player_status.h"
#include "commands/framework/ask.h"
#include "commands/raids/lobby_messages.h"
#include "commands/social/notification_provider.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/raid_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/map/radar_setting.h"
#include "engine/core/contains.h"
#include "events/lobby_events.h"
#include "events/player_events.h"
#include "events/session_events.h"
#include "features/notifications/notification_manager.h"
#include "features/raids/invites/lobby_invite_list.h"
#include "features/raids/invites/lobby_invite_on_map.h"
#include "features/raids/matchmaking/enter_lobby.h"
#include "features/raids/matchmaking/raid_reports.h"
#include "features/raids/muted/muted_players.h"
#include "features/unlocks/unlock_manager.h"
#include "map/world/forced_map.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"
#include "session/time/network_timer.h"
#include "social/alliance/guild_provider.h"
#include "social/gamer_id_provider.h"
#include "social/presence/presence_controller.h"
#include "ui/main_menu/main_menu_scene_manager.h"
#include "ui/main_menu/main_menu_sequencer.h"
#include "ui/main_menu/main_menu_state.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

using Keys = LobbyInputCommandParameters;

namespace {

// What the server does about an invitation that the player has received.
void Answer(const char* action, const RaidInvite& invite, const std::string& reason = "",
            std::function<void()> whenTaken = nullptr) {
  LobbyCreateOrJoin_Request request;
  request.Action = action;
  request.LobbyLoopUuid = invite.LoopUUID;
  request.Lat = invite.LobbyLat;
  request.Lng = invite.LobbyLng;
  request.LobbyInviterAccountId = invite.InviterAccountId;
  request.LobbyRejectReason = reason;
  EnterLobby(std::move(request), std::move(whenTaken));
}

// On the tab of friends, where the invitation is. Those whom he has muted call him nowhere.
void ShowBadge(const RaidInvite& invite) {
  if (MutedPlayers::Instance().IsPlayerMuted(invite.InviterAccountId))
    return CallToActionHelper::RemoveSocialMessage(invite.GetNotificationId());
  CallToActionHelper::DispatchSocialMessage(invite.GetNotificationId(), CallToActionId::Friend,
                                            CallToAction::LevelType::Collectable);
}

void RemoveFromServer(const std::string& lobby) {
  LobbyRemoveInvite_Request request;
  request.LobbyLoopUuid = lobby;
  Ask(std::move(request)).Forget();
}

}  // namespace

void RaidInviteManager::InviteCooldown::Describe(Engine::Fields& fields) {
  fields("AccountId", AccountId);
  fields("CooldownStartTime", CooldownStartTime);
}

void RaidInviteManager::OnCreated() {
  NotificationProvider& notifications = NotificationProvider::Instance();
  _listeners.Add(notifications.Received<RaidInvite>(), this, &RaidInviteManager::OnInvited);
  _listeners.Add(notifications.Opened<RaidInvite>(), [this](const Invite& invite) {
    _onEnterGameRaidInvite = invite;
    // To the main menu, where it is accepted.
    if (!IsAt(GameState::MainMenu)) NotificationManager::Instance().LeadTo([] {});
  });
  _listeners.Add(notifications.Received<RaidStartedNotification>(), this, &RaidInviteManager::OnRaidStarted);
  _listeners.Add(EventDelegate::PlayerStatusRetrieved, [this](const Ptr<GetPlayerStatus_Response>& told) {
    if (told && told->PlayerStatus) Synchronize();
  });
  _listeners.Add(EventDelegate::LobbyMutePlayerChangedEvent, [this](int64_t account, bool) {
    for (const Invite& invite : _invites.Items)
      if (invite->InviterAccountId == account) ShowBadge(*invite);
  });
  _listeners.Add(EventDelegate::UserReconnected, [this] { _hasReconnected = _areListsLoaded; });
  _listeners.Add(GetWorld().Scenes.Loaded, [](Engine::Scene& scene, Engine::LoadMode) {
    if (scene.Name() == MainMenu_State::SCENE)
      Engine::Instantiate(Engine::Template<LobbyRadarInviteNotificationController>(), scene.Roots().front());
    if (scene.Name() == MainMenuSceneManager::GUILD_SCENE_NAME)
      Engine::Instantiate(Engine::Template<LobbyFriendlyInviteNotificationController>(),
                          scene.Roots().front());
  });
}

// Whoever waits for an answer waits no longer than he said.
void RaidInviteManager::OnFrame() {
  const auto isOver = [](const Invite& invite) {
    return invite->InviteExpirationDate <= NetworkTimer::GetServerTime();
  };
  const auto old = std::ranges::find_if(_invites.Items, isOver);
  if (old != _invites.Items.end()) RejectInvitation(Invite(*old), RejectInviteReason::TimeOver);
  // He may have tapped the notification when the main menu had long been there.
  const bool isFree =
      HasOnEnterGameRaidInvite() && IsAt(GameState::MainMenu) && !MainMenuSequencer::IsUnderWay();
  if (isFree) AcceptOnEnterGameRaidInvite();
}

void RaidInviteManager::Watch(Engine::Listeners& listeners, const std::function<void()>& changed) {
  for (auto* const change : {&EventDelegate::LobbyInviteAddedEvent, &EventDelegate::LobbyInviteRemovedEvent,
                             &EventDelegate::LobbyInviteAcceptedEvent})
    listeners.Add(*change, [changed](const Invite&) { changed(); });
  listeners.Add(EventDelegate::LobbyMutePlayerChangedEvent, [changed](int64_t, bool) { changed(); });
}

// --- As the server has it

void RaidInviteManager::Synchronize() {
  if (!std::exchange(_areListsLoaded, true)) {
    const int64_t account = RunningGame::Current().AccountId();
    _invites.Load(account);
    _cooldowns.Load(account);
  }
  MutedPlayers::Instance().Synchronize();
  SynchronizeRaidInvites();
  if (std::exchange(_hasReconnected, false)) EventDelegate::FireLobbyInviteReset();
}

// The server has all that are still good.
void RaidInviteManager::SynchronizeRaidInvites() {
  const std::vector<LobbyStoredInvite> known = PlayerSave::Instance().PlayerStatus->RaidInviteList;
  const auto isKnown = [&known](const Invite& invite) {
    return Engine::Contains(known, invite->LoopUUID, &LobbyStoredInvite::LoopUUID);
  };
  for (const Invite& invite : std::vector(_invites.Items)) {
    if (!isKnown(invite)) RejectInvitation(invite, RejectInviteReason::OldMessage);
  }
  for (const LobbyStoredInvite& stored : known) OnInvited(New<RaidInvite>(stored));
}

// --- Received

void RaidInviteManager::OnInvited(const Invite& invite) {
  const Ptr<CreatureStaticData> boss = RaidData::GetBossStaticData(invite->RaidDataId);
  if (!boss || !invite->IsValidInvite()) return;
  if (!UnlockManager::Instance().IsRaidRarityUnlocked(*boss->Rarity()))
    return RejectInvitation(invite, RejectInviteReason::LobbyLocked);
  // Who is invited to the same lobby again has more time.
  const auto same = std::ranges::find_if(_invites.Items, [&invite](const Invite& known) {
    return known->LoopUUID == invite->LoopUUID && known->InviterAccountId == invite->InviterAccountId;
  });
  if (same != _invites.Items.end()) {
    (*same)->InviteExpirationDate = std::max((*same)->InviteExpirationDate, invite->InviteExpirationDate);
    return _invites.Save();
  }
  _invites.Items.push_back(invite);
  _invites.Save();
  EventDelegate::FireLobbyInviteAdded(invite);
  ShowBadge(*invite);
}

void RaidInviteManager::AcceptInvitation(const Invite& invite) {
  if (invite->IsValidInvite()) return Accept(*invite);
  Remove(invite);
  EventDelegate::FireLobbyInviteAccepted(invite);
}

// The answer may get lost with the line: until the server has it, he can accept once more.
void RaidInviteManager::Accept(const RaidInvite& accepted) {
  const auto whenTaken = [self = Engine::Ref(*this), lobby = accepted.LoopUUID] {
    RemoveFromServer(lobby);
    if (!self) return;
    for (const Invite& invite : std::vector(self->_invites.Items)) {
      if (invite->LoopUUID != lobby) continue;
      self->Remove(invite);
      EventDelegate::FireLobbyInviteAccepted(invite);
    }
  };
  Answer(Keys::LOBBY_ACTION_ACCEPTING_INVITATION, accepted, "", whenTaken);
}

// With a refusal, the server removes the invitation by itself.
void RaidInviteManager::RejectInvitation(const Invite& invite, RejectInviteReason reason) {
  const bool isTold = reason == RejectInviteReason::PlayerRefuse || reason == RejectInviteReason::LobbyLocked;
  if (isTold)
    Answer(Keys::LOBBY_ACTION_REJECT_INVITATION, *invite,
           std::string(NamesOf(reason)[static_cast<size_t>(reason)].Name));
  Remove(invite);
  EventDelegate::FireLobbyInviteRemoved(invite);
}

// The server tells him when he is too late.
void RaidInviteManager::AcceptOnEnterGameRaidInvite() {
  const Invite opened = std::exchange(_onEnterGameRaidInvite, nullptr);
  if (!opened) return;
  RaidReports::RememberInvitation(opened->LoopUUID);
  Accept(*opened);
}

void RaidInviteManager::Remove(const Invite& invite) {
  std::erase(_invites.Items, invite);
  _invites.Save();
  CallToActionHelper::RemoveSocialMessage(invite->GetNotificationId());
}

void RaidInviteManager::OnRaidStarted(const Ptr<RaidStartedNotification>& started) {
  for (const Invite& invite : std::vector(_invites.Items)) {
    if (invite->LoopUUID != started->LoopUUID) continue;
    Remove(invite);
    EventDelegate::FireLobbyInviteRemoved(invite);
  }
}

// --- Sent

namespace {

LobbyInvite_Request InvitationTo(const LobbyData& lobby) {
  const Ptr<CreatureStaticData> boss = RaidData::GetBossStaticData(lobby.LobbyRaidDataId);
  const GamerInfo me = GamerIdProvider::Instance().MyGamerInfo();
  LobbyInvite_Request request;
  request.LobbyLoopUuid = lobby.LobbyLoopUUID;
  request.RaidDataId = lobby.LobbyRaidDataId;
  request.LobbyLat = lobby.LobbyLat;
  request.LobbyLng = lobby.LobbyLng;
  request.LobbyInviteExpirationTime = lobby.GetLobbyInviteExpirationDate();
  request.LobbyInviteNotifTitle = Localize(RaidInvite::GetTitleKey(lobby.LobbyRaidDataId));
  request.LobbyInviteNotifBody = Localize(
      "IDS_RAID_INVITE_DESC",
      {GamerIdProvider::GetPseudoFromGamerId(me.GamerId), boss ? Localize(boss->LocalizedKeyName) : ""});
  request.InviterGamerName = me.GamerId;
  request.InviterGamerIcon = me.IconId;
  return request;
}

void SendInvitation(LobbyInvite_Request request, std::function<void(bool success)> callback) {
  const auto asked = Ask(std::move(request));
  asked.WhenDone([asked, callback = std::move(callback)] {
    if (callback) callback(HasSucceeded(asked.Result()));
  });
}

}  // namespace

// False while an earlier one runs.
bool RaidInviteManager::StartCooldown(int64_t account) {
  if (!ForcedMap::Instance().IsInviteCooldownOn) return true;
  const bool isRunning = Engine::Contains(_cooldowns.Items, account, &InviteCooldown::AccountId);
  if (!isRunning) _cooldowns.Items.push_back({account, NetworkTimer::GetServerTime()});
  return !isRunning;
}

void RaidInviteManager::InviteAccounts(const LobbyData& lobby, const std::vector<int64_t>& accounts,
                                       std::function<void(bool success)> callback) {
  const int64_t length =
      DataManager::Instance().Data.RadarSettings->LobbyInviteNotificationCooldownInMin * Orvex::MS_PER_MINUTE;
  std::erase_if(_cooldowns.Items, [length](const InviteCooldown& cooldown) {
    return NetworkTimer::GetServerTime() >= cooldown.CooldownStartTime + length;
  });
  LobbyInvite_Request request = InvitationTo(lobby);
  for (const int64_t account : accounts)
    request.AccountsToInvite.push_back({account,
                                        ToNetworkString(PresenceController::Instance().GetStatus(account)),
                                        StartCooldown(account)});
  _cooldowns.Save();
  SendInvitation(std::move(request), std::move(callback));
}

void RaidInviteManager::InviteAlliance(const LobbyData& lobby, std::function<void(bool success)> callback) {
  LobbyInvite_Request request = InvitationTo(lobby);
  request.LobbyGuildToInvite = GuildProvider::Instance().GuildId();
  SendInvitation(std::move(request), std::move(callback));
}

}  // namespace Zal
