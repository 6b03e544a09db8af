#include "commands/framework/command_ids.h"
#include "engine/core/listeners.h"
#include "events/command_events.h"
#include "events/shell_events.h"
#include "features/unlocks/actions/conditional_actions.h"
#include "ui/widgets/widget_fixture.h"

namespace Zal {
namespace {

class ActionsTest : public WidgetFixture {};

TEST_F(ActionsTest, ATapOnClosedBattlesOpensThemOrSaysThatTheyAreClosed) {
  int told = 0;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::LockedBattleEvent, [&told] { told++; });
  Engine::SceneObject& tab = _canvas.AddChild("_battleTab");
  ConditionalToggle& toggle = tab.Add<ConditionalToggle>();
  tab.Add<LockedBattleConditionalAction>();
  const auto rules = DataManager::Instance().Data.UnlockableConfig.Get();
  auto& level = PlayerSave::Instance().PlayerStatus->Level;
  level = rules->GetUnlockableRequiredLevel(Unlockable::Battle) - 1;
  toggle.OnPointerClick({});
  EXPECT_EQ(told, 1);
  EXPECT_FALSE(toggle.IsOn());
  std::string asked;
  listeners.Add(EventDelegate::ExecuteCommand,
                [&asked](const std::string& command, const Ptr<Parameters>&) { asked = command; });
  level++;
  toggle.OnPointerClick({});
  EXPECT_EQ(asked, CommandIds::SET_UNLOCKABLE);
  EXPECT_EQ(told, 1);
  PlayerSave::Instance().AddUnlockFeature("Battle", 5);
  toggle.OnPointerClick({});
  EXPECT_TRUE(toggle.IsOn());
}

TEST_F(ActionsTest, NotificationsAreAskedForOnce) {
  NotificationShownConditionalAction& action = Add<NotificationShownConditionalAction>("_ask");
  EXPECT_TRUE(action.CanExecute());
  PlayerSave::Instance().PlayerStatus->IsNotificationPermissionHasBeenAsked = true;
  EXPECT_FALSE(action.CanExecute());
}

}  // namespace
}  // namespace Zal
