#include "battle/match/match_fixture.h"
#include "battle/model/ability_result.h"
#include "engine/interface/interface_system.h"
#include "engine/rendering/camera.h"
#include "events/health_bar_events.h"
#include "ui/battle/tooltips/ability_tool_tip.h"
#include "ui/battle/tooltips/creature_tool_tip.h"
#include "ui/battle/tooltips/creature_touch.h"
#include "ui/battle/tooltips/status_effects.h"
#include "ui/widgets/tooltip_manager.h"

namespace Zal {
namespace {

Ptr<BattleEffect> Stun(int32_t duration) {
  const auto stun = BattleEffect::Create(EffectKind::Stun).As<BattleEffectDuration>();
  stun->Duration = duration;
  return stun;
}
Ptr<BattleEffect> Stronger(int32_t duration, float share) {
  const auto buff = BattleEffect::Create(EffectKind::BuffAttack).As<BattleEffectBuffDebuff>();
  buff->Duration = duration;
  buff->Percentage = share;
  buff->IsCumulative = true;
  return buff;
}

TEST(StatusEffectsTest, EqualBuffsAreOneAndOnlyTheLongestStunCounts) {
  const auto byAbility = Stun(9).As<BattleEffectDuration>();
  byAbility->IsPassive = true;
  const auto shown = GetShownEffects({Stronger(2, 0.5f), Stun(1), Stronger(3, 0.5f), Stun(2), byAbility,
                                      Stronger(3, 0.5f), Stronger(3, 0.25f)});
  ASSERT_EQ(shown.size(), 3u);
  EXPECT_TRUE(shown[0]->Is(EffectKind::Stun));
  EXPECT_EQ(shown[0]->Duration, 2);
  EXPECT_EQ(shown[1]->Duration, 2);
  EXPECT_EQ(shown[1].As<BattleEffectBuffDebuff>()->StackedEffectCount, 3);
  EXPECT_EQ(shown[2].As<BattleEffectBuffDebuff>()->StackedEffectCount, 1);
}

class BattleTooltipsTest : public MatchFixture {};

TEST_F(BattleTooltipsTest, ACreatureIsFoundWhereItIsSeenAndItsTooltipsOpen) {
  _world.AddObject("Camera").Add<Engine::Camera>().Owner().Tag = Engine::Camera::MAIN_TAG;
  UnitOf(1).Owner().LocalPosition = {-2, -2, 12};
  UnitOf(2).Owner().LocalPosition = {2, 1, 18};
  auto& touch = Engine::Instantiate(Engine::Template<CreatureTouch>());
  _world.Step();
  const Engine::Vector2 screen = Engine::InterfaceSystem::Of(_world).ScreenSize;
  const Engine::Vector3 seen =
      Engine::Camera::Main(_world)->WorldToView(UnitOf(2).Owner().Position() + Engine::Vector3(0, 1, 0));
  EXPECT_EQ(touch.FindCreatureAt({seen.X * screen.X, seen.Y * screen.Y}).Get(), &UnitOf(2));
  EXPECT_FALSE(touch.FindCreatureAt({5, 5}));
  int asked = 0;
  EventDelegate::HealthBarClickedEvent.Add([&](const Engine::Ref<Unit>&) {
    asked++;
    TooltipManager::ShowTooltip(_world.AddObject("Sheet"), _world.AddObject("Screen"));
  });
  for (const int expected : {0, 1}) {
    Engine::Tap(Engine::Vector2{seen.X * screen.X, seen.Y * screen.Y});
    EXPECT_EQ(asked, expected) << "he can ask while he chooses";
    EXPECT_EQ(TooltipManager::IsTooltipShown(), expected == 1);
    EventDelegate::OnIntendedPhaseChanged.Raise(MatchPhase::Unknown, MatchPhase::ActionChoice);
  }
  EXPECT_FALSE(TooltipManager::IsTooltipShown()) << "the next phase has begun";

  UnitOf(2).Effects = {Stun(2), Stronger(3, 0.5f)};
  auto& canvas = _world.AddObject("Screen");
  canvas.Add<Engine::Canvas>();
  CreatureToolTip::Show(UnitOf(2), canvas);
  ASSERT_TRUE(TooltipManager::IsTooltipShown());
  _world.Step(20, 0.05f);
  EnglishPictures::Save(_world, "CreatureToolTip");
  TooltipManager::HideTooltip();

  auto& slot = canvas.AddChild("Slot").Add<Engine::Image>();
  Engine::RectOf(slot).SetSize({300, 260});
  AbilityToolTip::Show(slot, UnitOf(2), 1);
  ASSERT_TRUE(TooltipManager::IsTooltipShown());
  _world.Step(20, 0.05f);
  EnglishPictures::Save(_world, "AbilityToolTip");
  TooltipManager::HideTooltip();
}

}  // namespace
}  // namespace Zal
