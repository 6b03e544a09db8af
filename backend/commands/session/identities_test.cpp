// With what accounts can be reached, and that nobody reaches those of others.
#include "backend/accounts/identities.h"

#include "backend/accounts/social_claims.h"
#include "backend/command_fixture.h"
#include "commands/account/account_commands.h"
#include "commands/framework/command_ids.h"
#include "commands/session/ping.h"
#include "net/auth/login_requests.h"

namespace Backend {
namespace {

using namespace OrvexNet;

class IdentitiesTest : public CommandFixture {
 protected:
  static GoogleIdentity Google(const std::string& secret = "secret") { return {"google-user", secret}; }

  CredentialResult Link(const GoogleIdentity& identity, Engine::Ptr<Session> player = nullptr) {
    AddCredentialRequest<GoogleIdentity> request;
    request.Credential = identity;
    return Ask(request, player).Result;
  }
  // On a device of its own. 0 when he is refused.
  int64_t LogIn(const GoogleIdentity& identity) {
    const auto device =
        Engine::New<Session>(World, [](const std::string&, const Engine::Ptr<GameServerMap>&) {});
    LoginRequest<GoogleIdentity> request;
    request.Credential = identity;
    Ask(request, device);
    const int64_t account = device->Player ? device->Player->Id : 0;
    device->End();
    return account;
  }
};

TEST_F(IdentitiesTest, ALinkedServiceLeadsToTheAccountOnlyWithItsSecret) {
  const int64_t account = Player->Player->Id;
  for (const char* const time : {"first", "the answer was lost"})
    EXPECT_EQ(Link(Google()), CredentialResult::Success) << time;
  EXPECT_EQ(Link({"another-user", "x"}), CredentialResult::AlreadyAdded);
  EXPECT_EQ(LogIn(Google("guessed")), 0);
  EXPECT_EQ(LogIn(Google()), account);
  const auto ben = Join("ben");
  EXPECT_EQ(Link(Google("guessed"), ben), CredentialResult::ThirdPartyFailed);
  EXPECT_EQ(Link(Google(), ben), CredentialResult::AlreadyUsed);
}

// The web services have checked him, and gave an id for it.
TEST_F(IdentitiesTest, WhoAsksAgainSinceTheAnswerWasLostIsStillLinked) {
  AddCredentialRequest<FacebookIdentity> request;
  request.Credential.Uuid = World->Live<SocialClaims>().Keep({"facebook", "user", "secret"});
  for (int time = 0; time < 2; time++) EXPECT_EQ(Ask(request).Result, CredentialResult::Success);
  EXPECT_EQ(Ask(request, Join("ben")).Result, CredentialResult::ThirdPartyFailed) << "it isn't his";
}

TEST_F(IdentitiesTest, OnlyWhoHasProvedItSeesWhatAnotherAccountHas) {
  World->NewPlayers.Fortune = Fortune::Rich;
  const auto ben = Join("ben"), cleo = Join("cleo");
  Zal::GetAccountInfo_Request asks;
  asks.AccountIds = {ben->Player->Id};
  EXPECT_EQ(Link(Google(), ben), CredentialResult::Success);
  EXPECT_EQ(Link(Google(), cleo), CredentialResult::AlreadyUsed);
  EXPECT_GT(Ask(asks, cleo).AccountDetails[0]->HardCash, 0);
  EXPECT_EQ(Ask(asks).AccountDetails[0]->HardCash, 0);
}

TEST_F(IdentitiesTest, AnAccountWithoutIdentitiesCantBeReached) {
  const int64_t account = Player->Player->Id;
  Link(Google());
  EXPECT_TRUE(Ask(DisableAllCredentialsRequest()).Ok);
  EXPECT_NE(LogIn(Google()), account);
  World->Act([&] { EXPECT_NE(LogInWith(*World, {Claim::VISITOR, "ann", "key"})->Id, account); });
}

TEST_F(IdentitiesTest, AVisitorsNameHasThirtyCharactersAtMost) {
  for (const size_t length : {30, 31}) {
    const auto device =
        Engine::New<Session>(World, [](const std::string&, const Engine::Ptr<GameServerMap>&) {});
    LoginVisitorRequest request;
    request.Credential = {std::string(length, 'x'), "key"};
    EXPECT_EQ(Ask(request, device).Result,
              length == 30 ? LoginResult::Success : LoginResult::CredentialError);
    device->End();
  }
}

// He signs in, and his device knows another way there, too.
TEST_F(IdentitiesTest, ADeviceHearsOfItsVisitorAlsoAfterItsLineHasBroken) {
  Link(Google());
  const auto visitorOn = [this](const char* device, bool isOffered) {
    const auto session =
        Engine::New<Session>(World, [](const std::string&, const Engine::Ptr<GameServerMap>&) {});
    LoginRequest<GoogleIdentity> request;
    request.Credential = Google();
    request.DeviceUid = device;
    Ask(request, session);
    AddCredentialRequest<VisitorIdentity> offer;
    offer.Credential = {"phone's", "key"};
    if (isOffered) Ask(offer, session);
    const auto known = Ask(GetCredentialsRequest(), session).Visitor;
    session->End();
    return known ? known->Name : "";
  };
  EXPECT_EQ(visitorOn("phone", true), "phone's");
  EXPECT_EQ(visitorOn("phone", false), "phone's");
  EXPECT_EQ(visitorOn("tablet", false), "") << "that one may lead to another player's game";
}

// Ann plays on her phone, then on her tablet, and then the phone's line comes back by itself.
TEST_F(IdentitiesTest, AGameThatHasMissedAnotherDevicesPlayLoadsItselfAnew) {
  Link(Google());
  int32_t told = 0;
  std::string lastDevice;
  const auto logIn = [&](const char* device) {
    const auto session = Engine::New<Session>(World, [&told](const std::string& command, const auto&) {
      told += command == Zal::CommandIds::FORCE_RELOAD;
    });
    LoginRequest<GoogleIdentity> request;
    request.Credential = Google();
    request.DeviceUid = device;
    lastDevice = Ask(request, session).LastDeviceUid;
    return session;
  };
  const auto startUp = [&](const auto& session) {
    Ask(GetCredentialsRequest(), session);
    Ask(Zal::Ping_Request(), session);
  };
  startUp(logIn("phone"));
  startUp(logIn("tablet"));
  EXPECT_EQ(told, 0) << "both have loaded all";
  Ask(Zal::Ping_Request(), logIn("phone"));
  EXPECT_EQ(told, 1);
  const auto phone = logIn("phone");
  EXPECT_EQ(lastDevice, "tablet") << "the game may not have been free to follow";
  startUp(phone);
  Ask(Zal::Ping_Request(), logIn("phone"));
  EXPECT_EQ(told, 1) << "its own play it knows";
  EXPECT_EQ(lastDevice, "phone");
}

}  // namespace
}  // namespace Backend
