/*
 * Plays clients that talk to the server's services, and checks both the answers and what other
 * players are told unasked. Requests go through Ask, which speaks for the fixture's own player
 * unless another session is given; Ben is the second player, who shows what is shared and what is
 * private. The steps within a test build on one another: versions, counters and mailboxes carry
 * over from one request to the next, so their order matters. Time moves only where a test advances
 * the world's clock.
 */
#include <gmock/gmock.h>

#include "backend/command_fixture.h"
#include "backend/player/friendships.h"
#include "backend/player/resources.h"
#include "backend/player/status.h"
#include "base/values/units_of_time.h"
#include "commands/mail/mail_commands.h"
#include "net/services/account_services.h"
#include "net/services/achievements.h"
#include "net/services/composite_command.h"
#include "net/services/in_game_messages.h"
#include "net/services/stored_records.h"
#include "net/services/topics.h"

namespace Backend {
namespace {

using namespace OrvexNet;
using Engine::Ptr;
using testing::ElementsAre;

class ServicesTest : public CommandFixture {
 protected:
  // What somebody was told unasked since the last time, by command.
  std::vector<std::string> Heard(const std::string& name) {
    // The exchange empties the list while reading it, so each call tells only what came after the
    // one before. One command is left out, so that the tests needn't expect it.
    std::vector<std::string> commands;
    for (const auto& [command, event] : std::exchange(Pushed[name], {}))
      if (command != "c.gtk") commands.push_back(command);
    return commands;
  }
  int64_t Now() const { return World->Clock.Time(); }

  // Joins before each test begins, so what his arrival pushes is already in the lists by then.
  const Ptr<Session> Ben = Join("ben");
};

TEST_F(ServicesTest, TopicsAndMessagesReachOthersWhoAreThere) {
  const auto subscribe = [this](const Ptr<Session>& who) {
    TopicCreateAndSubscribeRequest request;
    request.TopicKey = "hunt";
    request.MaxUsersCount = 2;
    Ask(request, who);
  };
  const auto about = [this]<class Request>(Request request) {
    request.TopicKey = "hunt";
    return Ask(request);
  };
  // Throws away what the joining has pushed, so that the exact lists expected below hold only what
  // this test causes.
  Heard("ann"), Heard("ben");
  EXPECT_FALSE(about(TopicDoExistsRequest()).IsTopicExists);
  subscribe(Player);
  subscribe(Ben);
  // The topic was made for two, and both places are taken.
  EXPECT_THROW(subscribe(Join("cid")), BadRequest) << "it is full";
  EXPECT_TRUE(about(TopicDoExistsRequest()).IsTopicExists);
  EXPECT_EQ(about(TopicSizeRequest()).Size, 2);
  EXPECT_THAT(about(TopicListUsersRequest()).AccountIds, ElementsAre(Player->Player->Id, Ben->Player->Id));
  EXPECT_EQ(Ask(TopicListRequest()).TopicsList.at(0).TopicKey, "hunt");
  TopicPublishMessageRequest message;
  message.Message = {{"say", "Here!"}};
  EXPECT_TRUE(about(message).IsTopicExists);
  // Looks into the pushed event itself, so it must come before Heard, which empties the list.
  EXPECT_EQ(Pushed["ben"].back().second->Get<Ptr<GameServerMap>>("m")->Get<std::string>("say"), "Here!");
  EXPECT_THAT(Heard("ben"), ElementsAre("c.blsr"));
  about(TopicUnsubscribeRequest());
  // This covers all since the start of the test. Her own message isn't in it, so a sender gets no
  // echo of what she publishes.
  EXPECT_THAT(Heard("ann"), ElementsAre("c.blrj"));
  EXPECT_THAT(Heard("ben"), ElementsAre("c.blrl"));

  LocalDirectMessageRequest direct;
  direct.AccountId = Ben->Player->Id;
  direct.Message = {{"say", "You!"}};
  EXPECT_TRUE(Ask(direct).ReceiverUserConnected);
  EXPECT_THAT(Heard("ben"), ElementsAre("c.dlr"));
  // Ann has left the topic above, so with Ben's session the last member goes, and the topic with
  // him.
  Ben->End();
  EXPECT_FALSE(Ask(direct).ReceiverUserConnected);
  EXPECT_FALSE(about(TopicDoExistsRequest()).IsTopicExists) << "nobody is left";
}

TEST_F(ServicesTest, RecordsAreWrittenByWhoKnowsTheirLatestVersion) {
  OnlineStorageWriteRequest own;
  // The 0 is the version the writer knows, which is right for a record that doesn't exist yet. The
  // first write makes it version 1.
  own.Record = {"deck", {{"best", 3}}, 0};
  EXPECT_EQ(Ask(own).Key, "deck");
  EXPECT_EQ(Ask(own).Key, "deck") << "the answer was lost, and it comes again";
  own.Record.Content = {{"best", 4}};
  // Still claims version 0 while the record is at 1. Only the same content would pass as a repeat,
  // and this one has 4 instead of 3.
  EXPECT_THROW(Ask(own), BadRequest);
  OnlineStorageReadRequest read;
  read.Key = "deck";
  // The repeated write was accepted but hasn't raised the version to 2.
  EXPECT_EQ(Ask(read).Record.Version, 1);
  EXPECT_EQ(Ask(read).Record.Content.Get<int32_t>("best"), 3);
  EXPECT_EQ(Ask(read, Ben).Record.Version, 0) << "he has his own";
  OnlineStorageWriteBatchRequest batch;
  // The first is out of date and has other content, the second is new. Each gets a result of its
  // own, and the refusal of one doesn't stop the next.
  batch.Batch = {{"deck", {}, 0}, {"map", {{"zoom", 2}}, 0}};
  const auto written = Ask(batch).Batch;
  EXPECT_FALSE(written.at(0).Result);
  EXPECT_TRUE(written.at(1).Result);
  OnlineStorageReadBatchRequest readBatch;
  readBatch.Batch = {{"map"}, {"none"}};
  EXPECT_EQ(Ask(readBatch).Batch.at(0).Version, 1);

  CommonStorageWriteRequest shared;
  shared.KeyId = "trade";
  shared.OwnerAccountId = Player->Player->Id;
  shared.RefId = 5;
  shared.Content = {{"wants", "moss"}};
  shared.ExpirationDate = Now() + Orvex::MS_PER_HOUR;
  EXPECT_THROW(Ask(shared, Ben), BadRequest) << "it is hers";
  Ask(shared);
  CommonStorageReadRequest readShared;
  readShared.AccountIds = {Player->Player->Id};
  EXPECT_EQ(Ask(readShared, Ben).Store.at(0).Content.Get<std::string>("wants"), "moss");
  // The record has 5 here, so a reader who names 6 finds nothing.
  readShared.RefId = 6;
  EXPECT_EQ(Ask(readShared, Ben).NumberOfStores, 0);
  CommonStorageDeleteRequest remove;
  remove.KeyId = "trade";
  remove.OwnerAccountId = shared.OwnerAccountId;
  remove.RefId = 5;
  // No version has been set in the request yet, while the record is at 1.
  EXPECT_THROW(Ask(remove), BadRequest) << "there is a later version";
  remove.Version = 1;
  Ask(remove);
  // The same request as at first works again, since the deletion took the old version along with
  // the record.
  Ask(shared);
  // Without this part the reader takes records with any value there.
  readShared.RefId.reset();
  EXPECT_EQ(Ask(readShared, Ben).NumberOfStores, 1) << "it was made anew";
  // The record was to last one hour. Ben reads it, and reading only skips what is over, without
  // removing it.
  World->Clock.Advance(Orvex::TimeSpan::FromHours(2));
  EXPECT_EQ(Ask(readShared, Ben).NumberOfStores, 0);
}

TEST_F(ServicesTest, OperatorsOptionsAreReadByKeyAndByBeginning) {
  World->Data.Options.emplace(Engine::Folder(Folder.PathOf("options")));
  // One option for everybody, one with the same key for ann alone, and one that only Ben has.
  World->Data.Options->Keep({0, OnlineOption::EVERYBODY, "news.size", R"({"most": 5})"});
  World->Data.Options->Keep({0, Player->Player->Id, "news.size", R"({"most": 9})"});
  World->Data.Options->Keep({0, Ben->Player->Id, "news.color", "red"});
  OnlineOptionsReadJsonRequest json;
  json.Key = "news.size";
  // Her own option goes before the one for everybody. Ben has none under this key and gets the 5.
  EXPECT_EQ(Ask(json).Option.Value.Get<int32_t>("most"), 9);
  EXPECT_EQ(Ask(json, Ben).Option.Value.Get<int32_t>("most"), 5);
  OnlineOptionsReadRequest text;
  text.Key = "news.color";
  // An option set for somebody else is answered like one that doesn't exist.
  EXPECT_EQ(Ask(text).Option.Value, "");
  EXPECT_EQ(Ask(text, Ben).Option.Value, "red");
  OnlineOptionsReadBatchRequest batch;
  batch.Prefix = {"news."};
  // Two options with this key fit ann, her own and everybody's, but the key is told once. Ben gets
  // the shared key and his own.
  EXPECT_EQ(Ask(batch).Batch.size(), 1u);
  EXPECT_EQ(Ask(batch, Ben).Batch.size(), 2u);
  OnlineOptionsReadJsonBatchRequest jsonBatch;
  jsonBatch.Key = {"news.size"};
  EXPECT_EQ(Ask(jsonBatch).Batch.at(0).Value.Get<int32_t>("most"), 9);
}

TEST_F(ServicesTest, LettersArriveOnceAndNeverAsTheServersMails) {
  const AccountInformation sender(Engine::New<MainAccountInformation>());
  const NetworkTime time;
  InGameMessagesSendRequest letter(sender, time);
  EXPECT_EQ(letter.RefId(), "0-0-0");
  letter.TargetId = Ben->Player->Id;
  letter.Folder = "trade";
  letter.Content = {{"type", 80}, {"rt", "1"}, {"a", 1000}};
  Ask(letter);
  // The same request object carries the same reference, so the second sending is answered without
  // an error but not delivered.
  Ask(letter);
  InGameMessagesGetRequest get;
  get.NumMax = 10;
  get.Folder = "trade";
  const auto got = Ask(get, Ben);
  ASSERT_EQ(got.NumMessages, 1);
  EXPECT_EQ(got.Messages[0]->FromId, Player->Player->Id);
  Zal::GetMail_Request mails;
  mails.NumMax = 100;
  for (const auto& mail : Ask(mails, Ben).Messages) EXPECT_EQ(mail->FromId, 0);
  Zal::ProcessMail_Request take;
  // Hands the letter's number to the game's own mail command, which must not find it.
  take.MsgId = got.Messages[0]->MsgId;
  EXPECT_EQ(Ask(take, Ben).Result, CommandResults::DOES_NOT_EXIST) << "it pays nothing";

  InGameMessagesSendSelfRequest reminder(sender, time);
  reminder.Folder = "trade";
  Ask(reminder);
  EXPECT_EQ(Ask(get).NumMessages, 1);
  // The letter to friends goes only to those whom AreFriends confirms, so the friendship has to
  // stand before it is sent.
  Look([this](Account& ann) {
    ann.Get<Friendships>().Set(Ben->Player->Id, Friendships::Status::Confirmed, 1,
                               Friendships::Source::InGame);
  });
  InGameMessagesSendFriendsRequest toFriends(sender, time);
  toFriends.Folder = "trade";
  Ask(toFriends);
  // The first letter and the one to friends. The repeat from above hasn't added a third.
  EXPECT_EQ(Ask(get, Ben).NumMessages, 2);
}

TEST_F(ServicesTest, AccountsAskForWhatTheServerKeepsOfThem) {
  Look([](Account& ann) { ann.Get<Status>().TotalSpent = 1; });
  // Segment 1 because the account's level is still below 5, and 3 because something was spent.
  EXPECT_THAT(Ask(SegmentGetPlayerSegmentIdsRequest()).SegmentIds, ElementsAre(1, 3));

  SchedulerScheduleEventRequest event;
  // The same key twice: the second time replaces the first. Had both been kept, the one at 100
  // would show up in the span to 150.
  for (const int64_t time : {100, 200}) {
    event.Event = {"hunt", time};
    Ask(event);
  }
  SchedulerGetEventsRequest events;
  events.ToTime = 150;
  EXPECT_EQ(Ask(events).NumEvents, 0) << "it was moved";
  events.ToTime = 200;
  EXPECT_EQ(Ask(events).Events.at(0).Key, "hunt");

  SharedCounterIncrementRequest count;
  count.CounterId = 4;
  count.Amount = 5;
  Ask(count);
  Ask(count, Ben);
  SharedCounterApproximateValueRequest value;
  value.CounterId = 4;
  // 5 from each of the two accounts, as the counter is common to them.
  EXPECT_EQ(Ask(value).Amount, 10);

  GamePeekRewardCampaignRequest peek;
  GameRewardCampaignRequest redeem;
  peek.SecretCode = redeem.SecretCode = "TOWNFAIR";
  // Peeking comes first and must not use up the code, or the redeeming after it would fail.
  const auto promised = Ask(peek);
  const auto given = Ask(redeem);
  EXPECT_EQ(given.Response, RewardResponse::Success);
  EXPECT_EQ(promised.Resources.at(0).Amount, given.Resources.at(0).Amount);
  EXPECT_EQ(Ask(peek).Response, RewardResponse::AlreadyRedeemedCode);
  const auto resources = Ask(ResourceGetAccountResourcesRequest()).Resources;
  const auto coins = std::ranges::find(resources, given.Resources[0].Type, &AccountResources::Type);
  // At least, because the account may have held some before.
  EXPECT_GE(coins->Amount, given.Resources[0].Amount);
}

TEST_F(ServicesTest, PlatformsLearnHowFarAPlayerHasCome) {
  AchievementGetRequest get;
  // Without keys in the request the list comes back empty.
  EXPECT_TRUE(Ask(get).Achievements->empty());
  get.Keys = {"GPLAY"};
  // Asks the server anew at each call, so it sees what the reports in between have changed.
  const auto stateOf = [&](const std::string& key) {
    const auto answer = Ask(get);
    return std::ranges::find(*answer.Achievements, key, &Achievement::Key)->State;
  };
  EXPECT_EQ(stateOf("achievement_well_supplied"), AchievementState::InProgress);
  AchievementUpdateRequest report;
  report.Key = "achievement_well_supplied";
  // One short of the goal: 99 leaves it locked, 100 unlocks it.
  report.Value = 99;
  EXPECT_FALSE(Ask(report).Unlocked);
  report.Value = 100;
  EXPECT_TRUE(Ask(report).Unlocked);
  EXPECT_EQ(stateOf("achievement_well_supplied"), AchievementState::Unlocked);
}

TEST_F(ServicesTest, SeveralCommandsTravelInOne) {
  const auto all = Engine::New<CompositeCommand>();
  SharedCounterIncrementRequest count;
  count.Amount = 3;
  all->Add(count);
  // Has no key and is meant to fail, between two commands that succeed.
  TopicCreateAndSubscribeRequest nameless;
  all->Add(nameless);
  SharedCounterApproximateValueRequest value;
  all->Add(value);
  // Does the client's part by hand: the server's answer is given to the command, which then
  // unpacks it.
  all->OnResponseReceived(Engine::New<CompositeCommandResponse>(Ask(*all)));
  ASSERT_TRUE(all->Continue()) << all->ErrorString();
  const auto& answers = all->Response->CommandsResponses;
  ASSERT_EQ(answers.size(), 3u);
  EXPECT_FALSE(answers[1].As<TopicCreateAndSubscribeResponse>()->Ok);
  // The value asked last already holds the 3 added first, so the commands run in order and the
  // failure between them neither stops nor undoes anything.
  EXPECT_EQ(answers[2].As<SharedCounterApproximateValueResponse>()->Amount, 3);
  // Also what no request of the client asks for.
  CheaterDirectiveResponse directive;
  directive.Ok = true;
  directive.Directive = "watch";
  // The command's name has to be added to the map, since reading it back picks the type of the
  // response by that.
  const auto map = SfcSerializer::ToMap(directive);
  (*map)["co"] = "c.ng";
  const auto read = SfcSerializer::DeserializeCompositeResponsePayloads({map});
  EXPECT_EQ(read.at(0).As<CheaterDirectiveResponse>()->Directive, "watch");
  // A response of the wrong type must end in an error text.
  all->OnResponseReceived(Engine::New<TopicListResponse>());
  EXPECT_EQ(all->ErrorString(), "Can't cast response to CompositeCommandResponse");
}

}  // namespace
}  // namespace Backend
