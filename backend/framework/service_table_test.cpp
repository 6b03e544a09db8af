/*
 * Registers one call with a ServiceTable and asks for it by method and path. The path and the
 * query fill the body, and what the handler answers or throws comes back as JSON under "data" or
 * "error".
 */
#include "backend/framework/service_table.h"

#include "backend/command_fixture.h"
#include "engine/fields/fields.h"

namespace Backend {
namespace {

struct HerdBody : Engine::Object {
  void Describe(Engine::Fields& fields) override {
    fields("name", Name);
    fields("sheep", Sheep);
  }
  std::string Name;
  std::vector<int64_t> Sheep;
};
struct HerdResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override { fields("count", Count); }
  int64_t Count = 0;
};
struct HerdRequest : OrvexNet::WebServiceCall<HerdBody, HerdResponse> {
  HerdRequest()
      : WebServiceCall(OrvexNet::Routes::OutsideServices, OrvexNet::HttpMethod::Get, "herd/{name}") {}
};

class ServiceTableTest : public CommandFixture {};

TEST_F(ServiceTableTest, ACallIsReadFromItsAddressAndAnsweredInAnEnvelope) {
  ServiceTable services;
  services.Add<HerdRequest>([](Account&, const HerdBody& body, HerdResponse& answer) {
    if (body.Name != "my own") throw Refused("stranger");
    // The query's "5,7" arrives here as two numbers, so the count becomes 5 + 7 = 12.
    for (const int64_t sheep : body.Sheep) answer.Count += sheep;
  });
  // Neither finds the call: the first path lacks the part for the name, and the second has another
  // method.
  EXPECT_FALSE(services.Has({"GET", "herd"}));
  EXPECT_FALSE(services.Has({"POST", "herd/my%20own"}));
  const auto ask = [&](const std::string& name) {
    return services.Run(*Player->Player, {"GET", "herd/" + name, {{"sheep", "5,7"}}}).ToJson();
  };
  // The handler compares the decoded name, while the envelope repeats the address as it was asked.
  EXPECT_EQ(ask("my%20own"), R"({"uri":"/herd/my%20own","nextCallTimeMillis":0,"data":{"count":12}})");
  EXPECT_EQ(ask("other"), R"({"uri":"/herd/other","nextCallTimeMillis":0,"error":["stranger"]})");
}

}  // namespace
}  // namespace Backend
