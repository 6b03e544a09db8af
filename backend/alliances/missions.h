// What an alliance reaches together in a week: tracks of tiers, each with missions to which all members' play counts. When
// the week ends, its tracks become old ones, from which each member collects for another week.
//
//   AllianceMissions& missions = MissionsOf(world, alliance.Id);
//
// What members have collected is their own (MissionClaims), so that nobody collects a week's rewards in several alliances.
#pragma once
#include "backend/alliances/alliance.h"
#include "backend/player/claimed.h"
#include "commands/alliance/mission_messages.h"
#include "data/records/features/tier_track_data.h"
#include "net/protocol/game_server_map.h"

namespace Backend {

struct AllianceMission {
  void Describe(Engine::Fields& fields);
  Engine::Ptr<Zal::ObjectiveItem> Data(const std::string& tier) const;
  int64_t Total() const;

  int32_t Item = 0, Objective = 0;  // in the tier's record
  int64_t Goal = 0;
  std::string Reward;
  std::map<std::string, OrvexNet::GameServerMap> Members;  // what each has done, by account
  bool IsDone() const { return Total() >= Goal; }
};

struct AllianceTier {
  void Describe(Engine::Fields& fields);
  bool IsDone() const;

  std::string Guid, Incubator;
  std::vector<AllianceMission> Missions;
};

struct AllianceTrack {
  void Describe(Engine::Fields& fields);
  // The one for which members play; none when all is done.
  AllianceTier* OpenTier();
  AllianceTier* Find(const std::string& tier);
  // 0 for none.
  size_t CountDone() const;

  std::string Guid;
  int64_t Week = 0, Ends = 0;  // from when until when it counts
  int64_t LastEarned = 0;
  std::vector<AllianceTier> Tiers;
};

struct AllianceMissions {
  static constexpr const char* KIND = "alliance_missions";
  void Describe(Engine::Fields& fields);
  static bool IsCurrent(const std::string& key) {
    return key.starts_with(Zal::GuildMissionsChanged::CURRENT);
  }
  // Who has come only after a week has nothing to do with it.
  AllianceTrack* Find(const std::string& key, const AllianceMember& member);

  int64_t Ends = 0;
  std::map<std::string, AllianceTrack> Tracks;  // by the keys that clients know
};

// Those of the present week, and of the one before.
AllianceMissions& MissionsOf(World& world, int64_t alliance);
// The next week begins now.
void EndWeek(World& world, AllianceMissions& missions);

struct MissionClaims {
  static constexpr const char* KIND = "alliance_mission_claims";
  void Describe(Engine::Fields& fields) { fields("weeks", Weeks); }
  // Forgets those of weeks that are over for good.
  Claimed& Of(const AllianceTrack& track);
  static std::string MissionName(const AllianceTrack& track, const AllianceTier& tier, size_t mission) {
    return TierName(track, tier) + "/" + std::to_string(mission);
  }
  static std::string TierName(const AllianceTrack& track, const AllianceTier& tier) {
    return track.Guid + "/" + tier.Guid;
  }

  std::map<std::string, Claimed> Weeks;
};

// All of it, as the player sees it.
Zal::GuildMissionsChanged MissionsFor(Account& player);
void TellMissions(Account& player);

// --- Deeds (backend/framework/deeds.h)

// The player has done his first of a mission of his alliance.
struct AllianceMissionHelped {};
// He looks at what his alliance has reached.
struct AllianceProgressSeen {
  int64_t Alliance = 0;
};

}  // namespace Backend
