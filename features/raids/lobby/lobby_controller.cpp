#include "features/raids/lobby/lobby_controller.h"

#include <algorithm>
#include <unordered_map>

#include "base/values/text.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/raid_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/map/radar_setting.h"
#include "events/line_events.h"
#include "events/shell_events.h"
#include "features/raids/information/popup_raid_info.h"
#include "features/raids/invites/raid_invite_manager.h"
#include "features/raids/lobby/lobby_manager.h"
#include "features/raids/lobby/popup_lobby_invite_player.h"
#include "features/raids/lobby/popup_lobby_kick_player.h"
#include "features/raids/matchmaking/raid_reports.h"
#include "map/world/spawns/raid_schedule_manager.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/generic/popup_ok.h"
#include "ui/popups/generic/popup_raid_warning.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr int32_t PLACES = 4;
constexpr float MARGIN = 44, GAP = 16, BUTTON = 84, WIDTH = 1080 - 2 * MARGIN;
// Distances from the screen's upper edge, and from the lower one.
constexpr float HEAD = 40, COUNT = HEAD + RaidOpponents::HEIGHT + GAP, COUNT_HEIGHT = 60,
                SLOTS = COUNT + COUNT_HEIGHT + GAP, MESSAGES = SLOTS + LobbySlotController::HEIGHT + GAP;
constexpr float START_HEIGHT = 110, START = 24, MATCHMAKING = START + START_HEIGHT + GAP,
                CHAT = MATCHMAKING + LobbyMatchmaking::HEIGHT + GAP,
                FOOT = CHAT + LobbyChatPreview::HEIGHT + GAP;

// What somebody reads who would fight alone, by the rarity of the boss.
const char* WarningFor(const RaidData& raid) {
  static const std::unordered_map<std::string, const char*> WARNINGS{
      {"Rare", "IDS_RAID_WARNING_SINGLE_PLAYER_RARE_DESC"},
      {"Epic", "IDS_RAID_WARNING_SINGLE_PLAYER_EPIC_DESC"},
      {"Legendary", "IDS_RAID_WARNING_SINGLE_PLAYER_LEGENDARY_DESC"},
      {"Unique", "IDS_RAID_WARNING_SINGLE_PLAYER_UNIQUE_DESC"},
      {"Apex", "IDS_RAID_WARNING_SINGLE_PLAYER_APEX_DESC"},
      {"Omega", "IDS_RAID_WARNING_SINGLE_PLAYER_OMEGA_DESC"}};
  const Ptr<CreatureStaticData> boss = raid.GetBossStaticData();
  const auto warning = boss ? WARNINGS.find(boss->Rarity()->DevName) : WARNINGS.end();
  return warning == WARNINGS.end() ? "IDS_RAID_WARNING_SINGLE_PLAYER_DESC" : warning->second;
}

}  // namespace

void LobbyController::Describe(Engine::Fields& fields) {
  fields("_raidOpponents", _raidOpponents);
  fields("_playerAmount", _playerAmount);
  fields("_lobbyTimer", _lobbyTimer);
  fields("_slots", _slots, Engine::Count{PLACES});
  fields("_boss", _boss);
  fields("_messageController", _messageController);
  fields("_chatPreview", _chatPreview);
  fields("_matchmaking", _matchmaking);
  fields("_infoButton", _infoButton);
  fields("_closeButton", _closeButton);
  fields("_startButton", _startButton);
  fields("_rateLimiter", _rateLimiter, Engine::OnSameObject{});
}

void LobbyController::ArrangeTemplate() {
  PlaceFromTop(*_raidOpponents, MARGIN, HEAD, {WIDTH, RaidOpponents::HEIGHT});
  PlaceFromTop(*_infoButton, MARGIN, HEAD, {BUTTON, BUTTON});
  PlaceFromTop(*_closeButton, 1080 - MARGIN - BUTTON, HEAD, {BUTTON, BUTTON});
  PlaceFromTop(*_playerAmount, MARGIN + WIDTH / 4, COUNT, {WIDTH / 2, COUNT_HEIGHT});
  PlaceFromTop(*_lobbyTimer, MARGIN + WIDTH * 3 / 4, COUNT, {WIDTH / 4, COUNT_HEIGHT});
  StyleLabel(*_playerAmount, 40, Engine::TextAlignment::Centre);
  StyleLabel(*_lobbyTimer->Text, 40, Engine::TextAlignment::Right);
  for (int32_t i = 0; i < PLACES; i++) {
    const float left = MARGIN + float(i) * (LobbySlotController::WIDTH + GAP);
    PlaceFromTop(*_slots[static_cast<size_t>(i)], left, SLOTS,
                 {LobbySlotController::WIDTH, LobbySlotController::HEIGHT});
  }
  // Below the first messages.
  Engine::RectOf(*_boss).Stretch();
  Engine::RectOf(*_boss).SetOffsetMin({MARGIN, FOOT});
  Engine::RectOf(*_boss).SetOffsetMax({-MARGIN, -MESSAGES - 250});
  Engine::RectOf(*_messageController).Stretch();
  Engine::RectOf(*_messageController).SetOffsetMin({MARGIN, FOOT});
  Engine::RectOf(*_messageController).SetOffsetMax({-MARGIN, -MESSAGES});
  PlacePart(*_chatPreview, {MARGIN, CHAT, WIDTH, LobbyChatPreview::HEIGHT});
  PlacePart(*_matchmaking, {MARGIN, MATCHMAKING, WIDTH, LobbyMatchmaking::HEIGHT});
  PlacePart(*_startButton, {270, START, 540, START_HEIGHT});
}

void LobbyController::OnEnabled() {
  SetLabel(*_startButton, Localize("IDS_LOBBY_START_RAID"));
  for (const auto& slot : _slots) slot->SetLobby(*this);
  _chatPreview->SetLobby(*this);
  _rateLimiter->Init(3, 6);
  _listeners.Add(_rateLimiter->RateLimitReachedEvent,
                 [this](float) { AddSystemMessage("IDS_LOBBY_MSG2_INVITE_RATE_LIMIT_REACHED"); });
  _listeners.Add(_rateLimiter->RateLimitResetEvent,
                 [this] { AddSystemMessage("IDS_LOBBY_MSG2_INVITE_RATE_LIMIT_RESET"); });
  _listeners.Add(_closeButton->Clicked, this, &LobbyController::OnCloseLobby);
  _listeners.Add(_startButton->Clicked, this, &LobbyController::OnStartRaid);
  _listeners.Add(_infoButton->Clicked, [this] { PopupRaidInfo::OpenPopup(GetRaidData()); });
  _listeners.Add(_lobbyTimer->Callback, this, &LobbyController::OnTimesUp);
  _listeners.Add(_matchmaking->Changed, this, &LobbyController::ShowPlayers);
  _listeners.Add(EventDelegate::LineReturned, [this] {
    if (_lobby) AskForUpdate();
  });
  _listeners.Add(EventDelegate::RaidStarted, [this] { RaidReports::EndLobby(_lobby, "raid_started"); });
}

bool LobbyController::ImLobbyOwner() const {
  return _lobby && _lobby->IsLobbyOwner(RunningGame::Current().AccountId());
}

// --- The lobby as the server has it

void LobbyController::OnFrame() {
  if (!_lobby) return;
  _sinceUpdate += GetWorld().Clock.UnscaledDelta();
  // Also while he thinks: who says nothing for long counts as gone. Only the server knows whether he still is in the
  // lobby; while it is silent, he is.
  if (!_isAsking && _sinceUpdate > SECONDS_BETWEEN_UPDATES) AskForUpdate();
  if (!_isPaused) ShowTimer();
}

void LobbyController::AskForUpdate() {
  _isAsking = true;
  _sinceUpdate = 0;
  LobbyManager::Instance().UpdateStorage(_lobby->LobbyLoopUUID,
                                         [self = Engine::Ref(*this)](const Ptr<LobbyData>& lobby, bool) {
                                           if (self) self->OnUpdated(lobby);
                                         });
}

void LobbyController::OnUpdated(const Ptr<LobbyData>& lobby) {
  _isAsking = false;
  if (!lobby) return LogWrapper::LogError("Lobby update error");
  if (!_isPaused) SetLobbyStorage(lobby);
}

void LobbyController::SetLobbyStorage(const Ptr<LobbyData>& lobby) {
  const Ptr<LobbyData> former = std::exchange(_lobby, lobby);
  if (!lobby) return;
  if (const Ptr<RaidData> raid = GetRaidData(); raid && !former) ShowOpponents(*raid);
  if (!former) {
    _lobbyTimer->NetTimer.SetEndTimestamp(lobby->GetEndTime());
    _lobbyTimer->StartTimer();
    ShowTimer();
  } else if (former->GetAccountIds() != lobby->GetAccountIds()) {
    EventDelegate::FireLobbyPlayerChangedEvent(lobby->LobbyPlayers);
  }
  _matchmaking->SetLobby(former, lobby);
  _messageController->SetSystemMessages(lobby->LobbyMessages);
  _messageController->SetChatMessages(lobby->LobbyChatMessages);
  ShowPlayers();
  ShowButtons();
}

void LobbyController::ShowOpponents(const RaidData& raid) {
  _raidOpponents->SetOpponents(raid);
  if (const auto boss = raid.GetBossStaticData()) _boss->Show(boss->GetCreatureSkinAsset(CreatureType::Lab));
}

void LobbyController::ShowPlayers() {
  if (!_lobby) return;
  const Ptr<RaidData> raid = GetRaidData();
  const size_t places = std::min(_slots.size(), static_cast<size_t>(raid ? raid->HumanPlayerCount : PLACES));
  const auto& players = _lobby->LobbyPlayers;
  _playerAmount->SetText(Localize("IDS_LOBBY_PLAYERS", {players.size(), places}));
  for (size_t i = 0; i < _slots.size(); i++) {
    _slots[i]->Owner().SetActive(i < places);
    _slots[i]->Refresh(i < players.size() ? players[i] : nullptr, _lobby->GetOwnerId(), _matchmaking->IsOn());
  }
}

void LobbyController::ShowButtons() {
  _startButton->Owner().SetActive(ImLobbyOwner());
  _startButton->SetInteractable(_lobby->IsLobbyReady() && !_lobby->IsMatchmaking &&
                                _lobby->LobbyState != LobbyData::STATE_RAID_STARTING);
}

// Only when little time is left.
void LobbyController::ShowTimer() {
  const auto threshold = DataManager::Instance().Data.RadarSettings->LobbyThresholdToDisplayTimer;
  _lobbyTimer->Text->Owner().SetActive(_lobbyTimer->NetTimer.GetTimeRemaining(TimeUnit::Second) < threshold);
}

void LobbyController::OnTimesUp() {
  RaidReports::EndSearch("ErrorGenerated - LobbyTimeOut");
  LobbyManager::Instance().CloseLobbyPopup();
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupOk::TitleId, "IDS_LOBBY_DELETED_TITLE");
  parameters->addParam(PopupOk::BodyId, "IDS_LOBBY_DELETED_BODY");
  parameters->addParam(PopupOk::OkId, "IDS_OK");
  PopupManager::Instance().Show(PopupOk::POPUP_ID, parameters);
}

// --- What members do

bool LobbyController::CanAddCreature() const {
  return _lobby && _lobby->ContainsPlayer(RunningGame::Current().AccountId()) &&
         _lobby->LobbyState != LobbyData::STATE_RAID_STARTING;
}

void LobbyController::AddCreature(const std::string& species) {
  if (!CanAddCreature()) return;
  if (!species.empty()) _lastCreature = species;
  const RaidDailyData* const today = RaidScheduleManager::Instance().GetTodayRaidData();
  const bool isInRightDay = today && std::ranges::any_of(today->RaidList, [this](const auto& raid) {
                              return raid.Guid == RaidId();
                            });
  LobbyManager::Instance().AddCreature(_lobby->LobbyLoopUUID, species, isInRightDay);
  AskForUpdate();
}

void LobbyController::KickPlayer(const Ptr<LobbyPlayer>& player) const {
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupLobbyKickPlayer::PLAYER_KEY, player);
  parameters->addParam(PopupLobbyKickPlayer::LOBBY_KEY, _lobby->LobbyLoopUUID);
  PopupManager::Instance().Show(PopupLobbyKickPlayer::POPUP_ID, parameters);
}

void LobbyController::Invite() {
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupLobbyInvitePlayer::LOBBY_CONTROLLER_KEY, Engine::Ref(*this));
  PopupManager::Instance().Show(PopupLobbyInvitePlayer::POPUP_ID, parameters);
}

bool LobbyController::SendInvitation(const std::vector<int64_t>& accounts) {
  return SendWithinLimits([&](auto whenSent) {
    RaidInviteManager::Instance().InviteAccounts(*_lobby, accounts, std::move(whenSent));
  });
}

bool LobbyController::InviteAlliance() {
  return SendWithinLimits(
      [this](auto whenSent) { RaidInviteManager::InviteAlliance(*_lobby, std::move(whenSent)); });
}

bool LobbyController::SendWithinLimits(
    const std::function<void(std::function<void(bool success)> whenSent)>& send) {
  bool isSent = false;
  _rateLimiter->RateLimit(
      [&] {
        isSent = true;
        send([](bool success) {
          ToasterNotificationCenter::Instance().Post(success ? "IDS_LOBBY_INVITE_SENT"
                                                             : "IDS_LOBBY_ERROR_GENERAL");
        });
      },
      [](int64_t seconds) {
        ToasterNotificationCenter::Instance().PostLocalizedText(
            Localize("IDS_LOBBY_RATE_LIMITED", {seconds}));
      });
  return isSent;
}

void LobbyController::ShowWhereFriendsAre() {
  PopupConfirmation::Ask({.Title = "loc:IDS_LOBBY_NO_FRIEND_OR_ALLIANCE_TITLE",
                          .Message = "loc:IDS_LOBBY_NO_FRIEND_OR_ALLIANCE_BODY",
                          .Confirm = {this, [this] { LoadAllianceTab(); }},
                          .ConfirmText = "loc:IDS_LOBBY_NO_FRIEND_OR_ALLIANCE_BUTTON",
                          .DenyText = "loc:IDS_CANCEL",
                          .Tag = PopupTag::Lobby});
}

void LobbyController::AddSystemMessage(const char* locId) const {
  if (_lobby) LobbyManager::Instance().AddMessage(_lobby->LobbyLoopUUID, {.LocId = locId});
}

// --- Starting

void LobbyController::OnStartRaid() {
  if (_lobby) {
    if (_lobby->LobbyPlayers.size() == 1) {
      WarnWhoIsAlone();
    } else {
      StartRaid();
    }
  }
}

void LobbyController::WarnWhoIsAlone() {
  SetPaused(true);
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupRaidWarning::TITLE_KEY, Localize("IDS_RAID_WARNING_SINGLE_PLAYER_TITLE"));
  parameters->addParam(PopupRaidWarning::MESSAGE_KEY, Localize(WarningFor(*GetRaidData())));
  parameters->addParam(PopupRaidWarning::INVITE_TEXT_KEY, "IDS_SEND_INVITES");
  const auto invite = [this] {
    SetPaused(false);
    Invite();
  };
  parameters->addParam(PopupRaidWarning::INVITE_ACTION_KEY, {this, invite});
  parameters->addParam(PopupRaidWarning::FIGHT_ACTION_KEY, {this, [this] { StartRaid(); }});
  parameters->addParam(PopupRaidWarning::ESCAPE_ACTION_KEY, {this, [this] { SetPaused(false); }});
  PopupManager::Instance().Show(PopupRaidWarning::POPUP_ID, parameters);
}

void LobbyController::StartRaid() {
  SetPaused(true);
  _startButton->SetInteractable(false);
  LobbyManager::Instance().StartRaid(_lobby->LobbyLoopUUID, [self = Engine::Ref(*this)](bool success) {
    if (success || !self) return;
    self->SetPaused(false);
    self->AskForUpdate();
  });
}

void LobbyController::SetPaused(bool isPaused) {
  _isPaused = isPaused;
  _closeButton->SetInteractable(!isPaused);
}

// --- Leaving

void LobbyController::OnCloseLobby() {
  if (_isPaused) return;  // he is being asked already, or the raid begins
  SetPaused(true);
  const bool isAlone = !_lobby || _lobby->LobbyPlayers.size() < 2;
  PopupConfirmation::Ask({.Title = "loc:IDS_EXIT_LOBBY_TITLE",
                          .Message = isAlone ? "loc:IDS_LOBBY_QUIT_ALONE_DESC" : "loc:IDS_LOBBY_QUIT_DESC",
                          .Confirm = {this, [this] { QuitLobby("raid_canceled"); }},
                          .Deny = {this, [this] { SetPaused(false); }},
                          .Tag = PopupTag::Lobby});
}

// Whatever the server says to it, and whenever, the player is out.
void LobbyController::QuitLobby(const char* report) {
  if (_lobby) {
    RaidReports::EndLobby(_lobby, report);
    RaidReports::EndSearch("Canceled");
    LobbyManager::Instance().QuitOrKickFromLobby(_lobby->LobbyLoopUUID, RunningGame::Current().AccountId());
  }
  LobbyManager::Instance().CloseLobbyPopup();
}

void LobbyController::LoadAllianceTab() {
  SetPaused(true);
  ScrollRectSnap::Instance().GoToScreen(MainMenuIndexes::SOCIAL_INDEX, "GuildHub");
  QuitLobby("redirected_to_alliance_hub");
}

}  // namespace Zal
