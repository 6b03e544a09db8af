#include "core/setup/setup.h"

#include "analytics/live_events/live_event_facts.h"
#include "analytics/reports/reports.h"
#include "analytics/service/av2_analytics_service.h"
#include "analytics/service/creature_items.h"
#include "analytics/service/player_state.h"
#include "core/logging/log_wrapper.h"
#include "creatures/stats/creature_helper.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "session/player/player_save.h"

namespace Zal {

using namespace Kestova::Analytics;

namespace {

using Change = UniquePlayerItemChangeType;
using Usages = std::vector<UniquePlayerItemUsage>;

int32_t NumberOf(const Properties& report, const std::string& name) {
  const std::any* const value = report.Find(name);
  if (const auto* const number = value ? std::any_cast<int32_t>(value) : nullptr) return *number;
  return int32_t(GetProperty<int64_t>(report, name).value_or(0));
}

const Properties* PropertiesIn(const Properties& report, const std::string& name) {
  const std::any* const value = report.Find(name);
  return value ? std::any_cast<Properties>(value) : nullptr;
}

// What reports about creatures say besides the creatures.
const std::vector<std::string> FROM_SERVER = {
    "event_name", "game_context",   "game_sub_context",       "Latency GameServer",
    "server_api", "server_version", "server_protocol_version"};
constexpr const char* HEALTH = "eligible_creatures_remaining_health";

std::vector<std::string> operator+(std::vector<std::string> names, const std::vector<std::string>& more) {
  names.insert(names.end(), more.begin(), more.end());
  return names;
}

const std::vector<std::string> TOUR = std::vector<std::string>{"event_name",
                                                               "tte_track_id",
                                                               "tte_track_name",
                                                               "tte_track_start_event_timestamp",
                                                               "tte_track_end_event_timestamp",
                                                               "tte_track_scaling",
                                                               "nb_of_nodes"} +
                                      NamesIn(LIVE_EVENT);

// The player's creature that a report names; an error in the log when he has none.
Ptr<Creature> CreatureOf(const Properties& report, const std::string& prefix = "") {
  const std::string guid = TextOf(report, prefix + "creature_id");
  const auto creature = PlayerSave::Instance().GetOwnedCreature(guid);
  if (creature && creature->Data) return creature;
  LogWrapper::LogError(TextOf(report, "event_name") +
                       " is told of a creature that the player hasn't: " + guid);
  return nullptr;
}

// --- What becomes of one creature. The game hasn't taken the server's answer over yet.

Usages Evolve(const Creature& creature, const Properties& report) {
  const int32_t level = NumberOf(report, "creature_level");
  const int32_t before = std::min(creature.Level, level - 1);
  return {UsageOf(Change::Update, ItemOf(creature, before, Moment::BeforeAnswer),
                  ItemOf(creature, level, Moment::AfterAnswer))};
}

Usages StayAtLevel(const Creature& creature, const Properties&) {
  return {UsageOf(Change::Update, ItemOf(creature, creature.Level, Moment::BeforeAnswer),
                  ItemOf(creature, creature.Level, Moment::AfterAnswer))};
}

// With all others for which the drone has brought DNA.
Usages ComeBack(const Creature& sent, const Properties& report) {
  Usages usages = StayAtLevel(sent, report);
  for (const auto& creature : PlayerSave::Instance().OwnedCreatures()) {
    const bool isOther = creature->Data && creature->CreatureDataId != sent.CreatureDataId;
    if (isOther && ChangesOfAnswer::Present().Of(creature->Data->DevName) > 0)
      usages.push_back(StayAtLevel(*creature, report).front());
  }
  return usages;
}

Usages ConvertDna(const Creature& creature, const Properties&) {
  return {UsageOf(Change::Unchanged, ItemOf(creature, creature.Level, Moment::BeforeAnswer),
                  ItemOf(creature, creature.Level, Moment::AfterAnswer))};
}

Usages ReachMilestone(const Creature& creature, const Properties& report) {
  UniquePlayerItem after = ItemOf(creature, creature.Level, Moment::AfterAnswer);
  (*after.Properties)["new_milestone_unlock_order"] = TextOf(report, "new_milestone_unlock_order");
  return {UsageOf(Change::Update, ItemOf(creature, creature.Level, Moment::BeforeAnswer), after)};
}

// There is no state after it.
Usages OpenPrestige(const Creature& creature, const Properties& report) {
  return {UsageOf(Change::Unchanged,
                  ItemOf(creature, NumberOf(report, "creature_level"), Moment::AfterAnswer), {})};
}

// --- The same, told once the game has taken the answer over

Usages GainPrestige(const Creature& creature, const Properties& report) {
  const UniquePlayerItem after = ItemOf(creature, creature.Level, Moment::AfterAnswer);
  UniquePlayerItem before = after;
  const int32_t prestige = creature.CreaturePrestigeLevel - 1;
  before.Stats = StatsOf(creature, creature.Level, prestige);
  (*before.Properties)["prestige_level"] = std::to_string(prestige);
  BalanceOf(before, "dna") = NumberOf(report, "dna_before_level_up");
  return {UsageOf(Change::Update, before, after)};
}

Usages ChangeStats(const Creature& creature, const Properties& report) {
  const UniquePlayerItem after = ItemOf(creature, creature.Level, Moment::AfterAnswer);
  UniquePlayerItem before = after;
  before.Stats.emplace();
  if (const Properties* const initial = PropertiesIn(report, "omega_initial_stats"))
    for (const auto& [name, _] : *initial) (*before.Stats)[name] = NumberOf(*initial, name);
  if (const Properties* const spent = PropertiesIn(report, "omega_delta_stat_tokens"))
    TakeBackTokens(before, *spent);
  return {UsageOf(Change::Update, before, after)};
}

// Between the battles of a tour or an isle.
Usages Revive(const Creature& creature, const Properties& report) {
  UniquePlayerItem before = ItemOf(creature, creature.Level, Moment::BeforeAnswer);
  UniquePlayerItem after = before;
  const float health = CreatureHelper::CalculateStats(creature).HealthStat.Total;
  before.Stats = {{HEALTH, report.Find("hp_before_revive") ? NumberOf(report, "hp_before_revive") : 0}};
  after.Stats = {{HEALTH, int32_t(health)}};
  return {UsageOf(Change::Update, before, after)};
}

struct CreatureReport {
  AnalyticsUtilities::EventEntry Event;
  Usages (*Tell)(const Creature&, const Properties&);
  std::vector<std::string> Names;
};

const std::vector<CreatureReport>& CreatureReports() {
  const std::vector<std::string> drone =
      std::vector<std::string>{"event_name", "tracked_creature", "expedition_drone_uuid", "duration"} +
      NamesIn(LIVE_EVENT);
  static const std::vector<CreatureReport> reports = {
      {&TrackingConfiguration::Evolve, &Evolve, FROM_SERVER},
      {&TrackingConfiguration::GenericDnaConversion, &ConvertDna, {"event_name"}},
      {&TrackingConfiguration::SendExpeditionDrone, &StayAtLevel, drone},
      {&TrackingConfiguration::CollectExpeditionDrone, &ComeBack, drone},
      {&TrackingConfiguration::MilestoneUnlock, &ReachMilestone, {"event_name"}},
      {&TrackingConfiguration::PrestigeUnlock, &OpenPrestige, {"event_name"}},
      {&TrackingConfiguration::PrestigeLevelUp, &GainPrestige, {"event_name"}},
      {&TrackingConfiguration::OmegaStatsChange, &ChangeStats, {"event_name", "is_auto_assign"}},
      {&TrackingConfiguration::OmegaResetStats, &ChangeStats, {"event_name", "used_unlock"}},
      {&TrackingConfiguration::TteCreatureRevive, &Revive,
       TOUR + std::vector<std::string>{"nb_of_nodes_completed", "nb_of_times_creature_revived"}},
      {&TrackingConfiguration::IOTCreatureRevive, &Revive,
       std::vector<std::string>{"event_name", "iot_name", "iot_id", "hard_mode", "node_id", "node_type",
                                "node_name", "node_number"} +
           NamesIn(LIVE_EVENT)},
  };
  return reports;
}

// The server says only which live event it was.
void AddLiveEventOf(Properties& report) {
  if (report.Contains("liveops_event_name")) return;
  const std::string event = TextOf(report, "liveops_event_tracking_id");
  report.Remove("liveops_event_tracking_id");
  AddLiveEvent(report, event == NOT_AVAILABLE ? "" : event);
}

// --- Several creatures, or a new one

// Until now, the player had only discovered it, or not even that: the tutorial gives him some.
void TellCreation(AV2AnalyticsService& service, const Properties& report) {
  const std::string guid = TextOf(report, "creature_id");
  auto creature = PlayerSave::Instance().GetCreature(guid);
  if (!creature) {
    creature = New<Creature>();
    creature->CreatureDataId = guid;
    creature->Initialize();
  }
  if (!creature->Data)
    return LogWrapper::LogError("A creature is told as created that nobody knows: " +
                                TextOf(report, "creature_name"));
  const int32_t level = creature->Data->Rarity()->BaseLevel;
  service.Queue(UpiManage{.InvolvedUniquePlayerItems = {UsageOf(
                              Change::Create, {}, ItemOf(*creature, level, Moment::AfterAnswer))}},
                CustomDataOf(report, FROM_SERVER));
}

void TellFusion(AV2AnalyticsService& service, const Properties& report) {
  Usages usages;
  for (const char* const part : {"first_creature_id", "second_creature_id", "target_creature_id"}) {
    const auto creature = PlayerSave::Instance().GetCreature(TextOf(report, part));
    if (creature && creature->Data)
      usages.push_back(
          UsageOf(Change::Unchanged, ItemOf(*creature, creature->Level, Moment::AfterAnswer), {}));
    else
      LogWrapper::LogError("A fusion is told of a creature that the player doesn't know: " +
                           TextOf(report, part));
  }
  service.Queue(UpiManage{.InvolvedUniquePlayerItems = usages},
                CustomDataOf(report, FROM_SERVER + std::vector<std::string>{"draw_value", "number_of_fusions",
                                                                            "highest_tier"}));
}

// The element of a list that should be as long as another one.
template <class T>
T At(const std::vector<T>& list, size_t i, T otherwise) {
  return i < list.size() ? list[i] : std::move(otherwise);
}

// Whom the tour allows, with what its battles have left of them. Of those that the player lacks, the species is told.
Usages AllowedInTour(const Properties& report) {
  const auto texts = [&report](const char* name) {
    return GetObjectListProperty<std::string>(report, name).value_or(std::vector<std::string>());
  };
  const auto ids = texts("eligible_creatures_id"), names = texts("eligible_creatures_name"),
             rarities = texts("eligible_creatures_rarity");
  const auto levels = GetObjectListProperty<int32_t>(report, "eligible_creatures_level");
  const auto health = GetObjectListProperty<int64_t>(report, HEALTH);
  Usages usages;
  for (size_t i = 0; i < ids.size(); i++) {
    const auto creature = PlayerSave::Instance().GetOwnedCreature(ids[i]);
    const auto species = DataLink<CreatureStaticData>(ids[i]).GetNoWarning();
    const int32_t level = levels ? At(*levels, i, 0) : 0;
    UniquePlayerItem item{.UpiUUID = ItemUuid(ids[i]),
                          .UpiType = At<std::string>(names, i, NOT_AVAILABLE),
                          .UpiSubtype = At<std::string>(rarities, i, NOT_AVAILABLE),
                          .Level = level,
                          .Stats = {{{HEALTH, health ? int32_t(At(*health, i, int64_t(0))) : 0}}}};
    if (creature && creature->Data) item.Resources = ResourcesOf(*creature, level, Moment::AfterAnswer);
    if (species) item.Properties = PropertiesOf(*species, ids[i], creature.Get());
    usages.push_back(UsageOf(Change::Unchanged, std::move(item), {}));
  }
  return usages;
}

void DefineTour(Engine::World& world, AnalyticsUtilities::EventEntry event,
                const std::vector<std::string>& more) {
  DefineReport(world, event, [names = TOUR + more](AV2AnalyticsService& service, const Properties& report) {
    service.Queue(UpiManage{.InvolvedUniquePlayerItems = AllowedInTour(report)}, CustomDataOf(report, names));
  });
}

void TellRecycling(AV2AnalyticsService& service, const Properties& report) {
  const std::any* const list = report.Find("creatures");
  const auto* const creatures = list ? std::any_cast<std::vector<std::any>>(list) : nullptr;
  const auto before = GetObjectListProperty<int64_t>(report, "dna_quantities");
  if (!creatures || !before || creatures->size() != before->size())
    return LogWrapper::LogError("A recycling is told without its creatures, or the DNA of each.");
  Usages usages;
  for (size_t i = 0; i < before->size(); i++) {
    const auto* const told = std::any_cast<Properties>(&(*creatures)[i]);
    const auto creature = told ? PlayerSave::Instance().GetOwnedCreature(TextOf(*told, "cid")) : nullptr;
    if (!creature || !creature->Data) continue;
    usages.push_back(StayAtLevel(*creature, report).front());
    BalanceOf(*usages.back().InitialState, "dna") = int32_t((*before)[i]);
  }
  service.Queue(UpiManage{.InvolvedUniquePlayerItems = usages}, CustomDataOf(report, {"event_name"}));
}

}  // namespace

const Setup CREATURE_REPORTS([](Engine::World& world) {
  for (const CreatureReport& one : CreatureReports()) {
    DefineReport(world, one.Event, [one](AV2AnalyticsService& service, Properties report) {
      AddLiveEventOf(report);
      const auto creature = CreatureOf(report);
      UpiManage event{.InvolvedUniquePlayerItems = creature ? one.Tell(*creature, report) : Usages()};
      const bool isAfterAnswer = one.Tell == &GainPrestige || one.Tell == &ChangeStats;
      if (isAfterAnswer && service.LatestChange().HasValue()) event.ItemActionUUID = service.LatestChange();
      CustomData data = CustomDataOf(report, one.Names);
      // Analysts know this one by a name of its own.
      if (one.Event == &TrackingConfiguration::TteCreatureRevive) data["event_name"] = "TTE Creature Revive";
      service.Queue(event, std::move(data));
    });
  }
  DefineReport(world, &TrackingConfiguration::Unlock, &TellCreation);
  DefineReport(world, &TrackingConfiguration::Fusion, &TellFusion);
  DefineReport(world, &TrackingConfiguration::Recycle, &TellRecycling);
  DefineTour(world, &TrackingConfiguration::TTETrackBegin, {"nb_of_replays"});
  DefineTour(world, &TrackingConfiguration::TTETrackEnd,
             {"nb_of_nodes_completed", "is_completed", "is_restarted"});
});

}  // namespace Zal
