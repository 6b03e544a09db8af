// So that an alliance comes forward also when few people are there: when a member looks at its missions or its
// championship, the companions go out and fight a little later, and collect what they have earned.
#include "backend/alliances/missions.h"
#include "backend/companions/companions.h"
#include "backend/framework/area.h"
#include "backend/framework/live_events.h"
#include "backend/tournaments/scores_of_companions.h"
#include "commands/map/supply_drop_messages.h"
#include "commands/tournaments/tournament_event.h"

namespace Backend {

using namespace Zal;

namespace {

constexpr int64_t PAUSE = 150'000;  // milliseconds
constexpr auto ON_THE_WAY = 20.0;   // seconds

struct Walks {
  std::map<int64_t, int64_t> NextFrom;  // by alliance
};

// At one of his places, of which each fills again by the usual time.
void OpenSupplyDrop(Companion& companion) {
  constexpr int32_t PLACES = 12;
  CollectSupplyDrop_Request request;
  request.TimerId = companion.Player().World.Clock.Time() / PAUSE % PLACES;
  request.ConfigurationId = "map_supply_drop_supplies";
  request.DistanceState = "s";
  companion.Ask(request);
}

void CollectWhatIsDone(Companion& companion, int64_t alliance) {
  std::vector<ClaimGuildMissionTierUpgrade_Request> all;
  companion.Player().Act([&] {
    MissionClaims& claims = companion.Player().Get<MissionClaims>();
    for (const auto& [key, track] : MissionsOf(companion.Player().World, alliance).Tracks) {
      for (size_t i = 0; i < track.CountDone(); i++) {
        if (claims.Of(track).Has(MissionClaims::TierName(track, track.Tiers[i]))) continue;
        ClaimGuildMissionTierUpgrade_Request& request = all.emplace_back();
        request.GuildMissionTierTrackKey = key;
        request.GuildMissionTierGuid = track.Tiers[i].Guid;
      }
    }
  });
  for (const auto& request : all) companion.Ask(request);
}

void GoOut(World& world, int64_t id) {
  for (const auto& tournament : EventsNow<ITournamentEvent>(world))
    LetCompanionsFight(world, tournament->CurrentLeaderboardId);
  const Alliance* const alliance = FindAlliance(world, id);
  if (!alliance) return;
  for (const AllianceMember& member : std::vector(alliance->Members)) {
    if (!IsCompanion(member.Account)) continue;
    Companion companion(world, member.Account - FIRST_COMPANION);
    OpenSupplyDrop(companion);
    CollectWhatIsDone(companion, id);
  }
}

void OnSeen(Account& player, const AllianceProgressSeen& seen) {
  World& world = player.World;
  int64_t& next = world.Live<Walks>().NextFrom[seen.Alliance];
  if (IsCompanion(player.Id) || world.Clock.Time() < next) return;
  next = world.Clock.Time() + PAUSE;
  world.Clock.After(Orvex::TimeSpan::FromSeconds(ON_THE_WAY),
                    [&world, id = seen.Alliance] { GoOut(world, id); });
}

}  // namespace

const Area MISSION_COMPANIONS([](Deeds& deeds) { deeds.On<AllianceProgressSeen>(&OnSeen); });

}  // namespace Backend
