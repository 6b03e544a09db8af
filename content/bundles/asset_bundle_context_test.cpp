#include <gmock/gmock.h>

#include "content/bundles/context_state_bundles.h"
#include "core/device/android_helper.h"
#include "core/logging/log_handler.h"
#include "engine/scene/world.h"
#include "events/shell_events.h"
#include "events/start_up_events.h"

namespace Zal {
namespace {

using Context = AssetBundleContext::Context;
using Names = AssetBundleContext::BundleNames;
using testing::ElementsAre;
using testing::IsEmpty;

class BundleContextTest : public testing::Test {
 protected:
  BundleContextTest() {
    AssetBundleContext::Initialize({
        .UnloadAssetBundleFn = [this](const Names& names) { _unloaded.push_back(names); },
        .LoadBundleAsyncFn =
            [this](const std::string& name, AssetBundleContext::OnBundleLoaded loaded) {
              _loading.push_back([=](bool success) { loaded(success, name); });
              if (_loadsAtOnce) EndLoads();
            },
        .DownloadSizeFn = [this](const Names&) { return _downloadSize; },
    });
    _listeners.Add(LogHandler::OnLogError,
                   [this](const std::string&, const std::string& text) { _errors.push_back(text); });
  }
  Context Push(const Names& names, bool untilLoadingScreen = false) {
    _context = nullptr;
    AssetBundleContext::Push(names, Keep(), "", untilLoadingScreen);
    return _context;
  }
  AssetBundleContext::OnContextLoaded Keep() {
    return [this](bool success, const Context& context) {
      _reports.push_back(success);
      _context = context;
    };
  }
  void EndLoads(bool success = true) {
    for (const auto& end : std::exchange(_loading, {})) end(success);
  }

  Engine::World _world;
  Engine::Listeners _listeners;
  std::vector<std::function<void(bool)>> _loading;
  bool _loadsAtOnce = true;
  int64_t _downloadSize = 0;
  Context _context;
  std::vector<bool> _reports;
  std::vector<Names> _unloaded;
  std::vector<std::string> _errors;
};

TEST_F(BundleContextTest, ABundleStaysWhileAnyContextSelectsIt) {
  const Context first = Push({"a", "b"});
  ContextStateBundles states;
  states.Swap(first, {"b", "c"}, "Map", Keep());
  EXPECT_THAT(_unloaded, ElementsAre(Names{"a"}));
  EXPECT_EQ(_context->OwnerStateTypeName, "Map");
  EXPECT_EQ(AssetBundleContext::SelectionSet(), (Names{"b", "c"}));

  states.Dispose(first);
  EXPECT_THAT(_errors, IsEmpty());
  AssetBundleContext::Pop(first);
  EXPECT_THAT(_errors, ElementsAre("Cannot pop a bundle context twice."));
  EXPECT_EQ(_unloaded.size(), 1u);
}

TEST_F(BundleContextTest, ReportsOnceWhenAllBundlesHaveReported) {
  EXPECT_TRUE(Push({}));
  _loadsAtOnce = false;
  EXPECT_FALSE(Push({"a", "b", "c"}));
  const auto loads = std::exchange(_loading, {});
  loads[0](true);
  loads[1](false);
  EXPECT_THAT(_reports, ElementsAre(true));
  loads[2](true);
  EXPECT_THAT(_reports, ElementsAre(true, false));
  EXPECT_TRUE(_context->ContainsBundle("b"));
  EXPECT_THAT(_errors, ElementsAre("Failed to load bundle b"));
}

TEST_F(BundleContextTest, NothingIsDownloadedWithoutRoom) {
  int warnings = 0;
  _listeners.Add(EventDelegate::SpaceIsNotEnough, [&] { warnings++; });
  _downloadSize = std::numeric_limits<int64_t>::max();
  EXPECT_FALSE(Push({"a"}));
  EXPECT_THAT(_reports, ElementsAre(false));
  EXPECT_EQ(warnings, 1);
  EXPECT_THAT(AssetBundleContext::SelectionSet(), IsEmpty());
}

TEST_F(BundleContextTest, ABusyContextStaysUntilItIsIdle) {
  const Context context = Push({"a"}, true);
  context->Busy = true;
  EventDelegate::FireLoadingScreenCompleted();
  _world.Step(3, 0.1f);
  EXPECT_FALSE(context->IsDisposed());
  context->Busy = false;
  EXPECT_FALSE(context->IsDisposed());
  _world.Step();
  EXPECT_TRUE(context->IsDisposed());
  EXPECT_THAT(_unloaded, ElementsAre(Names{"a"}));
}

}  // namespace
}  // namespace Zal
