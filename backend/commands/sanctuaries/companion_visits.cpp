// So that nobody is alone in a sanctuary: when somebody looks at one, companions come after a while, leave creatures
// there, and look after those that they find.
#include <algorithm>
#include <map>

#include "backend/companions/companions.h"
#include "backend/framework/area.h"
#include "backend/messages/reliable_messages.h"
#include "backend/player/creatures.h"
#include "backend/player/resources.h"
#include "backend/player/sanctuaries.h"
#include "backend/tournaments/tournaments.h"
#include "base/values/units_of_time.h"
#include "commands/sanctuaries/care_messages.h"
#include "commands/sanctuaries/caring_rules.h"
#include "commands/sanctuaries/save_messages.h"
#include "commands/sanctuaries/storage_messages.h"
#include "data/records/creatures/sanctuary_creature_static_data.h"
#include "data/records/map/sanctuary_config.h"

namespace Backend {

using namespace Zal;

namespace {

constexpr int64_t COUNT = 3;
// The second pause runs from the visit before it, so a round brings visits about 8, 28 and 48
// seconds after the look.
constexpr double FIRST_COMES_AFTER = 8, NEXT_COMES_AFTER = 20;  // seconds

// When companions may come to a sanctuary again, by its point.
struct Visits {
  std::map<uint64_t, int64_t> NextFrom;
};
constexpr int64_t PAUSE = Orvex::MS_PER_HOUR;

// Places are compared by point, worked out from the coordinates of each creature away, so the same
// place written with other digits still matches.
bool HasCreatureAt(const CreaturesAway& away, const SanctuaryPlace& place) {
  return std::ranges::any_of(away.All, [&](const auto& dino) {
    return SanctuaryObject(dino->CreatureSanctuaryLat, dino->CreatureSanctuaryLng).PointId() == place.PointId;
  });
}

void LeaveCreature(Companion& companion, const SanctuaryPlace& place) {
  Account& player = companion.Player();
  std::vector<std::string> candidates;
  player.Act([&] {
    for (const auto& owned : player.Get<Creatures>().Owned) {
      const auto species = DataLink<CreatureStaticData>(owned->CreatureDataId).GetNoWarning();
      const auto habits = species ? species->SanctuaryCreatureData.GetNoWarning() : nullptr;
      // Sifts by conditions that the command checks too, so that the random pick falls on a
      // creature with a good chance. What is left, such as a full enclosure, is refused there, and
      // the companion then leaves nothing.
      if (habits && habits->IsSanctuaryReady && !player.Get<CreaturesAway>().Has(owned->CreatureDataId) &&
          !IsKeptByTeam(player, owned->CreatureDataId))
        candidates.push_back(owned->CreatureDataId);
    }
  });
  const auto settings = GetConfiguration<SanctuaryConfig>();
  if (candidates.empty() || !settings) return;
  auto& random = player.World.Random;
  SanctuaryAddDino_Request request;
  request.Place = place;
  request.IsLocalAcces = true;
  request.CreatureId =
      candidates[static_cast<size_t>(random.Next(0, static_cast<int32_t>(candidates.size())))];
  // The last enclosure opens with the sanctuary's level.
  request.EnclosureIndex = random.Next(0, std::max(settings->GetEnclosuresCount() - 1, 1));
  companion.Ask(request);
}

// Gives one unit of a random kind of care to each creature that isn't the companion's own. The
// answers are not looked at.
void CareForOthers(Companion& companion, const SanctuaryObject& sanctuary) {
  Account& player = companion.Player();
  for (const auto& dino : sanctuary.GetDinoList()) {
    if (dino->CreatureOwnerId == player.Id) continue;
    TakeCareCreature_Request request;
    request.Lat = sanctuary.SanctuaryLat;
    request.Lng = sanctuary.SanctuaryLng;
    request.PointId = sanctuary.PointId();
    request.OwnerAccountId = dino->CreatureOwnerId;
    request.CreatureGuid = dino->CreatureId;
    request.CaringResourceId =
        CaringRules::ResourceOf(static_cast<CaringType>(player.World.Random.Next(0, 3)));
    request.Amount = 1;
    // Companions never run out of food and toys.
    player.Act([&] { player.Get<Resources>().Amounts[request.CaringResourceId] = 1; });
    companion.Ask(request);
  }
}

// Collecting comes first, because it strikes creatures that have gone home from the companion's
// list; otherwise HasCreatureAt would still find the last one, and no new one would be left. The
// sanctuary is looked up after leaving, since that may have opened it.
void Visit(World& world, const SanctuaryPlace& place, int64_t number) {
  Companion companion(world, number);
  companion.Ask(SanctuaryCollectReturnedDinos_Request());
  if (!HasCreatureAt(companion.Player().Get<CreaturesAway>(), place)) LeaveCreature(companion, place);
  const SanctuaryObject known(place.Lat, place.Lng);
  const auto* const cell = SanctuariesOfCell::Find(world, known.CellId());
  if (const auto sanctuary = cell ? cell->FindOpen(known.PointIdAsUlong()) : nullptr)
    CareForOthers(companion, *sanctuary);
  ForgetReliableMessages(companion.Player());
}

// Each visit sets the timer for the next, up to COUNT, so one round has one timer waiting at a
// time. The place is captured by value because the timer outlives this call.
void Expect(World& world, const SanctuaryPlace& place, int64_t number) {
  const double pause = number == 0 ? FIRST_COMES_AFTER : NEXT_COMES_AFTER;
  world.Clock.After(Orvex::TimeSpan::FromSeconds(pause), [&world, place, number] {
    Visit(world, place, number);
    if (number + 1 < COUNT) Expect(world, place, number + 1);
  });
}

// They don't come at each look: visitors look every few seconds.
void OnVisited(Account& player, const SanctuaryVisited& visit) {
  const SanctuaryObject known(visit.Latitude, visit.Longitude);
  const int64_t now = player.World.Clock.Time();
  int64_t& next = player.World.Live<Visits>().NextFrom[known.PointIdAsUlong()];
  // A companion's look sets off no further companions, and within PAUSE of the last round's start
  // a look does nothing. A point seen for the first time has 0 here, so its first look passes.
  if (IsCompanion(player.Id) || now < next) return;
  next = now + PAUSE;
  Expect(player.World, {visit.Latitude, visit.Longitude, known.PointId()}, 0);
}

}  // namespace

const Area SANCTUARY_COMPANIONS([](Deeds& deeds) { deeds.On<SanctuaryVisited>(&OnVisited); });

}  // namespace Backend
