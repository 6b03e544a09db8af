#include <gtest/gtest.h>

#include "content/bundles/asset_bundle_manager.h"
#include "engine/core/log.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/text.h"
#include "engine/scene/template.h"
#include "events/shell_events.h"
#include "events/start_up_events.h"
#include "ui/shell/input_block.h"
#include "ui/shell/loading_screen_drone.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/ui_canvas.h"
#include "ui/shell/ui_manager.h"

namespace Zal {
namespace {

using Engine::Ref;
using Engine::SortingLayer;
using Engine::World;

class ShellTest : public testing::Test {
 protected:
  // A canvas in the layer "Popup" with parts of these orders.
  UiCanvas& Open(const std::vector<int32_t>& orders) {
    Engine::SceneObject& object = _world.AddObject("Screen");
    object.SetActive(false);
    object.Add<Engine::Canvas>().SetSortingLayer("Popup");
    object.Add<Engine::CanvasGroup>();
    for (const int32_t order : orders) {
      Engine::SortingGroup& part = object.AddChild("Part").Add<Engine::SortingGroup>();
      part.SetSortingLayer("Popup");
      part.SortingOrder = order;
    }
    UiCanvas& canvas = object.Add<UiCanvas>();
    object.SetActive(true);
    return canvas;
  }
  static std::vector<int32_t> OrdersOf(const UiCanvas& canvas) {
    std::vector<int32_t> orders;
    for (const auto& part : canvas.Owner().GetAllBelow<Engine::SortingGroup>()) {
      orders.push_back(part->SortingOrder);
    }
    return orders;
  }
  static bool IsUsable(const UiCanvas& canvas) {
    return canvas.Owner().Get<Engine::CanvasGroup>()->IsInteractable();
  }
  using Orders = std::vector<int32_t>;

  World _world;
  UIManager& _manager = Engine::Instantiate(Engine::Template<UIManager>());
};

TEST_F(ShellTest, ALayerIsBlockedWhileAnybodyBlocksIt) {
  UiCanvas& canvas = Open({});
  InputBlock gift("Gift", {"Popup"}), mail("Mail", {"Popup"});
  EXPECT_FALSE(IsUsable(canvas));
  EXPECT_FALSE(IsUsable(Open({}))) << "a canvas that opens meanwhile";
  EXPECT_FALSE(_manager.IsBlockedInput("TopBar"));
  gift = {};
  EXPECT_FALSE(IsUsable(canvas)) << "nobody lifts a block of another's";
  mail = {};
  EXPECT_TRUE(IsUsable(canvas));

  const InputBlock layer("Gift", {"Popup"}), all("Gift");
  _manager.ClearAllBlockedInputs();
  EXPECT_TRUE(IsUsable(canvas));
  EXPECT_FALSE(_manager.IsInputsAllBlocked());
}

TEST_F(ShellTest, ABlockEndsWithWhoeverWaits) {
  UiCanvas& canvas = Open({});
  const auto another = std::make_unique<InputBlock>("Gift");
  {
    const InputBlock all("Gift"), layer("Gift", {"Popup"});
    EXPECT_FALSE(IsUsable(canvas));
    const FreeInput free;
    EXPECT_FALSE(_manager.IsInputsAllBlocked());
  }
  EXPECT_TRUE(IsUsable(canvas));
  EXPECT_TRUE(_manager.IsInputsAllBlocked()) << "the other one still waits, for the same reason";
  InputBlock taken("Gift"), kept = taken;
  taken = {};
  _manager.FreeAllInputs();
  EXPECT_FALSE(_manager.IsInputsAllBlocked());
  kept = InputBlock("Mail");
  EXPECT_TRUE(_manager.IsInputsAllBlocked());
}

TEST_F(ShellTest, CanvasesStackInTheirLayer) {
  UiCanvas& first = Open({0, 3});
  UiCanvas& second = Open({0, 3});
  EXPECT_EQ(OrdersOf(first), Orders({0, 3}));
  EXPECT_EQ(OrdersOf(second), Orders({4, 7}));
  _world.DestroyNow(second.Owner());
  UiCanvas& third = Open({-2, 1});
  EXPECT_EQ(OrdersOf(third), Orders({2, 5})) << "the second gave its room back";

  third.OverrideAndUpdateSortingLayers(SortingLayer::Find("Error"));
  EXPECT_EQ(third.Canvas().SortingLayerName(), "Error");
  EXPECT_EQ(OrdersOf(Open({0})), Orders({4})) << "only the first is left there";
  third.ResetSortingLayerOffsets();
  third.ResetSortingLayerOffsets();
  EXPECT_EQ(OrdersOf(Open({0})), Orders({5})) << "over the last";
  _world.DestroyNow(first.Owner());
  EXPECT_EQ(OrdersOf(Open({0})), Orders({6})) << "what was opened later stays where it is";
}

TEST_F(ShellTest, EffectsRiseAboveWhatIsInALayer) {
  const SortingLayer& menu = SortingLayer::Find("Menu");
  Engine::Canvas& other = _world.AddObject("Other").Add<Engine::Canvas>();
  other.SetSortingLayer(menu);
  other.SortingOrder = 5;
  UiCanvas& lifted = Open({0, 5, 7});
  lifted.SetChildrenAboveHighestSortingOrderInLayer(menu);
  EXPECT_EQ(OrdersOf(lifted), Orders({6, 11, 7}));
}

TEST_F(ShellTest, TheLoadingScreenCoversTheGameUntilItIsClosed) {
  LoadingScreenManager& manager = _world.AddObject("Manager").Add<LoadingScreenManager>();
  std::vector<GameState> started;
  EventDelegate::OnLoadingScreenStarted.Add([&](GameState state) { started.push_back(state); });
  EXPECT_FALSE(manager.IsLoadingScreenActive());
  EXPECT_TRUE(manager.DroneScreenSound && manager.LabScreenSound);
  for (const GameState state : {GameState::MainMenu, GameState::Battle}) manager.ShowLoadingScreen(state);
  EventDelegate::FireDownloadOperationPushedEvent();
  EXPECT_TRUE(manager.IsLoadingScreenActive());
  EXPECT_EQ(started, std::vector({GameState::MainMenu, GameState::Battle}));
  _world.Step();
  const Ref<Engine::SceneObject> title = _world.FindObject("_title"), bar = _world.FindObject("_progressBar");
  EXPECT_EQ(title->Get<Engine::Text>()->GetText(), "IDS_LOADING_BATTLE");
  EXPECT_TRUE(Engine::InterfaceInput::Of(_world).IsPointerOverInterface()) << "the game can't be touched";
  EXPECT_TRUE(bar->IsActive());
  manager.CloseLoadingScreen();
  EXPECT_FALSE(manager.IsLoadingScreenActive());
  EXPECT_FALSE(bar->IsActiveSelf()) << "it begins anew the next time";
}

TEST_F(ShellTest, TheWayToAHuntSaysWhatItIsForAndThatToAFlightHasATip) {
  LoadingScreenManager& manager = _world.AddObject("Manager").Add<LoadingScreenManager>();
  _world.Get<HuntGoals>().Text = "50 DNA";
  const auto shown = [&](GameState state) {
    manager.ShowLoadingScreen(state);
    _world.Step();
    const std::string text = _world.FindObject("_droneTip")->Get<Engine::Text>()->GetText();
    manager.CloseLoadingScreen();
    return text;
  };
  for (int i = 0; i < 2; i++) {
    EXPECT_EQ(shown(GameState::IotDrone), "50 DNA");
    EXPECT_TRUE(shown(GameState::Drone).starts_with("IDS_DRONE_TIP_"));
  }
}

TEST(LoadingScreenManagerTest, SumsUpDownloads) {
  const std::vector<BundleOperation> downloads = {{.Name = "known", .SizeBytes = 200, .DownloadedBytes = 50},
                                                  {.Name = "unknown", .Progress = 0.25f}};
  EXPECT_EQ(LoadingScreenManager::ProgressOf(downloads),
            (LoadingScreenManager::Progress{.Total = 1'000'200, .Remaining = 750'150}));
}

}  // namespace
}  // namespace Zal
