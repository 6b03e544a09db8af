#include "commands/roster/boosts.h"

#include <gmock/gmock.h>

#include "core/prefs/dont_show_again_cache.h"
#include "creatures/growth/boost_menu.h"
#include "creatures/growth/boost_popups.h"
#include "creatures/growth/growth_fixture.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "creatures/stats/aep_helper.h"
#include "engine/scene/template.h"
#include "events/creature_sheet_events.h"

namespace Zal {
namespace {

class BoostsTest : public GrowthFixture {
 protected:
  BoostsTest() {
    PlayerSave::Instance().AddUnlockFeature("AEPs", 1);
    _sheet.SetData(_creature->Data);
    _menu.Owner().SetActive(_menu.Refresh(_sheet));
  }
  Engine::Button& Part(std::string_view name) {
    return *Orvex::FindObject(_menu.Owner(), name)->Get<Engine::Button>();
  }

  Engine::Ptr<Creature> _creature = Own("mossback", 2);
  CharacterSheetModel& _sheet = _world.AddObject("Sheet").Add<CharacterSheetModel>();
  CharacterSheetAep& _menu = Engine::Instantiate(Engine::Template<CharacterSheetAep>());
};

TEST_F(BoostsTest, LevelsAreBoughtAsFarAsTheCreatureHasGrownAndTakenBack) {
  constexpr int32_t ATTACK = static_cast<int32_t>(SorvelResourceType::AEP_Attack);
  EXPECT_FALSE(_menu.Owner().IsActive()) << "it opens from the stats";
  EventDelegate::FireOpenCharactersheetAepEvent(AepAttributeType{});
  ASSERT_TRUE(_menu.Owner().IsActive());
  EXPECT_FALSE(Part("_upgradeButton").Owner().IsActive()) << "the explanation comes first";
  _world.Step();
  Engine::Tap(Part("_continueButton"));
  EXPECT_FALSE(Part("_upgradeButton").IsInteractable()) << "points are missing";
  EXPECT_FALSE(Part("_refundButton").Owner().IsActive());

  Give(ATTACK, 100);
  _menu.Refresh(_sheet);
  _world.Step();
  Engine::Tap(Part("_upgradeButton"));
  ASSERT_EQ(_sent, std::vector<std::string>{CommandIds::SPEND_AEP_ON_CREATURE});
  EXPECT_EQ(_arguments->getParam<int64_t>(SpendAEPs_Dispatcher::AMOUNT), 10);
  EXPECT_EQ(_arguments->getParam<std::string>(SpendAEPs_Dispatcher::AEP_ID), "attack_boost");

  _creature->AddToAEP(ATTACK, 25);
  _menu.Refresh(_sheet);
  _world.Step();
  Engine::Tap(Part("_upgradeButton"));
  EXPECT_EQ(_sent.size(), 1u) << "two levels are the most for a creature of level 2";

  Engine::Tap(Part("_refundButton"));
  Tap("_refundButton");
  EXPECT_EQ(_sent.back(), CommandIds::REFUND_AEP_FROM_CREATURE);
  EXPECT_EQ(_arguments->getParam<int64_t>(RefundAEPs_Dispatcher::CLIENT_COST), 7);
  EXPECT_EQ(_arguments->getParam<int64_t>(RefundAEPs_Dispatcher::NUMBER_OF_LEVEL), 1);
  const size_t sent = _sent.size();
  _creature->AddToAEP(ATTACK, -15);
  EventDelegate::FireRefundAEPFromCreatureDone(_creature);
  const auto refund =
      Orvex::FindObject(*_popups.GetLastPopupOpened(), "_refundButton")->Get<Engine::Button>();
  EXPECT_FALSE(refund->IsInteractable()) << "the player still sees the level before";
  _world.Step(10, 0.1f);
  Tap("_refundButton");
  EXPECT_EQ(_sent.size(), sent + 1);
  Tap("_closeButton");
  Give(AEPHelper::GetResetTokenResource(AepTierData::AttributeType::Attack), 3);
  AepRefundController::OpenPopup(AepTierData::AttributeType::Attack, true);
  SeePopup();
  EXPECT_THAT(TextOf("_message"), testing::HasSubstr("You have 3"));
  Tap("_closeButton");
  AepInfosController::OpenPopup(AepTierData::AttributeType::Attack);
  SeePopup();
  EXPECT_THAT(TextOf("_levels"), testing::HasSubstr("Boost level 2: +5.0%"));
}

}  // namespace
}  // namespace Zal
