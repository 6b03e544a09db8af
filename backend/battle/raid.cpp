#include "backend/battle/raid.h"

#include <algorithm>

#include "backend/refused.h"
#include "commands/creatures/clamped_creature.h"
#include "data/records/battles/raid_data.h"
#include "map/world/sun_times.h"

namespace Backend {

using namespace Zal;

namespace {

constexpr int64_t BOSS = -30;  // the accounts of his helpers follow

}  // namespace

MatchSetup PrepareRaid(const std::string& raidGuid, int64_t owner, const std::vector<RaidMember>& members) {
  const auto raid = DataLink<RaidData>(raidGuid).GetNoWarning();
  if (!raid || !raid->GetBoss() || members.empty()) throw Refused(CommandResults::INVALID);
  MatchSetup setup;
  setup.Mode = GameMode::Raid;
  setup.Subject->RaidId = RaidData::GetRaidIdFromCurrentDay(raidGuid);
  setup.Subject->MatchOwnerId = owner;
  setup.Computer = {raid->AiPlayers.front().AIName, false};
  setup.SwapsAllowed = 0;
  for (const RaidMember& member : members) {
    const auto creature = member.Creature ? ClampCreature(*member.Creature, raid->RulesData) : nullptr;
    if (!creature) throw Refused(CommandResults::INVALID_PVE_CREATURES);
    setup.Seats.push_back({member.Account, 0, {creature}, member.Is == RaidMember::Kind::Computer});
  }
  for (int64_t place = 0; const auto& opponent : raid->AiPlayers) {
    const auto creature = PVEBattleCreature::CreateCreatureFromPVEBattleCreature(opponent.Creature);
    if (creature) setup.Seats.push_back({BOSS - place++, 1, {creature.As<Creature>()}});
  }
  return setup;
}

std::shared_ptr<Match> StartRaid(World& world, const std::string& raidGuid, int64_t owner,
                                 const std::vector<RaidMember>& members,
                                 const std::optional<OrvLatLng>& place) {
  MatchSetup setup = PrepareRaid(raidGuid, owner, members);
  setup.Place = place;
  if (place)
    setup.Subject->RaidId = RaidData::GetRaidIdOfDay(SunTimes::DayAt(*place, world.Clock.Time()), raidGuid);
  for (const MatchSetup::Seat& seat : setup.Seats) {
    const auto player = seat.IsComputer ? nullptr : world.FindAccount(seat.Account);
    if (player && MatchesOf(world).Find(*player)) throw Refused(CommandResults::OTHER_MATCH_IN_PROGRESS);
  }
  return MatchesOf(world).Begin(world, std::move(setup));
}

}  // namespace Backend
