#include "social/gamer_id_provider.h"

#include "net/protocol/sfc_connectivity.h"
#include "net/webservices/web_services_fixture.h"

namespace Zal {
namespace {

class GamerIdProviderTest : public OrvexNet::WebServicesFixture {
 protected:
  GamerIdProviderTest() { LogIn(); }

  static Engine::Task<GamerInfos> Ask(int64_t account) {
    return GamerIdProvider::Instance().GetGamerIds({account});
  }
  std::string Answered(const Engine::Task<GamerInfos>& asked) {
    constexpr float FRAME = 0.1f;
    return Wait(asked, FRAME) ? asked.Result().begin()->second.GamerId : "nobody knows";
  }
  void SetLine(bool isThere) {
    Get<OrvexNet::Connectivity>()->Trigger(
        OrvexNet::ConnectivityTags::GameServer,
        isThere ? OrvexNet::ConnectivityState::Connected : OrvexNet::ConnectivityState::Disconnected);
    Get<OrvexNet::SfcConnectivity>()->Set(
        isThere ? OrvexNet::SfcConnectivityState::Connected : OrvexNet::SfcConnectivityState::Disconnected,
        nullptr);
  }
};

TEST_F(GamerIdProviderTest, WithoutALineKnownNamesComeAtOnceAndOthersWhenItIsBack) {
  SetAnswer("200 OK", R"({"uri": "/x", "data": {"collectionData": [
    {"collectionWebResourceId": 8, "validatedGamerId": "Rex#0427"}]}})");
  EXPECT_EQ(Answered(Ask(8)), "Rex#0427");

  SetLine(false);
  const auto unknown = Ask(9);
  EXPECT_EQ(Answered(Ask(8)), "Rex#0427");
  EXPECT_FALSE(unknown.IsDone());

  SetAnswer("200 OK", R"({"uri": "/x", "data": {"collectionData": [
    {"collectionWebResourceId": 9, "validatedGamerId": "Ann#0001"}]}})");
  SetLine(true);
  EXPECT_EQ(Answered(unknown), "Ann#0001");
  EXPECT_EQ(Answered(Ask(8)), "") << "he has none any more";
}

// What the service says has nothing about the change alone.
TEST_F(GamerIdProviderTest, ANameIsHisAsSoonAsTheServerCallsHimSo) {
  SetAnswer("200 OK",
            R"({"uri": "/x", "data": {"gamerId": "Rex#0427", "result": "c", "accountGamerIdIconId": 3,
    "validatedGamerId": "Rex#0427", "latestAliasChangeStatus": "v", "nbUpdateRemaining": 1}})");
  const auto named = GamerIdProvider::ChangeName("Rex");
  ASSERT_TRUE(Wait(named));
  EXPECT_EQ(named.Result(), NameOutcome::Accepted);
}

}  // namespace
}  // namespace Zal
