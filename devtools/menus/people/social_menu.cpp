#include "devtools/menus/people/social_menu.h"

#include <algorithm>

#include "commands/achievements/achievement_messages.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/achievements/legacy_achievements.h"
#include "devtools/framework/cheat.h"
#include "devtools/menus/people/people_menus.h"
#include "engine/device/platform_achievements.h"
#include "engine/scene/world.h"
#include "platform/tracking/achievement_mirror.h"
#include "session/player/player_save.h"
#include "social/friendships/friend_provider.h"
#include "social/leaderboards/leaderboard_provider.h"
#include "ui/popups/generic/top_notifications.h"

namespace Zal {

namespace {

using Friendship = FriendProvider::FriendshipStatus;
using FriendEntry = FriendProvider::FriendEntry;

// So that there are as many of that kind.
void Fill(Friendship status, size_t most) {
  FriendProvider& friends = FriendProvider::Instance();
  size_t count = friends.GetAccountIds(status).size();
  std::vector<int64_t> added;
  for (const int64_t account : BestPlayers()) {
    if (count >= most) break;
    const auto* const known = friends.Find(account);
    if (known && known->Status == status) continue;
    added.push_back(account), count++;
  }
  friends.Pretend(added, status);
}

// --- The older achievements

struct Step {
  std::string Guid;  // empty when all are collected
  size_t Place = 0;
};

Step StepOf(const AchievementGroupStaticData& group) {
  const auto& save = PlayerSave::Instance().Get<AchievementProgressSave>();
  for (size_t i = 0; i < group.AchievementList.size(); i++) {
    const std::string& guid = group.AchievementList[i].Guid;
    const auto progress = save.Steps.find(guid);
    if (progress != save.Steps.end() && !progress->second.IsCollected) return {guid, i};
  }
  return {"", group.AchievementList.size()};
}

void Claim(const std::string& step, bool isForced) {
  ClaimAchievement_Request request(step);
  request.AchievementSkipCondition = isForced;
  SendCheat(request).Forget();
}

}  // namespace

std::vector<int64_t> BestPlayers() {
  const int64_t season = Engine::World::Current().Get<SeasonalLeaderboard>().GetId();
  std::vector<int64_t> accounts;
  if (season == 0) return accounts;
  const auto ranking = LeaderboardProvider::Instance().Get(season);
  ranking->Refresh();
  for (const auto& [account, _] : ranking->Scores().TopScores)
    if (account != RunningGame::Current().AccountId()) accounts.push_back(account);
  return accounts;
}

void ListFriends(DebugMenu& menu, SocialMenuState& state) {
  const FriendProvider& friends = FriendProvider::Instance();
  const auto count = [&friends](Friendship status) {
    return std::to_string(friends.GetAccountIds(status).size());
  };
  menu.Value("Friends", count(Friendship::Confirmed));
  menu.Value("Asking him", count(Friendship::ReceivedPending));
  menu.Value("Asked by him", count(Friendship::SentPending));
  menu.Value("To fill lists with", std::to_string(BestPlayers().size()) + " players of the season");
  menu.Buttons({{"Max friends", [] { Fill(Friendship::Confirmed, FriendEntry::MOST); }},
                {"Max requests", [] { Fill(Friendship::ReceivedPending, FriendEntry::MOST); }},
                {"Max sent", [] { Fill(Friendship::SentPending, FriendEntry::MOST_ASKED); }}});
  menu.Button("Refresh", [] { FriendProvider::Instance().ForceRefresh(); });
  menu.Button("Show banner", [&state] {
    const std::string text = "Test notification " + std::to_string(++state.Banners);
    ToasterTopNotificationQueue::Instance().AddToQueue({text, New<Engine::Sprite>("bookmark")});
  });
}

void ListAchievements(DebugMenu& menu, SocialMenuState& state) {
  const auto& platform = Engine::World::Current().Get<Engine::PlatformAchievements>();
  if (!AchievementMirror::HasPlatformAccount() || !platform.ShowScreen) {
    menu.Value("Platform", "no account there");
  } else {
    menu.Buttons({{"Tell platform", &AchievementMirror::Update}, {"Platform's screen", platform.ShowScreen}});
  }
  std::vector<DebugMenu::Line> lines;
  const auto& save = PlayerSave::Instance().Get<AchievementProgressSave>();
  for (const auto& [guid, group] : DataManager::Instance().Data.AchievementGroupStaticData.Dictionary()) {
    const Step step = StepOf(*group);
    const auto data = DataLink<AbstractAchievement>(step.Guid).GetNoWarning();
    lines.push_back(
        {guid,
         {group->DevName, std::to_string(step.Place) + "/" + std::to_string(group->AchievementList.size()),
          data
              ? std::to_string(save.Of(step.Guid).CurrentProgress) + "/" + std::to_string(data->CompletionCap)
              : "complete"}});
  }
  menu.Table(state.Achievements, {"Achievement", "Step", "Progress"}, std::move(lines));
  const auto chosen = DataLink<AchievementGroupStaticData>(state.Achievements.Chosen).GetNoWarning();
  const std::string step = chosen ? StepOf(*chosen).Guid : "";
  menu.Value("Selected", step.empty() ? "N/A" : step);
  if (step.empty()) return;
  menu.Buttons({{"Claim", [step] { Claim(step, false); }}, {"Claim anyway", [step] { Claim(step, true); }}});
}

void ShowSocialMenu(DebugMenu& menu) {
  SocialMenuState& state = menu.Keep<SocialMenuState>();
  const auto open = [&state](auto page) { return [&state, page] { state.Page = page; }; };
  menu.Buttons({{"Alliance", open(&ListAlliance)},
                {"Friends", open(&ListFriends)},
                {"Achievements", open(&ListAchievements)},
                {"Recruits", open(&ListRecruits)}});
  (state.Page ? state.Page : &ListAlliance)(menu, state);
}

}  // namespace Zal
