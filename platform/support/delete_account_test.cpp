#include "core/util/localize.h"
#include "platform/support/delete_account_controller.h"
#include "ui/popups/popup_fixture.h"

namespace Zal {
namespace {

class DeleteAccountTest : public PopupFixture {
 protected:
  DeleteAccountController& _controller = _world.AddObject("Managers").Add<DeleteAccountController>();
};

TEST_F(DeleteAccountTest, ASecondTapSkipsNoQuestion) {
  const auto find = [this] { return Orvex::FindObject(*_popups.GetLastPopupOpened(), "_confirmButton"); };
  const auto tapAgain = [this](Engine::Vector2 place) {
    _world.Step(15, 0.04f);
    Engine::Tap(place);
    _world.Step();
  };
  _controller.Begin();
  SeePopup();
  const auto place = Engine::RectOf(*find()).WorldRectangle().Centre();
  tapAgain(place);
  EXPECT_EQ(TextOf("_title"), Localize("IDS_DELETE_ACCOUNT"))
      << "he has just tapped the button that leads here";
  _world.Step(20, 0.04f);
  Tap("_confirmButton");
  SeePopup();
  tapAgain(place);
  EXPECT_EQ(TextOf("_title"), Localize("IDS_DELETE_ACCOUNT_SURE"));
  EXPECT_EQ(_controller.State(), AccountDeletionState::RequestInitiated);
  _world.Step(20, 0.04f);
  EXPECT_TRUE(find()->Get<Engine::Button>()->IsInteractable());
}

}  // namespace
}  // namespace Zal
