#include "features/help/popup_recent_players.h"

#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/core/contains.h"
#include "engine/interface/layout_group.h"
#include "features/help/popup_report_player.h"
#include "platform/support/ask_guardian.h"
#include "platform/support/support_desk.h"
#include "social/alliance/guild_provider.h"
#include "social/friendships/friend_provider.h"
#include "social/gamer_id_provider.h"
#include "social/profiles/public_profiles.h"

namespace Zal {

void RecentPlayerRow::Show(const std::string& gamerId, const std::function<void()>& chosen) {
  SetLabel(*_playerButton, gamerId);
  _playerButton->Clicked.Clear();
  _playerButton->Clicked.Add(chosen);
}

void PopupRecentPlayers::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_players", _players);
  fields("_notListed", _notListed);
  fields("_supportButton", _supportButton);
  fields("_closeButton", _closeButton);
}

void PopupRecentPlayers::ArrangeTemplate() {
  Engine::GridLayoutGroup::AddTo(*_players, {720, 100}, {14, 14}, 1, Engine::TextAlignment::Centre);
  // Between the names and the button that it leads to.
  _notListed->Owner().SetParent(&*_players, Engine::KeepPlace::Local);
}

void PopupRecentPlayers::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  _title->SetText(Localize("IDS_GAMER_ID_RECENT_PLAYERS"));
  _message->SetText(Localize("IDS_PROFILE_LOADING"));
  _notListed->SetText(Localize("IDS_DIDNT_FIND_NAME"));
  SetLabel(*_supportButton, Localize("IDS_CONTACT_SUPPORT_BUTTON"));
  _notListed->Owner().SetActive(SupportDesk::IsEnabledByServer());
  _supportButton->Owner().SetActive(SupportDesk::IsEnabledByServer());
  _listeners.Add(_supportButton->Clicked, [] { GoOnWithGuardian(&SupportDesk::ShowFaq); });
  Start(ShowPlayers());
}

// Opponents, friends, and the others in his alliance.
Engine::Routine PopupRecentPlayers::ShowPlayers() {
  constexpr size_t MOST = 30;
  const FriendProvider& friends = FriendProvider::Instance();
  std::vector<int64_t> accounts = friends.Suggested();
  for (const auto& more : {friends.GetAccountIds(FriendProvider::FriendshipStatus::ReceivedPending),
                           friends.GetAccountIds(FriendProvider::FriendshipStatus::Confirmed),
                           GuildProvider::Instance().AccountIds()})
    for (const int64_t account : more)
      if (!Engine::Contains(accounts, account)) accounts.push_back(account);
  std::erase_if(accounts, [own = RunningGame::Current().AccountId()](int64_t account) {
    return account == own || GamerIdProvider::Instance().HasReported(account);
  });
  if (accounts.size() > MOST) accounts.resize(MOST);
  const PublicProfiles::ById players = co_await PublicProfiles::GetPlayers(accounts);
  _message->SetText(Localize(players.empty() ? "IDS_REPORT_NOBODY" : "IDS_SELECT_NAME"));
  _rows.Show(players, [this](RecentPlayerRow& row, const auto& player) {
    row.Show(player.second.Name, [this, account = player.first, name = player.second.Name] {
      ClosePopup();
      PopupReportPlayer::Open(account, name);
    });
  });
  _notListed->Owner().SetSiblingIndex(_players->ChildCount() - 1);
}

}  // namespace Zal
