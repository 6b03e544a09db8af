#include <gmock/gmock.h>

#include "base/toolbox/scene_extensions.h"
#include "content/made/made_content.h"
#include "core/setup/setup.h"
#include "creatures/sheet/parts/creature_stat_bar_and_icon_controller.h"
#include "creatures/sheet/parts/popup_stat_bar_graph_info.h"
#include "creatures/sheet/parts/sheet_stats.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/interface/layout_group.h"
#include "ui/popups/english_pictures.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/toaster.h"
#include "ui/widgets/widget_fixture.h"

namespace Zal {
namespace {

using Obstacle = StatDistribution::Obstacle;
constexpr EAttributeType ATTACK = EAttributeType::Attack;

class StatBarsTest : public WidgetFixture {
 protected:
  StatBarsTest() {
    AddMadeContent(_world);
    GivePlayer(SorvelResourceType::Softcash, 600);  // two raises, at 250 each
  }
  static Ptr<Creature> MakeCreature() {
    const auto creature = New<Creature>();
    creature->CreatureDataId = "auroryx";
    creature->Level = 15;
    creature->UnassignedPoints = 3;
    for (const auto boost :
         {SorvelResourceType::AEP_Attack, SorvelResourceType::AEP_Health, SorvelResourceType::AEP_Speed})
      creature->SetAepPoints(static_cast<int32_t>(boost), 40);
    creature->Initialize();
    return creature;
  }

  StatDistribution _distribution{MakeCreature()};
};

TEST_F(StatBarsTest, PendingRaisesTakePointsAndMoneyUntilTheyAreTakenBack) {
  for (int i = 0; i < 3; i++) {
    EXPECT_FALSE(_distribution.CanLower(ATTACK));
    _distribution.Raise(ATTACK);
    _distribution.Raise(EAttributeType::Speed);
    EXPECT_EQ(_distribution.AvailableStatTokens(), 1);
    EXPECT_EQ(_distribution.FindObstacle(ATTACK), Obstacle::NoResources);
    _distribution.Raise(ATTACK);
    EXPECT_EQ(_distribution.LevelOffsetOf(ATTACK), 1) << "nothing happens";
    _distribution.Lower(ATTACK);
    _distribution.Lower(EAttributeType::Speed);
    EXPECT_FALSE(_distribution.HasChanges());
    EXPECT_TRUE(_distribution.TotalCost().empty());
  }
  GivePlayer(SorvelResourceType::Softcash, 100000);
  for (int i = 0; i < 3; i++) _distribution.Raise(ATTACK);
  EXPECT_EQ(_distribution.FindObstacle(ATTACK), Obstacle::NoPoints);
}

TEST_F(StatBarsTest, ABarRaisesAndLowersItsStat) {
  Zal::Setup::RunAll(_world);
  _world.AddObject("Popups").Add<PopupManager>();
  _world.AddObject("Toasters").Add<ToasterNotificationCenter>();
  auto& row = _world.AddObject("Row").Add<Engine::HorizontalLayoutGroup>();
  row.Owner().SetParent(&_canvas);
  Engine::RectOf(row).Stretch(100);
  std::vector<CreatureStatBarAndIconController*> bars;
  int changes = 0;
  for (const auto& stat : CreatureStatDistributionHelper::ORDERED_STATS) {
    bars.push_back(&Engine::Instantiate(Engine::Template<CreatureStatBarAndIconController>(), &row.Owner()));
    bars.back()->Initialize(stat.Type, _distribution);
    bars.back()->Changed.Add([&changes] { changes++; });
  }
  const auto textOf = [](const CreatureStatBarAndIconController& bar) {
    return Orvex::FindObject(bar.Owner(), "_value")->Get<Engine::Text>()->GetText();
  };
  const auto part = [&](std::string_view name) { return Orvex::FindObject(bars[0]->Owner(), name); };
  const auto value = [&] { return std::stoi(textOf(*bars[0])); };
  _world.Step();
  const Stats stats = CreatureHelper::CalculateStats(_distribution.GetCreature());
  for (size_t i = 0; i < bars.size(); i++) {
    const StatLook& look = StatLook::Of(CreatureStatDistributionHelper::ORDERED_STATS[i].Type);
    EXPECT_THAT(textOf(*bars[i]), testing::StartsWith(look.TextOf(ValueOf(stats, look.Stat))))
        << look.Name << " is as on the sheet";
  }
  const int before = value();
  EXPECT_NE(Engine::WhatBlocksTap(*part("_downgradeButton")->Get<Engine::Button>()), "");
  for (int i = 0; i < 3; i++) {
    Engine::Tap(*part("_upgradeButton")->Get<Engine::Button>());
    _world.Step(2, 0.5f);
  }
  EnglishPictures::Save(_world, "StatBars");
  EXPECT_GT(value(), before);
  EXPECT_EQ(changes, 2);
  EXPECT_EQ(_world.FindAll<ToasterNotification>().size(), 1u) << "says why not";
  for (int i = 0; i < 2; i++) Engine::Tap(*part("_downgradeButton")->Get<Engine::Button>());
  EXPECT_EQ(value(), before);

  Engine::Tap(*part("_graph")->Get<HoldEventTrigger>());
  EXPECT_TRUE(PopupManager::Instance().IsPopupOpen(PopupStatBarGraphInfo::POPUP_ID));
}

}  // namespace
}  // namespace Zal
