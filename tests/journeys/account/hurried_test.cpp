// Somebody taps twice at one place. The second tap answers nothing that has come there in between.
#include "app/system_sheet.h"
#include "engine/device/device.h"
#include "engine/interface/interface_input.h"
#include "engine/scene/template.h"
#include "platform/accounts/popup_account.h"
#include "platform/consent/popup_legal.h"
#include "session/login/multi_login_fallback_buttons.h"
#include "tests/journeys/fixtures/game_fixture.h"
#include "ui/popups/generic/popup_confirmation.h"

namespace Zal {
namespace {

class HurriedJourney : public GameFixture {
 public:
  using Screen = Engine::Ref<Engine::SceneObject>;

  static Engine::SystemQuestions& Questions() {
    return Engine::World::Current().Get<Engine::Device>().Questions;
  }
  // In each world anew. It asks for no permissions here.
  void AddSheet() {
    Questions().UsualAnswer = nullptr;
    _world->Scenes.KeepAcrossScenes(Engine::Instantiate(Engine::Template<SystemSheet>()).Owner());
  }
  // What he sees; none until it is there.
  Screen Sheet() { return Questions().Current() ? _world->Find<SystemSheet>()->Owner() : Screen(); }
  Screen OnTop(std::string_view popupId) {
    return !Sheet() && PopupManager::Instance().IsLastPopupOpened(popupId)
               ? PopupManager::Instance().GetLastPopupOpened()
               : Screen();
  }
  Screen Account() { return OnTop(PopupAccount::POPUP_ID); }
  Screen Question() { return OnTop(PopupConfirmation::POPUP_ID); }
  Screen Logins() {
    const bool isShown = LoginManager::IsValid() && LoginManager::Instance().IsFallbackScreenShown;
    if (!isShown || Sheet()) return {};
    Engine::SceneObject& logins = _world->Find<MultiLoginFallbackButtons>()->Owner();
    // Once he has chosen, they wait.
    return Button(logins, "_googleButton")->IsInteractable() ? Screen(logins) : Screen();
  }
  static Engine::Ref<Engine::Button> Button(Engine::SceneObject& screen, std::string_view name) {
    return Orvex::FindObject(screen, name)->GetBelow<Engine::Button>();
  }
  static std::string LabelOf(const Engine::Button& button) {
    return button.Owner().GetBelow<Engine::Text>()->GetText();
  }
  Engine::Ref<Engine::Button> Answer(size_t answer) {
    return Sheet()->GetAllBelow<Engine::Button>().at(answer);
  }

  // At the same place, once something else has come there.
  void TapTwice(const Engine::Ref<Engine::Button>& button, Screen (HurriedJourney::*next)()) {
    SCOPED_TRACE(LabelOf(*button));
    ASSERT_TRUE(RunUntil([&] { return Engine::WhatBlocksTap(*button).empty(); }));
    _world->Step(15, 0.04f);  // he has seen it
    const Engine::Vector2 place = Engine::RectOf(*button).WorldRectangle().Centre();
    Engine::Tap(place);
    ASSERT_TRUE(RunUntil([&] { return bool((this->*next)()); }));
    _world->Step(8, 0.04f);
    LeavePicture("Hurried" + std::to_string(_pictures++));
    const auto under = Engine::InterfaceInput::Of(*_world).ObjectAt(place);
    if (under && under->GetAbove<Engine::Button>()) _answersUnderFinger++;
    Engine::Tap(place);
    _world->Step();
    ASSERT_TRUE((this->*next)()) << (under ? under->Path() : "");
  }
  int _answersUnderFinger = 0;
  int _pictures = 0;
};

TEST_F(HurriedJourney, NothingIsAnsweredUnread) {
  StartGame();
  SeePopup(PopupLegal::POPUP_ID);
  TapOnPopup("_proceedButton");
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  ASSERT_TRUE(RunUntil([this] { return _world->Scenes.Find("MainMenu") != nullptr; }));
  _world->Step(20, 0.05f);
  PopupManager::Instance().CloseAllPopup();
  AddSheet();
  PopupManager::Instance().Show(PopupAccount::POPUP_ID);

  TapTwice(Button(*Account(), "_otherPlayerButton"), &HurriedJourney::Question);
  TapTwice(Button(*Question(), "_denyButton"), &HurriedJourney::Account);
  TapTwice(Button(*Account(), "_platformLogin"), &HurriedJourney::Sheet);
  TapTwice(Answer(1), &HurriedJourney::Account);  // not now
  TapTwice(Button(*Account(), "_platformLogin"), &HurriedJourney::Sheet);
  TapTwice(Answer(0), &HurriedJourney::Account);
  const auto google = Button(*Account(), "_platformLogin");
  ASSERT_TRUE(RunUntil([&] { return LabelOf(*google).starts_with("Log out"); }));
  EXPECT_FALSE(google->IsInteractable()) << "he may tap once more to connect";
  TapTwice(google, &HurriedJourney::Logins);
  AddSheet();
  TapTwice(Button(*Logins(), "_googleButton"), &HurriedJourney::Sheet);
  TapTwice(Answer(2), &HurriedJourney::Logins);
  TapTwice(Button(*Logins(), "_googleButton"), &HurriedJourney::Sheet);
  TapTwice(Answer(1), &HurriedJourney::Question);  // with a new account
  EXPECT_GE(_answersUnderFinger, 3) << "nothing has tempted him";
}

}  // namespace
}  // namespace Zal
