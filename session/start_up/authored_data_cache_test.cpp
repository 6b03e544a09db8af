#include "session/start_up/authored_data_cache.h"

#include <gtest/gtest.h>

#include "engine/files/temporary_folder.h"

namespace Zal {
namespace {

TEST(GameServerCacheTest, UnitsOutliveTheClientAndDamagedOnesAreNoMatter) {
  Engine::TemporaryFolder folder;
  const auto data = Engine::New<OrvexNet::GameServerMap>(OrvexNet::GameServerMap{{"coins", 7}});
  GameServerCache first(folder);
  first.Cache({"res", "sum", data});
  first.Cache({"rare", "sum", data});
  first.Cache({"../outside", "sum", data});
  folder.Write("broken", "\x07");

  GameServerCache second(folder);
  EXPECT_EQ(second.AuthoredDataUnits().size(), 2u);
  ASSERT_TRUE(second.Find("res"));
  EXPECT_EQ(second.Find("res")->Data->Get<int>("coins"), 7);
  std::string damaged = folder.Read("rare");
  damaged[damaged.find("coins")] = 'b';
  folder.Write("rare", damaged);
  EXPECT_FALSE(GameServerCache(folder).Find("rare")) << "it is fetched anew";
  second.Delete("res");
  EXPECT_FALSE(GameServerCache(folder).Find("res"));
  second.ClearCache();
  EXPECT_TRUE(GameServerCache(folder).AuthoredDataUnits().empty());
}

}  // namespace
}  // namespace Zal
