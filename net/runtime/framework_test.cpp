#include <gmock/gmock.h>

#include "base/values/text.h"
#include "engine/scene/world.h"
#include "net/runtime/account_information.h"
#include "net/runtime/cache_controller.h"
#include "net/runtime/engine_host.h"
#include "net/runtime/glimra_time_provider.h"
#include "net/runtime/preferences.h"
#include "net/runtime/runtime_services.h"

namespace OrvexNet {
namespace {

using Engine::Ptr;
using Orvex::Service;

// What the services of a test did, in order.
std::string journal;

class Chat : public Orvex::ITickable, public Orvex::IDisposable {
 public:
  explicit Chat(const Ptr<ServiceAccessor>& services) { Greet(services).Forget(); }
  void Tick(Orvex::TimeSpan elapsed) override { journal += Orvex::ToText(elapsed.TotalMilliseconds()) + " "; }
  void Dispose() override { journal += "-chat "; }

 private:
  static Engine::Task<> Greet(Ptr<ServiceAccessor> services) {
    EXPECT_FALSE(services->GetService<Chat>());
    try {
      co_await services->WhenReady();
      journal += services->GetService<Chat>() ? "ready " : "alone ";
    } catch (const Engine::Error& error) {
      journal += "failed ";
    }
  }
};
struct Broken {
  explicit Broken(const Ptr<Chat>&) { throw Engine::FormatError("bad settings"); }
};

const FrameworkModule CHAT = {{Service<Chat, ServiceAccessor>().As<Chat>()}};
const FrameworkModule BROKEN = {{Service<Broken, Chat>()}};

std::string FailureOf(const std::function<void()>& call) {
  try {
    call();
  } catch (const Engine::Error& error) {
    return error.what();
  }
  return "";
}

class FrameworkTest : public testing::Test {
 protected:
  FrameworkTest() { journal.clear(); }
  // What the services do in one frame of this length.
  std::string JournalAfter(float seconds) {
    journal.clear();
    World.Step(seconds);
    return journal;
  }
  Engine::World World;
};

TEST_F(FrameworkTest, LivesInTheWorldFromStartToEnd) {
  Ptr<Framework> framework = Initializer::Initialize({CHAT});
  EXPECT_EQ(JournalAfter(0.0166f), "ready 17 ");
  framework->Tick({});
  EXPECT_EQ(JournalAfter(0.1f), "100 ") << "the engine ticks it, nobody else";
  EXPECT_TRUE(Provider::Resolve<Chat>());
  EXPECT_EQ(FailureOf([] { Provider::Resolve<Broken>(); }), "Cannot resolve service \"Broken\".");

  journal.clear();
  framework->Dispose();
  EXPECT_EQ(journal, "-chat ");
  EXPECT_FALSE(World.FindObject("OrvexNet"));
  EXPECT_FALSE(framework->GetService<Chat>());
  EXPECT_EQ(FailureOf([] { Provider::Resolve<Chat>(); }), "There is no current provider.");
}

TEST_F(FrameworkTest, AHostMayTickItByItself) {
  const auto host = Engine::New<Orvex::DelegatingServiceProviderOf<HostInformation>>(
      nullptr, Engine::New<HostInformation>(HostInformation{.AutoTick = false}));
  const Ptr<Framework> framework = Initializer::Initialize({CHAT}, host);
  EXPECT_EQ(JournalAfter(0.1f), "ready ");
  framework->Tick(Orvex::TimeSpan::FromMilliseconds(5));
  EXPECT_EQ(journal, "ready 5 ");
}

TEST_F(FrameworkTest, AFailedStartLeavesNothingBehind) {
  EXPECT_EQ(FailureOf([] { Initializer::Initialize({CHAT, BROKEN}); }),
            "Injected instantiation failed for \"Broken\".");
  EXPECT_EQ(journal, "-chat ");
  EXPECT_FALSE(Initializer::CurrentFramework());
  EXPECT_FALSE(World.FindObject("OrvexNet"));
  EXPECT_EQ(JournalAfter(0.1f), "failed ");
}

TEST_F(FrameworkTest, TheFirstOneStaysCurrent) {
  const Ptr<Framework> first = Initializer::Initialize({CHAT}), second = Initializer::Initialize({CHAT});
  EXPECT_EQ(Initializer::CurrentFramework(), first);
  second->Dispose();
  EXPECT_EQ(Initializer::CurrentFramework(), first);
}

TEST(FrameworkEndTest, ServicesEndWithTheWorld) {
  Ptr<Framework> framework;
  {
    Engine::World world;
    framework = Initializer::Initialize({CHAT});
    journal.clear();
  }
  EXPECT_EQ(journal, "-chat ");
}

TEST_F(FrameworkTest, TheRuntimesOwnServicesWorkTogether) {
  const Ptr<Framework> framework = Initializer::Initialize({RuntimeServices()});
  framework->GetService<AccountInformation>()->Update(12);
  EXPECT_EQ(framework->GetService<MainAccountInformation>()->Identifier(), "12");
  const auto preferences = framework->GetService<Preferences>();
  preferences->Reset();
  EXPECT_FALSE(preferences->LastSaveError());
  EXPECT_TRUE(World.Get<Engine::Directories>().Persistent.Has(Preferences::DEFAULT_FILENAME));
  EXPECT_TRUE(framework->GetService<CacheController>());

  const auto liveEvents = framework->GetService<Orvex::IGlimraTimeProvider>();
  EXPECT_GT(liveEvents->GetCurrentTime().Year(), 2020) << "the device's own time";
  const auto told = Orvex::DateTime::FromUnixMilliseconds(1'000'000);
  framework->GetService<NetworkTimeProvider>()->GetNetworkTime(Backend::Sorvel1).Update(told);
  EXPECT_EQ(liveEvents->GetCurrentTime().Year(), 1970);
}

class EngineHostTest : public FrameworkTest {
 protected:
  const Ptr<SceneObjectManager> Host = Engine::New<SceneObjectManager>();
};

TEST_F(EngineHostTest, TheApplicationsLifeComesInOrder) {
  LifeCycleManager manager(Host);
  Engine::Listeners listeners;
  listeners.Add(manager.Start, [] { journal += "start "; });
  listeners.Add(manager.Resume, [] { journal += "resume "; });
  listeners.Add(manager.Pause, [] { journal += "pause "; });
  listeners.Add(manager.Stop, [] { journal += "stop "; });
  World.SetPaused(true);
  manager.OnStop();
  World.SetPaused(false);
  manager.OnPause();
  manager.OnPause();
  manager.OnStart();
  manager.OnResume();
  EXPECT_EQ(journal, "pause stop start resume pause resume ");
}

Engine::Routine Count() {
  while (true) {
    journal += "x";
    co_await Engine::NextFrame();
  }
}

TEST_F(EngineHostTest, RoutinesRunUntilTheyAreStopped) {
  CoroutineManager manager(Host);
  const Engine::RoutineHandle first = manager.StartCoroutine(Count());
  manager.StartCoroutine(Count());
  EXPECT_EQ(JournalAfter(0.1f), "xx");
  CoroutineManager::StopCoroutine(first);
  EXPECT_EQ(JournalAfter(0.1f), "x");
  manager.Dispose();
  EXPECT_EQ(JournalAfter(0.1f), "");
  EXPECT_THROW(manager.StartCoroutine(Count()), Engine::MissingReference);
}

}  // namespace
}  // namespace OrvexNet
