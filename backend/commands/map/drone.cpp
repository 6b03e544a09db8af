// Games with the drone: the server knows which creature the player is after, how much DNA its darts can bring, and
// that its place stays empty afterwards.
#include "backend/player/drone.h"

#include <algorithm>

#include "backend/commands/map/drone_spawns.h"
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/deeds.h"
#include "backend/framework/live_events.h"
#include "backend/player/creatures.h"
#include "backend/player/ftue.h"
#include "backend/player/resources.h"
#include "backend/rewards/payout.h"
#include "base/values/units_of_time.h"
#include "commands/map/drone_scores.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/drone_configuration.h"
#include "data/records/creatures/drone_rarity_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/map/map_object_feature.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/single_rewards.h"
#include "data/records/settings/game_settings_configuration.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;
using Orvex::SECONDS_PER_DAY;
using Orvex::SECONDS_PER_HOUR;
using Orvex::SECONDS_PER_WEEK;

namespace {

int64_t Seconds(const Account& player) { return player.World.Clock.Time() / 1000; }

// Until when places are empty. None is for longer than a day, unless the clock was wrong.
std::map<std::string, int64_t>& EmptyPlaces(Account& player) {
  const int64_t now = Seconds(player);
  auto& locked = player.Get<DroneGames>().LockedPlaces;
  std::erase_if(
      locked, [now](const auto& lock) { return lock.second <= now || lock.second > now + SECONDS_PER_DAY; });
  return locked;
}

// --- Live events that allow only so many games

bool IsHuntLimitReached(Account& player, const std::string& eventId) {
  if (eventId.empty()) return false;
  const auto& hunts = player.Get<DroneGames>().Hunts;
  const auto found = hunts.find(eventId);
  const int64_t played = found == hunts.end() ? 0 : found->second;
  return std::ranges::any_of(RunningMapFeatures(player.World, eventId), [&](const auto& feature) {
    const auto spawner = feature.template As<IDinoSpawnerFeature>();
    return spawner && spawner->GetHasHuntLimit() && played >= spawner->GetHuntLimitCap();
  });
}

// Events that are over never come back under the same id.
void CountHunt(Account& player, const std::string& eventId) {
  if (eventId.empty()) return;
  auto& hunts = player.Get<DroneGames>().Hunts;
  const int64_t now = player.World.Clock.Time();
  const auto running = player.World.Data.Schedule().During(now, now + 1);
  std::erase_if(hunts, [&running](const auto& hunt) {
    return !Engine::Contains(running, hunt.first, &OrvexNet::ScheduledEvent::TrackingId);
  });
  if (Engine::Contains(running, eventId, &OrvexNet::ScheduledEvent::TrackingId)) hunts[eventId]++;
}

DroneGameCounts HuntsOf(Account& player) {
  const auto& hunts = player.Get<DroneGames>().Hunts;
  return {hunts.begin(), hunts.end()};
}

// --- The start

const char* Check(Account& player, const DroneStart_Request& request, std::optional<int64_t> spawn) {
  if (request.LocationId.empty()) return DroneStartResult::ERROR_LOCATION_ID;
  if (!FindOnMap(request.DinoGuid)) return DroneStartResult::ERROR_BAD_DINO;
  if (!spawn) return DroneStartResult::ERROR_SPAWN_TYPE;
  if (EmptyPlaces(player).contains(request.LocationId) || IsHuntLimitReached(player, request.EventId))
    return DroneStartResult::ERROR_INVALID_POINT;
  return DroneStartResult::VALID_DRONE;
}

void Start(Session& session, const DroneStart_Request& request, DroneStart_Response& answer) {
  const std::optional<int64_t> spawn = FindSpawn(*session.Player, request);
  const std::string verdict = Check(*session.Player, request, spawn);
  const bool isValid = verdict == DroneStartResult::VALID_DRONE;
  DroneGames& games = session.Player->Get<DroneGames>();
  games.Place = isValid ? request.LocationId : "";
  games.Species = isValid ? request.DinoGuid : "";
  games.EventId = isValid ? request.EventId : "";
  games.EmptyUntil = isValid ? *spawn : 0;
  answer.Result = isValid ? CommandResults::OK : CommandResults::INPUT_INVALID;
  DroneStartVerified_Response verified;
  verified.Result = answer.Result;
  verified.AnswerConst = verdict;
  session.Push(verified);
}

// --- The end

// The tutorial's drones need no darts.
int64_t Believable(const DroneCompleted_Request& request, const CreatureStaticData& species) {
  const auto drones = GetConfiguration<DroneConfigurationManager>();
  if (drones && drones->IsInUnlimitedDrone() && drones->IsCreatureAllowedForUnlimitedDrone(species.Rarity()))
    return drones->GetUnlimitedDroneDnaCap();
  return MostDna(species, request.CommonDartUsed, request.TargetHitCount, request.CenterHitCount,
                 request.PremiumDartUsed);
}

// Answers whether the place is empty from now on.
bool Lock(Account& player, const std::string& place, int64_t until) {
  if (until <= Seconds(player)) return false;
  EmptyPlaces(player)[place] = until;
  return true;
}

// The older ones are of no use.
void Remember(Account& player, const std::string& placeType, const std::string& species) {
  const int64_t now = Seconds(player);
  std::vector<CreatureCatch>& catches = player.Get<DroneGames>().Catches;
  std::erase_if(catches,
                [now](const CreatureCatch& caught) { return caught.Time <= now - SECONDS_PER_WEEK; });
  catches.push_back({now, placeType, species});
}

void Complete(Session& session, const DroneCompleted_Request& request, DroneCompleted_Response& answer) {
  Account& player = *session.Player;
  const auto species = FindOnMap(request.CreatureId);
  {
    const DroneGames& games = player.Get<DroneGames>();
    const bool isOpen = !games.Species.empty() && games.Species == request.CreatureId;
    if (!species || !isOpen || games.Place != request.SpawnLocation)
      throw Refused(CommandResults::INPUT_INVALID);
  }
  if (request.SpawnLocation == TutorialCatch::PLACE && !TutorialCatch::Take(player, request.CreatureId))
    throw Refused(CommandResults::INPUT_INVALID);
  const int64_t dna = std::clamp<int64_t>(request.DnaAmount, 0, Believable(request, *species));
  answer.IsNewDroneDino = !player.Get<Creatures>().Find(request.CreatureId) &&
                          !player.Get<Creatures>().FindDiscovered(request.CreatureId);
  Payout payout(player);
  payout.Context = CollectionContext::Geoloc;
  payout.TakeDarts(request.CommonDartUsed, request.PremiumDartUsed);
  payout.GiveDna(*species, dna);

  answer.SaveLockTime = Lock(player, request.SpawnLocation, player.Get<DroneGames>().EmptyUntil);
  if (dna > 0) Remember(player, request.LocationType, request.CreatureId);
  CountHunt(player, player.Get<DroneGames>().EventId);
  answer.DroneSessionLimit = HuntsOf(player);
  DroneGames& games = player.Get<DroneGames>();
  games.Place = games.Species = "";
  int64_t& highScore = games.HighScores[request.CreatureId];
  highScore = std::max(highScore, dna);
  answer.NbDroneEnd = ++games.Finished;
  answer.CreatureId = request.CreatureId;
  answer.DroneHighScore = highScore;
  answer.Modified_Resources = payout.Totals();
  answer.Rewards = payout.Rewards();
  const int64_t most = species->Rarity()->DroneData.GetOrDefault()->DnaCap();
  player.Did(DroneGameFinished{request.CreatureId, dna, request.TargetHitCount, request.CenterHitCount,
                               request.CommonDartUsed + request.PremiumDartUsed, ScoreFor(dna, most),
                               request.SpawnLocation.starts_with("orvex_phero_")});
}

void Exit(Session& session, const DroneExited_Request& request, DroneExited_Response& answer) {
  DroneGames& games = session.Player->Get<DroneGames>();
  games.Place = games.Species = "";
  Payout payout(*session.Player);
  payout.TakeDarts(request.CommonDartUsed.value_or(0), request.PremiumDartUsed.value_or(0));
  answer.Modified_Resources = payout.Totals();
}

// --- What was before

void TellLocks(Session& session, const DroneGetSpawnLocationLockTime_Request&,
               DroneGetSpawnLocationLockTime_Response& answer) {
  answer.SpawnLocation_LockTime.emplace();
  for (const auto& [place, until] : EmptyPlaces(*session.Player)) {
    answer.SpawnLocation_LockTime->emplace_back();
    answer.SpawnLocation_LockTime->back().SpawnLocation = place;
    answer.SpawnLocation_LockTime->back().LockTime = until;
  }
}

void TellScores(Session& session, const GetDroneHighScores_Request&, GetDroneHighScores_Response& answer) {
  const auto& scores = session.Player->Get<DroneGames>().HighScores;
  answer.HighScoresMap.emplace(scores.begin(), scores.end());
}

using Catches = DinoRarityDailyCatchCache::Catches;

// When the present day or week of the limits has begun, whose first one began at a time since 1970.
int64_t BeginningOf(int64_t period, int64_t first, int64_t now) { return now - (now - first) % period; }

Catches CountSince(Account& player, int64_t beginning) {
  Catches counts;
  for (const CreatureCatch& caught : player.Get<DroneGames>().Catches) {
    const auto species = FindOnMap(caught.Species);
    if (!species || caught.Time < beginning) continue;
    auto place = std::ranges::find(counts, caught.PlaceType, &RadarTypeDailyCatch::RadarType);
    if (place == counts.end()) place = counts.insert(place, {caught.PlaceType, {}});
    const std::string& rarity = species->RarityData.Guid;
    auto entry = std::ranges::find(place->RarityList, rarity, &RarityCatchKeyValue::Rarity);
    if (entry == place->RarityList.end()) entry = place->RarityList.insert(entry, {rarity, 0, {}});
    entry->CatchCount++;
    entry->IndividualCatchCount[caught.Species]++;
  }
  return counts;
}

void TellCatches(Session& session, const GetDinoRarityDailyCatch_Request&,
                 GetDinoRarityDailyCatch_Response& answer) {
  constexpr int64_t FIRST_MONDAY = 4 * SECONDS_PER_DAY;  // of 1970
  Ptr<GameSettingsConfiguration> rules = GetConfiguration<GameSettingsConfiguration>();
  if (!rules) rules = New<GameSettingsConfiguration>();
  const int64_t now = Seconds(*session.Player);
  const int64_t day = rules->DailyDroningLimitResetHourUtc * SECONDS_PER_HOUR;
  const int64_t week = FIRST_MONDAY +
                       static_cast<int64_t>(rules->WeeklyDroningLimitResetDay) * SECONDS_PER_DAY +
                       rules->WeeklyDroningLimitResetHour * SECONDS_PER_HOUR;
  answer.DinoRarityDailyCatch = CountSince(*session.Player, BeginningOf(SECONDS_PER_DAY, day, now));
  answer.DinoRarityWeeklyCatch = CountSince(*session.Player, BeginningOf(SECONDS_PER_WEEK, week, now));
}

void Meet(Session& session, const RadarDinoFocussed_Request& request, RadarDinoFocussed_Response& answer) {
  // In sanctuaries he also meets those that don't live on the map.
  const auto species = DataLink<CreatureStaticData>(request.CreatureId).GetNoWarning();
  if (!species || !species->IsPlayable()) throw Refused(CommandResults::INVALID_CREATURE);
  const Ptr<Creature> met = session.Player->Get<Creatures>().Discover(request.CreatureId);
  if (!met) return;
  answer.DiscoverList.push_back(met);
  session.Player->Did(CreatureDiscovered{request.CreatureId});
}

}  // namespace

int64_t MostDna(const CreatureStaticData& species, int64_t darts, int64_t hits, int64_t centreHits,
                int64_t premiumDarts) {
  const auto rules = species.Rarity()->DroneData.GetOrDefault();
  premiumDarts = std::max<int64_t>(premiumDarts, 0);
  darts = std::max<int64_t>(darts, 0) + premiumDarts;
  const int64_t centre = std::clamp<int64_t>(centreHits, 0, darts);
  const int64_t others = std::clamp<int64_t>(hits, centre, darts) - centre;
  const int64_t bestCentre = centre + std::min(premiumDarts, centre);
  const int64_t bestOthers = others + std::min(premiumDarts - std::min(premiumDarts, centre), others);
  return std::min<int64_t>(rules->DnaCap(), bestCentre * rules->CentreDna() + bestOthers * rules->MaxDna());
}

const Area DRONE_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<DroneGames>(); });
});

const Area DRONE_ANSWERS([](Answers& answers) {
  answers.FinishedDroneGames = [](Account& player) { return int32_t(player.Get<DroneGames>().Finished); };
});

const Area DRONE([](CommandTable& commands) {
  commands.Add<DroneStart_Request>(&Start);
  commands.Add<DroneCompleted_Request>(&Complete);
  commands.Add<DroneExited_Request>(&Exit);
  commands.Add<DroneGetSpawnLocationLockTime_Request>(&TellLocks);
  commands.Add<GetDroneHighScores_Request>(&TellScores);
  commands.Add<GetDinoRarityDailyCatch_Request>(&TellCatches);
  commands.Add<RadarDinoFocussed_Request>(&Meet);
  commands.Add<GetDroneSessionLimit_Request>(
      [](Session& session, const GetDroneSessionLimit_Request&, GetDroneSessionLimit_Response& answer) {
        answer.DroneSessionLimitMap = HuntsOf(*session.Player);
        answer.NbDroneEnd = session.Player->Get<DroneGames>().Finished;
      });
});

}  // namespace Backend
