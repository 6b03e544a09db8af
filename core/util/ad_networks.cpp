/*
 * Collects network names from the JSON files of a folder: it picks files by name and path, maps
 * each to a list and adds the names that aren't there yet. An error ends the reading, but the
 * names gathered until then are still returned.
 */
#include "core/util/ad_networks.h"

#include "base/json/json_mapper.h"
#include "core/logging/log_wrapper.h"
#include "engine/core/contains.h"
#include "engine/files/folder.h"

namespace Zal {

namespace {

struct Network {
  void Describe(Engine::Fields& fields) { fields("skadnetwork_id", Id); }
  std::string Id;
};
struct NetworkFile {
  void Describe(Engine::Fields& fields) { fields("Items", Items); }
  std::vector<Network> Items;
};

}  // namespace

std::vector<std::string> LoadAdNetworkIds(const Engine::Folder& folder) {
  std::vector<std::string> ids;
  try {
    for (const std::string& file : folder.List()) {
      // A slash means a file in a subfolder. "skad" is sought in the whole path, so a folder of
      // that name lets in its JSON files whatever they are called.
      const bool isListed = !Engine::Contains(file, '/') && file.ends_with(".json") &&
                            Engine::Contains(folder.PathOf(file), "skad");
      if (!isListed) continue;
      const auto json = Orvex::JsonValue::Parse(folder.Read(file));
      // The file is mapped as a whole before the first name is added, so one that fails to parse
      // adds none.
      for (const Network& network : Orvex::JsonMapper::To<NetworkFile>(json).Items)
        if (!Engine::Contains(ids, network.Id)) ids.push_back(network.Id);
    }
  } catch (const Engine::Error& error) {
    LogWrapper::LogWarning(std::string("The ad networks can't be read: ") + error.what());
  }
  return ids;
}

}  // namespace Zal
