#include "platform/support/support_desk.h"

#include "commands/framework/fake_session.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/interface/dialog_body.h"
#include "engine/interface/input_field.h"
#include "platform/consent/privacy_settings.h"
#include "platform/support/popup_support_desk.h"
#include "ui/popups/popup_fixture.h"
#include "ui/widgets/toaster.h"

namespace Zal {
namespace {

class SupportDeskTest : public PopupFixture {
 protected:
  SupportDeskTest() {
    Engine::SceneObject& managers = _world.AddObject("Managers");
    managers.Add<ToasterNotificationCenter>();
    managers.Add<PrivacySettings>();
    managers.Add<SupportDesk>();
    _popups.Show(PopupSupportDesk::POPUP_ID);
    Answer(Engine::New<SupportConversation_Response>());
  }
  // None when the line has broken.
  void Answer(const Engine::Ptr<SupportConversation_Response>& answer) {
    if (answer) {
      answer->Ok = true;
      answer->Result = CommandResults::OK;
    }
    _session.Server->Answer(answer);
    _world.Step();
  }
  // The number under which it is sent.
  int64_t Send(const std::string& text) {
    Orvex::FindObject(*_popups.GetLastPopupOpened(), "_messageInput")
        ->Get<Engine::InputField>()
        ->SetText(text);
    Tap("_sendButton");
    const auto& sent = _session.Server->Latest<WriteToSupport_Request>();
    EXPECT_EQ(sent.Text, text);
    return sent.OperationUID;
  }

  const FakeSession _session{_world};
};

TEST_F(SupportDeskTest, AMessageWhoseAnswerWasLostIsTheSameWhenItIsSentAgain) {
  const int64_t first = Send("Where are my gems?");
  EXPECT_NE(first, 0);
  Answer(nullptr);
  EXPECT_EQ(Send("Where are my gems?"), first);
  Answer(Engine::New<SupportConversation_Response>());
  EXPECT_NE(Send("Where are my gems?"), first) << "he asks once more";
  Answer(nullptr);
  EXPECT_NE(Send("And my coins?"), first);
}

TEST_F(SupportDeskTest, WhoSaysNoOnABrokenLineShowsNothing) {
  PrivacySettings& privacy = PrivacySettings::Instance();
  privacy.AskPlayer(PrivacyChoice::Support, [](bool) {});
  _world.Step(15, 0.04f);
  Tap("_denyButton");
  Answer(nullptr);
  EXPECT_FALSE(privacy.Allows(PrivacyChoice::Support));
}

TEST_F(SupportDeskTest, ASecondTapOnSendChoosesNoAnswer) {
  const auto desk = _popups.GetLastPopupOpened();
  const auto place = Engine::RectOf(*Orvex::FindObject(*desk, "_sendButton")).WorldRectangle().Centre();
  Send("I want no account any more.");
  const auto question = Engine::New<SupportConversation_Response>();
  question->Answers = {SupportAnswers::KEEP_ACCOUNT, SupportAnswers::DELETE_ACCOUNT};
  Answer(question);
  SeePopup();
  _world.Step(15, 0.04f);
  Engine::Tap(place);
  EXPECT_EQ(_session.Server->Latest<WriteToSupport_Request>().Answer, "");
  EXPECT_TRUE(_popups.IsPopupOpen(PopupSupportDesk::POPUP_ID));
  _world.Step(20, 0.04f);
  Tap("_answerButtons 1");
  EXPECT_EQ(_session.Server->Latest<WriteToSupport_Request>().Answer, SupportAnswers::KEEP_ACCOUNT);
}

TEST_F(SupportDeskTest, ALongConversationShowsItsNewestMessage) {
  const auto conversation = [](int32_t messages) {
    const auto answer = Engine::New<SupportConversation_Response>();
    for (int32_t i = 1; i <= messages; i++)
      answer->Messages.push_back({i % 2 == 1, i, "Message " + std::to_string(i)});
    return answer;
  };
  const auto body = [this] { return _popups.GetLastPopupOpened()->GetBelow<Engine::DialogBody>(); };
  const auto see = [&](const char* when) {
    SeePopup();
    EXPECT_TRUE(body()->ClipsContent) << when;
    EXPECT_LT(body()->VerticalPosition(), 0.01f) << when;
  };
  _popups.CloseAllPopup();
  _popups.Show(PopupSupportDesk::POPUP_ID);
  Answer(conversation(50));
  see("he opens it");
  const auto waitForClerk = [&](int32_t messages) {
    _world.Step(11, 1);
    Answer(conversation(messages));
  };
  waitForClerk(51);
  see("the clerk writes");
  body()->SetVerticalPosition(0.5f);
  waitForClerk(52);
  _world.Step();
  EXPECT_GT(body()->VerticalPosition(), 0.4f) << "he is reading";
  Send("I want no account any more.");
  const auto question = conversation(54);
  question->Answers = {SupportAnswers::KEEP_ACCOUNT, SupportAnswers::DELETE_ACCOUNT};
  Answer(question);
  see("he is asked");
}

TEST_F(SupportDeskTest, WhoseGameIsGoneIsNotToldThatHisWordWasLost) {
  struct Game : RunningGame {
    int64_t AccountId() const override { return Account; }
    int64_t Account = 1;
  } game;
  RunningGame::SetCurrent(&game);
  const auto isTold = [this] {
    const auto messages = _world.Find<ToasterNotificationCenter>()->Owner().GetAllBelow<Engine::Text>();
    return std::ranges::any_of(
        messages, [](const auto& text) { return text->GetText() == Localize("IDS_SUPPORT_FAILED"); });
  };
  Send("NEXT");
  game.Account = 2;
  Answer(nullptr);
  EXPECT_FALSE(isTold());
  Send("NEXT");
  Answer(nullptr);
  EXPECT_TRUE(isTold());
  RunningGame::SetCurrent(nullptr);
}

}  // namespace
}  // namespace Zal
