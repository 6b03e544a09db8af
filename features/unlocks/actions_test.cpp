#include "commands/account/unlock_commands.h"
#include "commands/framework/fake_session.h"
#include "engine/core/listeners.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "features/unlocks/conditional_actions.h"
#include "ui/shell/navigation_persistent_datas.h"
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
  DefineCommand<SetUnlockable_Request>(toggle.GetWorld());
  const FakeSession session(toggle.GetWorld());
  level++;
  toggle.OnPointerClick({});
  EXPECT_EQ(session.Server->Latest<SetUnlockable_Request>().UnlockableId, "Battle");
  EXPECT_EQ(told, 1);
  std::vector<int32_t> pages;
  listeners.Add(EventDelegate::SnapToElement, [&pages](int32_t page, const auto&) { pages.push_back(page); });
  PlayerSave::Instance().AddUnlockFeature("Battle", 5);
  EventDelegate::FireUnlockedEvent(Unlockable::Battle);
  EXPECT_EQ(pages, std::vector{MainMenuIndexes::BATTLE_INDEX}) << "he wanted to go there";
  toggle.OnPointerClick({});
  EXPECT_TRUE(toggle.IsOn());
}

}  // namespace
}  // namespace Zal
