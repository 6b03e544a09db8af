// Players find friends by their names, and among the neighbours.
#include "engine/interface/input_field.h"
#include "social/friends/friend_provider.h"
#include "social/friends/friends_page.h"
#include "social/gamer_id_provider.h"
#include "tests/journeys/fixtures/game_fixture.h"

namespace Zal {
namespace {

class FriendsJourney : public GameFixture {
 protected:
  using Status = FriendProvider::FriendshipStatus;

  Engine::SceneObject& Page() { return _world->Find<FriendsPage>()->Owner(); }
  std::string Message() { return Orvex::FindObject(Page(), "_message")->Get<Engine::Text>()->GetText(); }
  // The row of somebody; none when he isn't listed.
  Engine::Ref<Engine::SceneObject> RowOf(const std::string& name) {
    for (const auto& row : Page().GetAllBelow<FriendRow>())
      if (Orvex::FindObject(row->Owner(), "_name")->Get<Engine::Text>()->GetText() == name)
        return row->Owner();
    return nullptr;
  }
  static size_t Count(Status status) { return FriendProvider::Instance().GetAccountIds(status).size(); }
  void AskFor(const std::string& name) {
    Orvex::FindObject(Page(), "_nameInput")->Get<Engine::InputField>()->SetText(name);
    TapPart(Page(), "_addButton");
  }
};

TEST_F(FriendsJourney, NeighboursBecomeFriendsAndPart) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 5});
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::SOCIAL_INDEX));
  ASSERT_TRUE(RunUntil([this] { return bool(RowOf("Rowan")); }));
  _world->Step(20, 0.05f);
  LeavePicture("FriendsAtFirst");

  TapPart(*RowOf("Rowan"), "_agreeButton");
  ASSERT_TRUE(RunUntil([] { return Count(Status::Confirmed) == 1; })) << "he is glad of everybody";
  AskFor("Rex#12");
  ASSERT_TRUE(RunUntil([this] { return Message().starts_with("That didn't work"); }));
  EXPECT_EQ(Count(Status::SentPending), 0u);
  AskFor("mirelle#2290");
  ASSERT_TRUE(RunUntil([] { return Count(Status::Confirmed) == 2; }));
  AskFor("Tobin#7351");
  ASSERT_TRUE(RunUntil([] { return Count(Status::SentPending) == 1; })) << "he makes up his mind";
  ASSERT_TRUE(RunUntil([this] { return bool(RowOf("Tobin")); }));
  _world->Step(20, 0.05f);
  LeavePicture("Friends");

  TapPart(*RowOf("Rowan"), "_partButton");
  TapOnPopup("_confirmButton");
  ASSERT_TRUE(RunUntil([] { return Count(Status::Confirmed) == 1; }));
}

}  // namespace
}  // namespace Zal
