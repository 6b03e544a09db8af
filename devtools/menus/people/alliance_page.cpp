
#include "base/values/units_of_time.h"
#include "commands/alliance/championship_messages.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "devtools/framework/cheat.h"
#include "devtools/framework/record_options.h"
#include "devtools/menus/battles/battle_menus.h"
#include "devtools/menus/people/people_menus.h"
#include "devtools/menus/people/social_menu.h"
#include "engine/core/contains.h"
#include "engine/scene/world.h"
#include "events/championship_events.h"
#include "events/debug_menu_events.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "features/live_events/live_events.h"
#include "features/matchmaking/cheater_check.h"
#include "platform/messages/push_topics.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "social/alliance/guild_actions.h"
#include "social/championship/alliance_championship_manager.h"

namespace Zal {

namespace {

using EventDelegate::GuildStatus;
using OrvexNet::AccountGuildInfoResponse;
using OrvexNet::GuildProfileResponse;

constexpr size_t MOST_ASKING = 25;
constexpr int64_t TIME_TO_ANSWER = 3 * Orvex::MS_PER_DAY;

// --- What may happen to an alliance, as the player sees it. The server knows nothing of it

template <class Change>
void Pretend(Change change, std::optional<GuildStatus> reason = {}) {
  GuildProvider& guild = GuildProvider::Instance();
  AccountGuildInfoResponse info = guild.Info();
  const auto profile = guild.Profile() ? New<GuildProfileResponse>(*guild.Profile()) : GuildProfile();
  if (profile) change(info, *profile);
  guild.TakeOver(info, info.GuildId ? profile : GuildProfile(), reason);
}

void Lose(GuildStatus reason) {
  Pretend(
      [](AccountGuildInfoResponse& info, GuildProfileResponse&) {
        info.GuildId.reset();
        info.Info.reset();
      },
      reason);
}

void AddMembers(size_t most) {
  Pretend([most](AccountGuildInfoResponse&, GuildProfileResponse& profile) {
    const auto& roles = GuildProvider::Instance().Roles();
    size_t added = 0;
    for (const int64_t account : BestPlayers()) {
      if (added == most || profile.AccountIds().size() >= GuildProvider::MAX_MEMBERS) return;
      if (profile.HasMember(account)) continue;
      profile.MembersAccountIds.push_back(account), added++;
      if (!roles.empty())
        profile.Roles.push_back({.AccountId = account, .GuildRoleId = roles.back().GuildRoleId});
    }
  });
}

void HandOverTo(GuildProfileResponse& profile, int64_t leader) {
  std::erase(profile.MembersAccountIds, leader);
  profile.MembersAccountIds.push_back(std::exchange(profile.GuildMasterAccountId, leader));
}

void BecomeLeader() {
  Pretend([](AccountGuildInfoResponse& info, GuildProfileResponse& profile) {
    const auto& roles = GuildProvider::Instance().Roles();
    if (std::exchange(info.Info->IsGuildMaster, true)) return;
    if (!roles.empty()) info.Info->GuildRoleId = roles.front().GuildRoleId;
    HandOverTo(profile, RunningGame::Current().AccountId());
  });
}

void LoseLeadership() {
  Pretend([](AccountGuildInfoResponse& info, GuildProfileResponse& profile) {
    const auto& roles = GuildProvider::Instance().Roles();
    if (profile.MembersAccountIds.empty() || !std::exchange(info.Info->IsGuildMaster, false)) return;
    if (!roles.empty()) info.Info->GuildRoleId = roles.back().GuildRoleId;
    HandOverTo(profile, profile.MembersAccountIds.front());
  });
}

void AddRequests() {
  GuildProvider& guild = GuildProvider::Instance();
  AccountGuildInfoResponse info = guild.Info();
  const int64_t now = NetworkTimer::GetServerTime();
  for (const int64_t account : BestPlayers()) {
    if (info.JoinRequests.size() >= MOST_ASKING) break;
    if (!Engine::Contains(info.JoinRequests, account, &OrvexNet::JoinRequest::AccountIdSender))
      info.JoinRequests.push_back({account, now + TIME_TO_ANSWER, now});
  }
  guild.TakeOver(info, guild.Profile(), {});
}

// Each is about one of the alliances that the server suggests.
template <class Entry>
void FillFromSuggested(std::vector<Entry> AccountGuildInfoResponse::* list) {
  const auto asked = GuildProvider::GetSuggestedGuilds();
  asked.WhenDone([asked, list] {
    if (!GuildProvider::IsValid()) return;
    GuildProvider& guild = GuildProvider::Instance();
    AccountGuildInfoResponse info = guild.Info();
    const std::vector<int64_t> players = BestPlayers();
    const int64_t now = NetworkTimer::GetServerTime();
    std::vector<Entry>& entries = info.*list;
    for (const auto& suggested : asked.Result()) {
      if (entries.size() >= MOST_ASKING) break;
      if (suggested.GuildId == guild.GuildId() ||
          Engine::Contains(entries, suggested.GuildId, &Entry::GuildId))
        continue;
      Entry entry;
      entry.GuildId = suggested.GuildId;
      entry.GuildAlias = suggested.GuildAlias;
      entry.GuildIconId = suggested.GuildIconId;
      entry.CreationDate = now;
      entry.ExpirationDate = now + TIME_TO_ANSWER;
      if constexpr (requires { entry.AccountIdSender; }) {
        if (players.empty()) break;
        entry.AccountIdSender = players[entries.size() % players.size()];
      }
      entries.push_back(std::move(entry));
    }
    guild.TakeOver(info, guild.Profile(), {});
  });
}

// This one really happens.
void JoinSuggested() {
  const auto asked = GuildProvider::GetSuggestedGuilds();
  asked.WhenDone([asked] {
    for (const auto& guild : asked.Result()) {
      if (guild.Type != GuildType::Open) continue;
      GuildActions::Join(guild.GuildId).Forget();
      return;
    }
  });
}

// --- The championship

using Championship = AllianceChampionshipManager::Championship;

// First the one that is over and not collected, then the one that runs, then the last one.
Championship Chosen() {
  if (const auto over = AllianceChampionshipManager::GetChampionshipNotCollected()) return over;
  if (const auto active = AllianceChampionshipManager::GetActiveChampionship()) return active;
  Championship last;
  for (const auto& event : LiveEvents<IAllianceChampionshipEvent>::Running())
    if (!last || event->GetTournamentEndDate() > last->GetTournamentEndDate()) last = event;
  return last;
}

// In which the points count as earned, as long as the game runs.
struct CreditedTournament {
  std::string TrackingId;  // empty for none
};

std::vector<DebugOption> CreditedOptions() {
  std::vector<DebugOption> options = TournamentOptions();
  options.insert(options.begin(), {"None", ""});
  return options;
}

void Send(int64_t scoreId, int64_t points, const std::string& tournament) {
  AddAlliancePoints_Request request;
  request.ScoreId = scoreId;
  request.Score = points;
  request.TournamentId = tournament;
  request.IsCheater = PlayerSave::Instance().Get<CheaterFlag>().IsCheater;
  SendCheat(request).Forget();
}

void SetCollected(int64_t scoreId, bool isCollected) {
  AddAlliancePoints_Request request;
  request.ScoreId = scoreId;
  request.Modifications.emplace().RewardCollected = isCollected;
  SendCheat(request).Forget();
}

void TakeOver(const AddAlliancePoints_Request& request, const AddAlliancePoints_Response& answer) {
  if (answer.RewardCollectedModified) {
    Ask(GetAllianceSave_Request()).Forget();
    EventDelegate::FireAllianceChampionshipRewardCollectedChanged();
  }
  if (AllianceChampionshipManager::IsValid())
    AllianceChampionshipManager::Instance().RefreshStanding(request.ScoreId, true);
}

void ListChampionship(DebugMenu& menu, SocialMenuState& state) {
  const Championship championship = Chosen();
  menu.Heading("Championship");
  if (!championship) menu.Value("Championship", "none");
  constexpr int64_t WITHOUT_CHAMPIONSHIP = 100'000;
  const int64_t id = championship ? championship->CurrentLeaderboardId : WITHOUT_CHAMPIONSHIP;
  AllianceChampionshipManager& manager = AllianceChampionshipManager::Instance();
  manager.RefreshStanding(id);
  const auto* const standing = manager.FindStanding(id);
  menu.Value("Total score", standing ? std::to_string(standing->Points.TotalScore) : "N/A");
  menu.Number("Points to add", state.Points, [&state](int64_t points) { state.Points = points; },
              {-100, 100, 1000});
  std::string& tournament = Engine::World::Current().Get<CreditedTournament>().TrackingId;
  if (NameOfOption(TournamentOptions(), tournament).empty()) tournament.clear();  // it is over
  menu.Choice("Earned in", NameOfOption(CreditedOptions(), tournament), &CreditedOptions,
              [&tournament](const std::string& id) { tournament = id; });
  menu.Buttons({{"Add points", [id, points = state.Points, tournament] { Send(id, points, tournament); }},
                {"Reset to 0", [&state] { state.Points = 0; }}});
  if (championship)
    menu.Switch("Reward collected", PlayerSave::Instance().Get<AllianceSave>().HasCollected(id),
                [id](bool isCollected) { SetCollected(id, isCollected); });
  menu.Button("Open championship", [] {
    EventDelegate::FireClickCloseDebugMenu();
    EventDelegate::FireOpenMainMenu(MainMenuScene::Guild, "ChampionshipStart");
  });
  if (!standing) return;
  for (const AllianceContributor& one : standing->Points.Contributors.All)
    menu.Value("Account " + std::to_string(one.Account), "Contribution: " + std::to_string(one.Points));
}

}  // namespace

void ListAlliance(DebugMenu& menu, SocialMenuState& state) {
  const GuildProvider& guild = GuildProvider::Instance();
  menu.Value("Alliance", guild.HasGuild() ? guild.Alias() : "none");
  menu.Value("Members", std::to_string(guild.AccountIds().size()));
  menu.Buttons({{"Refresh",
                 [] {
                   GuildProvider::Refresh().Forget();
                   PushTopics::Instance().Renew();
                 }},
                {"Join one", &JoinSuggested},
                {"Delete it", [] { GuildActions::Disband().Forget(); }}});
  menu.Heading("As if it had happened");
  menu.Buttons({{"Was removed", [] { Lose(GuildStatus::KickedOut); }},
                {"Was deleted", [] { Lose(GuildStatus::Deleted); }},
                {"Leads it", &BecomeLeader},
                {"Leads no more", &LoseLeadership}});
  menu.Buttons({{"New member", [] { AddMembers(1); }}, {"Max members", [] {
                                                          AddMembers(GuildProvider::MAX_MEMBERS);
                                                          EventDelegate::FireDebugFillGuildMembersEvent();
                                                        }}});
  menu.Buttons({{"Max requests", &AddRequests},
                {"Max invitations", [] { FillFromSuggested(&AccountGuildInfoResponse::Invitations); }},
                {"Max sent", [] { FillFromSuggested(&AccountGuildInfoResponse::SentRequests); }}});
  ListChampionship(menu, state);
}

void DefineAllianceCheats(Engine::World& world) { DefineCheat<AddAlliancePoints_Request>(world, &TakeOver); }

}  // namespace Zal
