#include "battle/match/match_fixture.h"
#include "commands/account/emote_deck.h"
#include "commands/battle/talk_messages.h"
#include "commands/framework/fake_session.h"
#include "engine/interface/tap.h"
#include "engine/rendering/sprite.h"
#include "engine/tasks/repeat_until.h"
#include "events/battle_choice_events.h"
#include "events/battle_hud_events.h"
#include "events/emote_events.h"
#include "events/session_events.h"
#include "ui/battle/battle_ui_controller.h"
#include "ui/emotes/emote_canvas.h"

namespace Zal {
namespace {

class EmotesTest : public MatchFixture {
 protected:
  EmotesTest() {
    PlayerSave::Instance().Get<EmoteDeck>().EmoteIdList = {"emote_fire", "emote_heart", "emote_crown"};
    _match.Settings.GameMode = GameMode::Pvp_Legacy;
    _ui = Engine::Instantiate(Engine::Template<BattleUiController>());
    _world.Step(5, 0.02f);
  }
  template <class T>
  T& Part(std::string_view name) {
    return *Orvex::FindObject(_ui->Owner(), name)->template Get<T>();
  }
  void Send(size_t slot) {
    Engine::Tap(Part<Engine::Button>("_emoteDisplayButton"));
    _world.Step(10, 0.02f);
    EnglishPictures::Save(_world, "EmoteTray");
    Choose(slot);
  }
  void Choose(size_t slot) {
    const FakeSession session(_world);
    Engine::Tap(*_ui->Owner().GetAllBelow<EmoteTraySlot>().at(slot));
    for (const auto& sent : session.Server->Sent) {
      if (const auto emote = sent.As<BattleEmote_Request>()) _sent.push_back(emote->EmoteUID);
      session.Server->Answer(nullptr);
    }
    _world.Step();
  }
  static void Hear(int64_t owner, const std::string& emote) {
    const auto heard = New<OpponentBattleEmote_Response>();
    heard->OwnerAccountID = owner;
    heard->EmoteUID = emote;
    EventDelegate::FireReceiveOpponentBattleEmoteEvent(heard);
  }
  size_t CountBubbles() const { return _ui->Owner().GetAllBelow<EmoteBase>().size(); }

  Engine::Ref<BattleUiController> _ui;
  std::vector<std::string> _sent;
};

TEST_F(EmotesTest, TwoEmotesCanBeSentAndThenTheTrayCoolsDown) {
  Send(0);
  Send(3);
  EXPECT_EQ(_sent, (std::vector<std::string>{"emote_fire", "emote_hello"}));
  Send(1);
  EXPECT_EQ(_sent.size(), 2u);
  _world.Step(130, 0.1f);
  Choose(1);
  EXPECT_EQ(_sent.size(), 3u);
}

TEST_F(EmotesTest, EachSideHasItsBubblesWhichGoByThemselves) {
  Hear(ME, "emote_fire");
  Hear(OPPONENT, "emote_hello");
  Hear(OPPONENT, "emote_thanks");
  _world.Step(20, 0.05f);
  EnglishPictures::Save(_world, "Emotes");
  EXPECT_EQ(CountBubbles(), 2u) << "a player's next emote replaces his last one";
  _world.Step(60, 0.1f);
  EXPECT_EQ(CountBubbles(), 0u);
}

TEST_F(EmotesTest, AnEmoteOfSeveralFramesMoves) {
  Hear(OPPONENT, "emote_fire");
  const auto picture = _ui->Owner().GetBelow<ImageEmote>()->Owner().GetBelow<PreviewImageLoader>();
  std::set<std::string> seen;
  EXPECT_TRUE(Engine::RepeatUntil(
      [&] {
        const auto sprite = picture->Owner().Get<Engine::Image>()->Sprite;
        if (sprite && sprite->Name.ends_with(']')) seen.insert(sprite->Name);
        return seen.size() == 2;
      },
      [this] { _world.Step(1, 0.01f); }));
}

TEST_F(EmotesTest, WhoHasMutedEmotesHearsNone) {
  Engine::Tap(Part<Engine::Button>("_emoteDisplayButton"));
  _world.Step();
  Engine::Tap(Part<Engine::Button>("_emoteMuteButton"));
  Hear(OPPONENT, "emote_hello");
  EXPECT_EQ(CountBubbles(), 0u);
}

TEST_F(EmotesTest, WhatThePlayerSaysIsSeenOverTheOpenTray) {
  Engine::Tap(Part<Engine::Button>("_emoteDisplayButton"));
  _world.Step(3, 0.02f);
  Hear(ME, "emote_fire");
  _world.Step(20, 0.05f);
  EnglishPictures::Save(_world, "EmoteOverTray");
  const auto lowerEdge = [this] {
    return Engine::RectOf(*_ui->Owner().GetBelow<ImageEmote>()).WorldRectangle().Bottom();
  };
  const float top = Engine::RectOf(*_ui->Owner().GetBelow<EmoteTrayContainer>()).WorldRectangle().Top();
  EXPECT_GE(lowerEdge(), top);
  EventDelegate::FireHideEmoteTrayEvent();
  _world.Step(2, 0.02f);
  EXPECT_LT(lowerEdge(), top);
}

TEST_F(EmotesTest, ThatSomebodyIsBackIsNewsForTheOthersWhileTheyFight) {
  const auto match = New<MatchData>();
  for (const int64_t account : {ME, OPPONENT}) {
    match->Accounts.push_back(New<MatchAccount>());
    match->Accounts.back()->AccountId = account;
  }
  EventDelegate::OnSyncMatchState(match);
  const FakeSession session(_world);
  EventDelegate::FireUserReconnected();
  _world.Step();
  ASSERT_TRUE(session.Server->Sent.back().As<Broadcast_BattleSystemMessage_Request>());
  const auto told = New<Broadcast_BattleSystemMessage_Response>();
  told->Ok = true;
  told->Result = CommandResults::OK;
  told->OwnerAccountID = ME;
  told->BattleSystemMessageId = int64_t(BattleSystemMessageContent::PLAYER_RECONNECTED);
  session.Server->Answer(told);
  _world.Step();
  EXPECT_EQ(CountBubbles(), 0u) << "he knows it himself";

  const auto news = New<ReceiveBattleSystemMessage_Response>();
  news->OwnerAccountID = OPPONENT;
  news->BattleSystemMessageId = told->BattleSystemMessageId;
  EventDelegate::FireReceiveBattleSystemMessageEvent(news);
  EXPECT_EQ(CountBubbles(), 1u);
  Engine::SceneObject& result = _world.AddObject("Result");
  EmoteCanvas::AddToResult(result);
  _world.Step();
  EventDelegate::FireReceiveBattleSystemMessageEvent(news);
  EXPECT_TRUE(result.GetAllBelow<EmoteBase>().empty());
}

TEST_F(EmotesTest, TheButtonGivesWayToTheDescriptionOfAnAbility) {
  const Engine::SceneObject& button = Part<Engine::Button>("_emoteDisplayButton").Owner();
  EventDelegate::FireAbilitySlotHoldEvent(_match.GetUnitsOnBoard().front(), 0);
  EXPECT_FALSE(button.IsActive());
  EventDelegate::FireAbilitySlotReleasedEvent();
  EXPECT_TRUE(button.IsActive());
}

}  // namespace
}  // namespace Zal
