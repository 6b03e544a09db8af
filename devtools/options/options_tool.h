// What tools/options does, for everybody's options or for those of one account.
#pragma once
#include "devtools/options/online_option_definition.h"
#include "devtools/options/sorvel_online_options_accessor.h"
#include "engine/files/folder.h"

namespace Zal {

class OptionsTool {
 public:
  explicit OptionsTool(Orvex::SorvelConnectionInfo info, std::optional<int64_t> account = {});

  // By key; everybody's are cut short when they are long.
  Orvex::Dictionary<std::string, std::string> List() const;
  std::optional<std::string> Get(const std::string& key) const;
  // Answers whether it takes the place of any of the game's data. Throws AuthoredDataError, or FormatError, when it should,
  // and can't.
  bool Set(const std::string& key, const std::string& content) const;
  // With all that was published with it. Answers how many options are gone.
  size_t Delete(const std::string& key) const;
  // Makes options of the data set in this package. Until all of a table is there, the server has the one from before, or the
  // one that ships with the game.
  void Publish(const OnlineOptionDefinition& definition, const Engine::Folder& package) const;
  // The next definitions are published together, so that their records may link to one another.
  void Expect(const std::vector<Ptr<OnlineOptionDefinition>>& definitions, const Engine::Folder& package);

  // One for each table and configuration that servers deliver.
  static std::vector<Ptr<OnlineOptionDefinition>> AllDefinitions(const Engine::Folder& package);

 private:
  // The options that are there of what is published under a key.
  std::vector<std::string> PartsOf(const std::string& key) const;
  void DeleteOne(const std::string& key) const;

  Orvex::SorvelOnlineOptionsAccessor _accessor;
  const std::optional<int64_t> _account;
};

// Runs a command line, as tools/options gets it. Answers the process's exit code.
int RunOptionsTool(const std::vector<std::string>& arguments);

}  // namespace Zal
