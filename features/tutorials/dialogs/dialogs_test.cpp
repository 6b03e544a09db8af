#include "engine/interface/canvas_group.h"
#include "features/tutorials/dialogs/popup_tutorial_dialog.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

class TutorialDialogTest : public GamePopupFixture {
 protected:
  void TapScreen() {
    _world.Step(2, 0.05f);
    Engine::Tap(Engine::Vector2(540, 1200));
    _world.Step(2, 0.05f);
  }
  Engine::Ref<PopupTutorialDialog> Popup() { return _world.Find<PopupTutorialDialog>(); }
  std::string Body() { return TextOf("_body"); }

  const PopupTutorialDialog::Dialogs _dialogs{DataLink<TutorialDialogData>("tutorial_duel_attack"),
                                              DataLink<TutorialDialogData>("tutorial_duel_won")};
};

TEST_F(TutorialDialogTest, ATapShowsAllThenGoesOn) {
  const auto told = _interface.Start(PopupTutorialDialog::Tell(_dialogs));
  _world.Find<TextTeletype>()->TypingSpeedByCharacterInSeconds = 60;  // he always taps before its end
  SeePopup();
  _world.Step(6, 0.04f);  // a new popup hears no taps
  const std::string first = Body();
  TapScreen();
  SeePopup();
  EXPECT_EQ(Body(), first) << "the tap only ends the typing";
  TapScreen();
  EXPECT_NE(Body(), first);
  TapScreen();
  EXPECT_TRUE(told.IsRunning());
  TapScreen();
  EXPECT_FALSE(told.IsRunning());
  _world.Step(10, 0.05f);
  EXPECT_FALSE(Popup());
}

TEST_F(TutorialDialogTest, OneThatStaysLetsTouchesThrough) {
  const auto popup = PopupTutorialDialog::Open({_dialogs[0]}, DialogEnd::Stays);
  EXPECT_FALSE(popup->Sibling<Engine::CanvasGroup>().BlocksRaycasts);
  const auto next = PopupTutorialDialog::Open(_dialogs, DialogEnd::Stays);
  EXPECT_TRUE(next->Sibling<Engine::CanvasGroup>().BlocksRaycasts) << "another one follows";
  PopupTutorialDialog::CloseOpen();
  _world.Step(10, 0.05f);
  EXPECT_FALSE(Popup());
}

TEST_F(TutorialDialogTest, NobodyWaitsForNothing) {
  const auto told = _interface.Start(PopupTutorialDialog::Tell({}));
  _world.Step(2);
  EXPECT_FALSE(told.IsRunning());
}

}  // namespace
}  // namespace Zal
