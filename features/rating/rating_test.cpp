// Players are asked how they like the game after a good moment, and not again once they have said so.
#include <gtest/gtest.h>

#include "base/values/units_of_time.h"
#include "creatures/sheet/lab/unlock_flow.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/device/device.h"
#include "events/creature_upgrade_events.h"
#include "features/rating/popup_rate_this_app.h"
#include "features/rating/rate_this_app_manager.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

class RatingTest : public GamePopupFixture {
 protected:
  RatingTest() { _world.AddObject("Rating").Add<RateThisAppManager>(); }
  // Whether he is asked then.
  bool Unlock(const std::string& rarity) {
    const auto creature = Engine::New<Creature>();
    for (const auto& [guid, species] : GetTable<CreatureStaticData>())
      if (species->Rarity()->DevName == rarity) creature->Data = species;
    const auto parameters = Engine::New<Parameters>();
    parameters->addParam(UnlockFlowParameters::CREATURE_DATA_ID, creature);
    parameters->addParam(UnlockFlowParameters::TRIGGER_RATE_THIS_APP, true);
    EventDelegate::FireStartUnlockFlowEvent(parameters);
    EXPECT_FALSE(_popups.IsPopupOpen()) << "he looks at his creature";
    EventDelegate::FireUnlockFlowEndedEvent();
    _world.Step(20, 0.1f);
    return _popups.IsPopupOpen(PopupRateThisApp::POPUP_ID);
  }

  Engine::SystemRequests& _system = _world.Get<Engine::Device>().Requests;
};

TEST_F(RatingTest, WhoAnswersLaterIsAskedAgainAndWhoRatesItIsNot) {
  EXPECT_FALSE(Unlock("Common"));
  _player.HasDoneTutorial = false;
  EXPECT_FALSE(Unlock("Epic")) << "in the tutorial";
  _player.HasDoneTutorial = true;
  ASSERT_TRUE(Unlock("Epic"));
  Tap("_laterToRateButton");
  EXPECT_FALSE(Unlock("Epic"));
  _world.Step(8.0f * Orvex::SECONDS_PER_DAY);
  ASSERT_TRUE(Unlock("Epic"));
  EXPECT_TRUE(_system.Latest().empty());
  Tap("_acceptToRateButton");
  EXPECT_EQ(_system.Latest().back().Kind, Engine::SystemRequestKind::AskForRating);
  _world.Step(100.0f * Orvex::SECONDS_PER_DAY);
  EXPECT_FALSE(Unlock("Epic"));
}

}  // namespace
}  // namespace Zal
