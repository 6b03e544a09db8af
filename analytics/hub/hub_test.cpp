/*
 * Runs the analytics hub from its entry points to its ends and checks what arrives there: a
 * recording service, recorded traces, and the platform's own list of events. The fixture gives its
 * tests a world, data in memory and a recorder that has registered itself with the analytics
 * manager. Reports go through the conditions of the current TrackingConfiguration or straight to
 * the manager, and the recorder keeps them as text, so expectations compare strings. The two tests
 * at the end need none of this, as they only convert property values.
 */
#include <gmock/gmock.h>

#include "analytics/hub/analytics_manager.h"
#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/command_analytics.h"
#include "analytics/hub/firebase_analytics_manager.h"
#include "analytics/hub/logical_context.h"
#include "analytics/hub/performance_trace.h"
#include "analytics/hub/properties.h"
#include "analytics/hub/recorded_analytics.h"
#include "analytics/hub/recorded_traces.h"
#include "commands/framework/ask.h"
#include "commands/framework/define_command.h"
#include "commands/framework/fake_game_server.h"
#include "commands/framework/tracking_data.h"
#include "commands/player/player_status.h"
#include "data/framework/memory_data.h"
#include "data/records/map/location_zone.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "data/records/tokens.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "events/session_events.h"
#include "net/protocol/sfc_serializer.h"
#include "session/player/game_answers.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"

namespace Zal {
namespace {

using OrvexNet::GameServerMap;
using OrvexNet::SessionList;
using OrvexNet::SessionValue;
using testing::ElementsAre;
using testing::IsSupersetOf;
using testing::Pair;

struct Greet_Request : SfcRequestFor<Command_Response_Results> {};
// This name comes back in the trace of the command, as "SfcRequest.Call.t.greet".
const SfcCommand<Greet_Request> GREET("t.greet");

// The order of the members counts: the recorder configures _data in its constructor, so it has to
// be declared below it.
class AnalyticsHubTest : public testing::Test {
 protected:
  // Builds the nested maps in which the game server's data arrive. The pointer lets one map be a
  // value within another.
  static Ptr<GameServerMap> Map(std::initializer_list<std::pair<std::string_view, SessionValue>> entries) {
    return New<GameServerMap>(entries);
  }

  Engine::World _world;
  MemoryData _data{RegisterSettingsRecords};
  // Names each event and property by its key, which is why tests expect "eEvolve" unless they
  // configure names of their own.
  const RecordedAnalytics _reported{_data};
};

TEST_F(AnalyticsHubTest, AnEventTellsInWhichSituationItHappened) {
  LogicalContext::AddTo(_world.AddObject("battle"), "Battle");
  auto& sheet = _world.AddObject("sheet");
  LogicalContext::AddTo(sheet, "Sheet");
  // The context of an inactive object isn't listed, so the first event names "Battle" alone.
  sheet.SetActive(false);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::Evolve, {{"species", "Rex"}, {"isNew", true}});
  const auto first = _reported->Latest("eEvolve");
  // The recorder words values as text, hence "True" for true. The latency is "na" because no
  // answer has been timed yet.
  EXPECT_THAT(first, IsSupersetOf({Pair("species", "Rex"), Pair("isNew", "True"),
                                   Pair("event_name", "eEvolve"), Pair("client_context", "Battle"),
                                   Pair("session_id_event", "na"), Pair("Latency GameServer", "na")}));
  // Two properties come from the caller and seven are added to them.
  EXPECT_EQ(first.size(), 9u);
  // Both tell the same moment, once as a date and once in seconds, so they have to agree exactly.
  EXPECT_EQ(Orvex::DateTime::Parse(first.at("event_timestamp"))->ToUnixSeconds(),
            std::stoll(first.at("event_epoch")));

  sheet.SetActive(true);
  // The profiler keeps its latest ten samples. Twelve are added, which pushes out the two of 100
  // ms and leaves a mean of 200; over all twelve it would be about 183.
  for (int i = 0; i < 12; i++) {
    AnalyticsManager::Instance().NetworkProfiler.AddData(
        Orvex::TimeSpan::FromMilliseconds(i < 2 ? 100 : 200));
  }
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::Evolve);
  // "Sheet" comes last because its object became active after the battle's.
  EXPECT_THAT(_reported->Latest("eEvolve"),
              IsSupersetOf({Pair("client_context", "Battle,Sheet"), Pair("Latency GameServer", "200")}));
}

TEST_F(AnalyticsHubTest, ConditionsNameThePlayersOfWhomSomethingIsTold) {
  // Covers the kinds of conditions: two at once for eLevelUp, a region for eEvolve, an empty "r"
  // for eFusion, and no "r" at all for pArena. Born is left out on purpose of the comparison, as
  // an event without an entry.
  const auto configuration = _data
                                 .AddText<TrackingConfiguration>("tracking", R"({
      "eLevelUp": {"n": "level_up", "r": {"su": true, "pu": true}}, "eEvolve": {"n": "evolve", "r": {"geo": true}},
      "eFusion": {"n": "fusion", "r": {}}, "pLevel": {"n": "level", "r": {"su": true}}, "pArena": {"n": "arena"},
      "geo": [{"Name": "park", "ne": {"lat": 500000000, "lng": 100000000}, "sw": {"lat": 400000000, "lng": 0}}]})")
                                 .Get();
  // Takes the place of the recorder's configuration, so names are now "level_up" and not
  // "eLevelUp".
  _data.Configure(configuration);
  const auto report = [] {
    AnalyticsUtilities::LogEvent(&TrackingConfiguration::LevelUp);
    AnalyticsUtilities::LogEvent(&TrackingConfiguration::Evolve);
    AnalyticsUtilities::LogEvent(&TrackingConfiguration::Fusion);
    AnalyticsUtilities::LogEvent(&TrackingConfiguration::Born);
    AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::Level, 5);
    AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::Arena, "Marsh");
  };
  report();
  // So far the player meets no condition. Fusion shows that an empty "r" lets nobody through,
  // unlike a missing one.
  EXPECT_THAT(_reported->Events(), ElementsAre());
  // Arena has no conditions and is told of everyone; Level waits for "su".
  EXPECT_THAT(_reported->UserProperties, ElementsAre(Pair("arena", "Marsh")));

  // Meets "pu" while "su" is still unmet: one of the two conditions is enough for level_up.
  PlayerSave::Instance().PlayerStatus->TotalSpent = 1;
  auto& location = _world.Get<Engine::Device>().Location;
  location.Start(1, 1);
  // Lies within the park, whose corners are degrees times ten million: latitude 40 to 50,
  // longitude 0 to 10.
  location.SetPosition({.Latitude = 45, .Longitude = 5});
  report();
  // The first round left no events, so these two are from the second. Fusion and Born are still
  // missing.
  EXPECT_THAT(_reported->Events(), ElementsAre("level_up", "evolve"));
  EXPECT_FALSE(_reported->UserProperties.contains("level"));
  PlayerSave::Instance().IsSampleUser = true;
  report();
  // The third round has set the level to 5, now that "su" is met. Adding 2 makes 7.
  AnalyticsUtilities::AddUserProperty(&TrackingConfiguration::Level, 2);
  EXPECT_EQ(_reported->UserProperties["level"], "7");
}

TEST_F(AnalyticsHubTest, TheServerAsksForEventsAndFacts) {
  // A user property as the server sends it. The type under "pt" has to fit the key that holds the
  // value, as 1 does with "bv", 4 with "lv" and 5 with "sv".
  const auto fact = [](const char* name, int32_t type, const char* key, SessionValue value) {
    return SessionValue(Map({{"e", name}, {"up", Map({{"pt", type}, {key, std::move(value)}})}}));
  };
  // An event as the server sends it: name and conditions under "te", its properties beside them
  // under "p". Either may be null.
  const auto event = [](const char* name, SessionValue conditions, SessionValue properties) {
    return SessionValue(Map({{"te", Map({{"n", name}, {"r", conditions}})}, {"p", properties}}));
  };
  // Mixes what is to be reported with what isn't: "silent" needs a condition that this player
  // doesn't meet, "real" pairs type 2 with "iv", and "nothing" has no "up". The facts under "upo"
  // are set only where there is no value yet.
  const auto asked =
      Map({{"e", SessionList{event("evolved", nullptr, Map({{"levels", SessionList{1, 2}}})),
                             event("silent", Map({{"su", true}}), nullptr), event("bare", nullptr, nullptr)}},
           {"up", SessionList{fact("real", 2, "iv", 1), fact("team", 5, "sv", "Owls"),
                              fact("wins", 4, "lv", int64_t(7)), Map({{"e", "nothing"}})}},
           {"upo", SessionList{fact("team", 5, "sv", "Foxes"), fact("isNew", 1, "bv", true)}}});
  std::string order;
  AnalyticsManager::Instance().TrackDataEventsStart.Add([&] { order += "start "; });
  // Counts the events at the moment of the call, which shows whether the end is told after they
  // have been delivered.
  AnalyticsManager::Instance().TrackDataEventsEnd.Add(
      [&] { order += std::to_string(_reported->Events().size()) + " end"; });
  // Filled from the map by the serializer, so the field names of the protocol are tested too.
  ToTrackData data;
  OrvexNet::SfcSerializer::InitializeObject(data, *asked);
  AnalyticsUtilities::LogEventFromTrackData(data);
  // Null conditions let everyone through, and null properties don't keep an event from being
  // reported.
  EXPECT_THAT(_reported->Events(), ElementsAre("evolved", "bare"));
  EXPECT_EQ(_reported->Latest("evolved")["levels"], "1,2");
  // "team" stays "Owls" although "upo" brings "Foxes", while "isNew" had no value and gets one.
  EXPECT_THAT(_reported->UserProperties,
              ElementsAre(Pair("isNew", "True"), Pair("team", "Owls"), Pair("wins", "7")));
  EXPECT_EQ(order, "start 2 end");
}

TEST_F(AnalyticsHubTest, AServiceHearsWhatIsMeantForItsKind) {
  // A recorder of another kind that throws at each event, to show that its failure doesn't reach
  // the caller or the other service.
  struct Failing : RecordedAnalytics::Service {
    ServiceKind Kind() const override { return ServiceKind::FIREBASE; }
    void LogEvent(const std::string&, const Properties&) override { throw Engine::InvalidOperation("full"); }
  };
  AnalyticsManager& manager = AnalyticsManager::Instance();
  manager.AddService(New<Failing>());
  // Only the failing service is meant, so "a" is recorded nowhere, and the exception must not
  // leave the manager.
  manager.LogEvent("a", {}, ServiceKind::FIREBASE);
  manager.LogEvent("b", {}, ServiceKind::NONE);
  manager.LogEvent("c", {}, ServiceKind::AV2);
  // Without a kind the event goes to the recorder as well, so it follows "c".
  manager.LogEvent("d", {});
  EXPECT_THAT(_reported->Events(), ElementsAre("c", "d")) << "also when another service fails";
  EXPECT_TRUE(manager.GetAnalyticsService(ServiceKind::AV2));
  // ALL addresses services together and isn't the kind of a single one, so there is none to
  // return.
  EXPECT_FALSE(manager.GetAnalyticsService(ServiceKind::ALL));
}

TEST_F(AnalyticsHubTest, EachCommandIsTimed) {
  // Has to be there before the command is asked: a trace that starts while nobody monitors isn't
  // kept.
  const RecordedTraces traces;
  const auto server = New<FakeGameServer>();
  DefineCommand<Greet_Request>(_world);
  const CommandServices services{
      .GameServer = server, .GetServerTime = [] { return int64_t(0); }, .Observer = New<CommandAnalytics>()};
  // Held until the end of the test, so that the manager is still there when the answer comes.
  const auto manager = _world.Get<InterfaceManagers>().Make[0](services);

  const auto asked = Ask(Greet_Request());
  // The trace spans the whole wait, so nothing has ended before the server answers.
  EXPECT_THAT(traces.Ended(), ElementsAre());
  const auto answer = New<Command_Response_Results>();
  answer->Ok = true;
  answer->Result = CommandResults::OK;
  // An answer may carry events to report. This one has just a name and no conditions, so it is
  // told of everyone.
  answer->Log = New<ToTrackData>();
  answer->Log->evt = {New<LogEventData>()};
  answer->Log->evt[0]->evt = New<TrackingEvent>();
  answer->Log->evt[0]->evt->Name = "greeted";
  server->Answer(answer);
  EXPECT_TRUE(asked.IsDone());
  // One answer ends the trace and, below, also reports the event that came with it.
  EXPECT_THAT(traces.Ended(), ElementsAre("SfcRequest.Call.t.greet critical=False cheat=False"));
  EXPECT_THAT(_reported->Events(), ElementsAre("greeted"));
}

TEST_F(AnalyticsHubTest, ATraceEndsOnce) {
  // Nobody monitors yet, so this trace leaves nothing behind, even for the recorder that follows.
  PerformanceTrace::Start("MAP", "early");
  PerformanceTrace::Stop("early");
  const RecordedTraces traces;
  PerformanceTrace::Start("MAP", "a", {{"number", "1"}});
  // Starting the name again ends the first trace, which therefore appears with number=1 and
  // without the player's attributes.
  PerformanceTrace::Start("MAP", "a", {{"number", "2"}});
  PerformanceTrace::Stop("a", PerformanceTrace::Player());
  // The name has already been taken out of the running traces, so this does nothing.
  PerformanceTrace::Stop("a");
  PerformanceTrace::Start("MAP", "b");
  PerformanceTrace::Cancel("b");
  // Attributes given at the stop follow those of the start. A new player is at level 1 and still
  // in the tutorial.
  EXPECT_THAT(traces.Ended(), ElementsAre("a number=1", "a number=2 level=1 in_ftue=True", "b cancelled"));
}

TEST_F(AnalyticsHubTest, ThePlatformHearsOfGrownUpsOnceTheyPlay) {
  auto& platform = _world.Get<Engine::PlatformAnalytics>();
  const auto told = [&platform] {
    std::string text;
    for (const auto& event : platform.Events()) text += event.Name + " ";
    return text;
  };
  _world.AddObject("Analytics").Add<FirebaseAnalyticsManager>();
  // Set before the player is connected, and still expected at the platform below.
  FirebaseAnalyticsManager::SetUserProperty("is_banned", "true");
  EventDelegate::FireUserLoggedIn(true);
  // Comes between login and connection and is dropped: the list below starts with
  // "bootstrap_completed".
  FirebaseAnalyticsManager::LogEvent("early");
  EventDelegate::FireUserConnected();
  EXPECT_EQ(told(), "bootstrap_completed ");
  EXPECT_THAT(platform.UserProperties(), ElementsAre(Pair("is_banned", "true"))) << "the first one counts";

  FirebaseAnalyticsManager::SetUserProperty(&TrackingConfiguration::PlayedDay, 3);
  // The recorder's configuration names the property by its key, also for the platform.
  EXPECT_EQ(platform.UserProperties().at("pPlayedDay"), "3");

  const auto total = [](SorvelResourceType type, int64_t amount) {
    TypeAmount total;
    total.ResourceType = static_cast<int64_t>(type);
    total.ResourceAmount = amount;
    return total;
  };
  using enum SorvelResourceType;
  ResourceManager& resources = ResourceManager::Instance();
  // The first balances only give a starting point for later comparisons.
  resources.SetCurrencies({total(Softcash, 100), total(Hardcash, 50)});
  EXPECT_EQ(platform.Events().size(), 1u) << "what he has already is no gain";
  // Softcash rises from 100 to 130, which is reported as a gain of 30. Hardcash falls from 50 to
  // 20, which is no gain and adds no event here.
  resources.SetCurrencies({total(Softcash, 130), total(Hardcash, 20)});
  ASSERT_EQ(platform.Events().size(), 2u);
  EXPECT_EQ(std::get<int64_t>(platform.Events().back().Values[1].second), 30);
  // The amounts are what is left after paying. 20 equals the present balance, so nothing was
  // spent; 5 is below it and gives the one spend event.
  FirebaseAnalyticsManager::TrackHardCashSpent({total(Hardcash, 20)}, "nothing");
  FirebaseAnalyticsManager::TrackHardCashSpent({total(Hardcash, 5)}, "ticket");
  EXPECT_EQ(told(), "bootstrap_completed earn_virtual_currency spend_virtual_currency ");

  platform.SetOldEnough(false);
  // Called again after the age has changed. From then on the platform hears nothing more, so the
  // count stays at 3.
  FirebaseAnalyticsManager::Initialize();
  FirebaseAnalyticsManager::TrackSelectContent("geolocation", "Event_Drone");
  EXPECT_EQ(platform.Events().size(), 3u);
}

TEST(AnalyticsPropertiesTest, ValuesAreWordedTheSameEverywhere) {
  // Nested lists are flattened into one, and an empty list reads like no value at all.
  const std::pair<std::any, const char*> cases[] = {
      {{}, ""},
      {1.5f, "1.5"},
      {true, "True"},
      {Normalized("text"), "text"},
      {Normalized(uint64_t(7)), "7"},
      {std::vector<std::any>{1, std::vector<int32_t>{2, 3}}, "1,2,3"},
      {std::vector<std::string>(), ""},
      {Properties{{"a", 1}, {"b", std::string("2")}}, "{a:1},{b:2}"}};
  for (const auto& [value, text] : cases) EXPECT_EQ(ConvertToString(value), text);
}

TEST(AnalyticsPropertiesTest, ServicesReadThemAsTheTypeThatTheyNeed) {
  // The values differ from the types asked for below, to show which ones can be converted by their
  // text.
  const Properties properties = {{"five", 5},
                                 {"twelve", std::string("12")},
                                 {"unknown", std::string("na")},
                                 {"word", std::string("abc")},
                                 {"large", int64_t(1) << 40},
                                 {"list", std::vector<std::any>{1, std::string("2"), std::string("x")}}};
  EXPECT_EQ(GetProperty<int64_t>(properties, "five"), 5);
  EXPECT_EQ(GetProperty<int32_t>(properties, "twelve"), 12);
  EXPECT_EQ(GetProperty<std::string>(properties, "unknown"), "na");
  // In turn: "na", no number, 2 to the power of 40 and thus too large for 32 bits, and not there
  // at all.
  for (const char* name : {"unknown", "word", "large", "missing"}) {
    EXPECT_EQ(GetProperty<int32_t>(properties, name), std::nullopt) << name;
  }
  // An element that can't be read becomes 0 and keeps its place, so the list stays three long.
  EXPECT_EQ(GetObjectListProperty<int64_t>(properties, "list"), (std::vector<int64_t>{1, 2, 0}));
  // A single value isn't taken for a list of one.
  EXPECT_EQ(GetObjectListProperty<int64_t>(properties, "five"), std::nullopt);
}

}  // namespace
}  // namespace Zal
