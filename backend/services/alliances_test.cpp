#include <gmock/gmock.h>
#include <set>

#include "backend/alliances/requests.h"
#include "backend/command_fixture.h"
#include "backend/companions/companions.h"
#include "backend/framework/service_table.h"
#include "backend/player/resources.h"
#include "commands/alliance/alliance_messages.h"
#include "commands/social/social_resource_messages.h"
#include "net/services/alliance_founding.h"
#include "net/webservices/web_service_json.h"

namespace Backend {
namespace {

using namespace OrvexNet;
using testing::ElementsAre;

class AlliancesTest : public CommandFixture {
 protected:
  AlliancesTest() : CommandFixture({.Fortune = Fortune::Rich}) {}

  // As the player's client asks; none when the server refuses.
  template <class Request>
  auto Call(const Engine::Ptr<Session>& player, const Request& request) {
    const WebServiceJson json;
    Orvex::JsonValue body = json.WriteObject(*request.Body);
    ServiceTable::Call call{std::string(NameOf(request.Method())), std::string(request.Command())};
    if (request.Method() == HttpMethod::Get) {
      for (const auto& [name, value] : *body.template As<Orvex::JsonValue::Object>())
        call.Parameters[name] = TextOf(value);
    } else {
      call.Body = body;
    }
    const Orvex::JsonValue envelope = _services.Run(*player->Player, call);
    auto answer = Engine::New<typename decltype(request.Response())::Type>();
    const Orvex::JsonValue* const data = envelope.Find("data");
    if (!data) return decltype(answer)();
    json.ReadObject(*data, *answer);
    return answer;
  }
  int64_t Found(const Engine::Ptr<Session>& player, const std::string& name,
                GuildType type = GuildType::Open) {
    Zal::AcquireSocialResource_Request right;
    right.ResourceId = Zal::SocialResource::FOUND_ALLIANCE;
    EXPECT_EQ(Ask(right, player).Result, CommandResults::OK);
    CreateGuildRequest request;
    request.Body->GuildAlias = name;
    request.Body->Type = type;
    const auto answer = Call(player, request);
    return answer && !answer->Failure ? answer->GuildId : 0;
  }
  template <class Request>
  auto About(const Engine::Ptr<Session>& player, int64_t account) {
    Request request;
    if constexpr (requires { request.Body->AccountIdSenders; }) {
      request.Body->AccountIdSenders = {account};
    } else if constexpr (requires { request.Body->AccountIds; }) {
      request.Body->AccountIds = {account};
    } else if constexpr (requires { request.Body->GuildId = account; }) {
      request.Body->GuildId = account;
    } else {
      request.Body->AccountId = account;
    }
    return Call(player, request);
  }
  auto SetRole(const Engine::Ptr<Session>& player, const Engine::Ptr<Session>& member, int64_t role) {
    ChangeGuildRoleRequest request;
    request.Body->AccountId = member->Player->Id;
    request.Body->GuildRoleId = role;
    return Call(player, request)->Failure;
  }
  Engine::Ptr<AccountGuildInfoResponse> InfoOf(const Engine::Ptr<Session>& player) {
    return Call(player, GetAccountGuildInfoRequest());
  }
  static int64_t IdOf(const Engine::Ptr<Session>& player) { return player->Player->Id; }

 private:
  static std::string TextOf(const Orvex::JsonValue& value) {
    const auto* const list = value.As<Orvex::JsonValue::Array>();
    if (!list) return value.ToText();
    std::vector<std::string> items;
    for (const auto& item : *list) items.push_back(item.ToText());
    return Orvex::Join(items, ",");
  }

  const ServiceTable _services = AllServices();
};

TEST_F(AlliancesTest, FoundingIsPaidAndItsNameIsLookedAt) {
  CreateGuildRequest unpaid;
  unpaid.Body->GuildAlias = "River Folk";
  EXPECT_FALSE(Call(Player, unpaid));
  const int64_t id = Found(Player, "River Folk");
  ASSERT_GT(id, 0);
  EXPECT_EQ(Call(Player, unpaid)->GuildId, id) << "he asks again, since he has missed the answer";

  const auto ben = Join("ben");
  const auto profile = [&](const Engine::Ptr<Session>& player) {
    return About<GetGuildProfileRequest>(player, id);
  };
  EXPECT_EQ(profile(Player)->GuildAlias, "River Folk");
  EXPECT_EQ(profile(ben)->GuildAlias, "") << "others see it only once it is decided";
  EXPECT_EQ(Found(ben, "RIVER folk"), 0) << "and nobody else can have it";
  EXPECT_EQ(Call(Player, GetGuildChangeState())->Alias,
            GetGuildChangeStateResponse::State::PendingValidation);
  EXPECT_EQ(Call(Player, GetGuildChangeState())->Alias, GetGuildChangeStateResponse::State::Validated);
  EXPECT_EQ(profile(ben)->GuildAlias, "River Folk");

  // When a name is refused, the old one stays.
  EditGuildRequest edit;
  edit.Body->GuildId = id;
  edit.Body->GuildAlias = "Idiot River";
  EXPECT_FALSE(Call(Player, edit)->Failure);
  EXPECT_EQ(Call(Player, edit)->Failure, std::nullopt) << "the same again changes nothing";
  Call(Player, GetGuildChangeState());
  EXPECT_EQ(Call(Player, GetGuildChangeState())->Alias, GetGuildChangeStateResponse::State::Refused);
  EXPECT_EQ(profile(ben)->GuildAlias, "River Folk");
  EXPECT_EQ(profile(Player)->Alias->UpdatesRemaining, 3) << "it hasn't changed";
  EXPECT_TRUE(Call(ben, edit)->Failure) << "who is no member changes nothing";

  // Children write nothing for others.
  for (const auto& player : {Player, ben})
    player->Player->Act([&] { player->Player->Get<Login>().BirthDate = World->Clock.Time(); });
  unpaid.Body->GuildAlias = "Sand Castle";
  EXPECT_FALSE(Call(ben, unpaid)) << "although he has bought the right to it";
  edit.Body->GuildAlias = "Sand Castle";
  EXPECT_EQ(Call(Player, edit)->Failure, EditGuildFailure::IsNotAuthorized);
  edit.Body->GuildAlias = "River Folk";
  edit.Body->GuildIconId = 7;
  EXPECT_EQ(Call(Player, edit)->Failure, std::nullopt);
}

TEST_F(AlliancesTest, ARightFoundsOneAllianceWhoseNameIsDecidedAlsoWithoutItsLeader) {
  const auto ben = Join("ben");
  const int64_t id = Found(Player, "River Folk");
  ASSERT_GT(id, 0);
  EXPECT_EQ(About<GetGuildProfileRequest>(ben, id)->GuildAlias, "");
  World->Clock.Advance(Orvex::TimeSpan::FromMinutes(1));
  EXPECT_EQ(About<GetGuildProfileRequest>(ben, id)->GuildAlias, "River Folk");

  EXPECT_FALSE(Call(Player, QuitGuildRequest())->Failure);
  CreateGuildRequest again;
  again.Body->GuildAlias = "Hill Folk";
  EXPECT_FALSE(Call(Player, again)) << "he has to pay for it";
}

TEST_F(AlliancesTest, WhoWasRemovedDoesNotComeBackByAnOldLink) {
  const auto ben = Join("ben");
  const int64_t id = Found(Player, "River Folk");
  JoinGuildByToken link;
  const std::string address = Call(Player, GetGuildJoinShareableLink())->DynamicLink;
  link.Body->Token = address.substr(address.rfind('/') + 1);
  EXPECT_EQ(Call(ben, link)->Failure, std::nullopt);
  EXPECT_EQ(InfoOf(ben)->GuildId, id);
  EXPECT_EQ(About<RemoveGuildMemberRequest>(Player, IdOf(ben))->KickedAccountIds.size(), 1u);
  EXPECT_EQ(Call(ben, link)->Failure, JoinGuildByTokenResponse::FailureReason::TokenHasExpired);
  World->Clock.Advance(Orvex::TimeSpan::FromDays(2));
  EXPECT_EQ(Call(ben, link)->Failure, std::nullopt);
}

TEST_F(AlliancesTest, WhoAsksIsAcceptedPromotedMadeLeaderAndRemovesTheOldOne) {
  const auto ben = Join("ben");
  const int64_t id = Found(Player, "River Folk", GuildType::Closed);
  QuitJoinGuildRequest enter;
  enter.Body->GuildId = id;
  EXPECT_EQ(Call(ben, enter)->Failure, QuitJoinGuildFailure::ClosedGuild);
  EXPECT_FALSE(About<JoinGuildRequest>(ben, id)->Failure);
  EXPECT_EQ(About<JoinGuildRequest>(ben, id)->Failure, JoinGuildFailure::RequestAlreadyExists);
  ASSERT_EQ(InfoOf(Player)->JoinRequests.size(), 1u);
  EXPECT_EQ(InfoOf(ben)->SentRequests.size(), 1u);
  EXPECT_EQ(About<AcceptJoinGuildRequest>(ben, IdOf(ben))->Requests[0].Failure,
            AcceptJoinFailure::InternalError)
      << "nobody lets himself in";

  EXPECT_FALSE(About<AcceptJoinGuildRequest>(Player, IdOf(ben))->Requests[0].Failure);
  EXPECT_EQ(InfoOf(ben)->GuildId, id);
  EXPECT_TRUE(InfoOf(ben)->SentRequests.empty());
  EXPECT_EQ(SetRole(ben, Player, Roles::MEMBER), ChangeGuildRoleFailure::IsNotAuthorized);
  EXPECT_EQ(SetRole(Player, ben, Roles::LEADER), ChangeGuildRoleFailure::UnknownRoleId);
  EXPECT_EQ(SetRole(Player, ben, Roles::COLEADER), std::nullopt);
  EXPECT_EQ(SetRole(ben, Player, Roles::MEMBER), ChangeGuildRoleFailure::MemberHierarchyIsHigher);
  EXPECT_EQ(About<RemoveGuildMemberRequest>(ben, IdOf(Player))->NotRemovedAccountIds.size(), 1u);
  EXPECT_EQ(Call(Player, QuitGuildRequest())->Failure, QuitGuildFailure::IsNotAuthorized);

  EXPECT_FALSE(About<TransferGuildMastershipRequest>(Player, IdOf(ben))->Failure);
  EXPECT_TRUE(InfoOf(ben)->Info->IsGuildMaster);
  EXPECT_EQ(InfoOf(Player)->Info->GuildRoleId, Roles::MEMBER);
  EXPECT_THAT(About<RemoveGuildMemberRequest>(ben, IdOf(Player))->KickedAccountIds,
              ElementsAre(IdOf(Player)));
  EXPECT_FALSE(InfoOf(Player)->GuildId);
  EXPECT_EQ(About<JoinGuildRequest>(Player, id)->Failure, JoinGuildFailure::Banned);

  // Alone, he ends it by leaving. Its name is free then.
  EXPECT_FALSE(Call(ben, QuitGuildRequest())->Failure);
  EXPECT_GT(Found(Player, "River Folk"), id);
}

TEST_F(AlliancesTest, CompanionsLeadAlliancesAndComeIntoThePlayers) {
  const auto suggested = Call(Player, BrowseActiveGuildRequest())->Guilds;
  ASSERT_EQ(suggested.size(), 2u);
  const bool isFirstOpen = suggested[0].Type == GuildType::Open;
  const int64_t closed = suggested[isFirstOpen ? 1 : 0].GuildId;
  EXPECT_FALSE(About<JoinGuildRequest>(Player, closed)->Failure);
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(10));
  EXPECT_EQ(InfoOf(Player)->GuildId, closed);
  EXPECT_FALSE(Call(Player, QuitGuildRequest())->Failure);

  const int64_t own = Found(Player, "River Folk", GuildType::Closed);
  std::set<int64_t> refused;
  for (int minute = 0; minute < 6; minute++) {
    const auto info = InfoOf(Player);
    for (const auto& request : info->JoinRequests) {
      EXPECT_TRUE(refused.insert(request.AccountIdSender).second) << "he has said no";
      EXPECT_FALSE(About<RefuseJoinGuildRequest>(Player, request.AccountIdSender)->Requests[0].Failure);
    }
    World->Clock.Advance(Orvex::TimeSpan::FromMinutes(1));
  }
  EXPECT_EQ(refused.size(), 3u);
  World->Clock.Advance(Orvex::TimeSpan::FromDays(1));
  InfoOf(Player);
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(10));
  const auto asking = InfoOf(Player)->JoinRequests;
  ASSERT_EQ(asking.size(), 1u);
  EXPECT_FALSE(About<AcceptJoinGuildRequest>(Player, asking[0].AccountIdSender)->Requests[0].Failure);
  EXPECT_FALSE(
      About<SendGuildInviteRequest>(Player, FIRST_COMPANION + COMPANION_COUNT - 1)->Invitations[0].Failure);
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(10));
  World->Act([&] { EXPECT_EQ(FindAlliance(*World, own)->Members.size(), 3u); });

  // He can't know that nobody plays one of them.
  EXPECT_FALSE(About<TransferGuildMastershipRequest>(Player, asking[0].AccountIdSender)->Failure);
  EXPECT_FALSE(InfoOf(Player)->Info->IsGuildMaster);
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(60));
  EXPECT_FALSE(InfoOf(Player)->Info->IsGuildMaster) << "he could still leave";
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(300));
  EXPECT_TRUE(InfoOf(Player)->Info->IsGuildMaster);
}

TEST_F(AlliancesTest, CompanionsComeAlsoIntoTheNextAllianceOfWhoHasLeftThem) {
  const auto companionsIn = [this](int64_t id) {
    for (int minutes = 0; minutes < 5; minutes++) {
      InfoOf(Player);
      World->Clock.Advance(Orvex::TimeSpan::FromMinutes(1));
    }
    std::vector<int64_t> others;
    World->Act([&] {
      for (const AllianceMember& member : FindAlliance(*World, id)->Members)
        if (member.Account != IdOf(Player)) others.push_back(member.Account);
    });
    return others;
  };
  const int64_t first = Found(Player, "River Folk");
  const auto companions = companionsIn(first);
  ASSERT_EQ(companions.size(), 3u);
  EXPECT_FALSE(About<TransferGuildMastershipRequest>(Player, companions[0])->Failure);
  EXPECT_FALSE(Call(Player, QuitGuildRequest())->Failure);
  World->Clock.Advance(Orvex::TimeSpan::FromHours(1));
  EXPECT_EQ(About<GetGuildProfileRequest>(Player, first)->Roles.size(), 3u) << "he could come back";

  EXPECT_EQ(companionsIn(Found(Player, "Hill Folk")), companions);
  EXPECT_EQ(Call(Player, BrowseActiveGuildRequest())->Guilds.size(), 2u) << "their own are still there";
}

}  // namespace
}  // namespace Backend
