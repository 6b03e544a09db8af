#include "base/schema/serializer_provider.h"
#include "engine/fields/fields.h"
#include "net/runtime/cache_controller.h"
#include "net/webservices/access_token.h"
#include "net/webservices/environment_protocol.h"
#include "net/webservices/http_protocol.h"
#include "net/webservices/request_error.h"
#include "net/webservices/request_policy.h"
#include "net/webservices/web_services_fixture.h"

namespace OrvexNet {
namespace {

using Engine::New;
using Engine::Ptr;
using Engine::Task;
using testing::ElementsAre;

struct Places : Engine::Object {
  void Describe(Engine::Fields& fields) override { fields("ids", Ids); }
  std::vector<int32_t> Ids;
};
constexpr Route PLACES{&Routes::Verezi, "places"};

// Answers at once, with the first of its answers that is left.
struct FakeHttp : IHttpProtocol {
  Task<RawHttpResponse> SendAsync(RawHttpRequest request, Engine::CancellationToken,
                                  std::optional<Orvex::TimeSpan>) override {
    Requests.push_back(std::move(request));
    const RawHttpResponse answer = Answers.front();
    if (Answers.size() > 1) Answers.erase(Answers.begin());
    return Task<RawHttpResponse>::Done(answer);
  }
  std::vector<RawHttpRequest> Requests;
  std::vector<RawHttpResponse> Answers;
};

RawHttpResponse Says(int64_t code, const std::string& body, const std::string& type = "application/json") {
  return {code, {{"Content-Type", type}}, body};
}

class EnvironmentServicesTest : public WebServicesFixture {
 protected:
  EnvironmentServicesTest() : WebServicesFixture({{CacheableType::OfExplicitKeys<Places>()}}) {
    Get<NetworkInformation>()->SetEnvironmentUrl("env.test");
  }

  template <class Response = Places>
  static RequestInstruction Ask(const Route& route = PLACES, HttpMethod method = HttpMethod::Get) {
    HttpRequestBuilder builder;
    builder.SetRoute(route).SetMethod(method).SetCommand("near").AddQueryParameter("ids", {1, 2});
    if (method != HttpMethod::Get) builder.SetBody(New<Places>());
    return {builder.Build<Response>()};
  }
  template <class Response = Places>
  ResponseInstruction Send(const RawHttpResponse& answer) {
    _http->Answers = {answer};
    const auto sent = _protocol->SendAsync(Ask<Response>(), {});
    return sent.Result();
  }

  const Ptr<FakeHttp> _http = New<FakeHttp>();
  const Ptr<IHttpConnection> _protocol = New<VereziProtocolHandler>(Get<NetworkInformation>(), _http);
};

TEST_F(EnvironmentServicesTest, RequestsArePlainAndCarryTheTokenOfTheMoment) {
  _http->Answers = {Says(200, R"({"ids": [7]})")};
  TokenAuthorizationHandler chain(_protocol, Get<SfcToken>());
  EXPECT_THAT(chain.SendAsync(Ask(), {}).Result().Response->Body.As<Places>()->Ids, ElementsAre(7));
  Get<SfcToken>()->Set("");
  chain.SendAsync(Ask(PLACES, HttpMethod::Post), {}).Result();
  const RawHttpRequest &get = _http->Requests[0], &post = _http->Requests[1];
  EXPECT_EQ(get.Url, "https://env.test/api/places/near?ids=1,2");
  EXPECT_EQ(get.Headers.at("authorization"), "Token TOKEN");
  EXPECT_EQ(get.Headers.at("Content-Type"), "application/json; charset=utf-8");
  EXPECT_EQ(get.Body, "");
  EXPECT_FALSE(post.Headers.contains("Authorization"));
  EXPECT_EQ(post.Body, R"({"ids":[]})");
}

TEST_F(EnvironmentServicesTest, AnswersSayWhatTheyAre) {
  EXPECT_EQ(Send<HttpText>(Says(200, "caf\xE9", "text/plain; charset=ISO-8859-1"))
                .Response->Body.As<HttpText>()
                ->Text,
            "café");
  EXPECT_TRUE(Send<HttpVoid>({200, {}, ""}).Response->Body);
  const struct {
    RawHttpResponse Answer;
    const char* Complaint;
  } cases[] = {{{200, {}, "{}"}, "The response did not specify the content type."},
               {Says(200, "{}", "json"), "The response contains an invalid content type."},
               {Says(200, "<p>", "text/html"), "Unable to parse the response's \"text/html\" content type."}};
  for (const auto& [answer, complaint] : cases) {
    try {
      Send(answer);
      ADD_FAILURE() << complaint;
    } catch (const VereziSerializer::InvalidContent& failure) {
      EXPECT_STREQ(failure.what(), complaint);
    }
  }
  const ResponseInstruction refused = Send(Says(404, R"({"code": "E7", "message": "Gone"})"));
  EXPECT_EQ(refused.ErrorCode + refused.ErrorMessage, "E7Gone");
  const ResponseInstruction broken = Send(Says(502, "<html>", "text/html"));
  EXPECT_EQ(broken.Code, 502);
  EXPECT_EQ(broken.ErrorCode, "");
}

TEST_F(EnvironmentServicesTest, WhatIsForbiddenIsAskedAgainAfterAWhile) {
  const auto connectivity = Get<Connectivity>();
  PolicyConnectionDecorator chain(_protocol, Get<PolicyRegistry>());
  const auto send = [&](const Route& route, int64_t code) {
    _http->Requests.clear();
    _http->Answers = {Says(code, "{}")};
    const double begin = World.Clock.UnscaledTime();
    const auto sent = chain.SendAsync(Ask(route), {});
    EXPECT_TRUE(Wait(sent, 0.5f));
    EXPECT_EQ(sent.Result().Code, code);
    return std::pair(_http->Requests.size(), int(World.Clock.UnscaledTime() - begin));
  };
  connectivity->Trigger(ConnectivityTags::Sorvel2, ConnectivityState::Connected);
  const auto [tries, seconds] = send(Routes::Sorvel2, 403);
  EXPECT_EQ(tries, 4u);
  EXPECT_GE(seconds, 14);
  EXPECT_EQ(send(Routes::Sorvel2, 401).first, 1u);
  EXPECT_EQ(send(PLACES, 403).first, 1u) << "no policy";
  connectivity->Trigger(ConnectivityTags::Sorvel2, ConnectivityState::Disconnected);
  EXPECT_EQ(send(Routes::Sorvel2, 403).first, 1u);
}

TEST_F(EnvironmentServicesTest, APolicyAnswersFromTheCache) {
  const auto registry = Get<PolicyRegistry>();
  registry->SetPolicy(
      PLACES, "near",
      New<FrameworkCachePolicy>(Get<CacheController>(),
                                CacheBehavior{Persistence::Session, Scope::Device, LoadCondition::OnSend}));
  PolicyConnectionDecorator chain(_protocol, registry);
  _http->Answers = {Says(500, "{}"), Says(200, R"({"ids": [7]})"), Says(200, R"({"ids": [8]})")};
  EXPECT_EQ(chain.SendAsync(Ask(), {}).Result().Code, 500);
  for (int i = 0; i < 2; i++) {
    const ResponseInstruction response = chain.SendAsync(Ask(), {}).Result();
    EXPECT_EQ(response.Code, 200);
    EXPECT_THAT(response.Response->Body.As<Places>()->Ids, ElementsAre(7));
  }
  EXPECT_EQ(_http->Requests.size(), 2u) << "the failure wasn't kept, the success was";
  chain.SendAsync(Ask(PLACES, HttpMethod::Post), {}).Result();
  EXPECT_EQ(_http->Requests.size(), 3u);
}

TEST(AccessTokenTest, ItsSchemaKnowsAllThatItCarries) {
  const Orvex::SerializerProvider provider({SorvelAccessToken::Schemas()});
  EXPECT_EQ(provider.Find("sorvel", "SorvelAccessToken")->Type, typeid(SorvelAccessToken));
  EXPECT_EQ(provider.Find(50)->Fields.size(), 10u);
  EXPECT_TRUE(provider.Find(typeid(std::map<std::string, int64_t>)));
  EXPECT_TRUE(provider.Find(typeid(std::set<std::string>)));
}

}  // namespace
}  // namespace OrvexNet
