#include "features/raids/lobby/popup_lobby_invite_player.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "core/util/sprite_constant.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/map/radar_setting.h"
#include "engine/core/contains.h"
#include "engine/interface/layout_group.h"
#include "events/friend_events.h"
#include "events/lobby_events.h"
#include "social/alliance/guild_provider.h"
#include "social/friendships/friend_provider.h"
#include "social/gamer_id_provider.h"
#include "social/leaderboards/leaderboard_provider.h"
#include "social/presence/presence_controller.h"
#include "social/profiles/last_login_provider.h"
#include "social/profiles/open_profile.h"
#include "social/profiles/public_profiles.h"
#include "ui/popups/popup_extension.h"

namespace Zal {

// --- A friend

void LobbyInviteFriendCell::Describe(Fields& fields) {
  fields("_toggleSelectPlayer", _toggleSelectPlayer);
  fields("_touch", _touch, Engine::LeftEmpty{});
}

void LobbyInviteFriendCell::ArrangeTemplate() {
  Engine::RectOf(*_toggleSelectPlayer).Stretch();
  _touch = _toggleSelectPlayer->Owner().Add<HoldEventTrigger>();
}

void LobbyInviteFriendCell::OnEnabled() {
  _listeners.Add(_touch->Tapped, [this] { Clicked.Raise(_account); });
  _listeners.Add(_touch->Held, [this] {
    EventDelegate::OnOpenTooltipActions(_account, EventDelegate::TooltipContext::Guild);
    OpenProfile(_account);
  });
}

void LobbyInviteFriendCell::Show(int64_t account, const std::string& name) {
  _account = account;
  _name = GamerIdProvider::GetPseudoFromGamerId(name);
  _presence = PresenceController::Instance().GetStatus(account);
  SetState(false, true);
}

void LobbyInviteFriendCell::SetState(bool isSelected, bool isPlaceAvailable) {
  _isSelected = isSelected;
  ShowLabel();
  _toggleSelectPlayer->SetInteractable(isSelected || isPlaceAvailable);
}

void LobbyInviteFriendCell::ShowPresence(PresenceStatus presence) {
  _presence = presence;
  ShowLabel();
}

void LobbyInviteFriendCell::ShowDetails(const std::string& alliance, int64_t score) {
  _alliance = alliance;
  _score = score;
  ShowLabel();
}

void LobbyInviteFriendCell::ShowLabel() {
  std::string details = DescribePresence(_account, _presence);
  if (_score > 0) details += "  " + std::string(SpriteConstant::SPRITE_7_TROPHY) + " " + TextOfNumber(_score);
  if (!_alliance.empty()) details += "  " + _alliance;
  SetLabel(*_toggleSelectPlayer, (_isSelected ? "✓ " : "") + _name + "\n<size=75%>" + details + "</size>");
}

// --- All of them

void PopupLobbyInvitePlayer::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_container", _container);
  fields("_inviteButton", _inviteButton);
  fields("_allianceButton", _allianceButton);
  fields("_closeButton", _closeButton);
  fields("_cellTemplate", _cellTemplate);
}

void PopupLobbyInvitePlayer::ArrangeTemplate() {
  Engine::GridLayoutGroup::AddTo(*_container, {720, 110}, {16, 16}, 1, Engine::TextAlignment::Centre);
}

void PopupLobbyInvitePlayer::OnEnabled() {
  Popup::OnEnabled();
  Sibling<PopupExtension>().Tag = PopupTag::Lobby;
  _title->SetText(Localize("IDS_LOBBY_INVITE_TITLE"));
  _message->SetText(Localize("IDS_LOBBY_INVITE_LOADING"));
  SetLabel(*_inviteButton, Localize("IDS_SEND_INVITES"));
  SetLabel(*_allianceButton, Localize("IDS_LOBBY_INVITE_ALLIANCE"));
  _allianceButton->Owner().SetActive(false);
  CloseOnClick(_closeButton);
  _listeners.Add(_inviteButton->Clicked, this, &PopupLobbyInvitePlayer::OnInvitePlayers);
  _listeners.Add(_allianceButton->Clicked, [this] {
    if (_lobbyController && _lobbyController->InviteAlliance()) ClosePopup();
  });
  _listeners.Add(EventDelegate::GetFriends, this, &PopupLobbyInvitePlayer::OnFriendsKnown);
  _listeners.Add(EventDelegate::PresenceStatusChanged, this, &PopupLobbyInvitePlayer::OnPresenceChanged);
  ShowSelection();
}

void PopupLobbyInvitePlayer::SetPopupParameters(const Parameters& parameters) {
  _lobbyController = parameters.getParam(LOBBY_CONTROLLER_KEY);
  OfferAlliance();
  FriendProvider::Instance().GetFriends();
}

// As long as some of its members aren't here.
void PopupLobbyInvitePlayer::OfferAlliance() {
  const std::vector<int64_t> members = GuildProvider::Instance().AccountIds();
  _allianceButton->Owner().SetActive(std::ranges::any_of(members, [this](int64_t member) {
    return member != RunningGame::Current().AccountId() && !_lobbyController->Lobby()->ContainsPlayer(member);
  }));
}

void PopupLobbyInvitePlayer::OnFriendsKnown() {
  if (!_cells.empty() || !_lobbyController) return;
  std::vector<int64_t> accounts =
      FriendProvider::Instance().GetAccountIds(FriendProvider::FriendshipStatus::Confirmed);
  for (const int64_t account : GuildProvider::Instance().AccountIds())
    if (!Engine::Contains(accounts, account)) accounts.push_back(account);
  std::erase(accounts, RunningGame::Current().AccountId());
  const bool hasFriends = !accounts.empty();
  std::erase_if(accounts,
                [this](int64_t account) { return _lobbyController->Lobby()->ContainsPlayer(account); });
  if (!accounts.empty()) return ShowNames(accounts).Forget();
  if (hasFriends) return _message->SetText(Localize("IDS_LOBBY_INVITE_ALL_HERE"));
  _lobbyController->ShowWhereFriendsAre();
  ClosePopup();
}

Engine::Task<> PopupLobbyInvitePlayer::ShowNames(std::vector<int64_t> accounts) {
  const Ref<PopupLobbyInvitePlayer> self(*this);
  const GamerInfos infos = co_await GamerIdProvider::Instance().GetGamerIds(accounts);
  if (!self || !self->_cells.empty()) co_return;
  self->_message->SetText(Localize("IDS_LOBBY_INVITE_CHOOSE", {MostAtOnce()}));
  // Who has nothing else to do can come at once.
  std::ranges::sort(accounts, {}, [&infos](int64_t account) {
    const auto info = infos.find(account);
    return std::pair(PresenceController::Instance().GetStatus(account),
                     info == infos.end() ? "" : Orvex::ToLower(info->second.GamerId));
  });
  for (const int64_t account : accounts) {
    const auto info = infos.find(account);
    self->AddCell(account, info == infos.end() ? "" : info->second.GamerId);
  }
  self->ShowDetails(accounts).Forget();
}

// They come later, so that nobody waits for them.
Engine::Task<> PopupLobbyInvitePlayer::ShowDetails(std::vector<int64_t> accounts) {
  const Ref<PopupLobbyInvitePlayer> self(*this);
  const Engine::Task<> loginsAsked = LastLoginProvider::Request(accounts);
  const auto profilesAsked = PublicProfiles::GetPlayers(accounts);
  const auto scoresAsked = LeaderboardProvider::GetScores(accounts);
  const PublicProfiles::ById profiles = co_await profilesAsked;
  const auto scores = co_await scoresAsked;
  co_await loginsAsked;
  if (!self) co_return;
  for (const auto& cell : self->_cells) {
    const auto profile = profiles.find(cell->Account());
    const auto score = scores.find(cell->Account());
    cell->ShowDetails(profile == profiles.end() ? "" : profile->second.GuildAlias,
                      score == scores.end() ? 0 : score->second);
  }
}

void PopupLobbyInvitePlayer::AddCell(int64_t account, const std::string& name) {
  LobbyInviteFriendCell& cell = Engine::Instantiate(_cellTemplate, &*_container);
  cell.Show(account, name);
  _listeners.Add(cell.Clicked, this, &PopupLobbyInvitePlayer::OnSelectPlayer);
  _cells.emplace_back(cell);
}

void PopupLobbyInvitePlayer::OnPresenceChanged(int64_t account, PresenceStatus presence) {
  for (const auto& cell : _cells) {
    if (cell->Account() == account) cell->ShowPresence(presence);
  }
}

// --- Choosing

int64_t PopupLobbyInvitePlayer::MostAtOnce() {
  return DataManager::Instance().Data.RadarSettings->MaxNbPlayerToInviteAtTime;
}

void PopupLobbyInvitePlayer::OnSelectPlayer(int64_t account) {
  if (std::erase(_selected, account) == 0 && std::ssize(_selected) < MostAtOnce())
    _selected.push_back(account);
  ShowSelection();
  EventDelegate::PopupLobbyPlayerInviteSelected(std::ssize(_selected) < MostAtOnce());
}

void PopupLobbyInvitePlayer::ShowSelection() {
  _inviteButton->SetInteractable(!_selected.empty());
  for (const auto& cell : _cells) {
    const bool isSelected = Engine::Contains(_selected, cell->Account());
    cell->SetState(isSelected, std::ssize(_selected) < MostAtOnce());
  }
}

void PopupLobbyInvitePlayer::OnInvitePlayers() {
  if (_lobbyController && _lobbyController->SendInvitation(_selected)) ClosePopup();
}

}  // namespace Zal
