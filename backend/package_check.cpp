#include "backend/package_check.h"

#include <algorithm>

#include "backend/framework/live_event_schedule.h"
#include "backend/web/law.h"
#include "base/json/json_fault.h"
#include "base/json/json_value.h"
#include "data/manager/data_check.h"
#include "data/manager/data_files.h"
#include "engine/core/log.h"

namespace Backend {

std::vector<std::string> FindPackageFaults(const Engine::Folder& package) {
  std::vector<std::string> faults;
  const auto look = [&faults](auto at) {
    try {
      at();
    } catch (const Engine::Error& error) {
      faults.emplace_back(error.what());
    }
  };
  for (const char* const folder : {"mails", "consent", "Localization"}) {
    for (const std::string& path : Orvex::ListJsonFiles(package, folder))
      look([&] { Orvex::ReadJsonFile(package, path); });
  }
  for (const char* const file : {"reward_codes.json", "store_products.json"})
    look([&] { Orvex::ReadJsonFile(package, file); });
  look([&] { const AgeLimits limits(package); });
  {
    // The schedule leaves out what it can't read, and says so.
    const Engine::LogSink sink([&faults](const Engine::LogMessage& told) {
      if (told.Level >= Engine::LogLevel::Error) faults.emplace_back(told.Text);
    });
    const LiveEventSchedule schedule(package);
  }
  look([&] {
    std::ranges::copy(Zal::DataCheck::FaultsOf(Zal::DataFiles(package)), std::back_inserter(faults));
  });
  return faults;
}

}  // namespace Backend
