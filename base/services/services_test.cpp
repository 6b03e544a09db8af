/*
 * Runs small services through discovery, injection and the provider, and checks the order of what
 * they did. Constructors and Dispose methods append words to one shared journal, with a minus for
 * an ending. The helper that builds a provider clears the journal first, so an expectation covers
 * only what happened since the last build or explicit clearing. The last test goes through the
 * factory instead, as it is about the provider that the factory hands to services.
 */
#include <gtest/gtest.h>

#include "base/services/master_service_provider.h"

namespace Orvex {
namespace {

using Engine::Ptr;

// What the services of a test did, in order.
std::string journal;

struct IClock {
  virtual ~IClock() = default;
  virtual int Read() const = 0;
};
struct IUpdater {
  virtual ~IUpdater() = default;
  virtual void Set(int time) = 0;
};
struct IStorage {
  virtual ~IStorage() = default;
};
struct IMonitor {
  virtual ~IMonitor() = default;
};

// One object behind two types: a time set through IUpdater shows up in IClock only if both lookups
// lead to the same object. Each tick adds whole seconds, so a double tick would show as well.
class Clock : public IClock, public IUpdater, public ITickable, public IDisposable {
 public:
  Clock() { journal += "clock "; }
  int Read() const override { return _time; }
  void Set(int time) override { _time = time; }
  void Tick(TimeSpan elapsed) override { _time += static_cast<int>(elapsed.TotalSeconds()); }
  void Dispose() override { journal += "-clock "; }

 private:
  int _time = 0;
};

class Storage : public IStorage, public IDisposable {
 public:
  Storage(Ptr<IClock> clock, Ptr<IMonitor> monitor) : _clock(clock) {
    // The word tells whether the optional monitor was supplied.
    journal += monitor ? "watched " : "storage ";
  }
  void Dispose() override {
    journal += "-storage ";
    // A reading of 13 makes the disposal fail on demand. The journal is written before, so a
    // failed ending still leaves its mark.
    if (_clock->Read() == 13) throw Engine::FileError("disk full");
  }

 private:
  Ptr<IClock> _clock;
};
using StorageService = Service<Storage, IClock, OptionalService<IMonitor>>;

struct Observer {
  explicit Observer(Ptr<IStorage>) { journal += "observer "; }
};
// Needs the storage, so that services are already made when this constructor throws.
struct Broken : IMonitor {
  explicit Broken(Ptr<IStorage>) { throw Engine::FormatError("bad settings"); }
};
// Needs what Egg provides, while Egg needs what this provides; together they form a cycle.
struct Chicken : IMonitor {
  explicit Chicken(Ptr<IStorage>) {}
};
struct Egg : IStorage {
  explicit Egg(Ptr<IMonitor>) {}
};

Ptr<MasterServiceProvider> Make(const std::vector<ServiceModule>& modules,
                                const Ptr<IServiceProvider>& parent = nullptr) {
  // Also drops the entries of a parent that was built before, so a child's journal starts empty.
  journal.clear();
  return Engine::New<MasterServiceProvider>(
      parent, Injector::Instantiate(
                  Injector::CreateDescriptors(ServiceDiscovery::GetServiceDefinitions(modules), parent)));
}

std::string FailureOf(const std::vector<ServiceModule>& modules,
                      const Ptr<IServiceProvider>& parent = nullptr) {
  try {
    // The provider is dropped at once, so on success its services have ended before the empty
    // answer. On failure the journal stays for the test to read.
    Make(modules, parent);
    return "";
  } catch (const Engine::Error& error) {
    return error.what();
  }
}

TEST(ServicesTest, AreMadeOnceAfterWhatTheyNeedAndEndInReverse) {
  // Storage is declared ahead of the clock that it needs, in another module, so the expected order
  // can come only from the dependencies.
  const auto provider = Make({{StorageService().As<IStorage>(), Service<Observer, IStorage>()},
                              {Service<Clock>().As<IClock>().As<IUpdater>()}});
  EXPECT_EQ(journal, "clock storage observer ");
  provider->GetService<IUpdater>()->Set(40);
  provider->Tick(TimeSpan::FromSeconds(2));
  // 40 plus one tick of 2 seconds is 42; a tick for each of the two types would give 44.
  EXPECT_EQ(provider->GetService<IClock>()->Read(), 42) << "one object serves both types, and is ticked once";
  // The journal shows that it was made, but it is declared without a type.
  EXPECT_FALSE(provider->GetService<Observer>());

  journal.clear();
  provider->GetService<IUpdater>()->Set(13);
  EXPECT_THROW(provider->Dispose(), Engine::FileError);
  // Storage throws first and the clock still ends. Observer isn't disposable and leaves no entry.
  EXPECT_EQ(journal, "-storage -clock ") << "a failing service doesn't keep the others from ending";
  // Nothing is left to end, so the second call doesn't throw.
  provider->Dispose();
  EXPECT_FALSE(provider->GetService<IClock>());
}

TEST(ServicesTest, TheParentSuppliesTheRest) {
  const auto parent = Make({{Service<Clock>().As<IClock>()}});
  const auto child = Make({{StorageService().As<IStorage>()}}, parent);
  // No second "clock": the child was given the parent's.
  EXPECT_EQ(journal, "storage ");
  EXPECT_EQ(child->GetService<IClock>(), parent->GetService<IClock>());
  // Supplies the monitor itself and passes the request for a clock on to the parent.
  const auto inFront = Engine::New<DelegatingServiceProviderOf<IMonitor>>(parent, Engine::New<IMonitor>());
  // The result isn't kept, so its destructor ends the storage right here. The clock belongs to the
  // parent and goes on.
  Make({{StorageService().As<IStorage>()}}, inFront);
  EXPECT_EQ(journal, "watched -storage ") << "a provider that goes takes its services along";
}

TEST(ServicesTest, FailuresNameTheServiceAndLeaveNothingRunning) {
  const ServiceDeclaration clock = Service<Clock>().As<IClock>(), storage = StorageService().As<IStorage>();
  EXPECT_EQ(FailureOf({{storage}}), "Cannot find referenced service \"IClock\" from \"Storage\".");
  // A parent without services is still a parent that was asked, which changes the message.
  EXPECT_EQ(FailureOf({{storage}}, Make({})),
            "Cannot find external referenced service \"IClock\" from \"Storage\".");
  EXPECT_EQ(
      FailureOf({{Service<Chicken, IStorage>().As<IMonitor>(), Service<Egg, IMonitor>().As<IStorage>()}}),
      "Injection dependency cycle trying to construct \"Chicken\" again.");
  EXPECT_EQ(
      FailureOf({{clock, Service<Clock>().As<IClock>()}}),
      "Duplicate implementations of interface \"IClock\" with same priority 0 (\"Clock\" and \"Clock\").");

  EXPECT_EQ(FailureOf({{clock, storage, Service<Broken, IStorage>()}}),
            "Injected instantiation failed for \"Broken\".");
  // Broken comes last because it needs the storage. It wrote nothing itself, and the two made
  // before it end in reverse order.
  EXPECT_EQ(journal, "clock storage -storage -clock ");
}

TEST(ServiceDiscoveryTest, TheHighestPriorityAmongTheWantedCounts) {
  const ServiceModule defaults = {Service<Clock>().As<IClock>(), StorageService().As<IStorage>()};
  const ServiceModule game = {Service<Egg, OptionalService<IMonitor>>().As<IStorage>(1),
                              Service<Egg, IMonitor>().As<IStorage>().When([] { return false; })};
  const auto provider = Make({defaults, game});
  // Egg wins with priority 1 over the default 0. The unwanted declaration doesn't count, though
  // its monitor couldn't be supplied.
  EXPECT_TRUE(provider->GetService<IStorage>().As<Egg>());
  // The storage that lost is never constructed, or its word would follow.
  EXPECT_EQ(journal, "clock ");
}

struct Browser {
  explicit Browser(Ptr<IServiceProvider> services) : Services(services) {
    // The accessor is already there, but isn't yet tied to a provider.
    EXPECT_FALSE(services->GetService<IClock>()) << "constructors get what they need as arguments";
  }
  Ptr<IServiceProvider> Services;
};

TEST(ServiceProviderFactoryTest, GivesServicesTheProviderThatHoldsThem) {
  auto provider = ServiceProviderFactory::Make(
      {Service<Browser, IServiceProvider>().As<Browser>(), Service<Clock>().As<IClock>()}, nullptr);
  const Ptr<Browser> browser = provider->GetService<Browser>();
  EXPECT_EQ(browser->Services->GetService<IClock>(), provider->GetService<IClock>());
  // The browser lives on and holds the accessor, which refers to the provider only weakly. So the
  // provider goes here, and later lookups answer none.
  provider = nullptr;
  EXPECT_FALSE(browser->Services->GetService<IClock>());
}

}  // namespace
}  // namespace Orvex
