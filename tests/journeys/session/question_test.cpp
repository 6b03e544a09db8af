// What the player is asked while he has the game open can be answered, whatever else waits meanwhile.
#include "backend/administration/administration.h"
#include "backend/framework/operators.h"
#include "devtools/options/options_tool.h"
#include "devtools/options/sorvel_connection_info.h"
#include "platform/consent/popup_legal.h"
#include "tests/journeys/fixtures/shared_backend.h"

namespace Zal {
namespace {

class QuestionJourney : public SharedBackendFixture {
 protected:
  void ChangeTerms(const std::string& version) {
    const std::string access = std::string("server/persistent/backend/") + Backend::Administration::ACCESS;
    OptionsTool(Orvex::SorvelConnectionInfo::SignIn(_home.PathOf(access)))
        .Set(Backend::ServiceNotice::OPTION, R"({"terms": ")" + version + R"("})");
  }
  void TurnAwayUntilSessionEnds() {
    _world->SetPaused(true);
    ASSERT_TRUE(RunUntil([] { return !LoginManager::Instance().IsConnected(); }));
  }
};

TEST_F(QuestionJourney, WhoComesBackToNewTermsAgreesAndPlaysOn) {
  StartBackend({.Level = 12});
  // At the first start he agrees by himself, since nobody is there to be asked.
  for (int start = 0; start < 2; start++) {
    StartGameAs(Words("own"));
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  }
  ASSERT_TRUE(RunUntil([] { return !MainMenuSequencer::IsUnderWay(); }));  // or its calendar waits for him
  _world->Get<Engine::Device>().TestLab.IsPlayerAbsent = false;
  TurnAwayUntilSessionEnds();
  ChangeTerms("2");
  _world->SetPaused(false);
  ASSERT_NE(SeePopup(PopupLegal::POPUP_ID), "");
  TapOnPopup("_proceedButton");
  EXPECT_TRUE(RunUntil([] {
    return LoginManager::Instance().IsConnected() && !PopupManager::Instance().IsPopupOpen() &&
           !UIManager::Instance().IsInputsAllBlocked();
  }));
  EXPECT_TRUE(IsAt(GameState::MainMenu));
}

}  // namespace
}  // namespace Zal
