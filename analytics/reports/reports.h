// How the game's reports become events of the maker's analytics. Each area lists its own in its setup:
//
//   DefineReport(world, &TrackingConfiguration::LevelUp, [](AV2AnalyticsService& service, const Properties& properties) {
//     service.Send(GameProgress{.TaskType = TaskType::Experience}, CustomDataOf(properties, {"level"}));
//   });
//
// The maker's analytics don't hear of reports that nobody lists.
#pragma once
#include <functional>
#include <initializer_list>
#include <map>
#include <string>
#include <vector>

#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/properties.h"
#include "engine/scene/world.h"
#include "sdk/analytics/records/values.h"

namespace Zal {

class AV2AnalyticsService;

using CustomData = std::map<std::string, std::string>;

struct Report {
  AnalyticsUtilities::EventEntry Event;
  std::function<void(AV2AnalyticsService&, const Properties&)> Tell;
};
struct Reports {
  std::vector<Report> All;
};

inline void DefineReport(Engine::World& world, AnalyticsUtilities::EventEntry event,
                         decltype(Report::Tell) tell) {
  world.Get<Reports>().All.push_back({event, std::move(tell)});
}

// By which the maker's analytics know the game.
inline constexpr const char* ANALYTICS_GAME_NAME = "com.orvex.tamrik2";

// The names of game servers say to which environment they belong, as "live" in "game-fenrix-live-3.example.com".
std::string EnvironmentOf(const std::string& gameServer, const std::string& otherwise);
// What every report may say beside its own fields: in which environment it was made.
CustomData DefaultCustomData();
// These properties as texts; "na" for one that is missing.
CustomData CustomDataOf(const Properties& properties, const std::vector<std::string>& names,
                        CustomData data = DefaultCustomData());

// Names as tables list them, with commas between.
std::vector<std::string> NamesIn(std::string_view listed);
// What reports say of the live event to which they belong.
inline constexpr const char* LIVE_EVENT =
    "liveops_event_temporal, liveops_campaign_id, liveops_end_event_epoch, liveops_end_event_timestamp, "
    "liveops_event_category, liveops_event_id, liveops_event_name, liveops_event_tracking_id, "
    "liveops_event_version, liveops_start_event_epoch, liveops_start_event_timestamp";

// Of a thing of the player's, such as a creature, by its id. It is the same in all events, and another one for other players;
// no value while the player isn't known.
Kestova::Analytics::Uuid ItemUuid(const std::string& itemId);

// Facts about the player that go along with events, by their names. Who knows one says it in his setup, as a text, a number
// or a boolean:
//
//   DefinePlayerFact(world, "guild_id", [] { return TrackedGuild::Now().Id; });
struct PlayerFactTexts {
  std::map<std::string, std::function<std::string()>> All;
  // How far he is on ways of their own: the name of each, and a number.
  std::vector<std::function<std::pair<std::string, int32_t>()>> Progress;
};
template <class Tell>
void DefinePlayerFact(Engine::World& world, const std::string& name, Tell tell) {
  world.Get<PlayerFactTexts>().All[name] = [tell] { return ConvertToString(tell()); };
}

// By which link the player came to the game, as "raid"; empty without one.
struct OpeningLink {
  std::function<std::string()> Find = [] { return std::string(); };
};

}  // namespace Zal
