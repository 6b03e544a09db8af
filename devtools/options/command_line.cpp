#include <cstdio>
#include <filesystem>

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "data/framework/authored_json.h"
#include "data/manager/data_files.h"
#include "data/manager/option_data.h"
#include "data/records/tokens.h"
#include "devtools/options/local_data_list.h"
#include "devtools/options/options_tool.h"
#include "devtools/options/type_helper.h"
#include "engine/files/directories.h"
#include "engine/files/file.h"
#include "engine/files/package_path.h"

namespace Zal {

namespace {

constexpr const char* HELP =
    R"(tools/options COMMAND [OPTION...]: changes the game's data on a running server, and keeps players out.
  list                  all that is changed
  get KEY               what stands under a key
  set KEY CONTENT       changes it; @FILE takes the content from a file
  delete KEY...         brings back what ships with the game
  publish [KEY...]      takes tables and configurations from assets/data: all, or these; or what a file ending in .json
                        says: a definition, or a correction for the server
  list-data FILE...     writes into the data set which records belong to which table, as these definitions say; needs no
                        server. Without the list, assets/data/LOCAL_AUTHORED_DATA.json, the folders say it
It speaks to the server that ./play started last, unless an option says otherwise.
Options:
  --account ID          for this account alone, as in F7; the developers' menus begin with its number
  --home FOLDER         the server of the game that was started with the same
  --access FILE         another server, whose administration.json this is
  --package FOLDER      publish from here instead of assets
)";

constexpr const char* ACCESS = "backend/administration.json";
constexpr int32_t LONGEST_LINE = 60;

// Of the server that was started last, for whichever kind of player it is.
std::string FindAccess() {
  namespace files = std::filesystem;
  const std::string usual = Engine::Directories::OfThisUser("assets", "fenrix").Persistent.Path();
  std::string latest = usual + "/" + ACCESS;
  std::error_code none;
  for (const auto& folder : files::directory_iterator(files::path(usual).parent_path(), none)) {
    const std::string access = folder.path() / ACCESS;
    if (!folder.path().string().starts_with(usual) || !files::exists(access, none)) continue;
    if (!files::exists(latest, none) || files::last_write_time(access) > files::last_write_time(latest))
      latest = access;
  }
  return latest;
}

struct CommandLine {
  explicit CommandLine(const std::vector<std::string>& arguments) {
    for (size_t i = 0; i < arguments.size(); i++) {
      if (!arguments[i].starts_with("--")) {
        Words.push_back(arguments[i]);
        continue;
      }
      if (i + 1 == arguments.size()) throw Engine::ArgumentError(arguments[i] + " needs a value.");
      Take(arguments[i], arguments[i + 1]);
      i++;
    }
    if (Access.empty()) Access = FindAccess();
  }

  std::vector<std::string> Words;
  std::optional<int64_t> Account;
  std::string Access;
  Engine::Folder Package = Engine::Folder(Engine::PackagePath());

 private:
  void Take(const std::string& name, const std::string& value) {
    if (name == "--account") {
      Account = Orvex::ParseInteger(value.starts_with('F') ? value.substr(1) : value);
      if (!Account) throw Engine::ArgumentError("An account is a number, as in F7.");
    } else if (name == "--home") {
      Access = Engine::Directories::Below("assets", Engine::Folder(value)).Persistent.PathOf(ACCESS);
    } else if (name == "--access") {
      Access = value;
    } else if (name == "--package") {
      Package = Engine::Folder(value);
    } else {
      throw Engine::ArgumentError("There is no option " + name + ".");
    }
  }
};

OptionsTool SignIn(const CommandLine& line) {
  if (!std::filesystem::exists(line.Access)) {
    throw Engine::ArgumentError("There is no " + line.Access +
                                ". A running server has one, as ./play --backend-only starts it.");
  }
  return OptionsTool(Orvex::SorvelConnectionInfo::SignIn(line.Access), line.Account);
}

void List(const OptionsTool& tool) {
  for (const auto& [key, content] : tool.List()) {
    const bool isLong = Orvex::Utf16Length(content) > LONGEST_LINE;
    const std::string line = Orvex::Replace(Orvex::Utf16Prefix(content, LONGEST_LINE), "\n", " ");
    std::printf("%s  %s%s\n", key.c_str(), line.c_str(), isLong ? "..." : "");
  }
}

int TellOfNothing(const std::string& key) {
  return std::fprintf(stderr, "Nothing stands under %s.\n", key.c_str()), 1;
}

int Get(const OptionsTool& tool, const std::string& key) {
  const std::optional<std::string> content = tool.Get(key);
  if (!content) return TellOfNothing(key);
  return std::puts(content->c_str()), 0;
}

void Set(const OptionsTool& tool, const CommandLine& line) {
  const std::string &key = line.Words[1], &content = line.Words[2];
  const bool isData = tool.Set(key, content.starts_with('@') ? Engine::ReadFile(content.substr(1)) : content);
  const bool isOperators =
      key == OptionData::BAN || key == OptionData::STATUS || key == OptionData::KILL_SWITCHES;
  if (!isData && !isOperators)
    return void(std::printf("It is kept, but the game has no data under %s.\n", key.c_str()));
  const std::string account = line.Account ? Orvex::Format(" --account F{0}", *line.Account) : "";
  std::printf("%s To undo it: tools/options delete %s%s\n",
              key == OptionData::KILL_SWITCHES || isData ? "Games have it from their next start on."
                                                         : "It holds from now on.",
              Orvex::ToLiteral(key).c_str(), account.c_str());
}

int Delete(const OptionsTool& tool, const std::vector<std::string>& keys) {
  int result = 0;
  for (const std::string& key : keys)
    if (tool.Delete(key) == 0) result = TellOfNothing(key);
  return result;
}

std::vector<Ptr<OnlineOptionDefinition>> Choose(const std::vector<std::string>& names,
                                                const Engine::Folder& package) {
  const std::vector<Ptr<OnlineOptionDefinition>> all = OptionsTool::AllDefinitions(package);
  if (names.empty()) return all;
  RegisterOptionDefinitions();
  std::vector<Ptr<OnlineOptionDefinition>> chosen;
  for (const std::string& name : names) {
    const auto place =
        std::ranges::find_if(all, [&](const auto& definition) { return definition->Name == name; });
    if (place == all.end() && !name.ends_with(".json"))
      throw Engine::ArgumentError("There is no " + name + " to publish.");
    chosen.push_back(place != all.end() ? *place : ReadDefinition(name));
  }
  return chosen;
}

void Publish(OptionsTool tool, const CommandLine& line) {
  const std::vector<std::string> names(line.Words.begin() + 1, line.Words.end());
  const auto chosen = Choose(names, line.Package);
  tool.Expect(chosen, line.Package);
  for (const auto& definition : chosen) {
    tool.Publish(*definition, line.Package);
    std::puts(definition->Name.c_str());
  }
}

void ListData(const CommandLine& line) {
  RegisterAllRecords();
  RegisterOptionDefinitions();
  std::vector<Ptr<OnlineOptionDefinition>> definitions;
  for (size_t i = 1; i < line.Words.size(); i++) definitions.push_back(ReadDefinition(line.Words[i]));
  const std::string list = MakeLocalDataList(definitions, DataFiles(line.Package));
  Engine::WriteFileAtomically(line.Package.PathOf(std::string("data/") + DataFiles::LOCAL_DATA), list);
}

int Run(const CommandLine& line) {
  const std::string command = line.Words.empty() ? "" : line.Words[0];
  const size_t count = line.Words.size();
  if (command == "list" && count == 1) return List(SignIn(line)), 0;
  if (command == "get" && count == 2) return Get(SignIn(line), line.Words[1]);
  if (command == "set" && count == 3) return Set(SignIn(line), line), 0;
  if (command == "delete" && count > 1)
    return Delete(SignIn(line), {line.Words.begin() + 1, line.Words.end()});
  if (command == "list-data" && count > 1) return ListData(line), 0;
  if (command == "publish") return Publish(SignIn(line), line), 0;
  return std::fputs(HELP, stderr), 1;
}

// Why the server did nothing, as far as its answer tells.
std::string Explain(const Orvex::RestError& error, const CommandLine& line) {
  constexpr int32_t NO_ANSWER = 0, UNKNOWN_USER = 401, NOT_FOUND = 404;
  const std::string what = error.what();
  if (error.Status == NO_ANSWER) return what + "\nIs the server running? ./play --backend-only starts one.";
  if (error.Status == UNKNOWN_USER)
    return "The server doesn't take the name and the password in " + line.Access + ".";
  if (error.Status == NOT_FOUND && line.Account)
    return Orvex::Format("The server has no account F{0}.", *line.Account);
  if (!error.Reason.empty()) return "The server refuses it: " + error.Reason;
  return what;
}

}  // namespace

int RunOptionsTool(const std::vector<std::string>& arguments) {
  try {
    const CommandLine line(arguments);
    try {
      return Run(line);
    } catch (const Orvex::RestError& error) {
      return std::fprintf(stderr, "%s\n", Explain(error, line).c_str()), 1;
    }
  } catch (const Engine::Error& error) {
    return std::fprintf(stderr, "%s\n", error.what()), 1;
  }
}

}  // namespace Zal
