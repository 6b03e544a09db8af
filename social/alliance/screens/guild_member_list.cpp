#include "social/alliance/screens/guild_member_list.h"

#include <algorithm>

#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/core/contains.h"
#include "social/alliance/guild_actions.h"
#include "social/alliance/guild_role_text.h"
#include "social/alliance/screens/popup_guild_member.h"
#include "social/gamer_id_provider.h"
#include "social/leaderboards/leaderboard_provider.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/movements.h"
#include "ui/widgets/toaster.h"

namespace Zal {

void GuildMemberList::Describe(Engine::Fields& fields) { fields("_list", _list, Engine::OnSameObject{}); }

void GuildMemberList::ArrangeTemplate() { _list->UseCells<GuildMemberRow>(); }

void GuildMemberList::OnEnabled() {
  _isNew = true;
  _listeners.Add(GamerIdProvider::Instance().OwnChanged, [this] {
    const GamerInfos own = GamerIdProvider::Instance().GetMyGamerInfo();
    const auto me = std::ranges::find(_shown, own.begin()->first, &Entry::Account);
    if (me == _shown.end()) return;
    me->Name = GamerIdProvider::GetPseudoFromGamerId(own.begin()->second.GamerId);
    me->IconId = own.begin()->second.IconId;
    ShowEntries();
  });
}

void GuildMemberList::Show(GuildProfile guild) {
  _filling.Stop();
  const int64_t id = guild ? guild->GuildId.value_or(0) : 0;
  if (std::exchange(_guildId, id) != id) {
    _isNew = true;
    _shown.clear();
    if (_isReady) _list->ReloadData();
  }
  _filling = Start(Fill(std::move(guild)));
}

Engine::Routine GuildMemberList::Fill(GuildProfile guild) {
  const GuildProvider& own = GuildProvider::Instance();
  std::vector<Entry> asking, members;
  std::vector<int64_t> accounts = guild ? guild->AccountIds() : std::vector<int64_t>();
  for (const int64_t account : accounts) {
    const auto role = std::ranges::find(guild->Roles, account, &OrvexNet::AccountIdGuildRoleId::AccountId);
    const GuildRole* const known = role == guild->Roles.end() ? nullptr : own.FindRole(role->GuildRoleId);
    members.push_back({.Account = account, .Role = GuildRoleText(known)});
  }
  const std::map<int64_t, int64_t> scores = co_await LeaderboardProvider::GetScores(accounts);
  const bool isOwn = guild && guild->GuildId == own.GuildId();
  if (isOwn && own.HasPermission(GuildPermission::AcceptRefuseGuildJoinRequests)) {
    for (const auto& request : own.JoinRequests()) {
      asking.push_back(
          {.Account = request.AccountIdSender, .IsAsking = true, .AskingUntil = request.ExpirationDate});
      accounts.push_back(request.AccountIdSender);
    }
  }
  for (Entry& member : members)
    if (const auto score = scores.find(member.Account); score != scores.end())
      member.Trophies = score->second;
  std::ranges::stable_sort(members, std::greater(), &Entry::Trophies);
  for (size_t i = 0; i < members.size(); i++) members[i].Rank = static_cast<int32_t>(i) + 1;

  const GamerInfos infos = co_await GamerIdProvider::Instance().GetGamerIds(accounts);
  _shown = std::move(asking);
  std::ranges::move(members, std::back_inserter(_shown));
  for (Entry& entry : _shown) {
    const auto info = infos.find(entry.Account);
    if (info == infos.end()) continue;
    entry.Name = GamerIdProvider::GetPseudoFromGamerId(info->second.GamerId);
    entry.IconId = info->second.IconId;
  }
  ShowEntries();
}

// What the player reads stays where it is, when others come and go.
void GuildMemberList::ShowEntries() {
  const bool wasEmpty = !_isReady || _list->Cells().empty();
  if (std::exchange(_isReady, true)) {
    _list->ReloadInPlace();
  } else {
    _list->Initialise(*this);
  }
  if (std::exchange(_isNew, false)) {
    if (wasEmpty) TurnIn(*this, _list->Cells());
    EventDelegate::OnMemberListCreation();
  }
  const bool isThere = Engine::Contains(_shown, RunningGame::Current().AccountId(), &Entry::Account);
  if (isThere && std::exchange(_leadsToOwnRow, false)) Start(GoToOwnRow());
}

void GuildMemberList::LeadToOwnRow() {
  _leadsToOwnRow = true;
  if (!_filling.IsRunning() && _isReady) ShowEntries();
}

Engine::Routine GuildMemberList::GoToOwnRow() {
  const int64_t own = RunningGame::Current().AccountId();
  const auto row = std::ranges::find(_shown, own, &Entry::Account);
  if (row == _shown.end()) co_return;
  const float from = _list->VerticalPosition();
  const float to = 1 - float(row - _shown.begin()) / std::max(float(_shown.size()) - 1, 1.0f);
  const std::function<void(float)> glide = [this, from, to](float progress) {
    _list->SetVerticalPosition(Engine::Lerp(from, to, progress));
  };
  co_await Animate(0.5f, Easing::QuadEaseInOut, glide);
  for (Engine::SceneObject* const cell : _list->Cells())
    if (cell->Get<GuildMemberRow>()->Account() == own) Start(Pulse(*cell, 0.6f, 0.08f));
}

void GuildMemberList::SetCell(Engine::SceneObject& cell, int32_t index) {
  const Entry& entry = _shown[size_t(index)];
  cell.Get<GuildMemberRow>()->Show(
      entry, [entry] { PopupGuildMember::Open({entry.Account, entry.Name, entry.Role}); },
      [this, account = entry.Account](bool isWelcome) { Start(Answer(account, isWelcome)); });
}

Engine::Routine GuildMemberList::Answer(int64_t account, bool isWelcome) {
  // Whoever asks goes on waiting, in case that somebody leaves.
  if (isWelcome && GuildProvider::Instance().IsGuildFull())
    co_return ToasterNotificationCenter::Instance().Post("IDS_GUILD_REQUEST_GUILD_FULL");
  const InputBlock wait("Request being answered");
  const char* error = nullptr;
  if (isWelcome) {
    constexpr const char* ERRORS[] = {"IDS_GUILD_REQUEST_ALREADY_IN_GUILD", "IDS_GUILD_REQUEST_GUILD_FULL",
                                      "IDS_GUILD_REQUEST_NOT_FOUND", "IDS_GUILD_REQUEST_SERVER_ERROR"};
    const auto answer = co_await GuildActions::AcceptJoinRequests({account});
    if (!answer)
      error = "IDS_GUILD_REQUEST_SERVER_ERROR";
    else if (!answer->Requests.empty() && answer->Requests.front().Failure)
      error = ERRORS[size_t(*answer->Requests.front().Failure)];
  } else {
    const auto answer = co_await GuildActions::RefuseJoinRequests({account});
    if (!answer || (!answer->Requests.empty() && answer->Requests.front().Failure))
      error = "IDS_GUILD_REQUEST_SERVER_ERROR";
  }
  if (error) ToasterNotificationCenter::Instance().Post(error);
}

}  // namespace Zal
