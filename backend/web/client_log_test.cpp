#include "backend/web/client_log.h"

#include <gtest/gtest.h>

#include "engine/core/error.h"
#include "engine/files/temporary_folder.h"

namespace Backend {
namespace {

TEST(ClientLogTest, KeepsTheLatestBatches) {
  Engine::TemporaryFolder folder;
  const ClientLog log(folder);
  EXPECT_THROW(log.Keep("nonsense"), Engine::FormatError);
  EXPECT_THROW(log.Keep(R"({"logs":1})"), Engine::FormatError);
  log.Keep("{\"logs\":\n[\"first\"]}");
  log.Keep(R"({"logs":["second"]})");
  EXPECT_EQ(folder.Read(ClientLog::FILE), "{\"logs\":[\"first\"]}\n{\"logs\":[\"second\"]}\n");

  const std::string large = R"({"logs":[")" + std::string(900'000, 'x') + "\"]}";
  for (int i = 0; i < 12; i++) log.Keep(large);
  uint64_t size = 0;
  for (const std::string& file : folder.List()) size += folder.Read(file).size();
  EXPECT_LT(size, 11'000'000u);
}

}  // namespace
}  // namespace Backend
