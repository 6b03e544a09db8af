/*
 * Tests the HTTP services, mostly on a FakeService whose answers the test gives by hand, so that
 * the order of events is fixed. Where the real web client matters, a TestServer answers, and
 * WaitFor steps the world until the future is done. The number of a request in Requests is also
 * that of its answer in Answers, which is how a test picks the one to complete. Time passes by
 * World.Step, in seconds, while the pauses of the services are in milliseconds.
 */
#include <atomic>
#include <deque>
#include <gmock/gmock.h>

#include "engine/core/contains.h"
#include "engine/core/log.h"
#include "engine/device/device.h"
#include "engine/files/temporary_folder.h"
#include "engine/scene/world.h"
#include "engine/tasks/repeat_until.h"
#include "engine/web/test_server.h"
#include "engine/web/web_client.h"
#include "sdk/collections/file_system_cache.h"
#include "sdk/http/cached_http_service.h"
#include "sdk/http/decorating_http_services.h"
#include "sdk/http/json_http_service.h"
#include "sdk/http/multipart_request_builder.h"
#include "sdk/http/network_state.h"
#include "sdk/http/web_client_http_service.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova {
namespace {

using Engine::New;
using Engine::Ptr;

// Answers when the test says so.
struct FakeService : IHttpService {
  // Leaves the answer open: a future that is done right after a request thus shows that the
  // service on top didn't ask, or refused.
  IFuture<HttpResponse> Request(HttpRequest request) override {
    Requests.push_back(std::move(request));
    return Answers.emplace_back();
  }
  void Answer(size_t index, int32_t status, HttpHeaders headers = {}, std::string body = "") {
    // A copy of the handle, as completing it can run code that sends the next request and so adds
    // to Answers.
    const auto answer = Answers[index];
    answer.SetValue(HttpResponse{status, std::move(headers), std::move(body)});
  }
  void Fail(size_t index) {
    const auto answer = Answers[index];
    answer.SetException(std::make_exception_ptr(HttpServiceTimeoutException()));
  }
  // Deques, so that a reference to one element stays valid while more are appended.
  std::deque<HttpRequest> Requests;
  std::deque<ISettableFuture<HttpResponse>> Answers;
};

// The world comes first because Executor and Network are made with it, and members are destroyed
// in reverse order. Two failures are enough here for the network to count as away.
struct HttpTest : testing::Test {
  Engine::World World;
  Engine::TemporaryFolder Disk;
  const Ptr<FakeService> Server = New<FakeService>();
  const Ptr<IExecutor> Executor = New<EngineExecutor>(World);
  const Ptr<NetworkState> Network = New<NetworkState>(World, NetworkState::Settings{.MaxFailures = 2});
  const Ptr<HttpGlobals> Globals = New<HttpGlobals>();

  // Those who wait for the server hold it.
  ~HttpTest() override { Server->Answers.clear(); }

  // Each call makes a new cache on the same folder, so it finds what an earlier one has left
  // there, as after a restart.
  Ptr<FileSystemCache> Cache(CacheLimits limits = {}) {
    return New<FileSystemCache>(Engine::Folder(Disk.PathOf("cache")), limits);
  }
  template <class T>
  bool WaitFor(const IFuture<T>& future) {
    return Engine::RepeatUntil([&] { return future.IsDone(); }, [&] { World.Step(); });
  }
  static HttpRequest Get(const std::string& uri) { return HttpRequestBuilder::Get(uri).Build(); }
};

TEST_F(HttpTest, AnAnswerIsCachedOutlivesARestartAndIsConfirmedByItsTag) {
  std::atomic<int> sent = 0, confirmed = 0;
  const Engine::TestServer server([&](int socket) {
    const std::string request = Engine::TestServer::ReceiveRequest(socket);
    if (Engine::Contains(request, "If-None-Match: \"v1\"")) {
      confirmed++;
      Engine::TestServer::Send(socket, "HTTP/1.1 304 Not Modified\r\nCache-Control: max-age=60\r\n\r\n");
    } else {
      sent++;
      // The tag is slipped in behind the status, where the next header would start. The line break
      // in the body checks that a stored text is split only at its first one.
      Engine::TestServer::Respond(socket, "200 OK\r\nETag: \"v1\"", "texts\nof the game");
    }
  });
  const auto ask = [&] {
    // A new service each time, as after a restart.
    CachedHttpService service(New<WebClientHttpService>(World, Globals, Network), Cache());
    const auto response = service.Request(Get("http://" + server.Address() + "/texts"));
    EXPECT_TRUE(WaitFor(response));
    return response.Get();
  };
  // The first answer has a tag but no max-age, so it is kept without being fresh. The second
  // request sends the tag and gets a 304 with 60 seconds. The third falls within these and reaches
  // no server.
  const HttpResponse first = ask(), second = ask(), third = ask();
  EXPECT_FALSE(FromCache(first));
  for (const HttpResponse& cached : {second, third}) {
    EXPECT_TRUE(FromCache(cached));
    EXPECT_EQ(cached.StatusCode, 200);
    EXPECT_EQ(cached.Body, "texts\nof the game");
  }
  // Once it is confirmed for a minute, nobody is asked.
  EXPECT_EQ(sent, 1);
  EXPECT_EQ(confirmed, 1);
}

// On the device, or by somebody on the way.
TEST_F(HttpTest, WhatIsDamagedIsFetchedAnew) {
  const auto cache = Cache();
  CachedHttpService service(Server, cache);
  // Gives the answer only if the service has asked for one. Otherwise the future is done already,
  // and the text passed in goes unused.
  const auto ask = [&](const char* answer) {
    const auto asked = service.Request(Get("http://a/texts"));
    if (!asked.IsDone())
      Server->Answer(Server->Requests.size() - 1, 200, {{"Cache-Control", "max-age=60"}}, answer);
    return asked.Get().Body;
  };
  EXPECT_EQ(ask("texts"), "texts");
  // Still fresh, so the "-" is never sent.
  EXPECT_EQ(ask("-"), "texts");
  std::string kept = cache->Get("http://a/texts").value();
  // The stored text ends with the body, so this overwrites the second "t" of "texts". The head can
  // still be read, but the hash no longer fits.
  kept[kept.size() - 2] = 0;
  cache->Put("http://a/texts", kept);
  EXPECT_EQ(ask("new texts"), "new texts");
  service.Invalidate(Get("http://a/texts"));  // who has asked can't read it
  EXPECT_EQ(ask("other texts"), "other texts");
}

TEST_F(HttpTest, TheServerSaysWhatIsCached) {
  // IsFresh means that a second request is answered without asking; IsConfirmed, that it is sent
  // with the tag or date of the first answer.
  struct Case {
    HttpHeaders Headers;
    bool IsFresh;
    bool IsConfirmed;
  };
  // In turn: other case and blanks around '=' still count; a max-age that can't be read leaves
  // only the tag; a date alone is enough to confirm; no-store outweighs both max-age and tag; and
  // an answer without any of these isn't kept.
  const std::vector<Case> cases{
      {{{"cache-control", "public, Max-Age = 30"}}, true, false},
      {{{"Cache-Control", "max-age=soon"}, {"ETag", "a"}}, false, true},
      {{{"Last-Modified", "yesterday"}}, false, true},
      {{{"Cache-Control", "max-age=30, no-store"}, {"ETag", "a"}}, false, false},
      {{}, false, false},
  };
  CachedHttpService service(Server, Cache());
  for (size_t i = 0; i < cases.size(); i++) {
    const HttpRequest request = Get("http://a/" + std::to_string(i));
    // Cleared for each case, so that its two requests are numbers 0 and 1. The address differs
    // too, or a case would meet the entry of the one before.
    Server->Requests.clear();
    Server->Answers.clear();
    const auto first = service.Request(request);
    Server->Answer(0, 200, cases[i].Headers, "body");
    EXPECT_EQ(first.Get().Body, "body") << i;
    const auto second = service.Request(request);
    EXPECT_EQ(second.IsDone(), cases[i].IsFresh) << i;
    // A fresh answer causes no second request, so Requests[1] wouldn't exist.
    if (cases[i].IsFresh) continue;
    const HttpHeaders& asked = Server->Requests[1].Headers;
    EXPECT_EQ(asked.Contains("If-None-Match") || asked.Contains("If-Modified-Since"), cases[i].IsConfirmed)
        << i;
    // An error is handed on.
    Server->Answer(1, 500);
    EXPECT_EQ(second.Get().StatusCode, 500) << i;
  }
  // A GET of this address would be answered from the cache, as case 0 is fresh. A POST isn't.
  service.Request(HttpRequestBuilder::Post("http://a/0").Build());
  EXPECT_EQ(Server->Requests.back().Method, "POST");
}

TEST_F(HttpTest, NoAnswerIsAFailureAndSeveralTakeTheNetworkForAway) {
  // Takes the request and then waits in recv until the client hangs up, so no answer ever comes.
  const Engine::TestServer silent([](int socket) {
    Engine::TestServer::ReceiveRequest(socket);
    char end;
    ::recv(socket, &end, 1, 0);
  });
  WebClientHttpService service(World, Globals, Network);
  const std::string uri = "http://" + silent.Address();
  const auto late = service.Request(HttpRequestBuilder::Get(uri).Timeout(50).Build());
  const auto cancelled = service.Request(Get(uri));
  cancelled.Cancel();
  ASSERT_TRUE(WaitFor(late));
  EXPECT_THROW(late.Get(), HttpServiceTimeoutException);
  // Nothing is expected to listen on this port. Together with the timeout above, this makes the
  // two failures that Network allows.
  const auto refused = service.Request(Get("http://127.0.0.1:1"));
  ASSERT_TRUE(WaitFor(refused));
  EXPECT_THROW(refused.Get(), HttpServiceException);

  // Done at once: it fails before anything is sent. The same request with IgnoreNetworkState is
  // under way instead.
  const auto offline = service.Request(Get(uri));
  ASSERT_TRUE(offline.IsDone());
  EXPECT_THROW(offline.Get(), HttpServiceOfflineException);
  EXPECT_FALSE(
      service.Request(HttpRequestBuilder::Get(uri).Timeout(50).IgnoreNetworkState().Build()).IsDone());
  // After 61 seconds the failures no longer count. What the device itself says about the network
  // still does.
  World.Step(61);
  EXPECT_TRUE(Network->Online());
  World.Get<Engine::Device>().Reachability = Engine::Reachability::NotReachable;
  EXPECT_FALSE(Network->Online());
}

TEST_F(HttpTest, RequestsAreTriedAgainAndHeldBackWhileTheServerIsOverloaded) {
  // Three attempts with a second between them; each step of 1.1 seconds below is just enough to
  // let the next one start.
  RetryHttpService retry(Server, Executor, 3, New<FixedBackOff>(1000));
  const auto answered = retry.Request(Get("a"));
  // No answer and a 503 are both tried again. The 404 is below 500, so it is final and handed on.
  Server->Fail(0);
  World.Step(1.1f);
  Server->Answer(1, 503);
  World.Step(1.1f);
  Server->Answer(2, 404);
  EXPECT_EQ(answered.Get().StatusCode, 404);
  const auto failed = retry.Request(Get("b"));
  // The numbers go on from the three attempts before. After the third failure here no attempt is
  // left, and the caller gets that failure itself.
  for (const size_t attempt : {3, 4, 5}) {
    Server->Fail(attempt);
    World.Step(1.1f);
  }
  EXPECT_THROW(failed.Get(), HttpServiceTimeoutException);

  BackOffHttpService backOff(Server, New<FixedBackOff>(5000));
  const auto overloaded = backOff.Request(Get("c"));
  // Starts a pause of five seconds. Request "d" falls into it and never reaches the server; "e",
  // six seconds later, does.
  Server->Answer(6, 503);
  EXPECT_THROW(overloaded.Get(), HttpServiceOfflineException);
  EXPECT_THROW(backOff.Request(Get("d")).Get(), HttpServiceOfflineException);
  World.Step(6);
  EXPECT_FALSE(backOff.Request(Get("e")).IsDone());
  EXPECT_EQ(Server->Requests.back().Uri, "e");
}

TEST(BackOffTest, PausesGrowUntilTheServerIsWellAgain) {
  ExponentialBackOff pauses({.FirstMs = 1000, .LongestMs = 5000, .Spread = 0.1});
  // The base doubles: 1000, 2000, 4000, and then 5000 instead of 8000.
  for (const int64_t expected : {1000, 2000, 4000, 5000, 5000}) {
    const int64_t pause = pauses.NextBackOff();
    // The spread of 0.1 puts the first pause between 900 and 1100. At the limit it is between 4500
    // and 5000, as the upper end of 5500 is cut off.
    EXPECT_GE(pause, expected * 9 / 10);
    EXPECT_LE(pause, std::min<int64_t>(expected * 11 / 10, 5000));
  }
  pauses.Reset();
  // Without the reset the pause would be 4500 at least.
  EXPECT_LE(pauses.NextBackOff(), 1100);
}

TEST_F(HttpTest, AnswersCanBeRememberedInMemoryOnly) {
  // Leaves room for a single answer.
  CachedHttpService service(Server, {.MaxSize = 1}, Executor);
  const auto ask = [&](const char* uri) {
    service.Request(Get(uri));
    // If the last answer is done already, the request came from the cache and there is nothing to
    // complete. The number of requests sent so far tells a hit from a miss.
    if (!Server->Answers.back().IsDone())
      Server->Answer(Server->Answers.size() - 1, 200, {{"Cache-Control", "max-age=30"}});
    return Server->Requests.size();
  };
  EXPECT_EQ(ask("a"), 1u);
  EXPECT_EQ(ask("a"), 1u);
  EXPECT_EQ(ask("b"), 2u);
  EXPECT_EQ(ask("a"), 3u) << "b has taken its place";
}

TEST_F(HttpTest, TracesHaveTheWholeExchangeButNoSecretHeaders) {
  std::string log;
  // Collects what is logged while it lives; the level below has to be Trace for the exchange to
  // appear.
  const Engine::LogSink sink([&log](const Engine::LogMessage& message) { log += message.Text; });
  LoggerManager::AddCategory("Kestova.CommonSdk.Http", LogLevel::Trace);
  const Engine::TestServer server([](int socket) {
    Engine::TestServer::ReceiveRequest(socket);
    Engine::TestServer::Respond(socket, "200 OK\r\nX-From: there\r\nConnection: close", "the answer");
  });
  WebClientHttpService service(World, Globals, Network);
  // Kept as a builder, so that the same request can be built again below with its logging
  // disabled.
  HttpRequestBuilder request = HttpRequestBuilder::Post("http://" + server.Address());
  request.Header("Authorization", "secret").Body(std::string("the question"));
  ASSERT_TRUE(WaitFor(service.Request(request.Build())));
  for (const char* part : {"the question", "X-From: there", "the answer"})
    EXPECT_THAT(log, testing::HasSubstr(part));
  // The name of the header may appear, but its value is replaced by dots.
  EXPECT_THAT(log, testing::Not(testing::HasSubstr("secret")));
  log.clear();
  ASSERT_TRUE(WaitFor(service.Request(request.DisableLogging().Build())));
  EXPECT_EQ(log, "");
}

TEST_F(HttpTest, AFailedRequestDoesntTakeThoseBehindItAlong) {
  QueuedHttpService queue(Server, 2);
  std::vector<IFuture<HttpResponse>> sent;
  for (const char* uri : {"1", "2", "3", "4", "5"}) sent.push_back(queue.Request(Get(uri)));
  // One request per lane is on its way; the other three wait.
  ASSERT_EQ(Server->Requests.size(), 2u);
  // Ends the first lane's "1", so "3" follows as number 2. Its answer lets "5" go as number 3,
  // while "4" still waits behind "2".
  Server->Fail(0);
  ASSERT_EQ(Server->Requests.size(), 3u);
  EXPECT_EQ(Server->Requests[2].Uri, "3");
  Server->Answer(2, 200);
  EXPECT_EQ(Server->Requests[3].Uri, "5");
  EXPECT_EQ(sent[2].Get().StatusCode, 200);
}

TEST_F(HttpTest, ACancelledRequestLetsNobodyPassThoseBeforeIt) {
  QueuedHttpService queue(Server, 1);
  queue.Request(Get("1"));
  const IFuture<HttpResponse> second = queue.Request(Get("2"));
  queue.Request(Get("3"));
  // "2" ends at once, but the lane doesn't before "1" has its answer. If it did, "3" would be sent
  // now and overtake it.
  second.Cancel();
  ASSERT_EQ(Server->Requests.size(), 1u);
  Server->Answer(0, 200);
  ASSERT_EQ(Server->Requests.size(), 2u);
  // "2" was cancelled before its turn and is never sent.
  EXPECT_EQ(Server->Requests[1].Uri, "3");
}

TEST_F(HttpTest, StoredRequestsAreSentUntilTheyAreAnswered) {
  const Engine::Folder folder(Disk.PathOf("queue"));
  {
    // Lives only in this block, whose end stands for that of the game.
    PersistentHttpService service(Server, folder);
    // Two of one moment; the first is answered, the second fails.
    service.Request(HttpRequestBuilder::Post("first").Build());
    // The body starts with a line break and holds a zero byte. The length is given because a plain
    // literal would end at the zero.
    service.Request(
        HttpRequestBuilder::Post("second").Header("X", "ä").Body(std::string("\n\0b", 3)).Build());
    Server->Answer(0, 200);
    Server->Fail(1);
  }
  // Has no line break between head and body, so reading it fails. It mustn't keep the good request
  // from being sent.
  Engine::Folder(folder).Write("0-damaged", "nonsense");
  PersistentHttpService restarted(Server, folder);
  // Two from the first run and one sent again: "first" was answered, so its file is gone.
  ASSERT_EQ(Server->Requests.size(), 3u);
  const HttpRequest& again = Server->Requests[2];
  EXPECT_EQ(again.Method + " " + again.Uri + " " + *again.Headers.Find("x"), "POST second ä");
  EXPECT_EQ(again.Body, std::string("\n\0b", 3));
  // Even a 500 is an answer and deletes the file, so the next service finds nothing to send.
  Server->Answer(2, 500);
  PersistentHttpService last(Server, folder);
  EXPECT_EQ(Server->Requests.size(), 3u);
}

struct News {
  void Describe(Engine::Fields& fields) { fields("title", Title); }
  std::string Title;
};

TEST_F(HttpTest, RecordsTravelAsJson) {
  const JsonHttpService json(Server);
  const auto ask = [&] {
    return json.Request<News>(HttpRequestBuilder::Post("news").Body(News{"a"}).Build());
  };
  // All four are sent before any is answered, and each is then completed by its number.
  const auto read = ask(), missing = ask(), broken = ask(), other = ask();
  const HttpRequest& request = Server->Requests[0];
  EXPECT_EQ(request.Body, R"({"title":"a"})");
  EXPECT_EQ(*request.Headers.Find("Accept") + *request.Headers.Find("Content-Type"),
            "application/jsonapplication/json");
  Server->Answer(0, 200, {}, R"({"title":"b"})");
  // An answer that isn't successful needn't be JSON: the caller gets it without a record.
  Server->Answer(1, 404, {}, "<html>");
  // A successful one must fit the record. Text that isn't JSON fails, and so does a title that is
  // an object.
  Server->Answer(2, 200, {}, "<html>");
  Server->Answer(3, 200, {}, R"({"title":{}})");
  EXPECT_EQ(read.Get().Body->Title, "b");
  EXPECT_FALSE(missing.Get().Body);
  EXPECT_THROW(broken.Get(), HttpServiceException);
  EXPECT_THROW(other.Get(), HttpServiceException);
}

TEST_F(HttpTest, NamesCantBreakOutOfTheHeadersOfParts) {
  auto builder = MultipartRequestBuilder::FormData("upload");
  // The first name tries to close its quotes and start a header line of its own.
  builder.Header("X-All", "1")
      .FormField("a\"; x=\"\r\nEvil: 1", "text/plain", "one")
      .FormField("b", "image/png", "two", "b.png");
  const HttpRequest request = builder.Build();
  // The boundary is read from the finished request, as the test can't know it beforehand.
  const std::string type = *request.Headers.Find("Content-Type"), boundary = type.substr(type.find('=') + 1);
  EXPECT_EQ(*request.Headers.Find("X-All"), "1");
  // Quotes become %22 and the line break %0D%0A, so "Evil" stays inside the name. The last
  // boundary ends with two more dashes, which closes the whole body.
  EXPECT_EQ(request.Body, "--" + boundary +
                              "\r\nContent-Type: text/plain\r\nContent-Disposition: form-data; "
                              "name=\"a%22; x=%22%0D%0AEvil: 1\"\r\n\r\none\r\n--" +
                              boundary +
                              "\r\nContent-Type: image/png\r\nContent-Disposition: form-data; "
                              "name=\"b\"; filename=\"b.png\"\r\n\r\ntwo\r\n--" +
                              boundary + "--\r\n");
  // A header value with a line break is refused instead of being rewritten.
  EXPECT_THROW(builder.Header("X", "1\r\nEvil: 2"), Engine::ArgumentError);
}

}  // namespace
}  // namespace Kestova
