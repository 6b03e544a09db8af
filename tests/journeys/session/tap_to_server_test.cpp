// The whole way of a tap: over a screen, a popup and a command to the backend, and back onto the screen.
#include <atomic>

#include "backend/framework/command_table.h"
#include "commands/account/get_resources.h"
#include "commands/framework/command_ids.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "events/command_events.h"
#include "tests/journeys/fixtures/game_fixture.h"
#include "ui/main_menu/main_menu_screen.h"
#include "ui/popups/popup.h"
#include "ui/popups/popup_templates.h"
#include "ui/shell/ui_canvas.h"
#include "ui/shell/ui_manager.h"

namespace Zal {
namespace {

// Asks the server for coins as often as the player likes.
class PopupFountain : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupFountain";
  static constexpr Key<std::string> MESSAGE_KEY = "Message";

  void Describe(Fields& fields) override {
    fields("_message", _message);
    fields("_drawButton", _drawButton);
  }

 private:
  void SetPopupParameters(const Parameters& parameters) override {
    _message->SetText(parameters.getParam(MESSAGE_KEY));
    _listeners.Add(_drawButton->Clicked,
                   [] { EventDelegate::OnExecuteDefaultCommand(CommandIds::GET_RESOURCES); });
  }

  Ref<Text> _message;
  Ref<Button> _drawButton;
};

// Lies over the main menu.
class FountainScreen : public Engine::Component {
 public:
  void Describe(Fields& fields) override {
    fields("_canvas", _canvas, Engine::OnSameObject{});
    fields("_openButton", OpenButton);
  }
  void ArrangeTemplate() override { _canvas->Canvas().SetSortingLayer("MenuOverlay"); }
  Ref<Button> OpenButton;

 private:
  void OnEnabled() override {
    _listeners.Add(OpenButton->Clicked, [] {
      const auto parameters = New<Parameters>();
      parameters->addParam(PopupFountain::MESSAGE_KEY, "Who draws gets 5 coins.");
      PopupManager::Instance().Show(PopupFountain::POPUP_ID, parameters);
    });
  }

  Ref<UiCanvas> _canvas;
};

// Gives 5 coins more each time it is asked, and counts that.
std::shared_ptr<std::atomic<int>> AddFountain(LocalBackend& backend) {
  const auto draws = std::make_shared<std::atomic<int>>(0);
  backend.AddCommands([draws](Backend::CommandTable& commands) {
    commands.Add<GetResources_Request>(
        [draws](Backend::Session&, const GetResources_Request&, GetResources_Response& answer) {
          TypeAmount& coins = answer.Resources.emplace_back();
          coins.ResourceType = static_cast<int64_t>(SorvelResourceType::Softcash);
          coins.ResourceAmount = 5 * ++*draws;
        });
  });
  return draws;
}

class TapToServerTest : public GameFixture {
 protected:
  bool SeeOnMainMenu(const std::string& text) {
    return RunUntil([this, &text] {
      for (const auto& shown : _world->Find<MainMenuScreen>()->Owner().GetAllBelow<Text>()) {
        if (shown->GetText() == text) return true;
      }
      return false;
    });
  }
};

TEST_F(TapToServerTest, ATapReachesTheBackendAtOnceAndItsAnswerTheScreen) {
  StartGame(Player::IsAbsent);
  const auto draws = AddFountain(Backend());
  DefinePopup<PopupFountain>(*_world);
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  ASSERT_TRUE(SeeOnMainMenu("5"));

  const FountainScreen& screen = Engine::Instantiate(Engine::Template<FountainScreen>());
  _world->Step();
  // The game asks first for what the player missed, and takes no taps meanwhile.
  ASSERT_TRUE(RunUntil([] { return !UIManager::Instance().IsInputsAllBlocked(); }));
  Engine::Tap(screen.OpenButton);
  EXPECT_EQ(SeePopup(PopupFountain::POPUP_ID), "Who draws gets 5 coins.");

  TapPopup();
  EXPECT_TRUE(Engine::RepeatUntil([&] { return *draws == 2; }, [] {})) << "without another frame";
  EXPECT_TRUE(SeeOnMainMenu("10"));

  Engine::PressBackButton();
  _world->Step();
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen());
}

}  // namespace
}  // namespace Zal
