#include "commands/roster/boosts.h"

#include <gmock/gmock.h>

#include "commands/framework/fake_session.h"
#include "core/prefs/dont_show_again_cache.h"
#include "creatures/growth/boost_menu.h"
#include "creatures/growth/boost_popups.h"
#include "creatures/growth/growth_fixture.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "creatures/stats/aep_helper.h"
#include "engine/scene/template.h"
#include "events/creature_sheet_events.h"
#include "net/protocol/sfc_critical_retry.h"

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
  std::string TextIn(std::string_view name) {
    return Orvex::FindObject(_menu.Owner(), name)->Get<Engine::Text>()->GetText();
  }

  template <class Response>
  static Ptr<Response> Accepted() {
    const auto answer = New<Response>();
    answer->Ok = true;
    answer->Result = CommandResults::OK;
    answer->CreatureId = "mossback";
    answer->AEPResourceTypeId = static_cast<int32_t>(SorvelResourceType::AEP_Attack);
    return answer;
  }

  const FakeSession _session{_world};
  FakeGameServer& _server = *_session.Server;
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
  EXPECT_THAT(TextIn("_current"), testing::Not(testing::HasSubstr("level"))) << "it has none";
  EXPECT_FALSE(Part("_refundButton").Owner().IsActive());

  Give(ATTACK, 100);
  _menu.Refresh(_sheet);
  _world.Step();
  Engine::Tap(Part("_upgradeButton"));
  const auto& upgrade = _server.Latest<SpendAEPOnCreature_Request>();
  EXPECT_EQ(upgrade.Amount, 10);
  EXPECT_EQ(upgrade.AEPGuid, "attack_boost");
  const auto bought = Accepted<SpendAEPOnCreature_Response>();
  bought->ResourceAmount = 25;
  _server.Answer(bought);
  EXPECT_EQ(_creature->GetAepAmount(ATTACK), 25);
  EXPECT_EQ(ResourceManager::Instance().GetCurrencyAmount(ATTACK), 75);

  _menu.Refresh(_sheet);
  _world.Step();
  Engine::Tap(Part("_upgradeButton"));
  EXPECT_EQ(_server.Sent.size(), 1u) << "two levels are the most for a creature of level 2";

  Engine::Tap(Part("_refundButton"));
  Tap("_refundButton");
  const auto& refunded = _server.Latest<RefundAEPFromCreature_Request>();
  EXPECT_EQ(refunded.ClientRefundAmount, 7);
  EXPECT_EQ(refunded.NumberOfLevel, 1);
  const auto taken = Accepted<RefundAEPFromCreature_Response>();
  taken->RefundAmount = 7;
  taken->CreatureAEPDiffAmount = 15;
  _server.Answer(taken);
  const auto refund =
      Orvex::FindObject(*_popups.GetLastPopupOpened(), "_refundButton")->Get<Engine::Button>();
  _world.Step();
  EXPECT_TRUE(refund->IsInteractable()) << "he can go on";
  Tap("_refundButton");
  EXPECT_EQ(_server.Sent.size(), 3u);
  const auto refused = New<RefundAEPFromCreature_Response>();
  refused->Ok = true;
  refused->Result = CommandResults::FAIL_TO_REFUND_AEP;
  _server.Answer(refused);
  _world.Step();
  EXPECT_EQ(Toasts(), 1u);
  EXPECT_TRUE(refund->IsInteractable()) << "he can try again";
  Tap("_closeButton");
  Give(AEPHelper::GetResetTokenResource(AepTierData::AttributeType::Attack), 3);
  AepRefundController::OpenPopup(AepTierData::AttributeType::Attack, true);
  SeePopup();
  EXPECT_THAT(TextOf("_message"), testing::HasSubstr("You have 3"));
  Tap("_refundButton");
  const auto all = Accepted<RefundAEPFromCreature_Response>();
  all->RefundAmount = 10;
  all->CreatureAEPDiffAmount = _creature->GetAepAmount(ATTACK);
  _server.Answer(all);
  _world.Step(2, 0.1f);
  EXPECT_FALSE(_popups.IsPopupOpen()) << "nothing is left to take back";
  AepInfosController::OpenPopup(AepTierData::AttributeType::Attack);
  SeePopup();
  EXPECT_THAT(TextOf("_levels"), testing::HasSubstr("Boost level 2: +5.0%"));
  _creature->AddToAEP(ATTACK, 1'000'000);
  _menu.Refresh(_sheet);
  EXPECT_EQ(TextIn("_next"), "Highest level");
}

TEST_F(BoostsTest, ABoostWhoseAnswerWasLostShowsOnceTheLineIsBack) {
  constexpr int32_t ATTACK = static_cast<int32_t>(SorvelResourceType::AEP_Attack);
  Give(ATTACK, 90);
  const auto repeated = New<SpendAEPOnCreature_Request>();
  repeated->Retry = OrvexNet::SfcRequest::RetryState::Critical;
  repeated->Response = Accepted<SpendAEPOnCreature_Response>();
  repeated->Response->ResourceAmount = 10;
  _server.CriticalRetriesSent.Raise({{repeated}, {}});
  EXPECT_EQ(_creature->GetAepAmount(ATTACK), 10);
  EXPECT_EQ(ResourceManager::Instance().GetCurrencyAmount(ATTACK), 80);
}

}  // namespace
}  // namespace Zal
