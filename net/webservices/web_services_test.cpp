#include "net/webservices/web_services.h"

#include <future>

#include "base/schema/serializer_provider.h"
#include "base/support/hash_helper.h"
#include "base/support/monotonic_time.h"
#include "engine/core/log.h"
#include "engine/device/device.h"
#include "engine/fields/fields.h"
#include "engine/scene/world.h"
#include "engine/tasks/repeat_until.h"
#include "engine/web/test_server.h"
#include "net/protocol/protocol_services.h"
#include "net/protocol/sfc_connectivity.h"
#include "net/protocol/sfc_token.h"
#include "net/runtime/account_information.h"
#include "net/runtime/cache_handler.h"
#include "net/runtime/configuration.h"
#include "net/runtime/network_information.h"
#include "net/runtime/network_time.h"
#include "net/runtime/runtime_services.h"
#include "net/transport/connectivity.h"
#include "net/transport/dns_resolver.h"
#include "net/transport/transport_services.h"
#include "net/webservices/access_token.h"
#include "net/webservices/account_credentials.h"
#include "net/webservices/http_protocol.h"
#include "net/webservices/loop_token_redirect.h"
#include "net/webservices/manifest.h"
#include "net/webservices/outcome_events.h"
#include "net/webservices/outside_services_protocol.h"
#include "net/webservices/request_dispatcher.h"
#include "net/webservices/status.h"
#include "net/webservices/sure_outcome.h"
#include "net/webservices/url_cache_key.h"
#include "net/webservices/validator_library.h"
#include "net/webservices/web_service_json.h"
#include "net/webservices/web_services_fixture.h"

namespace OrvexNet {
namespace {

using Engine::New;
using Engine::Ptr;
using Engine::Task;
using testing::AnyOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

// --- A call of the test's own

struct AliasBody : Engine::Object {
  void Describe(Engine::Fields& fields) override {
    fields("alias", Alias);
    fields("icon", Icon);
  }
  std::string Alias = "Ann";
  std::optional<int32_t> Icon;
};
struct AliasResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override { fields("tries", Tries); }
  int32_t Tries = 0;
};
class ChangeAlias : public WebServiceCall<AliasBody, AliasResponse> {
 public:
  ChangeAlias() : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "changeAlias") {}
  using WebServiceRequest::CancelInsteadOfQueue;
};

void ValidateAlias(const AliasBody& body, AccountInformation& account) {
  if (body.Alias.empty() || account.AccountId() != 7) throw Engine::FormatError("No alias.");
}
const Validator<AliasBody, AccountInformation> ALIAS(&ValidateAlias);
void RejectAlias(const AliasBody&) { throw Engine::FormatError("never counts"); }
const Validator<AliasBody> WEAKER_ALIAS(&RejectAlias, -1);
void ValidateTries(const AliasResponse& response) {
  if (response.Tries < 0) throw HttpResponseException(response, "No tries left.");
}
const Validator<AliasResponse> TRIES(&ValidateTries);

// --- The services with these calls

class WebServicesTest : public WebServicesFixture {
 protected:
  WebServicesTest()
      : WebServicesFixture(
            {{CacheableType::Of<AliasResponse>({Persistence::Session, Scope::User, LoadCondition::OnThrottled,
                                                Orvex::TimeSpan::FromMinutes(2)})}}) {}
};

std::string Told;
void TellRequest(const Ptr<ChangeAlias>& request) { Told += request->Continue() ? "done " : "failed "; }
void TellTries(const Ptr<AliasResponse>& response) {
  Told += response ? std::to_string(response->Tries) + " " : "none ";
}

TEST_F(WebServicesTest, EventsGoWithEachOutcomeOnceWhoAskedHasGoneOn) {
  LogIn();
  Told = "";
  RaiseWithOutcome<ChangeAlias>(World, &TellRequest);
  RaiseWithOutcome<ChangeAlias>(World, &TellTries);
  RaiseWithOutcome<ChangeAlias>(World, [] { Told += "raised "; });
  const auto ask = [](Ptr<ChangeAlias> request) -> Task<> {
    co_await request->Send();
    Told += "asked ";
  };
  const auto isTold = [] { return Engine::Contains(Told, "raised"); };
  SetAnswer("200 OK", R"({"uri": "/a", "data": {"tries": 2}})");
  ask(New<ChangeAlias>()).Forget();
  EXPECT_TRUE(Engine::RepeatUntil(isTold, [&] { World.Step(0.001f); }));
  EXPECT_EQ(std::exchange(Told, ""), "asked done 2 raised ");
  const auto wrong = New<ChangeAlias>();
  wrong->Body->Alias = "";
  ask(wrong).Forget();
  EXPECT_TRUE(Engine::RepeatUntil(isTold, [&] { World.Step(0.001f); }));
  EXPECT_EQ(Told, "asked failed none raised ");
}

TEST_F(WebServicesTest, ACallTravelsToItsServerAndBack) {
  LogIn();
  SetAnswer("200 OK\r\nSet-Cookie: crumb=1", R"({"uri": "/a", "data": {"gPlay": {"id": "g7"}}})");
  const auto asks = New<AccountCredentialsRequest>();
  asks->Body->Uuid = "a b/c";
  ASSERT_TRUE(Wait(asks->Send()));
  EXPECT_TRUE(asks->Continue()) << asks->ErrorString();
  EXPECT_EQ(asks->SendingState(), SendingState::Done);
  EXPECT_EQ(asks->Response()->GooglePlay->Id, "g7");
  EXPECT_FALSE(asks->Response()->Visitor);

  SetAnswer("200 OK", R"({"uri": "/a", "data": {"tries": 2}})");
  const auto changes = New<ChangeAlias>();
  ASSERT_TRUE(Wait(changes->Send()));
  EXPECT_EQ(changes->Response()->Tries, 2);

  ASSERT_EQ(Requests().size(), 2u);
  const std::string get = Requests()[0], post = Requests()[1];
  const auto hash = [](const std::string& text) {
    return Orvex::ToLower(
        Orvex::HashHelper::ConvertToString(Orvex::HashWriter::DigestOf(Orvex::DigestKind::Md5, text)));
  };
  const std::string word =
      Get<Configuration>()->GetObjectOrDefault<WebServicesConfiguration>().RequestSigningWord;
  EXPECT_EQ(word.size(), 5u);
  EXPECT_THAT(get, StartsWith("GET /outsideservices/command/accountCredential?uuid=a+b%2Fc HTTP"));
  EXPECT_THAT(get, HasSubstr("Authorization: token " + hash("accountCredentiala b/cGET" + word + "0") +
                             "-0-TOKEN\r\n"));
  EXPECT_THAT(get, HasSubstr("Caller-Identity: 7\r\n"));
  EXPECT_THAT(get, HasSubstr("User-Agent: fenrix/"));
  EXPECT_THAT(post, StartsWith("POST /outsideservices/command/changeAlias HTTP"));
  EXPECT_THAT(post,
              HasSubstr("Authorization: token " + hash("AnnchangeAliasPOST" + word + "0") + "-0-TOKEN\r\n"));
  EXPECT_THAT(post, HasSubstr("Cookie: crumb=1\r\n"));
  EXPECT_THAT(post, testing::EndsWith("\r\n\r\n{\"alias\":\"Ann\"}"));
}

TEST(OutsideServicesProtocolTest, TheHashTakesTheValuesInTheOrderOfTheirNames) {
  const auto body = Orvex::JsonValue::Parse(R"({"z": 1, "a": {"y": true, "b": "q"}, "n": [2, 3]})");
  EXPECT_EQ(OutsideServicesProtocolHandler::MakeHash(HttpMethod::Post, "cmd", {{"p", "v"}}, body, "words", 5),
            Orvex::ToLower(Orvex::HashHelper::ConvertToString(
                Orvex::HashWriter::DigestOf(Orvex::DigestKind::Md5, "qtrue231cmdvPOSTwords5"))));
}

TEST_F(WebServicesTest, TheStatusRouteHasItsOwnWays) {
  LogIn();
  SetAnswer("200 OK", R"({"uri": "/a", "data": {"gameserverFqdn": "here"}})");
  const auto request = New<LoopTokenRedirect>();
  request->Body->LoopToken = "loop";
  ASSERT_TRUE(Wait(request->Send()));
  EXPECT_EQ(request->Response()->GameServerFqdn, "here");
  EXPECT_THAT(Requests()[0], StartsWith("POST /command/status/loopTokenRedirect HTTP"));
  EXPECT_THAT(Requests()[0], HasSubstr("Authorization: token TOKEN\r\n"));
}

// What a call ends with, by what the server answers.
TEST_F(WebServicesTest, FailuresAreTold) {
  LogIn();
  struct Case {
    Reply Answer;
    const std::type_info& Error;
    std::string Message, Code;
  };
  const Case CASES[] = {{{"400 Bad Request", ""},
                         typeid(WebServicesRequestFormatException),
                         "unsuccessful status code",
                         "O1-5-1"},
                        {{"504 Gateway Timeout", "<html>"},
                         typeid(WebServicesRequestOverloadException),
                         "unsuccessful",
                         "O1-5-2"},
                        {{"500 Oops", "{}"}, typeid(WebServicesRequestException), "unsuccessful", "O1-5-7"},
                        {{"200 OK", R"({"uri": "/a", "data": null})"},
                         typeid(WebServicesRequestJsonException),
                         "Expected data",
                         "O1-6"},
                        {{"200 OK", R"({"uri": "/a", "data": {}, "error": ["one", "two"]})"},
                         typeid(WebServicesRequestInvalidResponseException),
                         "error: \"one\", \"two\".",
                         "O1-10"},
                        {{"200 OK", R"({"uri": "/a", "data": {"tries": -1}})"},
                         typeid(HttpResponseException),
                         "[AliasResponse] No tries left.",
                         "O1-10"}};
  for (const Case& given : CASES) {
    SCOPED_TRACE(given.Answer.first + given.Answer.second);
    std::string log;
    const Engine::LogSink sink([&log](const Engine::LogMessage& message) {
      if (message.Channel == "OrvexNet.WebServices") log += message.Text;
    });
    LogIn();  // forgets what earlier answers hold back
    SetAliasAnswers({given.Answer});
    const auto request = New<ChangeAlias>();
    ASSERT_TRUE(Wait(request->Send()));
    ASSERT_TRUE(request->IsError());
    EXPECT_THAT(request->ErrorString(), HasSubstr(given.Message));
    EXPECT_EQ(request->RequestError()->GetHierarchicalErrorCode(), given.Code);
    EXPECT_THAT(log, HasSubstr("changeAlias failed:"));
    EXPECT_THAT(log, HasSubstr("Error " + given.Code + ": "));
    EXPECT_THAT(log, HasSubstr(given.Message));
    try {
      std::rethrow_exception(request->Error());
    } catch (const Engine::Error& error) {
      EXPECT_EQ(typeid(error), given.Error);
    }
  }
}

// The service may have done it all the same.
TEST_F(WebServicesTest, WhoGetsNoAnswerLooksHowItStands) {
  struct Case {
    std::vector<Reply> Answers;
    std::vector<std::optional<bool>> Looks;  // whether it is done, as he sees it
    SureOutcome Outcome;
    size_t Sent;
  };
  const Reply taken{"200 OK", R"({"uri": "/a", "data": {}})"}, lost{"200 OK", "<html>"},
      refused{"400 No", "{}"};
  const Case CASES[] = {{{taken}, {}, SureOutcome::Done, 1},
                        {{refused}, {}, SureOutcome::Refused, 1},
                        {{lost}, {true}, SureOutcome::Done, 1},
                        {{lost, taken}, {false}, SureOutcome::Done, 2},
                        {{lost, refused}, {false, true}, SureOutcome::Done, 2},
                        {{lost, refused}, {false, false}, SureOutcome::Refused, 2},
                        {{lost, lost}, {false, false}, SureOutcome::Unknown, 2},
                        {{lost}, {std::nullopt}, SureOutcome::Unknown, 1},
                        {{{"500 Oops", "{}"}}, {false}, SureOutcome::Unknown, 1}};
  for (const Case& given : CASES) {
    SCOPED_TRACE(&given - CASES);
    LogIn();
    SetAliasAnswers(given.Answers);
    const size_t before = Requests().size();
    size_t looks = 0;
    const auto outcome = SendForSure(New<ChangeAlias>(), [&given, &looks] {
      return Task<std::optional<bool>>::Done(given.Looks.at(looks++));
    });
    ASSERT_TRUE(Wait(outcome));
    EXPECT_EQ(looks, given.Looks.size());
    EXPECT_EQ(outcome.Result(), given.Outcome);
    EXPECT_EQ(Requests().size() - before, given.Sent);
  }
}

enum class Right : int32_t { Read, Write };
std::span<const Engine::EnumerationName> NamesOf(Right) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "r"}, {1, "w"}};
  return NAMES;
}

// Services go on while the game stays as it is.
TEST(AnswerJsonTest, WhatIsOddCostsItselfAlone) {
  struct Guild {
    void Describe(Engine::Fields& fields) {
      fields("id", Id);
      fields("rights", Rights);
      fields("note", Note, Engine::Optional{});
    }
    int32_t Id = 0, Note = 7;
    std::vector<Right> Rights;
  };
  std::vector<Guild> guilds;
  const auto json = Orvex::JsonValue::Parse(
      R"([{"id": 1, "rights": ["r", "dance", "w"], "note": "?"}, {"id": "all"}, {"id": 3, "rights": []}])");
  AnswerJson().Read(json, {&guilds, Engine::TypeOf<std::vector<Guild>>()});
  ASSERT_EQ(guilds.size(), 2u);
  EXPECT_THAT(guilds[0].Rights, ElementsAre(Right::Read, Right::Write));
  EXPECT_EQ(guilds[0].Note, 7);
  EXPECT_EQ(guilds[1].Id, 3);
  EXPECT_THROW(AnswerJson().Read("none", {&guilds, Engine::TypeOf<std::vector<Guild>>()}),
               Engine::FormatError);
}

TEST_F(WebServicesTest, AnAnswerThatACallCantUseIsItsError) {
  struct Careless : ChangeAlias {
    void OnResponseReceived() override { throw Engine::FormatError("What is that?"); }
  };
  LogIn();
  const auto request = New<Careless>();
  const Task<> sent = request->Send();
  ASSERT_TRUE(Wait(sent));
  EXPECT_TRUE(sent.IsSuccessful());
  EXPECT_THAT(request->ErrorString(), HasSubstr("What is that?"));
}

TEST_F(WebServicesTest, WhatCantLeaveIsRefusedAtOnce) {
  const auto errorOf = [this](const std::string& alias = "Ann") {
    const auto request = New<ChangeAlias>();
    request->Body->Alias = alias;
    EXPECT_TRUE(Wait(request->Send()));
    EXPECT_EQ(request->SendingState() == SendingState::Cancelled || !request->Continue(), true);
    return request->ErrorString();
  };
  EXPECT_THAT(errorOf(), StartsWith("Failed to send \"ChangeAlias\"")) << "before the login";
  LogIn();
  EXPECT_THAT(errorOf(""), StartsWith("The request's body is invalid"));
  Get<StatusInfo>()->Set(StatusStruct{.DisableServices = {"outsideServices"}});
  EXPECT_EQ(errorOf(), "The service \"OUTSIDESERVICES\" is disabled.");
  Get<StatusInfo>()->Reset();
  Get<SfcToken>()->Set("");
  EXPECT_EQ(errorOf(), "The token is invalid.");
  Get<Connectivity>()->Trigger(ConnectivityTags::GameServer, ConnectivityState::Disconnected);
  EXPECT_EQ(errorOf(), "Cannot send the request without being connected.");
  EXPECT_THAT(Requests(), ElementsAre());
}

TEST_F(WebServicesTest, CommandsWaitForTheirTurnAndForTheServersPace) {
  LogIn();
  const int64_t soon = Orvex::DateTime::UtcNow().ToUnixMilliseconds() + 30'000;
  SetAliasAnswers(
      {{"200 OK",
        Orvex::Format("{{\"uri\": \"/a\", \"data\": {{\"tries\": 1}}, \"nextCallTimeMillis\": {0}}}", soon)},
       {"200 OK", R"({"uri": "/a", "data": {"tries": 2}})"}});
  const auto first = New<ChangeAlias>(), second = New<ChangeAlias>(), third = New<ChangeAlias>(),
             hasty = New<ChangeAlias>();
  hasty->CancelInsteadOfQueue = true;
  const Task<> firstSent = first->Send(), secondSent = second->Send(), thirdSent = third->Send();
  ASSERT_TRUE(Wait(hasty->Send()));
  EXPECT_TRUE(hasty->IsCancelled());
  EXPECT_EQ(third->SendingState(), SendingState::Queued);
  second->Cancel();
  ASSERT_TRUE(Wait(secondSent));
  EXPECT_TRUE(second->IsCancelled());
  EXPECT_FALSE(second->IsError());

  ASSERT_TRUE(Wait(firstSent));
  ASSERT_TRUE(Wait(thirdSent));
  EXPECT_EQ(third->SendingState(), SendingState::Cached) << "the held request takes what the first one got";
  EXPECT_EQ(third->Response()->Tries, 1);
  EXPECT_EQ(Requests().size(), 1u);
}

TEST_F(WebServicesTest, TheDataOfAFailureAnswersNoOtherRequest) {
  LogIn();
  const int64_t soon = Orvex::DateTime::UtcNow().ToUnixMilliseconds() + 5'000;
  const std::string failure = Orvex::Format(
      R"({{"uri": "/a", "data": {{"tries": 1}}, "error": ["no"], "nextCallTimeMillis": {0}}})", soon);
  SetAliasAnswers({{"200 OK", failure}, {"200 OK", R"({"uri": "/a", "data": {"tries": 2}})"}});
  const auto first = New<ChangeAlias>(), second = New<ChangeAlias>();
  ASSERT_TRUE(Wait(first->Send()));
  EXPECT_TRUE(first->IsError());
  ASSERT_TRUE(Wait(second->Send(), 1));
  EXPECT_EQ(second->SendingState(), SendingState::Done);
  EXPECT_EQ(second->Response()->Tries, 2);
}

TEST_F(WebServicesTest, ARefusedCommandRestsForAMinute) {
  LogIn();
  // While the line is broken, the server knows no session.
  SetAliasAnswers({{"401 Unauthorized", "{}"}, {"200 OK", R"({"uri": "/a", "data": {}})"}});
  const auto early = New<ChangeAlias>();
  const double asked = World.Clock.UnscaledTime();
  ASSERT_TRUE(Wait(early->Send(), 0.1f));
  EXPECT_TRUE(early->Continue()) << early->ErrorString();
  EXPECT_LT(World.Clock.UnscaledTime() - asked, 30);
  SetAnswer("404 Not Found", "");
  ASSERT_TRUE(Wait(New<AccountCredentialsRequest>()->Send()));
  SetAnswer("200 OK", R"({"uri": "/a", "data": {}})");
  const auto impatient = New<AccountCredentialsRequest>(), patient = New<AccountCredentialsRequest>();
  impatient->TimeToLive = Orvex::TimeSpan::FromSeconds(5);
  ASSERT_TRUE(Wait(impatient->Send(), 1));
  EXPECT_EQ(impatient->SendingState(), SendingState::RateLimited);
  EXPECT_THAT(impatient->ErrorString(), StartsWith("Aborted by time to live."));
  const double begin = World.Clock.UnscaledTime();
  ASSERT_TRUE(Wait(patient->Send(), 1));
  EXPECT_TRUE(patient->Continue());
  EXPECT_GT(World.Clock.UnscaledTime() - begin, 55);
}

TEST_F(WebServicesTest, OnlySilenceTimesOut) {
  std::promise<int> connected;
  Engine::TestServer slow([&connected](int socket) {
    Engine::TestServer::ReceiveRequest(socket);
    connected.set_value(socket);
    Engine::TestServer::ReceiveRequest(socket);  // until the client has gone
  });
  const auto fetch = [this](const std::string& url) {
    return Get<IHttpProtocol>()->SendAsync({HttpMethod::Get, "http://" + url}, {},
                                           Orvex::TimeSpan::FromSeconds(1000));
  };
  const auto sent = fetch(slow.Address() + "/slow?token=SECRET");
  const int socket = connected.get_future().get();
  Engine::TestServer::Send(socket, "HTTP/1.1 200 OK\r\nContent-Length: 8\r\n\r\n");
  for (int i = 0; i < 5; i++) {
    Engine::TestServer::Send(socket, "x");
    // Once the answer to a later request is there, so is this piece.
    ASSERT_TRUE(Wait(fetch(Server.Address())));
    World.Step();
    Orvex::MonotonicTime::LetPass(Orvex::TimeSpan::FromSeconds(700));
    World.Step();
    EXPECT_FALSE(sent.IsDone());
  }
  Orvex::MonotonicTime::LetPass(Orvex::TimeSpan::FromSeconds(400));
  ASSERT_TRUE(Wait(sent));
  EXPECT_THAT(Engine::Describe(sent.Failure()),
              StartsWith("Request \"GET http://" + slow.Address() + "/slow\" timed out after 1000 seconds."));
}

TEST_F(WebServicesTest, ALostSessionCancelsWhatIsUnderWay) {
  LogIn();
  SetAnswer("", "");
  const auto waits = New<ChangeAlias>();
  const Task<> sent = waits->Send();
  Get<Connectivity>()->Trigger(ConnectivityTags::GameServer, ConnectivityState::Disconnected);
  ASSERT_TRUE(Wait(sent));
  EXPECT_TRUE(waits->IsCancelled());
  EXPECT_EQ(waits->ErrorString(), "Cannot send the request without being connected.");
}

TEST_F(WebServicesTest, WhatMayWaitIsAnsweredOnceTheSessionIsBack) {
  LogIn();
  const auto connect = [this](ConnectivityState backend, SfcConnectivityState session) {
    Get<Connectivity>()->Trigger(ConnectivityTags::GameServer, backend);
    Get<SfcConnectivity>()->Set(session, nullptr);
  };
  connect(ConnectivityState::Disconnected, SfcConnectivityState::Disconnected);
  const auto question = New<AccountCredentialsRequest>(), urgent = New<AccountCredentialsRequest>();
  const auto change = New<ChangeAlias>();
  const Task<> answered = question->Send(WithoutLine::Waits);
  ASSERT_TRUE(Wait(urgent->Send()));
  EXPECT_TRUE(urgent->IsError());
  ASSERT_TRUE(Wait(change->Send(WithoutLine::Waits)));
  EXPECT_TRUE(change->IsError()) << "may have arrived, and isn't sent twice";
  for (int second = 0; second < 60; second++) World.Step(1);
  EXPECT_FALSE(answered.IsDone());
  EXPECT_THAT(Requests(), ElementsAre());

  // The web services hear of the new session a little later.
  SetAnswer("401 Unauthorized", "{}");
  connect(ConnectivityState::Connected, SfcConnectivityState::Connected);
  ASSERT_TRUE(Engine::RepeatUntil([this] { return !Requests().empty(); }, [this] { World.Step(0.01f); }));
  SetAnswer("200 OK", R"({"uri": "/a", "data": {"gPlay": {"id": "g7"}}})");
  ASSERT_TRUE(Wait(answered, 0.01f));
  EXPECT_TRUE(question->Continue()) << question->ErrorString();

  // So does a change, of which nothing was done.
  SetAliasAnswers({{"401 Unauthorized", "{}"}, {"200 OK", R"({"uri": "/a", "data": {}})"}});
  const auto early = New<ChangeAlias>();
  ASSERT_TRUE(Wait(early->Send(), 0.1f));
  EXPECT_TRUE(early->Continue()) << early->ErrorString();

  // A service that is away by itself isn't waited for so long.
  SetAnswer("401 Unauthorized", "{}");
  const auto other = New<AccountCredentialsRequest>();
  ASSERT_TRUE(Wait(other->Send(WithoutLine::Waits), 0.1f));
  EXPECT_TRUE(other->IsError());
}

TEST_F(WebServicesTest, WhatTheBackendsDescribeIsKnownFromTheStart) {
  const Orvex::Serializer* const token =
      Get<Orvex::SerializerProvider>()->Find("sorvel", "SorvelAccessToken");
  ASSERT_TRUE(token);
  EXPECT_EQ(token->Type, typeid(SorvelAccessToken));
}

// It accepts connections, and never says a word.
struct SilentServer : Engine::TestServer {
  SilentServer()
      : TestServer([](int socket) {
          while (!ReceiveRequest(socket).empty()) {
          }
        }) {}
};

TEST_F(WebServicesTest, ASilentServerDoesntHoldUpTheLogin) {
  const SilentServer silent;
  Get<NetworkInformation>()->RootUrl = "http://" + silent.Address() + "/";
  Get<NetworkBehaviorInformation>()->HttpTimeout = Orvex::TimeSpan::FromMilliseconds(50);
  Get<NetworkInformation>()->ManifestUrl = "http://" + silent.Address() + "/list";
  const Task<> initialized = Get<RequestDispatcher>()->InitializeAsync(),
               listed = Get<Manifest>()->FetchAsync("", {}, {});
  for (const Task<>& task : {initialized, listed}) {
    ASSERT_TRUE(Wait(task));
    EXPECT_THAT(Engine::Describe(task.Failure()), HasSubstr("timed out"));
  }
}

TEST_F(WebServicesTest, LimitsThatCantBeReadDontHoldUpTheLogin) {
  for (const char* const odd : {"<html>", "", R"({"uri": "/r", "data": {"collectionData": 5}})"}) {
    SetAnswer("200 OK", odd);
    const Task<> initialized = Get<RequestDispatcher>()->InitializeAsync();
    ASSERT_TRUE(Wait(initialized));
    EXPECT_TRUE(initialized.IsSuccessful()) << odd;
  }
}

TEST_F(WebServicesTest, WhatIsUnderWayEndsWithTheFramework) {
  LogIn();
  const SilentServer silent;
  const auto sent = Get<IHttpProtocol>()->SendAsync({HttpMethod::Get, "http://" + silent.Address()}, {}, {});
  World.Step();
  Services->Dispose();
  World.Step();
  EXPECT_TRUE(sent.IsCancelled());
}

TEST_F(WebServicesTest, TheWorldMayEndWhileRequestsWait) {
  LogIn();
  const auto first = New<ChangeAlias>(), second = New<ChangeAlias>(), third = New<ChangeAlias>();
  first->Send().Forget();
  second->Send().Forget();
  third->Send().Forget();
}

// --- The status of the backend

TEST_F(WebServicesTest, TheStatusTellsWhereToPlay) {
  const auto status = Get<Status>();
  Get<SfcToken>()->Set("");
  const auto run = [&](const std::string& head, const std::string& body) {
    SetAnswer(head, body);
    World.Routines.Start(SteppedTask::Run(status));
    EXPECT_TRUE(Engine::RepeatUntil([&] { return !status->IsRunning(); }, [this] { World.Step(0.001f); }));
    return status->Continue() ? "fine" : Engine::Describe(status->Error());
  };
  const auto network = Get<NetworkInformation>();
  EXPECT_EQ(run("200 OK", R"({"status": true, "fqdn": "game", "port": 7, "chatFqdn": "chat", "chatPort": 8,
                              "disableservices": ["chat"], "CoppaCountries": {"US": 13}})"),
            "fine");
  EXPECT_EQ(network->Chat->Hostname, "chat");
  EXPECT_TRUE(Get<IDisabledServices>()->IsDisabled("CHAT"));
  EXPECT_EQ(*Get<StatusInfo>()->Info()->CoppaCountries->Find("US"), 13);
  EXPECT_THAT(Requests().back(),
              HasSubstr("/status/v3?lang=en-US&buildKey=" + network->BuildKey + "&platform=unused HTTP"));

  EXPECT_EQ(run("200 OK", R"({"Status": false, "Message": "tea", "DisableServices": ["X"]})"),
            "Server is offline with reason: tea");
  EXPECT_TRUE(Get<IDisabledServices>()->IsDisabled("x"));
  EXPECT_EQ(run("200 OK", R"({"Status": true, "State": "RETIRED"})"),
            "Build key \"" + network->BuildKey + "\" has been retired.");
  for (const auto& [head, body] : {std::pair("503 Busy", ""), {"200 OK", "null"}, {"200 OK", ""}}) {
    EXPECT_EQ(run("200 OK", R"({"Status": true})"), "fine");
    EXPECT_THAT(run(head, body), AnyOf("HTTP/1.1 503", "The status service answered nothing."));
    EXPECT_FALSE(Get<StatusInfo>()->Info());
  }

  network->RootUrl = "http://127.0.0.1:1/";
  network->ConnectivityCheckHost = "localhost";
  EXPECT_THAT(run("", ""), StartsWith("No Internet")) << "it is there, but doesn't answer";
  network->RootUrl = "http://no-such-build.invalid:1/";
  EXPECT_THAT(run("", ""), StartsWith("Build key \"" + network->BuildKey + "\" doesn't exist."));
  network->ConnectivityCheckHost = "no such host";
  EXPECT_THAT(run("", ""), StartsWith("No Internet"));
}

TEST_F(WebServicesTest, TheManifestIsFetchedOncePerContent) {
  const auto manifest = Get<Manifest>();
  const auto fetch = [&](const std::string& prefix, const std::vector<std::string>& tags) {
    const Task<> fetched = manifest->FetchAsync(prefix, tags, {});
    EXPECT_TRUE(Wait(fetched));
    return fetched.IsSuccessful() ? std::to_string(manifest->Response().Assets.size())
                                  : Engine::Describe(fetched.Failure());
  };
  Get<NetworkInformation>()->ManifestUrl = "http://" + Server.Address() + "/list";
  SetAnswer("200 OK", R"([{"filename": "sea"}])");
  Get<StatusInfo>()->Set(StatusStruct{.AssetsVersion = "1"});
  EXPECT_EQ(fetch("", {}), "1");
  EXPECT_EQ(fetch("", {}), "1");
  EXPECT_EQ(Requests().size(), 1u);
  EXPECT_EQ(fetch("hd", {"b", "A"}), "1");
  EXPECT_THAT(Requests().back(), testing::ContainsRegex("/list[?]token=[0-9A-F]+&prefix=hd&tags=A,b "));
  Get<StatusInfo>()->Set(StatusStruct{.AssetsVersion = "2"});
  SetAnswer("404 Not Found", "");
  EXPECT_EQ(fetch("", {}), "There seems to be no uploaded assets.");
  EXPECT_EQ(fetch("", {"a", "b", "c", "d"}), "There are 4 tags and only 3 are supported.");
  SetAnswer("200 OK", "{");
  EXPECT_THAT(fetch("", {}), StartsWith("Failed to parse the manifest."));
}

// --- Routes and addresses

TEST(RouteTest, ARouteTakesFromItsParentWhatItLacks) {
  static constexpr Route PLAYABLE{&Routes::Verezi, "geo-playable", "GEO-PLAYABLE"}, BELOW{&PLAYABLE};
  EXPECT_EQ(BELOW.FullPath(), "api/geo-playable");
  EXPECT_EQ(BELOW.Key(), "GEO-PLAYABLE");
  EXPECT_EQ(Routes::Geoloc.FullPath(), "geoloc");
  EXPECT_EQ(Routes::VereziHybrid.Key(), "");
}

TEST(HttpRequestBuilderTest, PutsValuesIntoTheAddress) {
  HttpRequestBuilder builder;
  builder.SetRoute(Routes::Verezi).SetCommand("devices/{0}", "a b");
  EXPECT_THROW(builder.Build<AliasResponse>(), Engine::InvalidOperation);
  const auto request =
      builder.SetMethod(HttpMethod::Get)
          .AddQueryParameter("ids", {1, 2})
          .AddQueryParameter("at", {Orvex::DateTime(2024, 5, 6, 7, 8, 9, Orvex::DateKind::Utc)})
          .AddQueryParameter("x", {"é", "/"}, HttpRequestBuilder::Lists::Repeated)
          .Build<AliasResponse>();
  EXPECT_EQ(request->Command, "devices/a+b");
  EXPECT_EQ(request->Query, "ids=1,2&at=2024-05-06T07%3A08%3A09.0000000Z&x=%C3%A9&x=%2F");
  const auto nameOf = [&request](UrlCacheKey::Query query) {
    return UrlCacheKey::Make(*request, query, {}).Name();
  };
  EXPECT_EQ(nameOf(UrlCacheKey::Query::Ignored), UrlCacheKey("api/devices/a+b", {}).Name());
  EXPECT_EQ(nameOf(UrlCacheKey::Query::Counts).size(), 44u);
  EXPECT_NE(nameOf(UrlCacheKey::Query::Counts), nameOf(UrlCacheKey::Query::Ignored));
}

}  // namespace
}  // namespace OrvexNet
