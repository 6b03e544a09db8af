#include "social/gamer_id_provider.h"

#include "net/webservices/web_services_fixture.h"

namespace Zal {
namespace {

class GamerIdProviderTest : public OrvexNet::WebServicesFixture {
 protected:
  GamerIdProviderTest() { LogIn(); }

  std::string NameOf(int64_t account) {
    const Engine::Task<GamerInfos> asked = GamerIdProvider::Instance().GetGamerIds({account});
    EXPECT_TRUE(Wait(asked));
    return asked.Result().contains(account) ? asked.Result().at(account).GamerId : "nobody knows";
  }
};

TEST_F(GamerIdProviderTest, WhoCantBeAskedForIsCalledAsBefore) {
  SetAnswer("200 OK", R"({"uri": "/x", "data": {"collectionData": [
    {"collectionWebResourceId": 8, "validatedGamerId": "Rex#0427"}]}})");
  EXPECT_EQ(NameOf(8), "Rex#0427");
  const auto line = Get<OrvexNet::Connectivity>();
  line->Trigger(OrvexNet::ConnectivityTags::GameServer, OrvexNet::ConnectivityState::Disconnected);
  EXPECT_EQ(NameOf(8), "Rex#0427");
  EXPECT_EQ(NameOf(9), "nobody knows");
  line->Trigger(OrvexNet::ConnectivityTags::GameServer, OrvexNet::ConnectivityState::Connected);
  SetAnswer("200 OK", R"({"uri": "/x", "data": {"collectionData": []}})");
  EXPECT_EQ(NameOf(8), "") << "he has none any more";
}

}  // namespace
}  // namespace Zal
