/*
 * Checks the analytics from the sender up to the whole service. The sender's tests run it against
 * a collector that answers only when told to, over a folder that outlives each run, while steps of
 * the world let time pass. The service's tests start a game and listen to EventSent, so they judge
 * which events are made and in what order, not what reaches a collector. Starting the game again
 * within a test keeps the world, through which a session can be handed on.
 */
#include <deque>
#include <filesystem>
#include <gmock/gmock.h>

#include "base/values/units_of_time.h"
#include "engine/core/log.h"
#include "engine/files/temporary_folder.h"
#include "engine/scene/world.h"
#include "sdk/analytics/analytics_service.h"
#include "sdk/analytics/event_validator.h"
#include "sdk/common/common_service.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova::Analytics {
namespace {

using Engine::New;

// Keeps each request and leaves it open until Answer, so that a test decides when and how the
// collector replies.
struct FakeCollector : IHttpService {
  IFuture<HttpResponse> Request(HttpRequest request) override {
    Requests.push_back(std::move(request));
    return Answers.emplace_back();
  }
  void Answer(int32_t status) {
    // Answers the latest request. The handle is copied first, because the sender may make its next
    // request while SetValue runs, and that adds to Answers.
    const auto answer = Answers.back();
    answer.SetValue(HttpResponse{status});
  }
  std::deque<HttpRequest> Requests;
  std::deque<ISettableFuture<HttpResponse>> Answers;
};

struct SenderTest : testing::Test {
  // A run of the game.
  struct Run {
    explicit Run(SenderTest& test)
        : Queue(Engine::Folder(test.Disk.PathOf("boxes")), {1'000, 2}, Status),
          Sender(test.Settings, Store, Queue, Status, test.Executor, test.Collector) {}
    // The order of these members matters: the queue is built with Status, and the sender with
    // Status, Store and Queue. They end in reverse, the sender first.
    AnalyticsStatus Status;
    MessageStore Store{{"1", "test"}};
    MessageBoxQueue Queue;
    AnalyticsSender Sender;
  };
  void Wait(float seconds) {
    for (float time = 0; time < seconds; time += 0.1f) World.Step(0.1f);
  }
  // Lets go of the open answers while the world and the other members still exist.
  ~SenderTest() override { Collector->Answers.clear(); }

  Engine::World World;
  Engine::TemporaryFolder Disk;
  AnalyticsSettings Settings{.CollectorEndpointUri = "http://collector"};
  const Engine::Ptr<FakeCollector> Collector = New<FakeCollector>();
  const Engine::Ptr<IExecutor> Executor = New<EngineExecutor>(World);
};

TEST_F(SenderTest, EventsWaitForOthersAndGoOutTogether) {
  Run run(*this);
  // Each event comes 0.3 seconds after the one before, within the 500 ms of IdleSendTimeoutMs, so
  // the box stays open. The half second after the loop closes it.
  for (int i = 0; i < 3; i++) {
    run.Sender.SendEvent(1213, "AnalyticsEvent.AppInit-value", {1, 2, 3});
    Wait(0.3f);
  }
  EXPECT_TRUE(Collector->Requests.empty());
  Wait(0.5f);
  ASSERT_EQ(Collector->Requests.size(), 1u);
  EXPECT_EQ(Collector->Requests[0].Headers["Content-Type"], "x-kestova-avro/994");
  // Avro writes whole numbers in zigzag form, which doubles those that aren't negative: a count of
  // 3 becomes the byte 6.
  EXPECT_EQ(Collector->Requests[0].Body[0], 6) << "three messages";

  // Twenty times 0.3 makes six seconds without a long enough pause, so only the 5,000 ms of
  // MaxTimeBetweenSendMs can close this box.
  for (int i = 0; i < 20; i++) {
    run.Sender.SendEvent(1213, "AnalyticsEvent.AppInit-value", {1, 2, 3});
    Wait(0.3f);
  }
  // The box of the first part counts as well, since a box leaves the queue only once it is
  // answered.
  EXPECT_EQ(run.Queue.Count(), 2u) << "the first one has waited for five seconds";
  EXPECT_EQ(Collector->Requests.size(), 1u) << "one at a time";
}

TEST_F(SenderTest, AnEventThatIsTooLargeIsReportedByItsName) {
  Settings.MaxBytesPerRequest = 2;
  Run run(*this);
  std::string told;
  run.Sender.SenderError.Add([&told](const std::string& message) { told = message; });
  // Three bytes against a limit of two. The error is raised within this call, without a step of
  // the world.
  run.Sender.SendEvent(1213, "AnalyticsEvent.AppInit-value", {1, 2, 3});
  EXPECT_THAT(told, testing::StartsWith("An analytics event of type AppInit has size of 3 bytes"));
}

TEST_F(SenderTest, BoxesAreKeptUntilTheCollectorHasThem) {
  // Each status gets a run of its own, which leaves its box on the disk. Four gather there, though
  // only two may be in memory.
  for (const int32_t status : {503, 429, 408, 302}) {
    Run run(*this);
    run.Sender.SendEvent(1, "one", {1});
    run.Sender.PrepareMessageBox();
    Collector->Answer(status);
    EXPECT_EQ(run.Status.Network(), AnalyticsStatusNetwork::Down);
  }
  std::optional<Run> run(std::in_place, *this);
  EXPECT_EQ(run->Queue.Count(), 4u);
  // Both take a box out of the queue: 204 has accepted it, and 400 would refuse it again and hold
  // up those behind it. The first answer sets off the next request, which the second one then
  // answers.
  for (const int32_t status : {204, 400}) Collector->Answer(status);
  // No box is prepared for this event and no time passes, so it is the end of the run that packs
  // it: 4 - 2 + 1 = 3 files.
  run->Sender.SendEvent(2, "unpacked", {2});
  run.reset();

  // The second one can't be read any more.
  const Engine::Folder boxes(Disk.PathOf("boxes"));
  const std::vector<std::string> files = boxes.List();
  ASSERT_EQ(files.size(), 3u);
  auto time = std::filesystem::file_time_type::clock::now();
  // The files may have been written at almost the same moment. Times a second apart make sure that
  // files[1] is the second in the queue.
  for (const std::string& file : files)
    std::filesystem::last_write_time(boxes.PathOf(file), time += std::chrono::seconds(1));
  run.emplace(*this);
  // Goes after the queue has been set up, so that the queue comes upon the gap only when it moves
  // on from the first box.
  std::filesystem::remove(boxes.PathOf(files[1]));
  const size_t sent = Collector->Requests.size();
  Collector->Answer(200);
  EXPECT_EQ(Collector->Requests.size(), sent + 1) << "the third one doesn't wait for it";
  Collector->Answer(200);
  EXPECT_EQ(run->Queue.Count(), 0u);
}

struct ServiceTest : testing::Test {
  ServiceTest() { StartGame(); }
  // Also starts the game again. The old service has to go first, because Init changes nothing
  // while there is one, and the new one needs a listener of its own. What Init itself might send
  // isn't in Sent.
  void StartGame() {
    EngineCommonService::Dispose();
    EngineCommonService::Init({.ApplicationVersion = "1.0"});
    // By what advertisers call the device, no player is known.
    AnalyticsService::Init(
        {.Game = {"fenrix", Market::Google},
         .CollectorEndpointUri = "http://127.0.0.1:9",
         .UserIdPrecedence = {IdType::GoogleAdvertisingId, IdType::PlayerId, IdType::FacebookId}},
        {.GameBalances = [this] { return Balances; }});
    Service().EventSent.Add([this](const std::string& subject, const Bytes&, int32_t) {
      // Cuts the 15 characters of "AnalyticsEvent." and the 6 of "-value": of the 28 in
      // "AnalyticsEvent.AppInit-value", 28 - 21 = 7 are left, "AppInit".
      Sent.push_back(subject.substr(15, subject.size() - 21));
    });
  }
  static AnalyticsService& Service() { return AnalyticsService::Service(); }

  std::optional<GameBalances> Balances = GameBalances{.BalanceUUID = Uuid::New()};
  std::vector<std::string> Sent;
  Engine::World World;  // its end is reported, too
};

TEST_F(ServiceTest, ALongAbsenceEndsTheSession) {
  const auto leave = [&](int64_t milliseconds) {
    Service().AppBackground();
    World.Clock.SetDate(World.Clock.UnixMilliseconds() + milliseconds);
    Service().AppForeground();
    return Service().SessionUuid();
  };
  const Uuid first = Service().SessionUuid();
  Service().AppForeground();
  EXPECT_TRUE(Sent.empty()) << "the game isn't there yet";
  Service().AppInitialized();
  Service().AppInitialized();
  using Names = std::vector<std::string>;
  // Saying twice that the game is loaded tells it once. The service adds the ItemAction itself,
  // which gives later events a balance to refer to.
  EXPECT_EQ(std::exchange(Sent, {}), (Names{"AppForegroundedAndInit", "ItemAction", "AppInit"}));
  // Exactly the 120,000 ms of SessionTimeoutMs still belong to the session; one millisecond more
  // ends it.
  EXPECT_EQ(leave(2 * Orvex::MS_PER_MINUTE), first);
  EXPECT_NE(leave(120'001), first);
  // The names are alike whether the session goes on or a new one begins, so the identifiers had to
  // be compared above.
  EXPECT_EQ(Sent, (Names{"AppBackgrounded", "AppForegroundedAndInit", "AppBackgrounded",
                         "AppForegroundedAndInit"}));
}

TEST_F(ServiceTest, TheSessionGoesOnWhenTheGameIsLoadedAnew) {
  const Uuid first = Service().SessionUuid();
  Service().AppReloading();
  StartGame();
  EXPECT_EQ(Service().SessionUuid(), first);
  // Without AppReloading nothing is handed on, so a new session begins.
  StartGame();
  EXPECT_NE(Service().SessionUuid(), first) << "it has been closed";
}

TEST_F(ServiceTest, WhatIsMissingKeepsAnEventBack) {
  Service().Send(RoundEnd{.RoundUUID = Uuid::New()});
  EXPECT_TRUE(Sent.empty()) << "nothing is known of what the player had before it";
  // FollowUp notes this event also as the last one before a round, as there was none yet. That is
  // why the RoundEnd can go out without a RoundStart.
  Service().Send(ItemAction{.Action = Action::Bonus});
  Service().Send(RoundEnd{.RoundUUID = Uuid::New()});
  EXPECT_EQ(Sent, (std::vector<std::string>{"ItemAction", "RoundEnd"}));
}

TEST_F(ServiceTest, DevelopersCanReadEventsInTheLog) {
  struct Reader : ILogWriter {
    Reader() : ILogWriter("reader") {}
    void Write(const LogInfo& line) override { Text += line.MessageText; }
    std::string Text;
  };
  const auto reader = std::make_shared<Reader>();
  LoggerManager::AddWriter(reader);
  Service().Send(ItemAction{.Action = Action::Bonus});
  EXPECT_EQ(reader->Text, "") << "unless somebody asks for it";
  LoggerManager::AddCategory("Kestova.AnalyticsSdk.AvroAnalytics", LogLevel::Debug, reader->Id);
  Service().Send(ItemAction{.Action = Action::Bonus});
  EXPECT_THAT(reader->Text, testing::HasSubstr("\"action\":\"Bonus\""));
}

TEST_F(ServiceTest, EventsNameTheExperimentUntilItEnds) {
  const Orvex::Guid experiment = Orvex::Guid::NewGuid();
  // Sends an event and looks for the experiment's bytes, in their order, in what was written. The
  // listener ends with the call, as it refers to a local variable.
  const auto isNamed = [&experiment] {
    bool isFound = false;
    Engine::Listeners listeners;
    listeners.Add(Service().EventSent, [&](const std::string&, const Bytes& bytes, int32_t) {
      isFound = !std::ranges::search(bytes, experiment.Bytes).empty();
    });
    Service().Send(ItemAction{.Action = Action::Bonus});
    return isFound;
  };
  EXPECT_FALSE(isNamed());
  Service().Identifiers().SetOptimizationEvaluationUuid(experiment);
  EXPECT_TRUE(isNamed());
  StartGame();
  EXPECT_TRUE(isNamed()) << "nobody has to say it again";
  Service().Identifiers().SetOptimizationEvaluationUuid({});
  EXPECT_FALSE(isNamed());
  StartGame();
  EXPECT_FALSE(isNamed());
}

TEST_F(ServiceTest, NothingIsCollectedWhileItIsNotWanted) {
  Service().SetWanted(false);
  Service().AppInitialized();
  Service().AppBackground();
  EXPECT_TRUE(Sent.empty());
  // What happened in the meantime isn't made up for: only the event sent from now on appears.
  Service().SetWanted(true);
  Service().Send(ItemAction{.Action = Action::Bonus});
  EXPECT_EQ(Sent, std::vector<std::string>{"ItemAction"});
}

TEST_F(ServiceTest, AChildIsNotFollowed) {
  AnalyticsIdentifiers& identifiers = Service().Identifiers();
  identifiers.SetIdentifier(IdType::GoogleAdvertisingId, "ad");
  identifiers.SetIdentifier(IdType::FacebookId, "fb");
  EXPECT_EQ(identifiers.AdvertisingId()->Value, "ad");
  // The advertising identifier comes first in UserIdPrecedence and is known, yet it is passed
  // over.
  EXPECT_EQ(identifiers.UserId()->Type, IdType::FacebookId);
  identifiers.SetIdentifier(IdType::PlayerId, "7");
  EXPECT_EQ(identifiers.UserId()->Value, "7");
  Service().SetAgeState(AgeClass::Child, std::nullopt);
  EXPECT_FALSE(identifiers.AdvertisingId());
  for (const Identifier& one : identifiers.Identifiers()) EXPECT_NE(one.Value, "ad");
  // PlayerId isn't among the AgeRestrictedIds, so the player keeps it.
  EXPECT_EQ(identifiers.UserId()->Value, "7");
}

TEST(LegacyTest, AGameThatNeverSaysSoCountsAsLoadedFromTheStart) {
  Engine::World world;
  EngineCommonService::Init({.ApplicationVersion = "1.0"});
  AnalyticsService::Init({.Game = {"fenrix", Market::Google},
                          .CollectorEndpointUri = "http://127.0.0.1:9",
                          .LegacyAppInit = true},
                         {.GameBalances = [] { return GameBalances{.BalanceUUID = Uuid::New()}; }});
  std::string sent;
  AnalyticsService::Service().EventSent.Add([&sent](const std::string& subject, const Bytes&, int32_t) {
    sent += subject.substr(15, subject.size() - 21) + " ";
  });
  for (int i = 0; i < 3; i++) world.Step(0.1f);
  AnalyticsService::Service().AppInitialized();
  EXPECT_EQ(sent, "AppForegroundedAndInit ItemAction ");
  // The end of the world sends events, too, and by then the text that the listener writes to is
  // gone.
  AnalyticsService::Service().EventSent.Clear();
}

TEST_F(SenderTest, BoxesComeBackFromTheDiskSeveralAtATime) {
  AnalyticsStatus status;
  const Engine::Folder folder(Disk.PathOf("waiting"));
  MessageBoxQueue queue(folder, {.StorageBytes = 1'000, .BoxesInMemory = 2, .BoxesToReload = 3}, status);
  const auto isFull = [&status] { return status.Memory() == AnalyticsStatusMemory::Full; };
  // The memory is full with a and b, while c and d wait on the disk.
  for (const char* id : {"a", "b", "c", "d"}) queue.Enqueue({id, {1}});
  EXPECT_TRUE(isFull());
  queue.Dequeue();
  EXPECT_FALSE(isFull());
  // Memory is empty now, so up to three boxes are fetched. With a limit of one, only c would be
  // back and there would be room left.
  queue.Dequeue();
  EXPECT_EQ(queue.Peek()->Id, "c");
  EXPECT_TRUE(isFull()) << "d is there, too";
}

TEST_F(ServiceTest, ARestrictedDeviceHasASessionOfItsOwn) {
  // Only a game that is loaded and in front gets a new session from the restriction.
  Service().AppInitialized();
  Service().Identifiers().SetIdentifier(IdType::PlayerId, "7");
  const Uuid former = Service().SessionUuid();
  Sent.clear();
  Service().SetRestrictedDeviceId("r", AgeClass::Child, std::nullopt);
  EXPECT_EQ(Sent, (std::vector<std::string>{"AgeGateResult", "AppBackgrounded", "AppForegroundedAndInit"}));
  EXPECT_NE(Service().SessionUuid(), former);
  EXPECT_EQ(Service().Identifiers().DeviceId()->Value, "r");
  // The player's "7" is withheld as well, or else it would tell whose device "r" is.
  EXPECT_FALSE(Service().Identifiers().UserId());
}

TEST_F(ServiceTest, AValidatorsFindingsStandInTheLog) {
  struct Http : IHttpService {
    IFuture<HttpResponse> Request(HttpRequest request) override {
      Asked = request.Method + " " + request.Uri + " " + *request.Headers.Find("Content-Type");
      // Answers at once, so the findings are in the log when Send returns.
      return CompletedFuture(HttpResponse{Status, {}, Answer});
    }
    std::string Asked, Answer;
    int32_t Status = 200;
  };
  const auto http = New<Http>();
  http->Answer = R"({"total":1,"results":[{"severity":"Warn","message":"too few coins","keys":["coins"]}]})";
  std::string log;
  const Engine::LogSink sink([&log](const Engine::LogMessage& message) {
    if (message.Level >= Engine::LogLevel::Warning) log += std::string(message.Text) + "\n";
  });
  const EventValidator validator(Service(), http, "http://host:1/sdk/");
  Service().Send(ItemAction{.Action = Action::Bonus});
  // The validator's path takes the place of "/sdk/"; only the host and port of the given address
  // remain.
  EXPECT_EQ(http->Asked,
            "POST http://host:1/event/validate x-kestova-avro/" + std::to_string(ItemAction::SCHEMA_ID));
  EXPECT_THAT(log, testing::HasSubstr("too few coins"));
  log.clear();
  http->Status = 500;
  for (int i = 0; i < 3; i++) Service().Send(ItemAction{.Action = Action::Bonus});
  // Three failed requests leave a single line, so a validator that is away doesn't flood the log.
  EXPECT_EQ(std::ranges::count(log, '\n'), 1) << log;
}

TEST(GeoDistanceTest, APointIsToldByItsDistancesFromPlacesOfThisInstallation) {
  // A quarter of the way round the globe, in kilometres. The next two points lie opposite each
  // other, which makes twice that.
  EXPECT_NEAR(DistanceBetween({0, 0}, {0, 90}), 10007.5575, 0.001);
  EXPECT_NEAR(DistanceBetween({10, 20}, {-10, -160}), 20015.1151, 0.001);
  Engine::World world;
  Engine::TemporaryFolder disk;
  const Engine::Folder folder(disk.PathOf("kit"));
  // The first call makes the seed and stores it; the second finds the same one.
  const std::string seed = GeoDistanceEmbedder::StoredSeed(folder);
  EXPECT_EQ(GeoDistanceEmbedder::StoredSeed(folder), seed);
  const GeoDistanceEmbedder embedder(seed, 10, 2), again(seed, 10, 2), other("abc", 10, 2);
  const std::vector<double> here = embedder.Embed({48, 11});
  EXPECT_EQ(here.size(), 10u);
  EXPECT_EQ(here, again.Embed({48, 11}));
  EXPECT_EQ(embedder.Digest(), again.Digest());
  // Another seed means other places, and distances can be compared only between points with the
  // same digest.
  EXPECT_NE(embedder.Digest(), other.Digest());
  // The same in all versions of the game.
  EXPECT_EQ(other.Digest(), "65a3f4636a4d393de6cf078bce5e23c2");
  EXPECT_NEAR(other.Embed({0, 0})[0], 11381.0159, 0.001);
}

}  // namespace
}  // namespace Kestova::Analytics
