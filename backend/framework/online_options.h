// The online options that operators and developers have set on this server: texts by key, for everybody or for one account alone. Those
// under the keys of the game's data (data/manager/option_data.h) take its place. Belongs to the server's thread.
#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "data/manager/authored_units.h"
#include "engine/files/folder.h"

namespace Backend {

struct OnlineOption {
  static constexpr int64_t EVERYBODY = 0;

  int32_t Id = 0;
  int64_t Account = EVERYBODY;
  std::string Key, Content;
};

class OnlineOptions {
 public:
  // With those that are kept in the folder. One that can't be read is logged and left out.
  explicit OnlineOptions(Engine::Folder folder);

  const std::map<int32_t, OnlineOption>& All() const { return _options; }
  // None when there is none.
  const OnlineOption* Find(int64_t account, const std::string& key) const;
  bool HasOwn(int64_t account) const;
  // Takes the place of the one with its id; 0 gives it a new one.
  void Keep(OnlineOption option);
  void Delete(int32_t id);
  // Another one after each change.
  int64_t Version() const { return _version; }

  // What an account gets in place of the packaged data.
  std::vector<Zal::AuthoredDataUnit> MakeUnits(int64_t account) const;

 private:
  Engine::Folder _folder;
  std::map<int32_t, OnlineOption> _options;
  int64_t _version = 0;
};

}  // namespace Backend
