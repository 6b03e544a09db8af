#include "core/params/callback.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/reward_list.h"
#include "events/team_selection_events.h"
#include "features/incubators/popup_incubator.h"
#include "features/incubators/popup_incubator_xray_info.h"
#include "features/incubators/popup_mystery_odds.h"
#include "features/incubators/xray_card.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/widgets/hold_event_trigger.h"

namespace Zal {
namespace {

class IncubatorsTest : public GamePopupFixture {
 protected:
  // What the cards say, one after the other.
  std::vector<std::string> Cards(std::string_view part) {
    _world.Step();
    std::vector<std::string> all;
    for (const auto& card : _world.FindAll<XRayCard>()) {
      const auto text = card->Owner().FindChild(part);
      if (text->IsActive()) all.push_back(text->Get<Engine::Text>()->GetText());
    }
    return all;
  }
};

TEST_F(IncubatorsTest, APreviewLeadsToTheXRay) {
  RunningGame::Current().OpenIncubatorPreview(DataLink<RewardData>("incubator_nest").Get());
  ASSERT_TRUE(_popups.IsPopupOpen(PopupIncubator::POPUP_ID));
  EXPECT_EQ(TextOf("_buyButton"), "") << "there is nothing to buy";
  Tap("_infoXRayButton");
  ASSERT_TRUE(_popups.IsPopupOpen(PopupIncubatorXRayInfo::POPUP_ID));
  const auto odds = Cards("_possibilityText");
  EXPECT_GT(odds.size(), 3u);
  EXPECT_EQ(Cards("_amountText").back(), "2 - 10") << "how many gems isn't drawn yet";
  _world.Step(20, 0.1f);
  std::string asked;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::StaticCardHoldEvent, [&asked](const Ptr<CreatureStaticData>& species, bool) {
    asked = Localize(species->LocalizedKeyName);
  });
  for (const auto& card : _world.FindAll<XRayCard>()) {
    const auto name = card->Owner().FindChild("_nameText");
    const auto picture = card->Owner().GetBelow<HoldEventTrigger>();
    if (!name->IsActive() || !Engine::WhatBlocksTap(*picture).empty()) continue;
    Engine::Tap(*picture);
    EXPECT_EQ(asked, name->Get<Engine::Text>()->GetText()) << "a tap asks about the creature";
  }
  EXPECT_NE(asked, "");
  Tap("_closeButton");
  EXPECT_FALSE(_popups.IsPopupOpen(PopupIncubatorXRayInfo::POPUP_ID));
}

TEST_F(IncubatorsTest, TheXRayCountsByTheSameLevelAsThePreview) {
  PopupIncubator::OpenPreview(DataLink<RewardIncubatorV2Data>("incubator_clutch").Get(), 12);
  const std::string total = Localize("IDS_XRAY_TOTAL", {TextOf("_dnaChips")});
  Tap("_infoXRayButton");
  const auto saysTotal = [&total](const auto& text) { return text->GetText() == total; };
  EXPECT_TRUE(std::ranges::any_of(_world.FindAll<Engine::Text>(), saysTotal)) << total;
}

TEST_F(IncubatorsTest, AnIncubatorFromABattleSaysWhatTheButtonDoes) {
  using Keys = IncubatorPreviewParameters;
  const auto parameters = Engine::New<Parameters>();
  PopupIncubator::OpenPopup(parameters);
  EXPECT_FALSE(_popups.IsPopupOpen()) << "there is nothing to show";
  bool isStarted = false;
  parameters->addParam(Keys::INCUBATOR_REWARD, DataLink<RewardIncubatorV2Data>("incubator_clutch").Get());
  parameters->addParam(Keys::NAME, "IDS_INCUBATOR_CLUTCH");
  parameters->addParam(Keys::LEVEL, 3);
  parameters->addParam(Keys::IS_PURCHASABLE, false);
  parameters->addParam(Keys::IS_STATIC_PREVIEW, false);
  parameters->addParam(Keys::IS_BATTLE_INCUBATOR, true);
  parameters->addParam(Keys::ARENA, 2);
  parameters->addParam(Keys::CAN_BE_UNLOCKED, false);
  parameters->addParam(Keys::DISCOUNT, "25");
  parameters->addParam(Keys::UPPER_BUTTON_TEXT, "IDS_BUTTON_OPEN_NOW");
  parameters->addParam(Keys::LOWER_BUTTON_TEXT, "<sprite=1> 7");
  parameters->addParam(Keys::CALLBACK_OK, Always([&isStarted] { isStarted = true; }));
  PopupIncubator::OpenPopup(parameters);
  _world.Step(20, 0.1f);  // until its pictures are there
  EXPECT_EQ(TextOf("_description"), "Arena 2");
  EXPECT_EQ(TextOf("_buyButton"), "Open now  <sprite=1> 7  -25%");
  Tap("_buyButton");
  EXPECT_TRUE(isStarted);
  EXPECT_FALSE(_popups.IsPopupOpen());

  parameters->addParam(Keys::IS_INCUBATING, true);
  parameters->addParam(Keys::TIMER, 3.0f);
  PopupIncubator::OpenPopup(parameters);
  _world.Step(20, 0.1f);
  EXPECT_TRUE(_popups.IsPopupOpen());
  _world.Step(20, 0.1f);
  EXPECT_FALSE(_popups.IsPopupOpen()) << "it has hatched by itself";
}

TEST_F(IncubatorsTest, AMysteryTellsItsOdds) {
  const auto draw = Engine::New<RewardListWeight>();
  for (const auto& [reward, weight] :
       {std::pair("reward_coins", 1), {"reward_gems", 1}, {"incubator_nest", 2}}) {
    draw->WeightList.emplace_back();
    draw->WeightList.back().Reward.Guid = reward;
    draw->WeightList.back().Weight = weight;
  }
  PopupMysteryOdds::OpenPopup(draw, Engine::New<FixedQuantity>(3));
  EXPECT_EQ(Cards("_possibilityText"), (std::vector<std::string>{"25.00%", "25.00%", "50.00%"}));
  EXPECT_EQ(Cards("_amountText"), (std::vector<std::string>{"3", "3", "3"}));
  SeePopup();
  EXPECT_EQ(XRayCard::ToText(0.999), "<1%");
  EXPECT_EQ(XRayCard::ToText(100), "100%");
}

}  // namespace
}  // namespace Zal
