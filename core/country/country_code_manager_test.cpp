#include "core/country/country_code_manager.h"

#include <gtest/gtest.h>

#include "data/framework/memory_data.h"
#include "data/records/creatures/localization_data.h"
#include "data/records/tokens.h"
#include "engine/scene/world.h"
#include "events/session_events.h"
#include "net/runtime/framework.h"
#include "net/webservices/status.h"

namespace Zal {
namespace {

TEST(CountryCodeManagerTest, FollowsTheStatusServiceAndAnswersLists) {
  Engine::World world;
  using namespace OrvexNet;
  const Orvex::ServiceModule services{Orvex::Service<DisabledServices>().AsItself(),
                                      Orvex::Service<StatusInfo, DisabledServices>().AsItself()};
  const auto framework = Initializer::Initialize({{services, {}}});
  const auto status = Provider::Resolve<StatusInfo>();
  CountryCodeManager& manager = world.AddObject("countries").Add<CountryCodeManager>();
  EXPECT_TRUE(manager.CheckCountryCode("CA,US")) << "nobody is kept out while the country isn't known";

  StatusStruct info;
  info.Country = "ca";
  status->Set(info);
  EventDelegate::FireConnectedToGameServer();
  status->Reset();
  EventDelegate::FireConnectedToGameServer();
  EXPECT_EQ(manager.CountryCode(), "CA") << "a failed read keeps the code";
  const std::pair<const char*, bool> lists[] = {{"", true}, {"us, ca ", true}, {"US,,FR", false}};
  for (const auto& [list, passes] : lists)
    EXPECT_EQ(manager.CheckCountryCode(std::string(list)), passes) << list;
}

TEST(CountryCodeManagerTest, KnowsTheTableOfCountries) {
  MemoryData data{RegisterCreatureRecords};
  auto table = New<CountryCode>();
  table->Countries.resize(1);
  table->Countries[0].LocId = "IDS_CANADA";
  table->Countries[0].Iso31661 = "CA";
  data.Configure(table);
  EXPECT_EQ(CountryCodeManager::GetCountryNameWithCode("CA"), "IDS_CANADA");
  EXPECT_EQ(CountryCodeManager::GetCountryNameWithCode("ca"), "");
  EXPECT_EQ(CountryCodeManager::GetCountryCodeAtIndex(0), "CA");
  EXPECT_EQ(CountryCodeManager::GetCountryCodeAtIndex(1), "");
}

}  // namespace
}  // namespace Zal
