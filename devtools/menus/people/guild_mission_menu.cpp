#include "commands/alliance/mission_messages.h"
#include "core/util/localize.h"
#include "devtools/framework/cheat.h"
#include "devtools/menus/people/people_menus.h"
#include "social/alliance_missions/guild_mission_manager.h"
#include "social/known_names.h"

namespace Zal {

namespace {

struct Chosen {
  DebugMenu::TableState Tracks, Tiers, Missions;
};

std::string TextOf(bool isSo) { return isSo ? "yes" : "no"; }

// --- One mission

void Add(const std::string& tier, int32_t mission, int64_t amount) {
  SetGuildMission_Request request;
  request.GuildMissionTierGuid = tier;
  request.GuildMissionIndex = mission;
  request.Amount = int32_t(amount);
  if (amount != 0) SendCheat(request).Forget();
}

// -1 for all that are done.
void Claim(const TierTrack& track, const std::string& tier, int32_t mission) {
  ClaimGuildMission_Request request;
  request.GuildMissionTierTrackKey = track.Key;
  request.GuildMissionTierGuid = tier;
  request.GuildMissionIndex = mission;
  SendCheat(request).Forget();
}

void ListMission(DebugMenu& menu, const Ptr<TierTrack>& track, const std::string& tier,
                 const GuildMission& mission) {
  const GuildMissionTierItemProgress& progress = mission.Progress;
  const int32_t index = progress.MissionIndex;
  if (mission.Objective)
    menu.Value("Mission",
               Localize(mission.Objective->Title) + "\n" + Localize(mission.Objective->Description));
  if (progress.TopContributor > 0)
    menu.Value("Top contributor", KnownNames::Instance().Of(progress.TopContributor) + " (" +
                                      std::to_string(progress.TopContributor) + ")");
  menu.Number(
      "Progress of " + std::to_string(mission.Total()), progress.TotalProgress,
      [tier, index, known = progress.TotalProgress](int64_t amount) { Add(tier, index, amount - known); },
      {-100, -1, 1, 100});
  menu.Buttons({{"Complete", [tier, index, total = mission.Total()] { Add(tier, index, total); }},
                {"Claim", [track, tier, index] { Claim(*track, tier, index); }},
                {"Reset", [tier, index, done = progress.TotalProgress] { Add(tier, index, -done); }}});
}

// --- One tier

void SetTier(const std::string& tier, bool isCompleted) {
  SetGuildMissionTier_Request request;
  request.GuildMissionTierGuid = tier;
  request.IsMissionTierCompleted = isCompleted;
  SendCheat(request).Forget();
}

void Upgrade(const TierTrack& track, const std::string& tier) {
  ClaimGuildMissionTierUpgrade_Request request;
  request.GuildMissionTierTrackKey = track.Key;
  request.GuildMissionTierGuid = tier;
  SendCheat(request).Forget();
}

void ListTier(DebugMenu& menu, Chosen& chosen, const Ptr<TierTrack>& track, const Tier& tier) {
  const std::string& guid = tier.Progress.TierGuid;
  menu.Heading("Tier " + guid);
  menu.Buttons({{"Complete all", [guid] { SetTier(guid, true); }},
                {"Claim all", [track, guid] { Claim(*track, guid, -1); }},
                {"Reset all", [guid] { SetTier(guid, false); }},
                {"Upgrade tier", [track, guid] { Upgrade(*track, guid); }}});
  std::vector<DebugMenu::Line> lines;
  for (size_t i = 0; i < tier.Missions.size(); i++) {
    const GuildMission& mission = tier.Missions[i];
    lines.push_back({std::to_string(i),
                     {std::to_string(i),
                      std::to_string(mission.Progress.TotalProgress) + "/" + std::to_string(mission.Total()),
                      TextOf(mission.IsCompleted()), TextOf(mission.Progress.IsCollectedMissionReward)}});
  }
  menu.Table(chosen.Missions, {"Mission", "Progress", "Completed", "Collected"}, std::move(lines));
  const size_t place =
      chosen.Missions.Chosen.empty() ? tier.Missions.size() : std::stoul(chosen.Missions.Chosen);
  if (place < tier.Missions.size()) ListMission(menu, track, guid, tier.Missions[place]);
}

// --- One track

void ClaimTrack(const TierTrack& track) {
  ClaimGuildMissionTier_Request request;
  request.GuildMissionTierTrackKey = track.Key;
  request.GuildMissionTierTrackGUID = track.Guid;
  SendCheat(request).Forget();
}

void ListTrack(DebugMenu& menu, Chosen& chosen, const Ptr<TierTrack>& track) {
  menu.Heading("Track " + track->Key);
  menu.Value("Active tier",
             std::to_string(track->ActiveIndex() + 1) + "/" + std::to_string(track->Tiers.size()));
  menu.Button("Claim track", [track] { ClaimTrack(*track); });
  std::vector<DebugMenu::Line> lines;
  for (size_t i = 0; i < track->Tiers.size(); i++) {
    const Tier& tier = *track->Tiers[i];
    lines.push_back({std::to_string(i),
                     {std::to_string(i),
                      std::to_string(tier.CountCompleted()) + "/" + std::to_string(tier.Missions.size()),
                      TextOf(tier.Progress.IsCompletedTier), TextOf(tier.Progress.IsUpgradedTier),
                      TextOf(tier.Progress.IsCollectedTier)}});
  }
  menu.Table(chosen.Tiers, {"Tier", "Missions", "Completed", "Upgraded", "Collected"}, std::move(lines),
             [&chosen](const std::string&) { chosen.Missions.Chosen.clear(); });
  const size_t place = chosen.Tiers.Chosen.empty() ? track->Tiers.size() : std::stoul(chosen.Tiers.Chosen);
  if (place < track->Tiers.size()) ListTier(menu, chosen, track, *track->Tiers[place]);
}

std::string EarnedTextOf(const TierTrack& track) {
  return track.LastEarnedTime > 0 ? Orvex::DateTime::FromUnixMilliseconds(track.LastEarnedTime).ToText()
                                  : "-";
}

void EndWeek() {
  GetGuildMissionList_Request request;
  request.GenerateNewGuildMission = true;
  SendCheat(request).Forget();
}

}  // namespace

void ShowGuildMissionMenu(DebugMenu& menu) {
  Chosen& chosen = menu.Keep<Chosen>();
  const GuildMissionManager& missions = GuildMissionManager::Instance();
  if (missions.All().empty()) menu.Value("Alliance", "none, or without missions");
  if (const int64_t next = missions.NextGenerationTime(); next > 0)
    menu.Value("Next missions", Orvex::DateTime::FromUnixMilliseconds(next).ToText() + " UTC");
  menu.Button("Generate all tracks", &EndWeek);
  std::vector<DebugMenu::Line> lines;
  for (const Ptr<TierTrack>& track : missions.All())
    lines.push_back({track->Key, {track->Key, track->Guid, TextOf(track->IsOld), EarnedTextOf(*track)}});
  menu.Table(chosen.Tracks, {"Track", "Guid", "Last week", "Earned"}, std::move(lines),
             [&chosen](const std::string&) {
               chosen.Tiers.Chosen.clear();
               chosen.Missions.Chosen.clear();
             });
  if (const auto track = missions.Find(chosen.Tracks.Chosen)) ListTrack(menu, chosen, track);
}

void DefineGuildMissionCheats(Engine::World& world) {
  // The state that they change comes by itself.
  DefineCheat<SetGuildMissionTier_Request>(world);
  DefineCheat<SetGuildMission_Request>(world);
}

}  // namespace Zal
