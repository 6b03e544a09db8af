#include "base/values/units_of_time.h"
#include "creatures/revive/popup_creature_revive_animations.h"
#include "creatures/revive/popup_revive_creature.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_type_data.h"
#include "session/player/resource_manager.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

class ReviveTest : public GamePopupFixture {
 protected:
  static Ptr<Creature> Fallen(const std::string& species) {
    const auto creature = Engine::New<Creature>();
    creature->CreatureDataId = species;
    creature->Level = 5;
    creature->Initialize();
    creature->CreatureHpState->IsDead = true;
    return creature;
  }
  static Ptr<IResourceCost> Price(int64_t amount) {
    const auto cost = Engine::New<ResourceCost>();
    cost->ResourceData = DataLink<ResourceTypeData>("coins");
    cost->Amount = Engine::New<FixedQuantity>(int32_t(amount));
    return cost;
  }
  Ptr<Parameters> For(const PopupReviveCreature::Creatures& creatures) {
    const auto parameters = Engine::New<Parameters>();
    parameters->addParam(PopupReviveCreature::CREATURES, creatures);
    parameters->addParam(PopupReviveCreature::END_TIMESTAMP,
                         RunningGame::Current().ServerTime() + Orvex::MS_PER_HOUR);
    return parameters;
  }
  bool IsOpen(std::string_view popup) const { return _popups.IsPopupOpen(popup); }

  const Engine::TaskSource<bool> _answer;
};

TEST_F(ReviveTest, SeveralComeBackForFreeOnATrialIsle) {
  const PopupReviveCreature::Creatures fallen = {Fallen("mossback"), Fallen("glimmertail"),
                                                 Fallen("mistlurk"), Fallen("mossback")};
  const auto parameters = For(fallen);
  parameters->addParam(PopupReviveCreature::IS_ISLE_OF_TRIALS, true);
  parameters->addParam(PopupReviveCreature::CONFIRMATION_ACTION,
                       PopupReviveCreature::ReviveAction([&](const auto& all) {
                         EXPECT_EQ(all, fallen);
                         return _answer.GetTask();
                       }));
  PopupReviveCreature::OpenPopup(parameters);
  SeePopup();
  Tap("_freeReviveButton");
  EXPECT_FALSE(IsOpen(PopupCreatureReviveAnimations::POPUP_ID)) << "the server hasn't said so";
  _answer.SetResult(true);
  _world.Step();
  EXPECT_FALSE(IsOpen(PopupReviveCreature::POPUP_ID));
  ASSERT_TRUE(IsOpen(PopupCreatureReviveAnimations::POPUP_ID));
  SeePopup();
  _world.Step(60, 0.05f);
  EXPECT_FALSE(IsOpen(PopupCreatureReviveAnimations::POPUP_ID)) << "it ends by itself";
}

TEST_F(ReviveTest, ATourTakesAPriceForOne) {
  ResourceManager::Instance().SetCurrencies({{DataLink<ResourceTypeData>("coins").Get()->TypeId, 500}});

  const auto two = For({Fallen("mossback"), Fallen("mistlurk")});
  two->addParam(PopupReviveCreature::REVIVE_COST, Price(100));
  two->addParam(PopupReviveCreature::NUMBER_OF_REVIVES_REMAINING, 2);
  PopupReviveCreature::OpenPopup(two);
  PopupReviveCreature::OpenPopup(For({Fallen("mossback")}));
  EXPECT_FALSE(_popups.IsPopupOpen()) << "it is neither for two nor for free";

  const auto one = For({Fallen("mossback")});
  one->addParam(PopupReviveCreature::REVIVE_COST, Price(100));
  one->addParam(PopupReviveCreature::NUMBER_OF_REVIVES_REMAINING, 2);
  one->addParam(PopupReviveCreature::CONFIRMATION_ACTION,
                PopupReviveCreature::ReviveAction([this](const auto&) { return _answer.GetTask(); }));
  PopupReviveCreature::OpenPopup(one);
  EXPECT_EQ(TextOf("_revivesRemainingText"), "Revivals left: 2");
  Tap("_buyButton");
  _answer.SetResult(false);
  _world.Step();
  EXPECT_FALSE(_popups.IsPopupOpen()) << "a refusal brings nobody back";
}

}  // namespace
}  // namespace Zal
