#include "net/services/friends.h"

#include "net/webservices/web_services_fixture.h"

namespace OrvexNet {
namespace {

using Engine::New;
using Engine::Ptr;

class FriendCachesTest : public WebServicesFixture {
 protected:
  FriendCachesTest() : WebServicesFixture(FriendCaches()) { LogIn(); }

  // Answers whether the server agreed, which it does with these data.
  template <class Request>
  bool Ask(const Ptr<Request>& request, const std::string& data) {
    SetAnswer("200 OK", R"({"uri": "/x", "data": )" + data + "}");
    EXPECT_TRUE(Wait(request->Send()));
    return request->Continue();
  }
  template <class Request>
  bool About(int64_t account, const std::string& data) {
    const auto request = New<Request>();
    request->Body->AccountId = account;
    return Ask(request, data);
  }
  // As the device knows it: the server says something else.
  std::string List() {
    const auto request = New<GetFriendsRequest>();
    EXPECT_TRUE(Ask(request, R"({"collectionData": []})"));
    std::string list;
    for (const FriendEntry& entry : request->Response()->List)
      list += std::to_string(entry.FriendAccountId) +
              std::string(NamesOf(entry.Status)[static_cast<size_t>(entry.Status)].Name) + " ";
    return list;
  }
};

TEST_F(FriendCachesTest, TheListFollowsThePlayerUnlessHeIsRefused) {
  ASSERT_TRUE(Ask(New<GetFriendsRequest>(), R"({"collectionData": [
      {"friendAccountId": 7, "friendshipStatus": "r", "lastModificationDate": 1},
      {"friendAccountId": 8, "friendshipStatus": "r", "lastModificationDate": 1},
      {"friendAccountId": 9, "friendshipStatus": "c", "lastModificationDate": 1}]})"));
  EXPECT_FALSE(About<RemoveFriendRequest>(9, R"({"failureReasonCode": "f"})"));
  EXPECT_FALSE(About<AcceptFriendRequest>(8, R"({"failureReasonCode": "m"})"));
  const auto byName = New<SendFriendRequestByGamerId>();
  byName->Body->GamerId = "Rex#0427";
  EXPECT_FALSE(Ask(byName, R"({"accountId": 12, "failureReasonCode": "i"})"));
  EXPECT_EQ(List(), "7r 8r 9c ");

  EXPECT_TRUE(About<AcceptFriendRequest>(8, "{}"));
  EXPECT_TRUE(About<RemoveFriendRequest>(9, "{}"));
  const auto byAccount = New<SendFriendRequestByAccountId>();
  byAccount->Body->AccountIds = {7, 10, 11};
  EXPECT_TRUE(Ask(byAccount, R"({"friendRequests": [
      {"accountId": 7}, {"accountId": 10}, {"accountId": 11, "failureReasonCode": "o"}]})"));
  EXPECT_EQ(List(), "7c 8c 10s ") << "who has asked him, too, is his friend";
}

}  // namespace
}  // namespace OrvexNet
