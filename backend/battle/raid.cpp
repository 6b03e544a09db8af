#include "backend/battle/raid.h"

#include <algorithm>
#include <set>

#include "backend/framework/live_events.h"
#include "backend/framework/refused.h"
#include "backend/player/status.h"
#include "battle/model/match_result_unit.h"
#include "commands/battle/matchmaking_messages.h"
#include "commands/creatures/clamped_creature.h"
#include "data/framework/assets_manager.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/raid_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/events/radar_events.h"
#include "data/records/features/unlockable_data.h"
#include "data/records/map/radar_setting.h"
#include "data/records/map/raid_schedule.h"
#include "engine/core/contains.h"
#include "map/geo/game_day.h"

namespace Backend {

using namespace Zal;

namespace {

// What the week has, unless a running event has other raids on that day.
std::vector<DataLink<RaidData>> RaidsOf(World& world, int32_t dayOfWeek) {
  const auto day = static_cast<RaidDailyData::DayOfWeek>(dayOfWeek);
  for (const auto& event : EventsNow<RaidWeeklyEvent>(world)) {
    for (const auto& raids : event->Raids) {
      if (raids->GetDayOfWeek() == day && raids->IsValid()) return raids->RaidList;
    }
  }
  const auto settings = DataManager::Instance().Data.RadarSettings.Get();
  const auto week = settings ? settings->DefaultRaidWeeklyData.Get() : nullptr;
  if (!week) return {};
  const auto usual = std::ranges::find(week->WeekDays, day, &RaidDailyData::Day);
  return usual == week->WeekDays.end() ? std::vector<DataLink<RaidData>>() : usual->RaidList;
}

// As the others see it before the battle.
Ptr<MatchResultUnit> DescribeMember(const MatchSetup::Seat& seat, int64_t place) {
  const Creature& creature = *seat.Deck.front();
  const auto unit = New<MatchResultUnit>();
  unit->State = UnitState::IN_HAND;
  unit->OwnerSeatId = place;
  unit->OwnerAccountId = seat.Account;
  unit->CreatureId = creature.CreatureDataId;
  unit->Level = creature.Level;
  unit->LevelBeenClamped = IsCreatureLevelClamped(creature);
  return unit;
}

}  // namespace

bool IsRaidOpenTo(Account& player, const std::string& raidGuid) {
  const auto boss = RaidData::GetBossStaticData(raidGuid);
  const auto feature = boss ? UnlockableOfRaids(boss->Rarity()->DevName) : std::nullopt;
  const auto unlocking = GetConfiguration<UnlockableConfiguration>();
  return feature && unlocking &&
         unlocking->GetUnlockableRequiredLevel(*feature) <= player.Get<Status>().Level;
}

bool IsRaidOfToday(World& world, const std::string& raidGuid, const std::optional<OrvLatLng>& place) {
  const int64_t now = world.Clock.Time();
  std::set<int32_t> days;
  if (place) {
    days = {GameDay::At(*place, now).DayOfWeek()};
  } else {
    for (const double longitude : {-179.0, 0.0, 179.0})
      days.insert(GameDay::At({0, longitude}, now).DayOfWeek());
  }
  return std::ranges::any_of(days, [&](int32_t day) {
    const auto raids = RaidsOf(world, day);
    return Engine::Contains(raids, raidGuid, &DataLink<RaidData>::Guid);
  });
}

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
    setup.Subject->PlayerUnitListForRaid.push_back(
        DescribeMember(setup.Seats.back(), std::ssize(setup.Seats) - 1));
  }
  // The helpers of the boss have accounts of their own.
  for (int64_t place = 0; const auto& opponent : raid->AiPlayers) {
    const auto creature = PVEBattleCreature::CreateCreatureFromPVEBattleCreature(opponent.Creature);
    if (creature) setup.Seats.push_back({COMPUTER_OPPONENT - place++, 1, {creature.As<Creature>()}});
  }
  return setup;
}

std::shared_ptr<Match> StartRaid(World& world, const std::string& raidGuid, int64_t owner,
                                 const std::vector<RaidMember>& members,
                                 const std::optional<OrvLatLng>& ownerPlace,
                                 const std::optional<OrvLatLng>& bossPlace) {
  MatchSetup setup = PrepareRaid(raidGuid, owner, members);
  setup.Place = bossPlace;
  if (ownerPlace)
    setup.Subject->RaidId = RaidData::GetRaidIdOfDay(GameDay::At(*ownerPlace, world.Clock.Time()), raidGuid);
  for (const MatchSetup::Seat& seat : setup.Seats) {
    const auto player = seat.IsComputer ? nullptr : world.FindAccount(seat.Account);
    if (player && MatchesOf(world).Find(*player)) throw Refused(CommandResults::OTHER_MATCH_IN_PROGRESS);
  }
  return MatchesOf(world).Begin(world, std::move(setup));
}

}  // namespace Backend
